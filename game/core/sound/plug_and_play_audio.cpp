#include "game/core/sound/plug_and_play_audio.h"

#include "engine/audio/audio_source.h"
#include "game/core/sound/sound_settings.h"

DESCRIBE(PlugAndPlayAudio, FIELDS(audioSource, volume, loop))

void PlugAndPlayAudio::OnCreate() {
  if (audioSource) return;
  audioSource = TryGet<AudioSource>();
  if (audioSource) audioSource->SetAutomaticStart(false);
}

void PlugAndPlayAudio::OnStart() {
  if (!SoundSettings::GetIsSound() || !audioSource || !audioSource->Clip()) return;
  audioSource->SetVolume(volume);
  audioSource->SetLoop(loop);
  audioSource->Play();
}
