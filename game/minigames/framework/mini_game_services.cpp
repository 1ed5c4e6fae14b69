/*
 * Leads the calls of side games to whichever host has set itself as Delegate, and does nothing or
 * returns an empty value when there is none. Sounds take one more step: the manager keeps the
 * sound system of the current game, which translates the game's names into real ones and remembers
 * its loops. SetAudioList has to come before any sound, as without a current system the calls are
 * dropped.
 */
#include "game/minigames/framework/mini_game_services.h"

// ---------------------------------------------------------------- sounds

void MiniGameAudioSystem::PlaySound(const std::string& name, bool isLoop) {
  const MiniGameAudioItem* item = _miniGameAudioList.Find(name);
  if (!item) return Log::Warning("MiniGameAudioSystem - PlaySound " + name + " not found");
  const Ref<IMiniGameAudioSystem> host = *Delegate;
  if (!isLoop) {
    if (host) host->PlaySound(item->RealName, item->Volumn);
    return;
  }
  // Loops are kept by real name, so two game names for the same sound share one loop, and stopping
  // either ends it.
  if (_loopSounds.contains(item->RealName)) return;
  Log::Info("Add loop sound:" + item->RealName);
  // The handle may be null; it is the presence of the key that marks the loop as started.
  _loopSounds[item->RealName] = host ? host->PlaySoundLoop(item->RealName, item->Volumn) : nullptr;
}

void MiniGameAudioSystem::StopSound(const std::string& name) {
  const MiniGameAudioItem* item = _miniGameAudioList.Find(name);
  if (!item) return Log::Warning("MiniGameAudioSystem - StopSound " + name + " not found");
  // Nothing erased means no such loop was started, so the host isn't asked to stop a sound that
  // was played once.
  if (!_loopSounds.erase(item->RealName)) return;
  if (const Ref<IMiniGameAudioSystem> host = *Delegate) host->RemoveEffect(item->RealName);
}

void MiniGameAudioSystem::StopLoops() {
  const Ref<IMiniGameAudioSystem> host = *Delegate;
  // The map is emptied before the host is called, and the walk goes over the old contents.
  for (const auto& [name, handle] : std::exchange(_loopSounds, {}))
    if (host) host->RemoveEffect(name);
}

void MiniGameAudioManager::SetAudioList(const MiniGameAudioList& list) {
  // Must come before the replacement: the old system alone knows which loops it started, and they
  // would play on without it.
  StopLoops();
  // The system holds its own copy of the list, so later changes to the settings don't reach it.
  current = New<MiniGameAudioSystem>(list);
}
void MiniGameAudioManager::PlaySound(const std::string& name, bool isLoop) {
  if (*current) current.Get()->PlaySound(name, isLoop);
}
void MiniGameAudioManager::StopSound(const std::string& name) {
  if (*current) current.Get()->StopSound(name);
}
void MiniGameAudioManager::StopLoops() {
  if (*current) current.Get()->StopLoops();
}

// ---------------------------------------------------------------- objects

List<Ref<Node>> MiniGameObjectHelper::GetListTemplate(const Shared<ObjectList>& list) {
  // Without a host the list is null, so callers have to test for that before they walk over it.
  return *Delegate ? (*Delegate)->GetListTemplate(list) : List<Ref<Node>>(nullptr);
}
List<Ref<Node>> MiniGameObjectHelper::GetListTemplate(const List<Shared<ObjectData>>& objects) {
  return *Delegate ? (*Delegate)->GetListTemplate(objects) : List<Ref<Node>>(nullptr);
}
List<Shared<ObjectData>> MiniGameObjectHelper::GetListObjectData(const ValueMap& map) {
  // A null map is answered here and doesn't reach the host.
  return *Delegate && map ? (*Delegate)->GetListObjectData(map) : List<Shared<ObjectData>>(nullptr);
}
Vec3 MiniGameObjectHelper::GetTemplateOriginEulerAngle(const std::string& objectName) {
  return *Delegate ? (*Delegate)->GetTemplateOriginEulerAngle(objectName) : Vec3();
}

Ref<Node> MiniGameObjectPoolManager::Spawn(Ref<Node> original) { return *Delegate ? (*Delegate)->Spawn(original) : nullptr; }
void MiniGameObjectPoolManager::Despawn(Ref<Node> instance) {
  if (*Delegate) (*Delegate)->Despawn(instance);
}

// ---------------------------------------------------------------- haptics

void MiniGameVibrateManager::TriggerLightImpact() {
  if (*Delegate) (*Delegate)->TriggerLightImpact();
}
void MiniGameVibrateManager::TriggerMediumImpact() {
  if (*Delegate) (*Delegate)->TriggerMediumImpact();
}
void MiniGameVibrateManager::TriggerHeavyImpact() {
  if (*Delegate) (*Delegate)->TriggerHeavyImpact();
}
