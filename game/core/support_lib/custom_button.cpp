/*
 * Gives a button its feedback: it sinks, darkens or shrinks on the press, with a sound and a tap,
 * and goes back on the release. OnStart records the resting position and colours, from which both
 * pointer handlers work. A button that isn't interactable gets at most the decline sound.
 */
#include "game/core/support_lib/custom_button.h"

#include "engine/ui/button.h"
#include "engine/ui/tweens.h"
#include "game/core/helpers/extension_methods.h"
#include "game/meta/mission_pass/mission_pass_audio_system.h"
#include "game/meta/mission_pass/mission_pass_vibrate_system.h"

namespace MetaLayer::SupportLib {

using MissionPass::MissionPassAudioSystem, MissionPass::MissionPassVibrateSystem;

DESCRIBE(CustomButton, FIELDS(graphic, canVibrate, canPlaySoundActive, canPlaySoundInActive, isShadowLike, isColorTint, isScale, yOffset,
                              maskableGraphics) INTERFACE)

void CustomButton::OnStart() {
  if (graphic) {
    originPos = graphic->AnchoredPosition();
    if (isColorTint) PrepareTint();
  } else if (isShadowLike) {
    // Without a graphic nothing can sink. The parent's name, or else its own, tells which button
    // to mend in the scene.
    Log::Error(GetNode()->Parent() ? GetNode()->Parent()->Name() : Name());
  }
  _button = TryGet<Button>();
}

// Pairs each graphic with its resting and its darker colour by index, so the three lists must keep
// the same order and length.
void CustomButton::PrepareTint() {
  if (maskableGraphics.Empty()) maskableGraphics = GetNode()->AllBelow<Graphic>(Node::Hidden::Included);
  for (const Ref<Graphic>& tinted : maskableGraphics) {
    maskableGraphicsOriginColor.Add(tinted->Colour());
    maskableGraphicsHoverColor.Add(ExtensionMethods::GetDarkerColor(tinted->Colour()));
  }
}

void CustomButton::OnPointerDown(const PointerEvent&) {
  if (!_button) return;
  if (!_button->Interactable()) {
    if (canPlaySoundInActive) MissionPassAudioSystem::PlaySound("ui_decline", 1, false);
    return;
  }
  // Counted from the resting position and not from the present one, so repeated presses don't add
  // up: with y at 100 and an offset of 22 it is at 78 each time.
  if (isShadowLike && graphic) graphic->SetAnchoredPosition(originPos - Vec2(0, yOffset));
  if (canPlaySoundActive) MissionPassAudioSystem::PlaySound("button", 0.85f, false);
  if (canVibrate) MissionPassVibrateSystem::LightImpact();
  if (isColorTint) Tint(maskableGraphicsHoverColor);
  if (isScale && graphic) tween::Scale(graphic, 0.95f, ANIMATION_DURATION);
}

void CustomButton::OnPointerUp(const PointerEvent&) {
  if (!_button || !_button->Interactable()) return;
  if (isShadowLike && graphic) graphic->SetAnchoredPosition(originPos);
  if (isColorTint) Tint(maskableGraphicsOriginColor);
  if (isScale && graphic) tween::Scale(graphic, 1, ANIMATION_DURATION);
}

// Goes by the number of colours. Without a graphic PrepareTint never ran, so the lists are empty
// and nothing is tinted, even if maskableGraphics was filled in.
void CustomButton::Tint(const List<Colour>& colours) {
  for (int i = 0; i < colours.Count(); i++) {
    tween::Of(maskableGraphics[i]).Kill();   // a short tap: the press may still be darkening it
    tween::Colour(maskableGraphics[i], colours[i], ANIMATION_DURATION);
  }
}

}   // namespace MetaLayer::SupportLib
