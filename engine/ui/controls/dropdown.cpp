/*
 * Builds the rows of its list anew at each opening, as clones of a hidden pattern row, and turns a
 * tap on one into the value. SetValue clamps and writes the caption but raises nothing; Choose
 * adds the event, and only if the value changed.
 */
#include "engine/ui/controls/dropdown.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_rect.h"
#include "engine/ui/layout/layout.h"

DESCRIBE(Dropdown, FIELDS(value, options, caption, list, rows, onValueChanged))

void Dropdown::OnEnable() {
  Control::OnEnable();
  Hide();
  SetValue(value);
}

void Dropdown::SetValue(int next) {
  // Without options the upper bound is 0, not -1, so the bounds stay in order.
  value = std::clamp(next, 0, std::max(options.Count() - 1, 0));
  if (caption) caption->SetText(options.Empty() ? "" : options[value]);
}

void Dropdown::SetOptions(List<std::string> next) {
  options = next.Copy();
  SetValue(value);
}

void Dropdown::OnPointerClick(const PointerEvent&) {
  if (!IsUsable()) return;
  if (list->ActiveSelf())
    Hide();
  else
    Open();
}

void Dropdown::Open() {
  // Child 0 is the pattern and must stay; the others are rows of an earlier opening. They have to
  // go at once, as the loop waits for the count to fall.
  const Ref<Node> all = rows ? rows : list, pattern = all->Child(0);
  while (all->ChildCount() > 1) DestroyNow(all->Child(1));
  pattern->SetActive(false);
  for (int i = 0; i < options.Count(); i++) {
    const Ref<Node> row = Clone(pattern, all);
    row->SetActive(true);
    if (const Ref<Node> mark = row->TryFind("On")) mark->SetActive(i == value);
    row->TryGetBelow<Text>(Node::Hidden::Included)->SetText(options[i]);
    row->Get<Button>()->onClick.Add([this, i] { Choose(i); });
  }
  list->SetActive(true);
  const auto scroll = list->TryGet<ScrollRect>();
  // A single option would make the division below one by zero.
  if (!scroll || options.Count() < 2) return;
  RebuildLayout(all);
  // The first option is at the top, which is 1: of 5 options, value 1 gives 1 - 1 / 4 = 0.75. It
  // needs the new rows laid out first.
  scroll->SetNormalisedPosition({0, 1 - static_cast<float>(value) / static_cast<float>(options.Count() - 1)});   // the chosen one is in sight
}

void Dropdown::Hide() {
  if (list) list->SetActive(false);
}

void Dropdown::Choose(int index) {
  const int before = value;
  SetValue(index);
  Hide();
  if (value != before) onValueChanged.Raise(value);
}
