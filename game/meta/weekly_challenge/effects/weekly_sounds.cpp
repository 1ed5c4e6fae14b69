/*
 * Plays sounds in two ways. PortableSoundPlayer sets up its own audio source anew at every play
 * and asks GameData whether sound is on, while SoundPlayer and ParticleSound name a sound to
 * AudioSystem. SoundPlayer starts its sound when enabled and stops it by that same name when
 * destroyed.
 */
#include "game/meta/weekly_challenge/effects/weekly_sounds.h"

#include "game/core/sound/audio_system.h"
#include "game/player/game_data.h"

DESCRIBE(PortableSoundPlayer, FIELDS(clip, loop, autoPlay, volume, audioSource) OPERATIONS(PlaySound, StopSound))
DESCRIBE(SoundPlayer, FIELDS(soundName, loop, volume))
DESCRIBE(ParticleSound, OPERATIONS(PlaySound))

void PortableSoundPlayer::OnEnable() {
  if (autoPlay) PlaySound();
}
void PortableSoundPlayer::PlaySound() {
  if (!audioSource || !GameData::GetIsSound()) return;
  audioSource->SetClip(clip);
  audioSource->SetVolume(volume);
  audioSource->SetLoop(loop);
  audioSource->Play();
}
void PortableSoundPlayer::StopSound() {
  if (audioSource && GameData::GetIsSound()) audioSource->Stop();
}

void SoundPlayer::OnEnable() { loop ? AudioSystem::playEffectLoop(soundName, volume) : AudioSystem::playEffect(soundName, volume); }
void SoundPlayer::OnDestroy() { AudioSystem::StopSound(soundName); }

// A random volume between 0.3 and 0.6 keeps repeated bursts from sounding alike.
void ParticleSound::PlaySound() { AudioSystem::playEffect("ConfettiCannons", GameRandom().Range(0.3f, 0.6f)); }
