#include "game/core/sound/audio_system.h"

#include "game/core/sound/audio_player.h"
#include "game/core/sound/sound_settings.h"

void AudioSystem::Init() { AudioPlayer::Init(); }

Ref<Node> AudioSystem::playEffect(const std::string& name, float volume, bool randomPitch) {
  if (!SoundSettings::GetIsSound()) return nullptr;
  return randomPitch ? AudioPlayer::PlayEffectRandomPitch(name, volume, false) : AudioPlayer::PlayEffect(name, volume, false);
}

Ref<Node> AudioSystem::playEffectLoop(const std::string& name, float volume) {
  return SoundSettings::GetIsSound() ? AudioPlayer::PlayEffect(name, volume, true) : nullptr;
}

void AudioSystem::StopSound(const std::string& name) { AudioPlayer::StopEffect(name); }
void AudioSystem::RemoveEffect(Ref<Node> sound) { AudioPlayer::StopEffect(sound); }
