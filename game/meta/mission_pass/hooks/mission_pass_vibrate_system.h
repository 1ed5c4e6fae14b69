/*
 * Passes static calls for light, medium and heavy taps on to the one host object that Init stores;
 * a later Init replaces that host, and a call made while none is stored does nothing, so callers
 * need no check.
 */
#pragma once

#include "engine/base/base.h"

namespace MetaLayer::MissionPass {

class IVibrateSystem {
 public:
  virtual ~IVibrateSystem() = default;
  virtual void LightImpact() = 0;
  virtual void MediumImpact() = 0;
  virtual void HeavyImpact() = 0;
};

// The module's taps for the hand go to whoever the game registers here.
class MissionPassVibrateSystem {
 public:
  static void Init(Ref<IVibrateSystem> host) { _vibrateSystemDelegate = host; }
  static void LightImpact() {
    if (*_vibrateSystemDelegate) (*_vibrateSystemDelegate)->LightImpact();
  }
  static void MediumImpact() {
    if (*_vibrateSystemDelegate) (*_vibrateSystemDelegate)->MediumImpact();
  }
  static void HeavyImpact() {
    if (*_vibrateSystemDelegate) (*_vibrateSystemDelegate)->HeavyImpact();
  }

 private:
  inline static Static<Ref<IVibrateSystem>> _vibrateSystemDelegate;
};

}   // namespace MetaLayer::MissionPass
