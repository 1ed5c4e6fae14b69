/*
 * Keeps rewards that are still to be handed out as one text in the store, parted by ";", and
 * shares that text with the cloud save. Add puts new ones behind those already there, and Clear
 * removes them all.
 */
#include "game/meta/owed_rewards.h"

#include "engine/device/store.h"
#include "game/online/cloud_save/cloud_part.h"
#include "game/player/rewards/reward_type_manager.h"

using DailyReward::RewardData;

static constexpr const char* kKey = "MissionPassOwedRewards";

List<RewardData> OwedRewards::Get() {
  const List<RewardData> rewards = DailyReward::RewardList::GetListRewardData(Split(Store::GetText(kKey), ";"));
  return rewards ? rewards : List<RewardData>();
}

void OwedRewards::Add(const List<RewardData>& rewards) {
  std::vector<std::string> texts;
  // The stored rewards come first and are written anew with the added ones, since SetText replaces
  // the whole text. Those without a type are dropped, and if none is left the store isn't touched.
  for (const List<RewardData>& some : {Get(), rewards})
    for (const RewardData& reward : some)
      if (reward.RewardType) texts.push_back(reward.ToString());
  if (!texts.empty()) Store::SetText(kKey, Join(texts, ";"));
}

void OwedRewards::Add(const std::string& code, int quantity) {
  Add(List<RewardData>{{DailyReward::RewardTypeManager::OfGame()->GetRewardType(code), quantity}});
}

void OwedRewards::Clear() { Store::Delete(kKey); }

// Never "", which would leave the field out: the cloud would keep what was taken.
static std::string Push() { return Store::GetText(kKey, ";"); }
static void Pull(const std::string& state) { Store::SetText(kKey, state); }
static const Registry<CloudPart>::Entry kCloud("owedRewards", {.Push = &Push, .Pull = &Pull});
