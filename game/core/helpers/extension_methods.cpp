/*
 * Moves panels by tweening their anchors, edits their edges, runs callbacks after a wait and works
 * on a ring of six cells. The panel methods share Shift, which turns a direction into an anchor
 * distance, and Slide, which builds the unscaled tween. The caller passes the resting anchors each
 * time, as nothing is remembered between calls. Show and Hide stop a running animation of the
 * panel first, while GoBack, MoveAlitte and the scale methods do not.
 */
#include "game/core/helpers/extension_methods.h"

#include "engine/device/system.h"
#include "game/core/helpers/action_extension.h"

namespace {

// The result is added to both anchors, so 1 is a whole parent size. A full panel at (0, 0) to (1,
// 1) shifted to the top by 1 lies at (0, 1) to (1, 2), just above its parent.
Vec2 Shift(eDirection direction, float by) {
  switch (direction) {
    case eDirection::Left: return {-by, 0};
    case eDirection::Right: return {by, 0};
    case eDirection::Top: return {0, by};
    case eDirection::Bottom: return {0, -by};
  }
  return {};
}

// A given curve takes the place of the ease.
TweenMaker Slide(const Ref<Node>& rect, Vec2 min, Vec2 max, float duration, Ease ease, const std::optional<Curve>& curve = {}) {
  TweenMaker slide = tween::Anchors(rect, min, max, duration).Unscaled();
  if (curve)
    std::move(slide).Ease(*curve);
  else
    std::move(slide).Ease(ease);
  return slide;
}

// About 0.13 seconds, the same for growing and shrinking.
constexpr float kPop = 2.0f / 15;

}   // namespace

void ExtensionMethods::Show(Ref<Node> rect, eDirection direction, Vec2 posMin, Vec2 posMax, Action<> callback, std::optional<Curve> curve, Ease ease,
                            float duration, float delay) {
  rect->SetActive(true);
  // HideByScale leaves the scale at 0, and a panel sliding in at that scale would not be seen.
  rect->SetLocalScale({1, 1, 1});
  // Puts the panel at its starting place at once, so it already waits outside during the delay.
  HideNoAnim(rect, direction, posMin, posMax);
  Slide(rect, posMin, posMax, duration, ease, curve).Delay(delay).OnComplete([callback] { ActionExtension::Execute(callback); });
}

void ExtensionMethods::Hide(Ref<Node> rect, eDirection direction, Vec2 posMin, Vec2 posMax, Action<> callback, Ease ease, std::optional<Curve> curve,
                            float delay, float duration) {
  StopAnimation(rect);
  // A panel caught halfway jumps to its resting place first, so the slide out has its full length.
  rect->SetAnchors(posMin, posMax);
  const Vec2 away = Shift(direction, offset);
  Slide(rect, posMin + away, posMax + away, duration, ease, curve).Delay(delay).OnComplete([callback] { ActionExtension::Execute(callback); });
}

void ExtensionMethods::HideNoAnim(Ref<Node> rect, eDirection direction, Vec2 posMin, Vec2 posMax) {
  StopAnimation(rect);
  const Vec2 away = Shift(direction, offset);
  rect->SetAnchors(posMin + away, posMax + away);
}

void ExtensionMethods::GoBack(Ref<Node> rect, Vec2 posMin, Vec2 posMax, float duration, Ease ease) { Slide(rect, posMin, posMax, duration, ease); }

// The goal is reckoned from the resting anchors, not from where the panel is now, so repeating the
// call does not move it further.
void ExtensionMethods::MoveAlitte(Ref<Node> rect, eDirection direction, Vec2 posMin, Vec2 posMax, float duration, Ease ease, float off,
                                  std::optional<Curve> curve) {
  const Vec2 away = Shift(direction, off);
  Slide(rect, posMin + away, posMax + away, duration, ease, curve);
}

void ExtensionMethods::ShowByScale(Ref<Node> rect, float delay) {
  rect->SetActive(true);
  tween::Scale(rect, 1, kPop).Delay(delay).Unscaled();
}

void ExtensionMethods::HideByScale(Ref<Node> rect, float delay) {
  // The node stays active until the tween completes, and its scale remains 0 afterwards.
  tween::Scale(rect, 0, kPop).Delay(delay).Unscaled().OnComplete([rect] { rect->SetActive(false); });
}

void ExtensionMethods::UpdateAnchorPosY(Ref<Node> rect, float y) { rect->SetAnchoredPosition(rect->AnchoredPosition() - Vec2(0, y)); }

namespace {

// The corners' distances from their anchors: position and size follow from them.
void SetOffsets(Node& rect, const std::function<void(Vec2& low, Vec2& high)>& change) {
  Anchoring place = rect.Anchors();
  // With position 0, width 100 and pivot 0.5 the edges are -50 and 50. SetLeft(20) makes them 20
  // and 50, so the width becomes 30 and the position 35, while the right edge stays.
  Vec2 low = place.position - place.sizeDelta * place.pivot, high = low + place.sizeDelta;
  change(low, high);
  place.sizeDelta = high - low;
  place.position = low + place.sizeDelta * place.pivot;
  rect.SetAnchoring(place);
}

}   // namespace

void ExtensionMethods::SetLeft(Ref<Node> rect, float left) {
  SetOffsets(*rect, [&](Vec2& low, Vec2&) { low.x = left; });
}
void ExtensionMethods::SetBottom(Ref<Node> rect, float bottom) {
  SetOffsets(*rect, [&](Vec2& low, Vec2&) { low.y = bottom; });
}
void ExtensionMethods::SetRight(Ref<Node> rect, float right) {
  // The upper corner is measured outwards from its anchor, so an inset of 20 is stored as -20.
  // SetTop does the same.
  SetOffsets(*rect, [&](Vec2&, Vec2& high) { high.x = -right; });
}
void ExtensionMethods::SetTop(Ref<Node> rect, float top) {
  SetOffsets(*rect, [&](Vec2&, Vec2& high) { high.y = -top; });
}

RoutineHandle ExtensionMethods::WaitForFrame(Ref<Component> target, int frameCount, Action<> callback) {
  return target->StartRoutine([=]() -> Routine {
    // A count of 0 or less still waits for one frame, so the callback does not run within the call
    // itself.
    co_await EndOfFrame(std::max(frameCount, 1));
    ActionExtension::Execute(callback);
  });
}

RoutineHandle ExtensionMethods::WaitUntil(Ref<Component> target, std::function<bool()> predicate, Action<> callback) {
  return target->StartRoutine([=]() -> Routine {
    co_await Until(predicate);
    ActionExtension::Execute(callback);
  });
}

// Without an owner the handle is left as it is. Otherwise it is emptied as well, so it no longer
// refers to the stopped routine.
void ExtensionMethods::StopRunningRoutine(Ref<Component> owner, RoutineHandle& routine) {
  if (!owner) return;
  routine.Stop();
  routine = {};
}

void ExtensionMethods::CopyToClipboard(const std::string& text) { System::CopyToClipboard(text); }

// "Level_012" gives "12". The length is checked because substr throws when it starts beyond the
// end.
std::string ExtensionMethods::GetNameOfLevel(const std::string& text) { return text.size() < 7 ? "" : text.substr(7); }

void ExtensionMethods::LogCustom(const std::string& message, const std::string& featureName, const std::string& colorString, LogLevel logType) {
  const std::string text = Format("<color={0}>[{1}]</color> {2}", colorString, featureName, message);
  logType == LogLevel::Error ? Log::Error(text) : logType == LogLevel::Warning ? Log::Warning(text) : Log::Info(text);
}

std::vector<int> ExtensionMethods::V2ToPieceData(int x, int y) {
  std::vector<int> cells(6);
  // Cells wrap round the ring: x = 2 and y = 5 take cells 5 and 0, and y = -1 means cell 5. The
  // second + 6 is needed because % keeps the minus sign. An x below 1 still takes one cell.
  for (int i = 0; i < std::max(x, 1); i++) cells[static_cast<size_t>(((y + i) % 6 + 6) % 6)] = 1;
  return cells;
}

// An empty list counts as complete, since it holds no 0.
bool ExtensionMethods::CheckComplete(const std::vector<int>& cells) { return std::find(cells.begin(), cells.end(), 0) == cells.end(); }

bool ExtensionMethods::CanAdd(const std::vector<int>& a, const std::vector<int>& b) {
  for (size_t i = 0; i < std::min(a.size(), b.size()); i++)
    if (a[i] == 1 && b[i] == 1) return false;
  return true;
}

// When the two overlap, the result is `a` unchanged, so ask CanAdd first to tell the cases apart.
// The result has the length of `a`, and further cells of `b` are dropped.
std::vector<int> ExtensionMethods::Add(const std::vector<int>& a, const std::vector<int>& b) {
  if (a.size() != b.size()) Log::Warning("2 arrays must have same lenght");
  std::vector<int> sum = a;
  if (CanAdd(a, b))
    for (size_t i = 0; i < std::min(a.size(), b.size()); i++)
      if (b[i]) sum[i] = b[i];
  return sum;
}

void TranformExtensions::DestroyChildren(Ref<Node> node) {
  for (const Ref<Node>& child : node->Children()) Destroy(child);
}
