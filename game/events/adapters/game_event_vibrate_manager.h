/*
 * Lets events ask for three strengths of impact without knowing what produces them.
 * InitWithAdapter takes an adapter, stores what its InitDelegate returns as Delegate, and the
 * static triggers forward to that.
 */
#pragma once

#include "engine/scene/component.h"

namespace KVTGameEvent {

// How scheduled events reach the hand.
struct IGameEventVibrateManager {
  virtual ~IGameEventVibrateManager() = default;
  virtual void TriggerLightImpact() = 0;
  virtual void TriggerMediumImpact() = 0;
  virtual void TriggerHeavyImpact() = 0;
};

class GEVibrate_Adapter : public Component {
  COMPONENT(GEVibrate_Adapter, Component)

 public:
  // Null means no vibration, so this class can stand in a scene as a silent adapter. One that can
  // vibrate also implements IGameEventVibrateManager and returns itself.
  virtual Ref<IGameEventVibrateManager> InitDelegate() { return nullptr; }
};

class GEVibrate_VormelLibsAdapter : public GEVibrate_Adapter, public IGameEventVibrateManager {
  COMPONENT(GEVibrate_VormelLibsAdapter, GEVibrate_Adapter)

 public:
  Ref<IGameEventVibrateManager> InitDelegate() override { return this; }
  void TriggerLightImpact() override;
  void TriggerMediumImpact() override;
  void TriggerHeavyImpact() override;
};

struct GameEventVibrateManager {
  inline static Static<Ref<IGameEventVibrateManager>> Delegate;
  static Ref<GEVibrate_Adapter> InitWithAdapter(Ref<GEVibrate_Adapter> adapter, Ref<Node> atTransform, bool isRunTime);

  static void TriggerLightImpact();
  static void TriggerMediumImpact();
  static void TriggerHeavyImpact();
};

}   // namespace KVTGameEvent
