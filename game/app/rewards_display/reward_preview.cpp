/*
 * Shows one bubble at a point in the world, filled with either a text or a grid of reward cells.
 * Both ShowMessage variants first run PopUpAt, which restarts the pop-up tween, and then the
 * placing step, which picks one of four corners by where the point lies relative to this node.
 * Reward cells are pooled: each show switches them off and takes them again, and a new one is
 * cloned only when none is free.
 */
#include "game/app/rewards_display/reward_preview.h"

#include "engine/device/input.h"
#include "engine/time/tween.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/grid_layout.h"
#include "game/app/rewards_display/reward_item.h"
#include "game/core/sound/audio_system.h"

DESCRIBE(RewardPreview, FIELDS(_rectTransformArrow, _rectTransformBackground, picture, templateRewardItem, gridLayoutGroup, _textMessage,
                               _topLeftPosition, _topRightPosition, _bottomLeftPosition, _bottomRightPosition, yOffset) INTERFACE)

void RewardPreview::OnCreate() {
  HideMessage();
  OnShowMessage->Add(Action<Vec3, std::string>(this, &RewardPreview::ShowMessage));
  OnShowMessageWithRewardData->Add(Action<Vec3, List<ValueMap>>(this, &RewardPreview::ShowMessage));
}

void RewardPreview::OnUpdate() {
  if (Input::PointerWentDown()) HideMessage();
}

void RewardPreview::HideMessage() {
  tween::Of(_rectTransformArrow).Kill();
  _rectTransformArrow->SetActive(false);
}

void RewardPreview::ShowMessage(Vec3 position, std::string message) {
  PopUpAt(position);
  gridLayoutGroup->SetActive(false);
  _textMessage->SetText(std::move(message));
  _textMessage->SetActive(true);
  // Comes after SetText, because the lines of the text decide how far the bubble is moved.
  CheckAndSetPanelBackgroundPosition(position);
}

void RewardPreview::ShowMessage(Vec3 position, List<ValueMap> rewardDataList) {
  PopUpAt(position);
  _textMessage->SetActive(false);
  gridLayoutGroup->SetActive(true);
  CheckAndSetPanelBackgroundPosition(position);
  // Frees the whole pool, since GetRewardItem takes the first inactive cell. For the same reason
  // each cell is switched on in the loop before the next is requested; otherwise one cell would be
  // handed out twice.
  for (const auto& item : spawnedRewards) item->SetActive(false);
  for (const ValueMap& reward : rewardDataList) {
    const Ref<MetaLayer::DynamicReward::RewardItem> item = GetRewardItem();
    item->InitUI(reward);
    item->SetActive(true);
    item->GetNode()->SetLocalTurn(_rectTransformBackground->Turn());   // upright in a bubble that is turned over
  }
  UpdateGrid(rewardDataList.Count());
}

void RewardPreview::PopUpAt(Vec3 position) {
  AudioSystem::playEffect("Short_Whoosh", 0.5f);
  // Ends a tween left from an earlier show, so that two of them don't drive the same scale.
  tween::Of(_rectTransformArrow).Kill();
  _rectTransformArrow->SetLocalScale({});
  _rectTransformArrow->SetActive(true);
  _rectTransformArrow->SetPosition(position);
  tween::Scale(_rectTransformArrow, 1, 0.3f).Ease(Ease::OutBack);
}

Ref<MetaLayer::DynamicReward::RewardItem> RewardPreview::GetRewardItem() {
  for (const auto& item : spawnedRewards)
    if (!item->GetNode()->ActiveSelf()) return item;
  spawnedRewards.push_back(Clone(templateRewardItem, gridLayoutGroup->GetNode()));
  return spawnedRewards.back();
}

void RewardPreview::CheckAndSetPanelBackgroundPosition(Vec3 position) {
  // A point that isn't a number can't be compared with the centre, so the bubble keeps its last
  // corner and turn.
  if (std::isnan(position.x) || std::isnan(position.y)) return;
  const Vec3 center = GetNode()->Position();
  const bool isLeft = position.x < center.x, isBottom = position.y < center.y;
  const auto lines = static_cast<float>(Split(_textMessage->GetText(), "\n").size());
  // Each line after the first adds 45. With a yOffset of 10, three lines give 10 + 45 * 2 = 100,
  // added upwards for a point in the lower half and downwards for one in the upper half.
  const float lift = yOffset + 45 * (lines - 1);
  _rectTransformArrow->SetLocalPosition(_rectTransformArrow->LocalPosition() + Vec3(0, isBottom ? lift : -lift));

  // Each case is no turn or a half turn about one axis; 180 about both y and z equals a half turn
  // about x. A half turn done twice cancels out, so the same angles set locally on text and
  // picture undo the bubble's turn.
  const Vec3 angles = isBottom ? Vec3(0, isLeft ? 0 : 180, 0) : Vec3(0, isLeft ? 180 : 0, 180);
  _rectTransformBackground->SetAnchoredPosition(isBottom ? (isLeft ? _bottomLeftPosition : _bottomRightPosition)
                                                         : (isLeft ? _topLeftPosition : _topRightPosition));
  _rectTransformBackground->SetAngles(angles);
  _textMessage->GetNode()->SetLocalAngles(angles);
  picture->SetLocalAngles(angles);
  gridLayoutGroup->startCorner = isBottom ? (isLeft ? GridCorner::TopLeft : GridCorner::TopRight)   // the first one is seen at the upper left
                                          : (isLeft ? GridCorner::BottomLeft : GridCorner::BottomRight);
}

void RewardPreview::UpdateGrid(int rewardCount) {
  gridLayoutGroup->constraint = GridCount::Columns;
  // Avoids a single cell left under a full row of four: 5 rewards go in 3 columns as 3 and 2, and
  // 9 as three rows of 3. 6 keep 4 columns, as 4 and 2, and fewer than four share one row.
  gridLayoutGroup->count = rewardCount < MaxRewardInRow ? rewardCount : rewardCount % MaxRewardInRow == 1 ? 3 : MaxRewardInRow;
}
