#pragma once

#include "game/app/effects/particle_helpers.h"

namespace MetaLayer::MissionPass {

// The needle of a little clock, which jumps on once a second while it is told to.
class TickingNeedle : public Component {
  COMPONENT(TickingNeedle, Component)

 public:
  void Play();
  void Stop();

 private:
  RoutineHandle ticking;
};

// A band of light that crosses a picture every few seconds while it is told to.
class BlinkEffect : public Component {
  COMPONENT(BlinkEffect, Component)

 public:
  void PlayAnimation();
  void StopAnimation();

 private:
  Routine Sweep();
  RoutineHandle sweeping;
};

class UIParticleManager : public UIParicleManager {
  COMPONENT(UIParticleManager, UIParicleManager)
};

}   // namespace MetaLayer::MissionPass
