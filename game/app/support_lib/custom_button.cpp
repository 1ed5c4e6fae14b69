/*
 * Sends a button's sound and touch feedback through the mission pass hooks, with one sound for an
 * active button and another for an inactive one.
 */
#include "game/app/support_lib/custom_button.h"

#include "game/meta/mission_pass/hooks/mission_pass_audio_system.h"
#include "game/meta/mission_pass/hooks/mission_pass_vibrate_system.h"

namespace MetaLayer::SupportLib {

DESCRIBE(CustomButton)

void CustomButton::PlaySound(bool isActive) {
  isActive ? MissionPass::MissionPassAudioSystem::PlaySound("button", 0.85f, false)
           : MissionPass::MissionPassAudioSystem::PlaySound("ui_decline", 1, false);
}
void CustomButton::Vibrate() { MissionPass::MissionPassVibrateSystem::LightImpact(); }

}   // namespace MetaLayer::SupportLib
