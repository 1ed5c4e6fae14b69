#include "game/core/sound/vibrate_manager.h"

#include "game/core/game_data.h"

DESCRIBE(VibrateManager)

void VibrateManager::Haptic(HapticKind kind) { VormelLibs::Vibrate::VibrateManager::Haptic(kind); }

namespace VormelLibs::Vibrate {

void VibrateManager::Haptic(HapticKind kind) {
  if (GetIsVibrate()) Haptics::Play(kind);
}
bool VibrateManager::GetIsVibrate() { return GameData::GetIsVibrate(); }
void VibrateManager::SetIsViBrate(bool on) { GameData::SetIsVibrate(on); }

}   // namespace VormelLibs::Vibrate
