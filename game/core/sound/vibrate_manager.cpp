/*
 * Plays a tap only while the player's vibration setting is on. The component passes each call to
 * the static class, which reads the stored setting again every time.
 */
#include "game/core/sound/vibrate_manager.h"

#include "game/core/sound/sound_settings.h"

DESCRIBE(VibrateManager)

void VibrateManager::Haptic(HapticKind kind) { VormelLibs::Vibrate::VibrateManager::Haptic(kind); }

namespace VormelLibs::Vibrate {

void VibrateManager::Haptic(HapticKind kind) {
  if (GetIsVibrate()) Haptics::Play(kind);
}
bool VibrateManager::GetIsVibrate() { return SoundSettings::GetIsVibrate(); }
void VibrateManager::SetIsViBrate(bool on) { SoundSettings::SetIsVibrate(on); }

}   // namespace VormelLibs::Vibrate
