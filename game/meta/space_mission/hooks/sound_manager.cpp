/*
 * Registers the sound events as fields and the methods that raise them as operations, for the
 * scene to bind.
 */
#include "game/meta/space_mission/hooks/sound_manager.h"

namespace SpaceMissionPlugin {

DESCRIBE(SoundManager,
         FIELDS(startPopupSound, chestOpenSound, increaseStepSound, downStepSound, winFlySound, backgroundMusic)
             OPERATIONS(PlayPopupStartSound, PlayRewardOpenChestSound, PlayIncreaseStepSound, PlayDownStepSound, PlayWinFlySound, PlayMusicSound))

}   // namespace SpaceMissionPlugin
