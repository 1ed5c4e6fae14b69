#include "game/core/sound/audio_system.h"

#include "game/core/game_data.h"
#include "game/core/sound/audio_player.h"

void AudioSystem::Init() { AudioPlayer::Init(); }

Ref<Node> AudioSystem::playEffect(const std::string& name, float volume, bool randomPitch) {
  if (!GameData::GetIsSound()) return nullptr;
  return randomPitch ? AudioPlayer::PlayEffectRandomPitch(name, volume, false) : AudioPlayer::PlayEffect(name, volume, false);
}

Ref<Node> AudioSystem::playEffectLoop(const std::string& name, float volume) {
  return GameData::GetIsSound() ? AudioPlayer::PlayEffect(name, volume, true) : nullptr;
}

void AudioSystem::StopSound(const std::string& name) { AudioPlayer::StopEffect(name); }
void AudioSystem::RemoveEffect(Ref<Node> sound) { AudioPlayer::StopEffect(sound); }
