/*
 * Passes the light, medium and heavy impacts that events ask for to the game's VibrateManager. The
 * static triggers go through Delegate, which InitWithAdapter sets, and do nothing while there is
 * none.
 */
#include "game/events/adapters/game_event_vibrate_manager.h"

#include "game/core/sound/vibrate_manager.h"
#include "game/events/adapters/take_adapter.h"

namespace KVTGameEvent {

DESCRIBE(GEVibrate_Adapter)
DESCRIBE(GEVibrate_VormelLibsAdapter)

using VormelLibs::Vibrate::VibrateManager;

void GEVibrate_VormelLibsAdapter::TriggerLightImpact() { VibrateManager::Haptic(HapticKind::LightImpact); }
void GEVibrate_VormelLibsAdapter::TriggerMediumImpact() { VibrateManager::Haptic(HapticKind::MediumImpact); }
void GEVibrate_VormelLibsAdapter::TriggerHeavyImpact() { VibrateManager::Haptic(HapticKind::HeavyImpact); }

Ref<GEVibrate_Adapter> GameEventVibrateManager::InitWithAdapter(Ref<GEVibrate_Adapter> adapter, Ref<Node> atTransform, bool isRunTime) {
  // The plain GEVibrate_Adapter comes last because its InitDelegate gives null. If it is the one
  // taken, Delegate becomes null and the triggers stay silent, yet the caller still gets an
  // adapter back.
  return TakeAdapter(adapter, atTransform, isRunTime,
                     {"KVTGameEvent.GEVibrate_VormelLibsAdapter", "KVTGameEvent.GEVibrate_ZandorLibsAdapter", "KVTGameEvent.GEVibrate_Adapter"},
                     [](Ref<IGameEventVibrateManager> delegate) { Delegate = delegate; });
}

void GameEventVibrateManager::TriggerLightImpact() {
  if (Delegate) (*Delegate)->TriggerLightImpact();
}
void GameEventVibrateManager::TriggerMediumImpact() {
  if (Delegate) (*Delegate)->TriggerMediumImpact();
}
void GameEventVibrateManager::TriggerHeavyImpact() {
  if (Delegate) (*Delegate)->TriggerHeavyImpact();
}

}   // namespace KVTGameEvent
