/*
 * Moves its content by drags, by the speed that a drag leaves, and by a pull back to its ends.
 * OnDrag shifts it and measures the speed; while no finger holds it, the late update lets it
 * glide, slows it and takes back any overhang. That update also compares the normalised position
 * with the last one told, which catches moves from elsewhere. The content's rectangle is worked
 * out in its parent's space but compared with the view's own, so the content belongs directly
 * below the view.
 */
#include "engine/ui/controls/scroll_rect.h"

#include "engine/time/time.h"
#include "engine/ui/tweens.h"

DESCRIBE(ScrollRect, FIELDS(content, view, horizontal, vertical, elastic, onValueChanged) INTERFACE)

namespace {

constexpr float kBackIn = 0.08f;    // seconds in which two thirds of the way back are done
constexpr float kSlowing = 0.13f;   // what a second leaves of the speed

// The further it is pulled past its end, the less it follows.
float Rubber(float overhang, float size) { return 1 - Clamp01(std::abs(overhang) / std::max(size * 0.6f, 1.0f)); }

}   // namespace

Ref<Node> ScrollRect::View() const { return view ? view : GetNode(); }

Rect ScrollRect::ContentRect() const {
  const Rect own = content->Rect();
  const Vec3 scale = content->LocalScale();
  const Vec2 low = content->LocalPosition().XY() + own.Min() * scale.XY();
  return {low.x, low.y, own.width * scale.x, own.height * scale.y};
}

// What is shorter than the view rests at the end that it is anchored to, or else at the left and the top.
static float Rest(float anchorMin, float anchorMax, float otherwise) { return anchorMin == anchorMax ? anchorMin : otherwise; }

Vec2 ScrollRect::Overhang() const {
  const Rect in = View()->Rect(), all = ContentRect();
  const Vec2 low = content->Anchors().min, high = content->Anchors().max;
  Vec2 back;
  // The result is the way back, not the gap: a view from 0 to 100 and content from 20 to 320 give
  // 0 - 20 = -20. Content that covers the view gives 0.
  if (all.width <= in.width)
    back.x = in.x + (in.width - all.width) * Rest(low.x, high.x, 0) - all.x;
  else if (all.x > in.x)
    back.x = in.x - all.x;
  else if (all.Max().x < in.Max().x)
    back.x = in.Max().x - all.Max().x;
  if (all.height <= in.height)
    back.y = in.y + (in.height - all.height) * Rest(low.y, high.y, 1) - all.y;
  else if (all.Max().y < in.Max().y)
    back.y = in.Max().y - all.Max().y;
  else if (all.y > in.y)
    back.y = in.y - all.y;
  return back * Vec2{horizontal ? 1.0f : 0.0f, vertical ? 1.0f : 0.0f};
}

Vec2 ScrollRect::NormalisedPosition() const {
  if (!content) return {};
  const Rect in = View()->Rect(), all = ContentRect();
  // How far the view has got along the room to scroll: content from -50, 300 wide, in a view from
  // 0, 100 wide, gives 50 / 200 = 0.25. Without room there is nothing to divide by, so it is one
  // end or the other.
  const auto part = [](float inLow, float low, float room) { return room > 0.01f ? (inLow - low) / room : inLow > low ? 1.0f : 0.0f; };
  return {part(in.x, all.x, all.width - in.width), all.height > in.height ? part(in.y, all.y, all.height - in.height) : 1.0f};
}

void ScrollRect::SetNormalisedPosition(Vec2 next) {
  const Rect in = View()->Rect(), all = ContentRect();
  const Vec2 room = {std::max(all.width - in.width, 0.0f), std::max(all.height - in.height, 0.0f)};
  // The reverse of NormalisedPosition: with 200 of room, 0.25 puts the content's low edge 50 below
  // the view's.
  const Vec2 by = in.Min() - room * next - all.Min();
  Move({horizontal && room.x > 0 ? by.x : 0, vertical && room.y > 0 ? by.y : 0});
  velocity = {};
}

void ScrollRect::Move(Vec2 by) {
  if (by != Vec2()) content->SetAnchoredPosition(content->AnchoredPosition() + by);
}

void ScrollRect::OnPotentialDrag(const PointerEvent&) { velocity = {}; }
void ScrollRect::OnBeginDrag(const PointerEvent&) { isDragged = content && (horizontal || vertical); }

void ScrollRect::OnDrag(const PointerEvent& event) {
  if (!isDragged) return;
  // Turns the finger's way into the view's own units: 30 at a scale of 1.5 are 20.
  const Vec3 scale = View()->Scale();
  Vec2 by = {horizontal ? event.delta.x / scale.x : 0, vertical ? event.delta.y / scale.y : 0};
  const Vec2 over = Overhang(), size = View()->Size();
  if (elastic) {
    // Overhang points back, so opposite signs mean pulling further out, and only that is slowed.
    // In a view 500 wide, 150 past the end, it follows by 1 - 150 / 300 = 0.5.
    if (over.x * by.x < 0) by.x *= Rubber(over.x, size.x);
    if (over.y * by.y < 0) by.y *= Rubber(over.y, size.y);
  }
  Move(by);
  if (!elastic) Move(Overhang());
  if (const float seconds = Time::UnscaledDelta(); seconds > 0) velocity = Lerp(velocity, by / seconds, 0.6f);
}

void ScrollRect::OnEndDrag(const PointerEvent&) { isDragged = false; }
void ScrollRect::OnDisable() { isDragged = false, velocity = {}; }

void ScrollRect::OnLateUpdate() {
  if (!content) return;
  const float seconds = Time::UnscaledDelta();
  if (!isDragged) {
    Move(velocity * seconds);
    // A power of the time keeps the slowing independent of the frame rate: half a second leaves
    // 0.13 ^ 0.5, about 0.36, of the speed.
    velocity *= std::pow(kSlowing, seconds);
    // The power alone would never reach 0, so a crawl is cut off here.
    if (velocity.Length() < 5) velocity = {};
    const Vec2 over = Overhang();
    if (over != Vec2()) {
      // Easing back would not quite arrive either, so the last half unit is done in one step,
      // which also ends the speed on that axis.
      const bool close = over.Length() < 0.5f || !elastic;
      Move(close ? over : over * (1 - std::exp(-seconds / kBackIn)));
      if (over.x != 0) velocity.x *= close ? 0 : 0.7f;
      if (over.y != 0) velocity.y *= close ? 0 : 0.7f;
    }
  } else {
    velocity *= std::exp(-seconds * 4);   // a finger that rests before it lets go throws nothing
  }
  const Vec2 now = NormalisedPosition();
  // told starts at a far-off value, so the first pass with content tells its position, too.
  if (std::exchange(told, now) != now) onValueChanged.Raise(now);
}

TweenMaker tween::Scroll(Ref<ScrollRect> view, Vec2 normalisedPosition, float seconds) {
  ScrollRect* const s = view.Get();
  // Each step also clears the velocity, so a glide does not work against the tween.
  return Value(
      s, [s] { return s->NormalisedPosition(); }, [s](Vec2 to) { s->SetNormalisedPosition(to); }, normalisedPosition, seconds);
}
