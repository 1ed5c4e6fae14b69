/*
 * Keeps untaken rewards as one text in the store, joined by semicolons, which the cloud part sends
 * and receives as it is.
 */
#include "game/meta/mission_pass/owed_rewards.h"

#include "engine/device/store.h"
#include "game/online/cloud_part.h"
#include "game/player/rewards/reward_list.h"

namespace MetaLayer::MissionPass {

List<RewardData> OwedRewards::Get() {
  const List<RewardData> rewards = DailyReward::RewardList::GetListRewardData(Split(Store::GetText(kKey), ";"));
  return rewards ? rewards : List<RewardData>();
}

// Appends to what already waits. Rewards without a kind are dropped, and if none remain the key
// isn't written.
void OwedRewards::Add(const List<RewardData>& rewards) {
  std::vector<std::string> texts;
  for (const List<RewardData>& some : {Get(), rewards})
    for (const RewardData& reward : some)
      if (reward.RewardType) texts.push_back(reward.ToString());
  if (!texts.empty()) Store::SetText(kKey, Join(texts, ";"));
}

void OwedRewards::Clear() { Store::Delete(kKey); }

// Never empty: the cloud would keep what was taken.
static std::string Push() { return Store::GetText(OwedRewards::kKey, ";"); }
// Replaces the local text; adding to it would double what both sides hold.
static void Pull(const std::string& state) { Store::SetText(OwedRewards::kKey, state); }
static const Registry<CloudPart>::Entry kCloud("owedRewards", {.Push = &Push, .Pull = &Pull});

}   // namespace MetaLayer::MissionPass
