/*
 * Ties a value in a range to a fill and a handle, and the finger's place back to the value.
 * SetValueQuietly rounds, clamps and redraws; SetValue adds the event, raised only if the value
 * differs afterwards.
 */
#include "engine/ui/controls/slider.h"

#include "engine/ui/tweens.h"

DESCRIBE(Slider, FIELDS(value, minValue, maxValue, wholeNumbers, fill, handle, onValueChanged) OPERATIONS(SetValue))

void Slider::OnEnable() {
  Control::OnEnable();
  SetValueQuietly(value);
}

void Slider::SetValueQuietly(float next) {
  // std::clamp needs its bounds in order, hence the max. Rounding comes first, so the result may
  // still be a bound that is not whole.
  value = std::clamp(wholeNumbers ? std::round(next) : next, minValue, std::max(minValue, maxValue));
  const float part = maxValue > minValue ? (value - minValue) / (maxValue - minValue) : 0;
  if (fill) fill->SetFillAmount(part);
  if (!handle) return;
  // Both anchors share one point, so the handle keeps its place when the width changes: 4 in a
  // range of 0 to 10 stands at 0.4.
  handle->SetAnchors({part, 0.5f}, {part, 0.5f});
  handle->SetAnchoredPosition({0, handle->AnchoredPosition().y});
}

void Slider::SetValue(float next) {
  const float before = value;
  SetValueQuietly(next);
  if (value != before) onValueChanged.Raise(value);
}

void Slider::SetRange(float min, float max) {
  minValue = min, maxValue = max;
  SetValue(value);
}

void Slider::OnPointerDown(const PointerEvent& event) {
  Control::OnPointerDown(event);
  // The value jumps to the finger on the press, before any drag.
  Follow(event);
}
void Slider::OnDrag(const PointerEvent& event) { Follow(event); }

void Slider::Follow(const PointerEvent& event) {
  if (!IsUsable()) return;
  const Rect all = GetNode()->Rect();
  const float at = GetNode()->ToLocal(event.position).x;
  // In a rectangle from -200, 400 wide, a finger at 100 gives 300 / 400 = 0.75 of the range;
  // beyond the ends it stays at the nearer bound.
  SetValue(Lerp(minValue, maxValue, Clamp01((at - all.x) / std::max(all.width, 1.0f))));
}

TweenMaker tween::Slide(Ref<Slider> slider, float value, float seconds) {
  Slider* const s = slider.Get();
  return Value(
      s, [s] { return s->Value(); }, [s](float to) { s->SetValue(to); }, value, seconds);
}
