#include "game/core/sound/sound_manager.h"

#include "engine/device/store.h"
#include "engine/scene/assets.h"

DESCRIBE(SoundManager, FIELDS(CustomKey, DefaultValue, TrueValue) FIELD_NAMED("template", template_) FIELDS(sounds))

void SoundManager::OnCreate() {
  STORE_KEY = CustomKey;
  PLAYERPREFS_DEFAULT_VALUE = DefaultValue;
  LoadAudio();
}

void SoundManager::LoadAudio() {
  allMusic->clear();
  for (const std::string& path : Assets::List("Sounds")) {
    const std::string name = path.substr(path.rfind('/') + 1);
    const Shared<AudioClip> clip = name.find('~') == std::string::npos ? Assets::Load<AudioClip>(path) : nullptr;   // no takes
    if (!clip) continue;
    Log::Info(name);
    sounds.Add(name);
    const Ref<AudioSource> source = Clone(template_, GetNode());
    source->SetAutomaticStart(false);
    source->SetClip(clip);
    source->SetLoop(false);
    source->SetVolume(1);
    if (allMusic->emplace(name, std::make_shared<SoundPool>(source)).second) Log::Info("Added: " + name);
  }
  Log::Info("Finish load audio");
}

void SoundManager::PlayEffect(const std::string& name, float delay, float volume) {
  Log::Warning(Format("Play Effect: {0} {1} {2} {3}", GetIsMute(), name, delay, volume));
  const auto pool = allMusic->find(name);
  if (GetIsMute() || pool == allMusic->end()) return;
  const Ref<AudioSource> source = pool->second->Get();
  source->SetVolume(volume);
  delay == 0 ? source->Play() : source->PlayDelayed(delay);
}

bool SoundManager::GetIsMute() { return Store::GetInt(*STORE_KEY, *PLAYERPREFS_DEFAULT_VALUE) == PLAYERPREFS_TRUE_VALUE; }
void SoundManager::SetIsMute(bool mute) { Store::SetInt(*STORE_KEY, mute ? PLAYERPREFS_TRUE_VALUE : *PLAYERPREFS_DEFAULT_VALUE); }

Routine SoundManager::TestPlayAudio(std::string name, float delay) {
  Log::Info("Start test audio");
  while (true) {
    PlayEffect(name);
    co_await Seconds(delay);
  }
}
