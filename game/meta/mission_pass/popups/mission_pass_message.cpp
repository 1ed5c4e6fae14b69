/*
 * Hands the texts and rewards of a tapped gift to the game's preview bubble by raising its events.
 */
#include "game/meta/mission_pass/popups/mission_pass_message.h"

#include "game/app/rewards_display/reward_preview.h"

namespace MetaLayer::MissionPass {

// The game's own bubble does all of it.
void MissionPassMessage::ShowMessage(Vec3 position, const std::string& message) { RewardPreview::OnShowMessage->Raise(position, message); }

// The bubble takes plain maps of names and quantity. Rewards without a kind are skipped, and the
// event is raised even if no cell remains.
void MissionPassMessage::ShowMessage(Vec3 position, const List<RewardData>& rewards) {
  List<ValueMap> cells;
  for (const RewardData& reward : rewards)
    if (reward.RewardType)
      cells.Add({{"RewardAbbreviationName", reward.RewardType->AbbreviationName},
                 {"RewardName", reward.RewardType->RewardName},
                 {"RewardQuantity", reward.Quantity}});
  RewardPreview::OnShowMessageWithRewardData->Raise(position, cells);
}

}   // namespace MetaLayer::MissionPass
