/*
 * Shows a reward list as one icon with its amount or as a chest, and keeps the list so that a tap
 * can open a tooltip with its content.
 */
#include "game/events/magic_cauldron/popups/magic_cauldron_reward_ui_one.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/rewards/game_event_reward_type_list.h"
#include "game/events/rewards/game_event_tool_tip.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(MagicCauldronRewardUIOne,
         FIELDS(SingleReward, MultipleReward, _imgIconUnlimited, _imgIconReward, _imgChestIcon, _txtAmount) OPERATIONS(ShowRewardInfo))

void MagicCauldronRewardUIOne::InitUIData(const List<DynamicReward::RewardData>& rewards, bool manual) {
  // Kept before the manual exit, since ShowRewardInfo needs the list also when the look is left
  // alone.
  _rewardDatas = rewards;
  if (manual) return;
  // Exactly one reward counts as single; an empty list takes the chest branch, so First() below
  // has something to return.
  const bool isSingle = rewards.Count() == 1;
  SingleReward->SetActive(isSingle);
  MultipleReward->SetActive(!isSingle);
  if (!isSingle) return ManualUpdateMultiRewardSprite(MagicCauldronGameEvent::Instance()->ConfigAsset()->GetChestByRewardNumber(rewards.Count()));
  const auto& reward = rewards.First();
  const bool isTime = Contains(reward.RewardName, "Time");
  _imgIconUnlimited->SetActive(isTime);
  // A quantity of 30 reads "30m" for a name with "Time" in it, "30" for "C" and "x30" for other
  // names.
  _txtAmount->SetText(Format(isTime ? "{0}m" : reward.RewardName == "C" ? "{0}" : "x{0}", reward.Quantity));
  _imgIconReward->SetOverrideSprite(DynamicReward::GameEventRewardTypeList::OfGame()->GetSpriteByName(reward.RewardName));
}

void MagicCauldronRewardUIOne::ManualUpdateMultiRewardSprite(const Shared<Sprite>& sprite) { _imgChestIcon->SetOverrideSprite(sprite); }

void MagicCauldronRewardUIOne::ShowRewardInfo() {
  GameEventToolTip::Instance()->Show(GameEventToolTipPosition::None_, GetNode()->Position(), _rewardDatas, 1, false);
}

}   // namespace KVTGameEvent::MagicCauldron
