/*
 * Fills the list of season rewards from the player's record and scrolls it to the current stage.
 * Each row gets its number, then its rewards, then its state, which it works out by comparing its
 * own number with the current level. The highlight of the current row turns endlessly, so it is
 * stopped when the row is updated or destroyed and when the list is closed.
 */
#include "game/events/magic_cauldron/popups/popup_magic_cauldron_reward_info.h"

#include "engine/time/tween.h"
#include "engine/ui/controls/scroll_rect.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/magic_cauldron/popups/magic_cauldron_reward_ui_one.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(RewardInfoMagicCauldron, FIELDS(_txtNumber, _imgIndexBG, _imgRewardHolderBG, indexClaimed, indexAvailable, rewardClaimed, rewardAvailable,
                                         rewardCurrent, _objFxHighlight, cauldron, _imgCheckMark, _imgLock, UIRewardOne))
DESCRIBE(PopupMagicCauldronRewardInfo, FIELDS(_scrollRect, _listReward) OPERATIONS(OnClickCloseBtn))

// ---------------------------------------------------------------- a row

void RewardInfoMagicCauldron::InitData(int order) {
  _orderNumber = order;
  // Rows count from 0 inside and from 1 for the player. Parts that are null-checked here and below
  // may be missing from a row.
  if (_txtNumber) _txtNumber->SetText(order + 1);
}
void RewardInfoMagicCauldron::InitData(const List<DynamicReward::RewardData>& rewards, bool manual) { UIRewardOne->InitUIData(rewards, manual); }

void RewardInfoMagicCauldron::UpdateCurrentLevel(int current) {
  // With current at 3, rows 0 to 2 are done, row 3 is the current one and the rows from 4 on are
  // locked.
  const bool isDone = _orderNumber < current, isCurrent = _orderNumber == current;
  // Comes first so that a repeated update doesn't stack a second endless turn on the highlight.
  StopAllAnim();
  _objFxHighlight->SetActive(isCurrent);
  if (isCurrent) tween::TurnBy(_objFxHighlight, {0, 0, 360}, 10).Ease(Ease::Linear).Loops(-1);
  if (cauldron) cauldron->SetActive(isCurrent);
  if (_imgLock) _imgLock->SetActive(_orderNumber > current);
  _imgCheckMark->SetActive(isDone);
  UIRewardOne->SetActive(!isDone);
  if (_imgIndexBG) _imgIndexBG->SetOverrideSprite(isDone || isCurrent ? indexClaimed : indexAvailable);
  if (_imgRewardHolderBG) _imgRewardHolderBG->SetOverrideSprite(isDone ? rewardClaimed : isCurrent ? rewardCurrent : rewardAvailable);
}

void RewardInfoMagicCauldron::StopAllAnim() {
  if (_objFxHighlight) tween::Of(_objFxHighlight).Kill();
}

// ---------------------------------------------------------------- the list

void PopupMagicCauldronRewardInfo::OnShow() {
  const auto& data = *MagicCauldronGameEvent::Instance()->Data();
  const int current = data.CurrentLevel, rows = static_cast<int>(_listReward.size());
  for (int i = 0; i < rows; i++) {
    const auto& row = _listReward[static_cast<size_t>(i)];
    // The last row takes the grand reward and is filled as manual, which keeps its own picture
    // instead of a chest chosen by count.
    const bool isGrand = i == rows - 1;
    // The number must be set before UpdateCurrentLevel, which compares against it.
    row->InitData(i);
    row->InitData(isGrand ? data.SeasonData.GrandReward : data.SeasonData.RewardDict.Get(i), isGrand);
    row->UpdateCurrentLevel(current);
  }
  CauldronPopup::OnShow();
  // Position 0 is the bottom, where the first stage lies. With 8 rows and level 3 it scrolls to
  // 3/7, about 0.43; once the level has passed the last row, the list stays where it is.
  if (current < rows) _scrollRect->SetNormalisedPosition({0, static_cast<float>(current) / static_cast<float>(rows - 1)});
}

void PopupMagicCauldronRewardInfo::OnClickCloseBtn() {
  if (!IsPresenting()) return;
  for (const auto& row : _listReward) row->StopAllAnim();
  MagicCauldronGameEvent::Instance()->HidePopup(this);
}

}   // namespace KVTGameEvent::MagicCauldron
