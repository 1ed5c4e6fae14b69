/*
 * Drives the stage bar, the countdown label and the scrolling of the ladder. PlayAnimationIncrease
 * either jumps to the final stage or starts Run, which plays the stages one after another; both
 * ways end in the callback that lets the list follow. CenterOnItem turns the distance between a
 * row and the middle of the view into a scroll position and jumps or glides there.
 */
#include "game/meta/mission_pass/ladder/mission_pass_progress_view.h"

#include "engine/ui/controls/scroll_rect.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassProgressView,
         FIELDS(_textCurrentCheckPoint, _textProgress, _imageProgress, _panelCurrentCheckPointNuber, _particle, fullProgress))
DESCRIBE(MissionPassBonusBankProgressView)
DESCRIBE(MissionPassTimer, FIELDS(textTimer))
DESCRIBE(MissionPassScrollView, FIELDS(scrollView))

// ---------------------------------------------------------------- the bar

float MissionPassProgressView::AmountOf(const MissionPassMission& missions) const {
  const int target = missions.GetTarget();
  // A done stage fills the bar to fullProgress, not to 1: at 0.8, 5 of 10 give 0.4 and 10 of 10
  // give 0.8. A target below 1 skips the division and shows a full bar.
  return target < 1 ? 1 : fullProgress * static_cast<float>(missions.GetProgress()) / static_cast<float>(target);
}
void MissionPassProgressView::ShowNumbers(int progress, int target) { _textProgress->SetText(Format("{0}/{1}", std::min(progress, target), target)); }

void MissionPassProgressView::InitData(const Shared<MissionPassMission>& missions, const std::string& eventConfigKey) {
  SetEventConfigKey(eventConfigKey);
  UpdateTempUI(*missions, UserProgress() ? UserProgress()->currentCheckPoint : 0);
}

void MissionPassProgressView::UpdateTempUI(const MissionPassMission& missions, int index) {
  _textCurrentCheckPoint->SetText(index);
  _imageProgress->SetFillAmount(AmountOf(missions));
  ShowNumbers(missions.GetProgress(), missions.GetTarget());
}

void MissionPassProgressView::PlayAnimationIncrease(int startIndex, int endIndex, bool skipAnimation, const Action<>& callback) {
  // An earlier run must end first, or two routines would move the same bar.
  running.Stop();
  const auto checkPoints = Manager()->MissionPassCheckPointManager()->GetCheckPoints();
  endIndex = std::min(endIndex, checkPoints.Count() - 1);
  if (!skipAnimation && startIndex != endIndex) return void(running = StartRoutine(Run(startIndex, endIndex, callback)));
  // Without checkpoints endIndex is -1 here; nothing is drawn, but the callback still has to run.
  if (endIndex >= 0) UpdateTempUI(*checkPoints[endIndex]->GetMission(), endIndex);
  if (callback) callback();
}

Routine MissionPassProgressView::Run(int from, int to, Action<> callback) {
  const auto ladder = Manager()->MissionPassCheckPointManager();
  // Each stage takes 0.5 s to fill and 0.4 s to rest, with 0.5 s between stages. From 2 to 4 that
  // makes 0.5 + 3 * 0.9 + 2 * 0.5 = 4.2 s before the callback.
  co_await Seconds(0.5);
  for (int i = from; i <= to; i++) {
    const auto checkPoint = ladder->GetCheckPointByIndex(i);
    co_await tween::Fill(_imageProgress, AmountOf(*checkPoint->GetMission()), 0.5f).Ease(Ease::Linear);
    UpdateTempUI(*checkPoint->GetMission(), i);
    if (checkPoint->IsComplete()) {
      PlayParticle();
      tween::Scale(_panelCurrentCheckPointNuber, 1.1f, 0.22f).Loops(2, LoopKind::Yoyo).Delay(0.1f);
    }
    co_await Seconds(0.4);
    const auto next = ladder->GetCheckPointByIndex(i + 1);
    // The bar empties for the following stage. After the last one there is none, so it stays
    // filled.
    if (checkPoint->IsComplete() && next) {
      _imageProgress->SetFillAmount(0);
      ShowNumbers(0, next->GetMission()->GetTarget());
      _textCurrentCheckPoint->SetText(i + 1);
    }
    if (i != to) co_await Seconds(0.5);
  }
  if (callback) callback();
}

void MissionPassProgressView::PlayParticle() {
  _particle->SetActive(false);   // from its beginning
  _particle->SetActive(true);
  Later(0.6f, [this] { _particle->SetActive(false); });
}

void MissionPassTimer::UpdateTimer(const std::string& text) {
  if (textTimer) textTimer->SetText(text);
}

// ---------------------------------------------------------------- the list

static Vec2 CentreOf(const Node& rect, const Node& inside) {
  // Both centres are brought into the same local space, or their difference would mean nothing.
  const Vec3 centre = inside.ToLocal(Vec3(rect.WorldRect().Centre()));
  return {centre.x, centre.y};
}

void MissionPassScrollView::CenterOnItem(const Ref<Node>& target, float duration, float delay) {
  const Ref<Node> view = scrollView->View();
  const Vec2 way = CentreOf(*view, *view) - CentreOf(*target, *view);
  const Vec2 room = scrollView->Content()->Size() - view->Size();
  Vec2 place = scrollView->NormalisedPosition();
  // The normalised position runs from 0 to 1 over the room, the part of the content that doesn't
  // fit the view. With a room of 1000, a way of 200 moves 0.6 to 0.4. The clamp keeps rows near an
  // end from scrolling past it, and an axis without room is left alone.
  if (scrollView->Horizontal() && room.x > 0) place.x = Clamp01(place.x - way.x / room.x);
  if (scrollView->Vertical() && room.y > 0) place.y = Clamp01(place.y - way.y / room.y);
  // Leftover movement and an older scroll tween would pull the list away from the new place.
  scrollView->StopMovement();
  tween::Of(scrollView).Kill();
  // A duration of 0 jumps at once and ignores the delay.
  if (duration > 0)
    tween::Scroll(scrollView, place, duration).Delay(delay).Ease(Ease::Linear);
  else
    scrollView->SetNormalisedPosition(place);
}

}   // namespace MetaLayer::MissionPass
