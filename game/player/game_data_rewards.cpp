/*
 * Turns reward codes into changes of the player's data. A code can mean coins, a booster by count
 * or by minutes, the level, or something a feature has registered as a GrantRule. IncreaseReward
 * adds and SetRewardValue puts a value in place, falling back to adding where a code has no way to
 * be set. Lists are granted as one group in the store, and an animation can be asked for with or
 * without the grant.
 */
#include "engine/device/store.h"
#include "game/core/helpers/extension_methods.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/player/rewards/grant_rule.h"
#include "game/player/rewards/reward_data.h"
#include "game/player/rewards/show_rewards.h"

namespace {

bool IsCoin(const std::string& code) { return code == "C" || code == "c" || code == "coin"; }

struct BoosterReward {
  BoosterType type;
  bool isTime;   // minutes of unlimited use
};

std::optional<BoosterReward> BoosterOf(const std::string& code) {   // "M", "MTime"
  for (const BoosterType type : ValuesOf<BoosterType>()) {
    const std::string ofCount = BoosterTypeExtensions::GetCurrencyString(type);
    // The suffix decides the kind: "M" gives isTime false and "MTime" gives true. Codes must match
    // in case.
    if (code == ofCount || code == ofCount + "Time") return BoosterReward{type, code != ofCount};
  }
  return {};
}

void RestoreLevel(int level) {
  GameData::SetCurrentLevel(level);
  PlayerDataManager::ResetValue<int>(PlayerDataEnum::TempDataLevelChest);
  // Players count levels from 1, so restoring level 12 puts 13 here; the saturated sum keeps the
  // largest int from overflowing.
  PlayerDataManager::SetValue<int>(PlayerDataEnum::LevelChestValue, AddSaturated(level, 1));
}

}   // namespace

void GameData::IncreaseReward(const DailyReward::RewardData& rewardData, int rewardBonus) {
  // Kinds that were not found arrive as null, and such a reward is skipped.
  if (!rewardData.RewardType) return;
  const std::string& code = rewardData.RewardType->AbbreviationName;
  const int amount = MultiplySaturated(rewardData.Quantity, rewardBonus);
  if (IsCoin(code)) {
    IncreaseCoin(amount, "Unknown");
  } else if (const GrantRule* rule = Registry<GrantRule>::Find(code)) {
    if (rule->Add) rule->Add(amount);
  } else if (const auto booster = BoosterOf(code)) {
    if (booster->isTime)
      BoosterTypeExtensions::IncreaseUnlimitedTime(booster->type, TimeSpan::FromMinutes(amount));
    else
      BoosterTypeExtensions::Increase(booster->type, amount);
  }
}

void GameData::IncreaseRewards(const List<DailyReward::RewardData>& rewards, int) {
  try {
    Store::Together([&] {
      // The factor is fixed at 1, so quantities are granted as they stand.
      for (const auto& reward : rewards) IncreaseReward(reward, 1);
    });
  } catch (...) {
    OnCoinChanged->Raise();   // counters may show coins that were taken back
    throw;
  }
}

void GameData::IncreaseRewards(const List<DynamicReward::RewardData>& rewardDatas, int bonus) {
  // A null or empty list converts to null and grants nothing.
  if (const auto rewards = ExtensionMethods::ConvertGESToQbReward(rewardDatas)) IncreaseRewards(rewards, bonus);
}

void GameData::SetRewardValue(const DailyReward::RewardData& rewardData, int rewardBonus) {
  if (!rewardData.RewardType) return;
  const std::string& code = rewardData.RewardType->AbbreviationName;
  const int amount = MultiplySaturated(rewardData.Quantity, rewardBonus);
  const auto booster = BoosterOf(code);
  if (IsCoin(code)) {
    SetCoin(amount);
  } else if (booster && !booster->isTime) {
    BoosterTypeExtensions::SetTotal(booster->type, amount);
  } else if (code == "Level") {
    RestoreLevel(amount);
  } else if (const GrantRule* rule = Registry<GrantRule>::Find(code); rule && rule->Restore) {
    // Gets the plain quantity, without the bonus that the other branches have multiplied in.
    rule->Restore(rewardData.Quantity);
  } else {
    // Passes the reward and the bonus, not the amount, because IncreaseReward multiplies them
    // itself.
    IncreaseReward(rewardData, rewardBonus);
  }
}

void GameData::PlayAnimationIncreaseReward(const List<DailyReward::RewardData>& rewards, Vec3 position, std::optional<Vec3> scale, bool hasOverlay,
                                           int bonus, bool useLocalPosition, bool addData, FloatingRewardLayout layout) {
  // Data comes before the show: if granting throws, no animation starts. The bonus reaches only
  // the animation.
  if (addData) IncreaseRewards(rewards, 1);
  if (*ShowRewards) (*ShowRewards)(rewards, position, scale, hasOverlay, bonus, useLocalPosition, layout);
}
