/*
 * Switches a toggle and its two looks, and lets a group keep at most one on. The quiet way raises
 * no event for the toggle itself, but others it turns off do raise theirs.
 */
#include "engine/ui/toggle.h"

DESCRIBE(Toggle, FIELDS(isOn, shownOn, shownOff, group, onValueChanged) OPERATIONS(SetIsOn))
DESCRIBE(ToggleGroup, FIELDS(allowSwitchOff) INTERFACE)

void Toggle::OnEnable() {
  Control::OnEnable();
  if (group) group->Join(this);
  SetIsOnQuietly(isOn);
}

void Toggle::SetIsOnQuietly(bool on) {
  isOn = on;
  if (shownOn) shownOn->SetActive(on);
  if (shownOff) shownOff->SetActive(!on);
  if (!on || !group) return;
  // Works on a copy, as listeners of the others may change the group's list meanwhile.
  const std::vector<Ref<Toggle>> all = group->toggles;
  for (const Ref<Toggle>& other : all)
    if (other && other != Ref<Toggle>(this) && other->isOn) other->SetIsOn(false);
}

void Toggle::SetIsOn(bool on) {
  if (isOn == on) return;
  SetIsOnQuietly(on);
  onValueChanged.Raise(on);
}

void Toggle::OnPointerClick(const PointerEvent&) {
  if (IsUsable() && !(isOn && group && !group->allowSwitchOff)) SetIsOn(!isOn);
}

void ToggleGroup::Join(Ref<Toggle> toggle) {
  // Joining again at each enabling leaves one entry, and dead ones go too.
  std::erase_if(toggles, [&](const Ref<Toggle>& other) { return !other || other == toggle; });
  toggles.push_back(toggle);
}

Ref<Toggle> ToggleGroup::Active() const {
  for (const Ref<Toggle>& toggle : toggles)
    if (toggle && toggle->IsOn()) return toggle;
  return nullptr;
}
