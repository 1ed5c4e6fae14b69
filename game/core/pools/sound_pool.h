#pragma once

#include "engine/audio/audio_source.h"
#include "game/core/pools/polling_pool.h"

// Sound sources, free again when their sound has ended.
class SoundPool : public PollingPool<AudioSource> {
 public:
  using PollingPool::PollingPool;

 private:
  bool IsActive(AudioSource& source) const override { return source.IsPlaying(); }
};

using AudioPooling = SoundPool;
