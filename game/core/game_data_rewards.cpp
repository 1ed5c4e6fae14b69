/*
 * Turns reward entries into coins, boosters and progress by the short code of their type.
 * IncreaseReward adds to what the player has, while SetRewardValue overwrites coins, counted
 * boosters, level and daily reward progress, and hands all other codes to IncreaseReward.
 * PlayAnimationIncreaseReward can add the rewards before it asks the floating panel to show them.
 * Amounts are multiplied with saturation, so a huge reward stops at the limit instead of wrapping
 * round.
 */
#include "game/app/home/state_home.h"
#include "game/board/booster_type.h"
#include "game/core/game_data.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/player_data_manager.h"
#include "game/core/rewards_display/panel_floating_reward.h"
#include "game/meta/daily_reward/daily_reward_utilities.h"
#include "game/meta/daily_reward/time_from_event_helper.h"
#include "game/meta/weekly_challenge/minute_booster_data.h"

namespace {

bool IsCoin(const std::string& code) { return code == "C" || code == "c" || code == "coin"; }

struct BoosterReward {
  BoosterType type;
  bool isTime;   // minutes of unlimited use
};

// Tries each booster's own code, bare or with "Time" behind it. The flag follows from which of the
// two matched, and a code that matches no booster gives nothing.
std::optional<BoosterReward> BoosterOf(const std::string& code) {   // "M", "MTime"
  for (const BoosterType type : ValuesOf<BoosterType>()) {
    const std::string ofCount = BoosterTypeExtensions::GetCurrencyString(type);
    if (code == ofCount || code == ofCount + "Time") return BoosterReward{type, code != ofCount};
  }
  return {};
}

void RestoreLevel(int level) {
  // The level is set outside the guarded block, before the chest values and the home screen's
  // text, so it is already stored if one of those steps fails.
  GameData::SetCurrentLevel(level);
  Guard(nullptr, "restoring the level", [&] {
    PlayerDataManager::ResetValue<int>(PlayerDataEnum::TempDataLevelChest);
    // The chest value is one above the level, so level 12 stores 13. The saturating sum keeps the
    // highest int from overflowing.
    PlayerDataManager::SetValue<int>(PlayerDataEnum::LevelChestValue, AddSaturated(level, 1));
    if (const auto home = StateHome::Find()) home->UpdateTextLevel();
  });
}

// Rebuilds a claim history that fits the count: for 3 days, the first claim lies three days back,
// the last one yesterday, and the count is 3.
void RestoreDailyReward(int days) {
  using namespace DailyReward;
  DateTime now = DailyReward::TimeFromEventHelper::Now();
  // Counting days back from the minimum date would leave the range of dates, so the device's clock
  // stands in.
  if (now < DateTime(1970, 1, 1)) now = Time::Now();   // trusted time is the minimum date until its first answer
  Store::SetText(DailyRewardUtilities::KeyFirstDayClaim, now.AddDays(-days).ToBinaryText());
  Store::SetText(DailyRewardUtilities::KeyLastTimeClaim, now.AddDays(-1).ToBinaryText());
  DailyRewardUtilities::SetDailyRewardCount(days);
}

}   // namespace

// With quantity 30 and bonus 2, a booster's bare code adds 60 pieces and its "Time" code adds 60
// minutes. An entry without a type, or with a code not known here, changes nothing.
void GameData::IncreaseReward(const DailyReward::RewardData& rewardData, int rewardBonus) {
  if (!rewardData.RewardType) return;
  const std::string& code = rewardData.RewardType->AbbreviationName;
  const int amount = MultiplySaturated(rewardData.Quantity, rewardBonus);
  if (IsCoin(code)) {
    IncreaseCoin(amount, "Unknown");
  } else if (code == "OTime") {
    MinuteBoosterData::IncreaseBoosterMinute("doubleCollectMinute", amount);
  } else if (const auto booster = BoosterOf(code)) {
    if (booster->isTime)
      BoosterTypeExtensions::IncreaseUnlimitedTime(booster->type, TimeSpan::FromMinutes(amount));
    else
      BoosterTypeExtensions::Increase(booster->type, amount);
  }
}

void GameData::IncreaseRewards(const List<DailyReward::RewardData>& rewards, int) {
  for (const auto& reward : rewards) IncreaseReward(reward, 1);
}

void GameData::IncreaseRewards(const List<DynamicReward::RewardData>& rewardDatas, int bonus) {
  if (const auto rewards = ExtensionMethods::ConvertGESToQbReward(rewardDatas)) IncreaseRewards(rewards, bonus);
}

// Calling this twice with the same coins leaves the same total. Timed boosters are not
// overwritten: they go to the last branch and add up with each call.
void GameData::SetRewardValue(const DailyReward::RewardData& rewardData, int rewardBonus) {
  if (!rewardData.RewardType) return;
  const std::string& code = rewardData.RewardType->AbbreviationName;
  const int amount = MultiplySaturated(rewardData.Quantity, rewardBonus);
  const auto booster = BoosterOf(code);
  if (IsCoin(code)) {
    SetCoin(amount);
    if (const auto home = StateHome::Find()) home->UpdateCoinQuantity();
  } else if (booster && !booster->isTime) {
    BoosterTypeExtensions::SetTotal(booster->type, amount);
  } else if (code == "Level") {
    RestoreLevel(amount);
  } else if (code == "DailyReward") {
    // Takes the plain quantity, since a count of days is not multiplied by the bonus.
    RestoreDailyReward(rewardData.Quantity);
  } else {
    // Passes the entry as it came, not `amount`, because IncreaseReward multiplies by the bonus
    // itself. Quantity 10 with bonus 2 must give 20, not 40.
    IncreaseReward(rewardData, rewardBonus);
  }
}

void GameData::PlayAnimationIncreaseReward(const List<DailyReward::RewardData>& rewards, Vec3 position, std::optional<Vec3> scale, bool hasOverlay,
                                           int bonus, bool useLocalPosition, bool addData, FloatingRewardLayout layout) {
  // Adding comes first, so the player gets the rewards even when no panel has set the callback
  // below. Callers that have already added them pass false for addData.
  if (addData) IncreaseRewards(rewards, 1);
  if (*PanelFloatingReward::OnPlayAnimation)
    (*PanelFloatingReward::OnPlayAnimation)(rewards, position, scale, hasOverlay, bonus, useLocalPosition, layout);
}
