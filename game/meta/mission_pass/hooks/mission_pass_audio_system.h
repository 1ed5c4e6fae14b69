/*
 * Passes the pass's sound requests on to one registered host, so that the module doesn't depend on
 * the game's audio code. Init must come first; until then requests are dropped silently.
 */
#pragma once

#include "engine/base/base.h"

namespace MetaLayer::MissionPass {

class IAudioSystem {
 public:
  virtual ~IAudioSystem() = default;
  virtual void PlaySound(const std::string& sound, float volume, bool loop) = 0;
  virtual void StopSound(const std::string& sound) = 0;
};

// The module's sounds go to whoever the game registers here.
class MissionPassAudioSystem {
 public:
  // A later call replaces the earlier host; there is no list of them.
  static void Init(Ref<IAudioSystem> host) { _audioSystemDelegate = host; }
  static void PlaySound(const std::string& sound, float volume = 1, bool loop = false) {
    if (*_audioSystemDelegate) (*_audioSystemDelegate)->PlaySound(sound, volume, loop);
  }
  static void StopSound(const std::string& sound) {
    if (*_audioSystemDelegate) (*_audioSystemDelegate)->StopSound(sound);
  }

 private:
  inline static Static<Ref<IAudioSystem>> _audioSystemDelegate;
};

}   // namespace MetaLayer::MissionPass
