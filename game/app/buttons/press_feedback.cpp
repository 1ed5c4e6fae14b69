/*
 * Turns pointer events into the feedback of a press: position, sound, vibration, colour and size.
 * Subclasses supply the last two through Tint and Resize.
 */
#include "game/app/buttons/press_feedback.h"

#include "game/core/sound/vibrate_manager.h"

DESCRIBE(PressFeedback, FIELDS(graphic, canVibrate, canPlaySoundActive, canPlaySoundInActive, isShadowLike, yOffset))

const Ref<Button>& PressFeedback::Button() {
  // Looked up at first use, so it also works before OnStart.
  if (!_button) _button = TryGet<::Button>();
  return _button;
}

void PressFeedback::OnStart() {
  if (graphic)
    originPos = graphic->AnchoredPosition();
  else if (isShadowLike)
    Log::Error(GetNode()->Parent() ? GetNode()->Parent()->Name() : Name());
}

void PressFeedback::PlaySound(bool) {}
void PressFeedback::Vibrate() { VibrateManager::I()->Haptic(HapticKind::LightImpact); }

void PressFeedback::OnPointerDown(const PointerEvent&) {
  if (!Button()->Interactable()) {
    if (canPlaySoundInActive) PlaySound(false);
    return;
  }
  // Measured from the resting position, so repeated presses don't add up: with yOffset 22 a
  // graphic resting at 100 goes to 78 each time.
  if (isShadowLike && graphic) graphic->SetAnchoredPosition(originPos - Vec2{0, yOffset});
  if (canPlaySoundActive) PlaySound(true);
  if (canVibrate) Vibrate();
  Tint(true);
  Resize(true);
}

void PressFeedback::OnPointerUp(const PointerEvent&) {
  if (Button()->Interactable()) ShowReleased();
}

void PressFeedback::ShowReleased() {
  if (isShadowLike && graphic) graphic->SetAnchoredPosition(originPos);
  Tint(false);
  Resize(false);
}
