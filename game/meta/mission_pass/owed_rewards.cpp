#include "game/meta/mission_pass/owed_rewards.h"

#include "engine/device/store.h"
#include "game/player/rewards/reward_list.h"

namespace MetaLayer::MissionPass {

List<RewardData> OwedRewards::Get() {
  const List<RewardData> rewards = DailyReward::RewardList::GetListRewardData(Split(Store::GetText(kKey), ";"));
  return rewards ? rewards : List<RewardData>();
}

void OwedRewards::Add(const List<RewardData>& rewards) {
  std::vector<std::string> texts;
  for (const List<RewardData>& some : {Get(), rewards})
    for (const RewardData& reward : some)
      if (reward.RewardType) texts.push_back(reward.ToString());
  if (!texts.empty()) Store::SetText(kKey, Join(texts, ";"));
}

void OwedRewards::Clear() { Store::Delete(kKey); }

}   // namespace MetaLayer::MissionPass
