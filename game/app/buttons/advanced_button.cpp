/*
 * Adds tint, scale and slide handling to the press feedback of its base. Sliding off shows the
 * release but leaves pressedDown set, so that OnPointerEnter can replay the press when the finger
 * comes back.
 */
#include "game/app/buttons/advanced_button.h"

#include "engine/ui/tweens.h"
#include "game/core/sound/vibrate_manager.h"

namespace VormelLibs::UIComponent {

DESCRIBE(AdvancedButton, FIELDS(isScalable, canTintGraphics, initScale, scaleTo, tintColor))

void AdvancedButton::OnStart() {
  PressFeedback::OnStart();
  if (canTintGraphics) {
    tints = GetNode()->AllBelow<Graphic>(Node::Hidden::Included);
    // Kept in the order of tints, as Tint pairs the two by index. Graphics added later are in
    // neither list.
    for (const Ref<Graphic>& each : tints) originColors.push_back(each->Colour());
  }
  if (isScalable && graphic) graphic->SetLocalScale(Vec3::All(initScale));
}

void AdvancedButton::OnPointerDown(const PointerEvent& event) {
  if (Button()->Interactable()) pressedDown = true;
  PressFeedback::OnPointerDown(event);
}
void AdvancedButton::OnPointerUp(const PointerEvent& event) {
  if (Button()->Interactable()) pressedDown = false;
  PressFeedback::OnPointerUp(event);
}
void AdvancedButton::OnPointerEnter(const PointerEvent& event) {
  if (pressedDown) OnPointerDown(event);
}
void AdvancedButton::OnPointerExit(const PointerEvent&) {
  if (Button()->Interactable()) ShowReleased();
}

void AdvancedButton::Vibrate() { VormelLibs::Vibrate::VibrateManager::Haptic(HapticKind::LightImpact); }

void AdvancedButton::Tint(bool pressed) {
  // A graphic may have been destroyed since the start, hence the test. Without canTintGraphics the
  // list is empty and nothing happens.
  for (size_t i = 0; i < tints.size(); i++)
    if (tints[i]) tween::Colour(tints[i], pressed ? tintColor : originColors[i], ANIMATION_DURATION).Unscaled();
}

void AdvancedButton::Resize(bool pressed) {
  if (isScalable && graphic) tween::Scale(graphic, pressed ? scaleTo : initScale, ANIMATION_DURATION);
}

}   // namespace VormelLibs::UIComponent
