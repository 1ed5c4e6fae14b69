/*
 * Keeps a switch, its two nodes and its knob in step, and turns off the others of its group. Both
 * enabling and SetIsOn go through SetIsOnQuietly; only SetIsOn then raises the toggle's own event.
 */
#include "engine/ui/controls/toggle.h"

#include "engine/time/tween.h"

DESCRIBE(Toggle, FIELDS(isOn, shownOn, shownOff, knob, group, onValueChanged) OPERATIONS(SetIsOn))
DESCRIBE(ToggleGroup, FIELDS(allowSwitchOff) INTERFACE)

void Toggle::OnEnable() {
  Control::OnEnable();
  if (group) group->Join(this);
  SetIsOnQuietly(isOn);
  SlideKnob(knob, isOn, 0);
}

void SlideKnob(const Ref<Node>& knob, bool on, float seconds) {
  if (!knob) return;
  const float reach = std::abs(knob->AnchoredPosition().x);
  if (tween::Of(knob).Any()) tween::Of(knob).Complete();
  tween::MoveAnchoredAlong(knob, tween::Axis::X, on ? reach : -reach, seconds).Ease(Ease::OutBack).Unscaled();
}

void Toggle::SetIsOnQuietly(bool on) {
  isOn = on;
  if (shownOn) shownOn->SetActive(on);
  if (shownOff) shownOff->SetActive(!on);
  if (!on || !group) return;
  // A copy, because SetIsOn on the others runs listeners, which may enable a toggle and so change
  // the group's list.
  const std::vector<Ref<Toggle>> all = group->toggles;
  for (const Ref<Toggle>& other : all)
    if (other && other != Ref<Toggle>(this) && other->isOn) other->SetIsOn(false);
}

void Toggle::SetIsOn(bool on) {
  if (isOn == on) return;
  SetIsOnQuietly(on);
  SlideKnob(knob, on, 0.2f);
  onValueChanged.Raise(on);
}

void Toggle::OnPointerClick(const PointerEvent&) {
  if (IsUsable() && !(isOn && group && !group->allowSwitchOff)) SetIsOn(!isOn);
}

void ToggleGroup::Join(Ref<Toggle> toggle) {
  // A toggle joins whenever it is enabled, so its earlier entry goes first and it stands in the
  // list once.
  std::erase_if(toggles, [&](const Ref<Toggle>& other) { return !other || other == toggle; });
  toggles.push_back(toggle);
}

Ref<Toggle> ToggleGroup::Active() const {
  for (const Ref<Toggle>& toggle : toggles)
    if (toggle && toggle->IsOn()) return toggle;
  return nullptr;
}
