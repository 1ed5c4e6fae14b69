/*
 * Reacts to the pointer going down, not to a finished click, through an event trigger on its own
 * node.
 */
#include "game/app/buttons/button_tap_sound.h"

#include "engine/audio/haptics.h"
#include "engine/ui/event_trigger.h"
#include "game/core/sound/audio_system.h"
#include "game/player/game_data.h"

DESCRIBE(ButtonTapSound, FIELDS(playSoundByDefault, vibrateByDefault))

void ButtonTapSound::OnCreate() { GetNode()->Ensure<EventTrigger>()->onPointerDown.Add(this, &ButtonTapSound::OnPressed); }

void ButtonTapSound::OnPressed() {
  if (playSoundByDefault) AudioSystem::playEffect("Button2", 0.85f);
  // The haptic also needs the player's vibration setting.
  if (vibrateByDefault && GameData::GetIsVibrate()) Haptics::Play(HapticKind::LightImpact);
}
