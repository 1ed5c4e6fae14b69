#pragma once

#include "engine/scene/component.h"

class Particles;

namespace MetaLayer::MissionPass {

// The needle of a little clock, which jumps on once a second while it is told to.
class TickingNeedle : public Component {
  COMPONENT(TickingNeedle, Component)

 public:
  void Play();
  void Stop();

 private:
  Routine Tick();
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

// Particles that play while their panel shows.
class UIParticleManager : public Component {
  COMPONENT(UIParticleManager, Component)

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<Particles> _particle;
};

}   // namespace MetaLayer::MissionPass
