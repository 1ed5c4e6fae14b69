/*
 * Slides a row of panels by a fractional position, counted in panels, towards the whole number in
 * current. A drag shifts position directly; letting go picks a panel through GoTo, which changes
 * current and tells listeners. The late update then eases position, places the panels and brings
 * the dots in line. Indices count active children only and are looked up anew, so they shift when
 * a panel is switched on or off.
 */
#include "engine/ui/controls/carousel.h"

#include "engine/time/time.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/image.h"

DESCRIBE(Carousel, FIELDS(content, dots, dotOn, dotOff, endless, swipes, onPanelChanged) OPERATIONS(Next, Previous, GoTo) INTERFACE)

namespace {

constexpr float kSnapIn = 0.07f;   // seconds in which two thirds of the way are done
constexpr float kThrow = 0.15f;    // seconds of its speed that a thrown panel flies on

}   // namespace

std::vector<Ref<Node>> Carousel::Panels() const {
  std::vector<Ref<Node>> all;
  if (content)
    for (const auto& child : content->ChildList())
      if (child->ActiveSelf()) all.emplace_back(child.get());
  return all;
}

int Carousel::Wrapped(int index, int count) const {
  if (count == 0) return 0;
  // Adding count keeps a negative remainder in range: of 4 panels, -1 gives (-1 + 4) % 4 = 3.
  // Without endless it stays at 0.
  return endless ? (index % count + count) % count : std::clamp(index, 0, count - 1);
}

void Carousel::OnEnable() { ShowAtOnce(current); }

void Carousel::ShowAtOnce(int index) {
  current = Wrapped(index, Count());
  position = static_cast<float>(current);
}

void Carousel::GoTo(int index) {
  const int before = current;
  current = Wrapped(index, Count());
  if (current != before) onPanelChanged.Raise(current);
}

void Carousel::AddPanel(Ref<Node> panel, int index) {
  const int place = std::clamp(index, 0, Count());
  panel->SetParent(content, Node::Keep::LocalPlace);
  panel->SetSiblingIndex(place);
  // Count takes in the new panel by now. One placed at or before the current panel pushes that one
  // on by one, and position jumps along so that nothing is seen to slide.
  if (Count() > 1 && place <= current) ShowAtOnce(current + 1);
}

void Carousel::RemovePanel(int index) {
  const auto all = Panels();
  if (index < 0 || index >= static_cast<int>(all.size())) return;
  Destroy(all[static_cast<size_t>(index)]);
  if (index < current || current == Count()) ShowAtOnce(std::max(current - 1, 0));
}

void Carousel::OnBeginDrag(const PointerEvent&) { isDragged = swipes && Count() > 1; }

void Carousel::OnDrag(const PointerEvent& event) {
  if (!isDragged) return;
  // Dragging to the left leads to higher positions, and a drag as long as the carousel is wide
  // makes one panel.
  const float by = -event.delta.x / std::max(GetNode()->WorldRect().width, 1.0f);
  position += by;
  if (const float seconds = Time::UnscaledDelta(); seconds > 0) speed = Lerp(speed, by / seconds, 0.6f);
}

void Carousel::OnEndDrag(const PointerEvent&) {
  if (!std::exchange(isDragged, false)) return;
  // However hard the throw, it aims at most one panel away from current: at 2.3 with 4 panels a
  // second, 2.3 + 4 * 0.15 = 2.9 rounds to 3.
  const float aim = std::clamp(position + speed * kThrow, static_cast<float>(current - 1), static_cast<float>(current + 1));
  speed = 0;
  GoTo(static_cast<int>(std::lround(aim)));
}

void Carousel::OnLateUpdate() {
  const auto panels = Panels();
  const int count = static_cast<int>(panels.size());
  ShowDots(count);
  if (count == 0) return;
  const float all = static_cast<float>(count);
  // The shorter way round: of 5 panels, from 0 to 4 is 4 - 5 * round(0.8) = -1, one step back. So
  // position may run past the ends: -1 then shows panel 4.
  const auto nearest = [&](float way) { return endless ? way - all * std::round(way / all) : way; };
  if (!isDragged) {
    const float way = nearest(static_cast<float>(current) - position);
    // The exponential makes the pace independent of the frame rate. It would never quite arrive,
    // so the last thousandth is done in one step.
    position += std::abs(way) < 0.001f ? way : way * (1 - std::exp(-Time::UnscaledDelta() / kSnapIn));
  }
  for (int i = 0; i < count; i++) {
    Node& panel = *panels[static_cast<size_t>(i)];
    const Vec2 place = {nearest(static_cast<float>(i) - position) * GetNode()->Size().x, panel.AnchoredPosition().y};
    if (panel.AnchoredPosition() != place) panel.SetAnchoredPosition(place);
  }
}

void Carousel::ShowDots(int count) {
  if (!dots) return;
  if (dots->TryGetBelow<Toggle>()) return FollowToggles();
  while (dots->ChildCount() < count) {
    const Ref<Node> dot = Node::Make("Dot", dots);
    dot->SetSize({36, 36});
    dot->Add<Image>()->SetTakesTouches(false);
  }
  for (int i = 0; i < dots->ChildCount(); i++) {
    // Surplus dots are hidden and kept for later; a single panel shows none.
    dots->Child(i)->SetActive(i < count && count > 1);
    if (i < count) dots->Child(i)->Get<Image>()->SetSprite(i == current ? dotOn : dotOff);
  }
}

void Carousel::FollowToggles() {
  const auto toggles = dots->AllBelow<Toggle>();
  // shownDot is the page of the last pass. After a swipe the old toggle is still on, but equals
  // shownDot and is not taken for a tap; at -1, on the first pass, no toggle counts.
  for (size_t i = 0; i < toggles.size(); i++)
    if (const int page = static_cast<int>(i); toggles[i]->IsOn() && page != shownDot && shownDot >= 0) GoTo(page);
  shownDot = current;
  for (size_t i = 0; i < toggles.size(); i++)
    if (const bool on = static_cast<int>(i) == current; toggles[i]->IsOn() != on) toggles[i]->SetIsOnQuietly(on);
}
