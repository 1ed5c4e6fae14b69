/*
 * Plays sounds under the names that events use and keeps the returned nodes, so that they can be
 * stopped by name. A request is looked up in the manager's list, then goes with its real name and
 * volume to the delegate, which in the adapter here is the game's AudioSystem. Managers share that
 * one static delegate, but each has its own list and its own records of loops and single sounds.
 */
#include "game/events/adapters/game_event_audio_manager.h"

#include "game/core/sound/audio_system.h"
#include "game/events/adapters/take_adapter.h"

namespace KVTGameEvent {

DESCRIBE(GEAudio_Adapter)
DESCRIBE(GEAudio_VormelLibsAdapter)
DESCRIBE(GameEventAudioItem, FIELDS(AudioName, RealName, Volumn))
DESCRIBE(GameEventAudioList, FIELDS(GameEventAudioItems))

Ref<Node> GEAudio_VormelLibsAdapter::PlaySound(const std::string& soundName, float volume) { return AudioSystem::playEffect(soundName, volume); }
Ref<Node> GEAudio_VormelLibsAdapter::PlaySoundLoop(const std::string& soundName, float volume) {
  return AudioSystem::playEffectLoop(soundName, volume);
}
void GEAudio_VormelLibsAdapter::RemoveEffect(Ref<Node> removeObject) { AudioSystem::RemoveEffect(removeObject); }

static Static<Ref<IGameEventAudioManager>> delegateOfSound;

Ref<GEAudio_Adapter> GameEventAudioManager::InitWithAdapter(Ref<GEAudio_Adapter> adapter, Ref<Node> atTransform, bool isRunTime) {
  // SetDelegate is handed over as the way to install what the adapter supplies; the names are
  // those of adapter classes.
  return TakeAdapter(adapter, atTransform, isRunTime,
                     {"KVTGameEvent.GEAudio_VormelLibsAdapter", "KVTGameEvent.GEAudio_ZandorLibsAdapter", "KVTGameEvent.GEAudio_Adapter"},
                     &GameEventAudioManager::SetDelegate);
}
void GameEventAudioManager::SetDelegate(Ref<IGameEventAudioManager> delegate) {
  delegateOfSound = delegate;
  Log::Info("IGameEventAudioManager has set");
}
Ref<IGameEventAudioManager> GameEventAudioManager::GetDelegate() { return delegateOfSound; }

void GameEventAudioManager::PlaySound(const std::string& soundName, bool isLoop) {
  const auto& items = _gameEventAudioList.GameEventAudioItems;
  // The first entry with the name wins, so a duplicate further down isn't reached.
  const auto item = std::find_if(items.begin(), items.end(), [&](const GameEventAudioItem& i) { return i.AudioName == soundName; });
  if (item == items.end()) return Log::Warning("GameEventAudioSystem - PlaySound " + soundName + " not found");

  const auto delegate = GetDelegate();
  if (!isLoop) {
    // Clears out finished sounds before another is added, which keeps the lists from growing with
    // dead entries. Without a delegate a null is stored, and the next clearing drops it.
    CheckAndRemoveNoLoopSounds();
    _noLoopSounds[soundName].push_back(delegate ? delegate->PlaySound(item->RealName, item->Volumn) : nullptr);
  } else if (!_loopSounds.contains(soundName)) {
    // The entry stays until StopSound takes it out, so a further loop request for the name starts
    // nothing.
    _loopSounds[soundName] = delegate ? delegate->PlaySoundLoop(item->RealName, item->Volumn) : nullptr;
  }
}

void GameEventAudioManager::CheckAndRemoveNoLoopSounds() {
  // Logs a name once for each node dropped: of three nodes with two gone, the name appears twice
  // and one node is kept.
  for (auto& [name, sounds] : _noLoopSounds)
    for (size_t gone = std::erase_if(sounds, [](const Ref<Node>& sound) { return !sound; }); gone > 0; gone--) Log::Info(name);
}

void GameEventAudioManager::StopSound(const std::string& soundName) {
  // Extracting removes the entry, which frees the name to loop again. If the name isn't looping,
  // the handle is empty and is skipped.
  if (const auto loop = _loopSounds.extract(soundName)) Stop(loop.mapped());
  if (const auto once = _noLoopSounds.find(soundName); once != _noLoopSounds.end())
    for (const Ref<Node>& sound : std::exchange(once->second, {})) Stop(sound);
}

void GameEventAudioManager::Stop(const Ref<Node>& sound) const {
  if (!sound) return;
  // The delegate gets the node while it still exists, so this comes before the Destroy. Without a
  // delegate, the node can still be destroyed.
  if (const auto delegate = GetDelegate()) delegate->RemoveEffect(sound);
  if (_autoDestroyAudioObject) Destroy(sound);
}

}   // namespace KVTGameEvent
