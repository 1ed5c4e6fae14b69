/*
 * Shows one stage of the ladder: its number, its two gifts, the circle that fills and the two
 * halves of the yellow line. InitData binds the row to a stage and clears its lines, then UpdateUI
 * derives the gift states from the stage and the saved progress. The claim queries read those
 * states back from the gift views, so they answer for the last UpdateUI and not for progress
 * changed since.
 */
#include "game/meta/mission_pass/ladder/mission_pass_check_point_row.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassCheckPointRow,
         FIELDS(_textCheckPoint, _gameObjectStar, _rewardFree, _rewardVIP, _imageCheckPoint, _imageTag, lineLeft, lineRight) INTERFACE)

void MissionPassCheckPointRow::InitData(const Shared<MissionPassCheckPoint>& checkPoint, int index) {
  missionPassCheckPoint = checkPoint;
  _checkPointIndex = index;
  _gameObjectStar->SetActive(index == 0);
  _textCheckPoint->SetActive(index != 0);
  _textCheckPoint->SetText(index);
  // The popup uses its rows again for other stages, so a side without a gift must be emptied or it
  // would keep the old one.
  checkPoint->GetRewardFree() ? _rewardFree->InitData(checkPoint->GetRewardFree(), index) : _rewardFree->SetEmpty();
  checkPoint->GetRewardVip() ? _rewardVIP->InitData(checkPoint->GetRewardVip(), index) : _rewardVIP->SetEmpty();
  HideLines();
}

void MissionPassCheckPointRow::Constructor(Ref<IRewardViewDelegate> manager) {
  _rewardFree->SetRewardViewDelegate(manager);
  _rewardVIP->SetRewardViewDelegate(manager);
}

void MissionPassCheckPointRow::UpdateUI(bool hasAnimation) {
  const auto progress = UserProgress();
  const Data::CheckPoint* saved = progress ? progress->GetCheckPoint(_checkPointIndex) : nullptr;
  if (!saved) return;
  const bool isComplete = missionPassCheckPoint->IsComplete();
  // An unfinished stage gives Unlocked, a finished one AlreadyClaim or ReadyToClaim by its saved
  // flag. The VIP side skips this and stays Locked without the pass.
  const auto stateOf = [&](const Data::RewardData& reward) {
    return !isComplete ? RewardState::Unlocked : reward.isClaimed ? RewardState::AlreadyClaim : RewardState::ReadyToClaim;
  };
  if (missionPassCheckPoint->GetRewardVip())
    _rewardVIP->SetState(progress->isActivePass ? stateOf(saved->rewardDataVip) : RewardState::Locked, hasAnimation);
  if (missionPassCheckPoint->GetRewardFree()) _rewardFree->SetState(stateOf(saved->rewardDataFree), hasAnimation);
  SetComplete(isComplete);
}

bool MissionPassCheckPointRow::IsReadyToClaim() const {
  return _rewardFree->GetRewardState() == RewardState::ReadyToClaim || _rewardVIP->GetRewardState() == RewardState::ReadyToClaim;
}
bool MissionPassCheckPointRow::IsClaimOrReadyClaim() const {
  return IsReadyToClaim() || _rewardFree->GetRewardState() == RewardState::AlreadyClaim || _rewardVIP->GetRewardState() == RewardState::AlreadyClaim;
}

// ---------------------------------------------------------------- the rail

void MissionPassCheckPointRow::SetComplete(bool isComplete) {
  // In a climb from row 2 to row 4, UpdateUI comes after 1 s while the fill of row 3 runs from
  // 0.75 to 1.05 s; setting the amount here would cut it short.
  if (!isComplete || !tween::Of(_imageCheckPoint).Any()) {   // what fills just now may go on
    tween::Of(_imageCheckPoint).Kill();
    _imageCheckPoint->SetFillAmount(isComplete ? 1 : 0);
  }
  _imageTag->SetActive(isComplete);
  _textCheckPoint->SetStyle(isComplete ? "yellow" : "plum");
}

void MissionPassCheckPointRow::PlayAnimationFill(float delay) {
  tween::Fill(_imageCheckPoint, 1, 0.3f).Ease(Ease::Linear).Delay(delay);
  // The tag and the number change colour halfway through the 0.3 s fill.
  Later(delay + 0.15f, [this] {
    _imageTag->SetActive(true);
    _textCheckPoint->SetStyle("yellow");
  });
}

void MissionPassCheckPointRow::ShowLineYellow(bool isLeft, bool hasAnimation) {
  const Ref<Node>& line = Line(isLeft);
  const float width = line->Size().x;
  tween::Of(line).Kill();
  // With a width of 300 the left half starts at -300 and the right one at 300; both slide to 0.
  line->SetAnchoredPosition({hasAnimation ? (isLeft ? -width : width) : 0, line->AnchoredPosition().y});
  line->SetActive(true);
  if (hasAnimation) tween::MoveAnchoredAlong(line, tween::Axis::X, 0, 0.5f);
}

void MissionPassCheckPointRow::HideLineYellow(bool isLeft, bool hasAnimation) {
  const Ref<Node>& line = Line(isLeft);
  tween::Of(line).Kill();
  line->SetAnchoredPosition({0, line->AnchoredPosition().y});
  // Without animation the line goes at once and rests at 0; otherwise it must stay active until it
  // has slid out.
  if (!hasAnimation) return line->SetActive(false);
  const float width = line->Size().x;
  tween::MoveAnchoredAlong(line, tween::Axis::X, isLeft ? -width : width, 0.5f).OnComplete([line] { line->SetActive(false); });
}
void MissionPassCheckPointRow::HideLines() {
  HideLineYellow(true, false);
  HideLineYellow(false, false);
}

}   // namespace MetaLayer::MissionPass
