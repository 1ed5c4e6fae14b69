/*
 * Keeps whether a control is pressed or interactable, and shows it by tint, sprite, grey content
 * and a springing scale. A press is accepted only while the control and the groups above allow it,
 * but a release is honoured even if that has changed since. ShowState derives the look from the
 * flags, so it has to run after they change. Button asks the same question, IsUsable, before it
 * passes on a click.
 */
#include "engine/ui/controls/control.h"

#include "engine/time/tween.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/event_trigger.h"
#include "engine/ui/graphics/image.h"

DESCRIBE(Control, FIELDS(interactable, targetGraphic, pressedSprite, disabledSprite, normalColour, pressedColour, disabledColour, pressedScale)
                      OPERATIONS(SetInteractable) INTERFACE)
DESCRIBE(Button, FIELDS(onClick))
DESCRIBE(EventTrigger, FIELDS(onPointerDown, onPointerUp, onPointerClick) INTERFACE)

namespace {

// How it springs under the finger: down at once, back with a little too much.
void Squeeze(const Ref<Node>& node, Vec3 to, bool down) {
  tween::Scale(node, to, down ? 0.06f : 0.2f).Ease(down ? Ease::OutQuad : Ease::OutBack).Unscaled();
}

}   // namespace

void Control::OnEnable() { ShowState(); }

void Control::OnDisable() {
  // A disabled control hears no release, so the press ends here and the scale is put back without
  // a tween. The colours follow in OnEnable.
  if (std::exchange(pressed, false) && pressedScale != 1) GetNode()->SetLocalScale(restScale);
}

bool Control::IsUsable() const {
  if (!interactable || !IsRunning()) return false;
  for (const Node* n = GetNode().Get(); n; n = n->Parent().TryGet())
    if (const Ref<CanvasGroup> group = n->TryGet<CanvasGroup>(); group && group->IsRunning()) {
      if (!group->Interactable()) return false;
      // A group that ignores its parents still counts itself; only those above it are left out.
      if (group->IgnoresParentGroups()) break;
    }
  return true;
}

void Control::SetInteractable(bool on) {
  interactable = on;
  ShowState();
}

Ref<Graphic> Control::TargetGraphic() const { return targetGraphic ? targetGraphic : TryGet<Graphic>(); }

void Control::ShowState() {
  const Ref<Graphic> graphic = TargetGraphic();
  if (!graphic) return;
  // Not interactable outranks pressed: a control locked under the finger shows its disabled look
  // at once.
  graphic->SetTint(!interactable ? disabledColour : pressed ? pressedColour : normalColour);
  const Ref<Image> image = graphic.As<Image>();
  if (image && (pressedSprite || disabledSprite)) image->SetOverrideSprite(!interactable ? disabledSprite : pressed ? pressedSprite : nullptr);
  if (disabledSprite) ShowContentGrey(!interactable);
}

// Texts and icons on the disabled picture lose their colours with it.
void Control::ShowContentGrey(bool on) {
  // Only a change walks the branch. Hidden graphics are included, so they have the right look when
  // they are shown later.
  if (std::exchange(contentIsGrey, on) == on) return;
  const Ref<Graphic> face = TargetGraphic();
  for (const Ref<Graphic>& graphic : GetNode()->AllBelow<Graphic>(Node::Hidden::Included))
    if (graphic != face) graphic->SetGrey(on ? 1.0f : 0.0f);
}

void Control::OnPointerDown(const PointerEvent&) {
  if (!IsUsable() || std::exchange(pressed, true)) return;
  ShowState();
  if (pressedScale == 1) return;
  // While a tween runs the scale may be halfway, so the earlier rest scale stays: pressed again at
  // 0.95 on its way back to 1, it still returns to 1.
  if (!tween::Of(GetNode()).Any()) restScale = GetNode()->LocalScale();
  Squeeze(GetNode(), restScale * pressedScale, true);
}

void Control::OnPointerUp(const PointerEvent&) {
  // IsUsable is not asked here, or a control locked while held would stay squeezed.
  if (!std::exchange(pressed, false)) return;
  ShowState();
  if (pressedScale != 1) Squeeze(GetNode(), restScale, false);
}

void Button::OnPointerClick(const PointerEvent&) {
  if (IsUsable()) onClick.Raise();
}
