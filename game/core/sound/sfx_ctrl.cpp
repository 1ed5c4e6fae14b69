#include "game/core/sound/sfx_ctrl.h"

#include "engine/audio/audio_source.h"
#include "engine/time/time.h"

DESCRIBE(sfxCtrl, FIELDS(sfx, volume, loop))

void sfxCtrl::OnStart() {
  if (!sfx) return Destroy(GetNode());
  const Ref<AudioSource> source = GetNode()->Add<AudioSource>();
  totalTime = 2 * sfx->Length();
  source->SetClip(sfx);
  source->SetVolume(volume);
  source->SetLoop(loop);
  source->Play();
}

void sfxCtrl::OnUpdate() {
  if (loop) return;
  curTime += Time::Delta();
  if (curTime >= totalTime) Destroy(GetNode());
}
