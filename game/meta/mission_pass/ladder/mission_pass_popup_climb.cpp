/*
 * Takes the ladder from the row where the player stood to the one that the pending levels reach.
 * CheckPointProgress applies and saves the result first, then lets the progress bar run, and
 * FinishClimb follows as its callback, or directly when there is no bar. FinishClimb scrolls the
 * list, fills the circles and moves the yellow mark. Touches stay blocked from the start until
 * shortly after the last step.
 */
#include "engine/time/tween.h"
#include "game/meta/mission_pass/hooks/mission_pass_actions_required.h"
#include "game/meta/mission_pass/ladder/mission_pass_popup.h"

// How won levels climb the ladder when the pass opens.

namespace MetaLayer::MissionPass {

using Host = MissionPassActionsRequired;

// A season's ladder may have become shorter than it was when the player climbed it.
int MissionPassPopup::CurrentRow() const { return std::clamp(UserProgress()->currentCheckPoint, 0, GetCheckPointCount() - 1); }

void MissionPassPopup::CheckPointProgress() {
  // Leaves before touches are blocked, since without rows no FinishClimb would come to free them.
  // CurrentRow also needs at least one row for a valid range.
  if (!HasLadder()) return;
  const auto progress = UserProgress();
  _parenPreventTouch->SetActive(true);
  for (const auto& row : missionPassCheckPointMonos) row->HideLines();
  // The old row has to be read before ApplyPending works on the ladder; declarators run from left
  // to right.
  const int from = CurrentRow(), to = GetLadder()->ApplyPending();
  const bool isAllComplete = GetLadder()->IsCompleteAllCheckPoint();
  // The saved flag keeps the finish event from being reported at each later opening.
  if (isAllComplete && !progress->isCompleteAllCheckPoint) {
    Host::Tell(Host::OnTrackEventFinishMissionPass, "If you want to track event finish Quin Pas you must set action OnTrackEventFinishQuinPass");
    progress->isCompleteAllCheckPoint = true;
    progress->SaveData();
  }
  if (from != to || !isAllComplete) ShowWhereItStands(from, false);
  if (scrollView) scrollView->CenterOnItem(Row(from)->GetNode(), 0, 0);
  // The progress is safe before anything moves: the player may leave at any moment.
  GetLadder()->CheckAndSaveCheckPointsList();
  if (bonusBank) bonusBank->UpdateUI(isAllComplete);
  if (progressBar)
    progressBar->PlayAnimationIncrease(from, to, SkipAnimationProgress, Action<>([this, from, to] { FinishClimb(from, to); }).With(this));
  else
    FinishClimb(from, to);
}

void MissionPassPopup::ShowWhereItStands(int index, bool hasAnimation) {
  // The left half belongs to the row before, the right half to the row itself, so row 0 shows the
  // right half alone.
  if (index > 0) Row(index - 1)->ShowLineYellow(true, hasAnimation);
  Row(index)->ShowLineYellow(false, hasAnimation);
}

// The list follows the bar: circles fill, gifts open, and the mark moves on.
void MissionPassPopup::FinishClimb(int from, int to) {
  const bool isAllComplete = GetLadder()->IsCompleteAllCheckPoint(), skips = SkipAnimationProgress;
  constexpr float kStep = 0.25f, kPause = 0.5f;
  // From row 2 to row 5 this is 3 * 0.25 + 0.5 = 1.25 s, which is when the scroll ends and the
  // circle of row 5 would start to fill.
  const float length = skips ? 0 : static_cast<float>(to - from) * kStep + kPause;
  if (from != to) {
    if (from > 0) Row(from - 1)->HideLineYellow(true, !skips);
    Row(from)->HideLineYellow(false, !skips);
  }
  if (scrollView && isAllComplete && from == to && bonusBank) {
    Log::Info("Show Bonus Bank");
    scrollView->CenterOnItem(bonusBank->GetTransform(), 0, 0);
  } else if (scrollView) {
    scrollView->CenterOnItem(Row(to)->GetNode(), skips ? 0 : static_cast<float>(to - from) * kStep, kPause);
  }
  for (int i = from; i <= to && !skips; i++)
    if (Row(i)->GetCheckPointData()->IsComplete()) Row(i)->PlayAnimationFill(static_cast<float>(i - from) * kStep + kPause);

  Later(length, [this, from, to, isAllComplete, skips] {
    Later(0.2f, [this] { _parenPreventTouch->SetActive(false); });
    for (int i = from; i <= to; i++)
      if (Row(i)->GetCheckPointData()->IsComplete()) Row(i)->UpdateUI(!skips);
    if (from != to)
      ShowWhereItStands(to, !skips);
    else if (isAllComplete)
      for (const auto& row : missionPassCheckPointMonos) row->HideLines();
  });
}

}   // namespace MetaLayer::MissionPass
