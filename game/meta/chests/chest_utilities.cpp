/*
 * Keeps the numbers behind the level chest and the star chest, draws chest rewards, and hands out
 * what was shown but not claimed. Won stars first go into a pending value; the star chest button
 * later passes them to IncreaseStarChestProgress, which caps them at the target. Steps, star
 * progress and claim counts lie in Store, while pending and unclaimed values lie in
 * PlayerDataManager.
 */
#include "game/meta/chests/chest_utilities.h"

#include "engine/device/store.h"
#include "game/analytics/tracking_manager.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/core/constant.h"
#include "game/core/helpers/extension_methods.h"
#include "game/levels/difficulty/level_difficulty_reward_utils.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/player/rewards/reward_list.h"
#include "game/player/rewards/reward_type_manager.h"

namespace {

// One more chest that this device opened. Attribution hears of a single one.
void CountClaim(const std::string& key, int milestone, const std::string& event) {
  const int count = Store::GetInt(key) + 1;
  Store::SetInt(key, count);
  // The count grows by one per claim, so it equals the milestone a single time. For level chests
  // the event is then "ua_claim_level_chest_8".
  if (count == milestone) TrackingManager::I()->TrackLimitedEvent(event + ToText(count));
}

}   // namespace

int ChestUtilities::GetLevelChestRewardNext() { return Store::GetInt("LevelChestReward", 1); }

void ChestUtilities::OnClaimLevelChest() {
  // The step comes from the level, not from the old step, so the next target always lies ahead.
  // With 5 levels to a block, level 12 gives 13 / 5 + 1 = 3, a target of 15.
  Store::SetInt("LevelChestReward", (GameData::GetCurrentLevel() + 1) / Constant::LEVEL_CHEST_REWARD_TIME + 1);
  CountClaim("ClaimLevelChestTime", 8, "ua_claim_level_chest_");
}

void ChestUtilities::ResetLevelChestProgress() { Store::SetInt("LevelChestReward", 1); }

int ChestUtilities::GetStarChestProgress() { return Store::GetInt("StarChestProgress"); }
void ChestUtilities::SetStarChestProgress(int progress) {
  // Stars beyond the target are dropped: with a target of 500, adding 50 to 480 stores 500.
  Store::SetInt("StarChestProgress", std::min<int>(progress, Constant::STAR_CHEST_REWARD_TIME));
}
void ChestUtilities::IncreaseStarChestProgress(int amount) { SetStarChestProgress(amount + GetStarChestProgress()); }

void ChestUtilities::ResetStarChestProgress() {
  SetStarChestProgress(0);
  CountClaim("ClaimStarChestTime", 12, "ua_claim_star_chest_");
}

void ChestUtilities::IncreaseStar(int starCount, bool) {
  // Both values are cleared before the early return, so a win without stars leaves nothing of an
  // earlier one. Clearing the kept stars also stops ClaimAllKept from granting them again.
  LastWonStars = 0;
  KeepUnclaimedStars(0);
  if (starCount < 1) return;
  const int wonLevel = GameData::GetCurrentLevel();   // the win already counts, so this is its number as players see it
  const int stars = starCount * LevelDifficultyRewardUtils::WinMultiplier(wonLevel);
  LastWonStars = stars;
  DelegateButtonManager::IncreaseValue("star_chest", stars);
  PlayerDataManager::AddValue(PlayerDataEnum::TempDataStarChest, stars);
}

List<DailyReward::RewardData> ChestUtilities::RandomChestReward() {
  struct Item {
    const char* code;
    int quantity, fromLevel;
  };
  // The entries must stay sorted by fromLevel, because the draw picks among the first known ones.
  // At level 8, the entries from 3, 5 and 7 count, so known is 3.
  static constexpr Item kItems[] = {{"H", 1, 3}, {"U", 1, 5}, {"S", 1, 7}, {"F", 1, 10}, {"MTime", 10, 12}, {"ETime", 10, 15}, {"BTime", 10, 17}};

  const int level = GameData::GetCurrentLevel() + 1;
  const int known = static_cast<int>(std::count_if(std::begin(kItems), std::end(kItems), [&](const Item& i) { return level >= i.fromLevel; }));
  const bool coinsAlone = known == 0 || (level >= 20 && GameRandom().Unit() <= 0.5f);
  // From level 20 on, a chest that also holds an item draws its coins from the lower range; all
  // others use the higher one.
  const bool fewCoins = level >= 20 && !coinsAlone;

  const auto types = DailyReward::RewardTypeManager::OfGame();
  List<DailyReward::RewardData> rewards = {{types->GetRewardType("C"), fewCoins ? GameRandom().Range(35, 51) : GameRandom().Range(60, 111)}};
  if (!coinsAlone) {
    // At least one item is known here, since coinsAlone is true when there is none.
    const Item& item = kItems[GameRandom().Range(0, known)];
    rewards.Add({types->GetRewardType(item.code), item.quantity});
  }
  return rewards;
}

void ChestUtilities::Log(const std::string& message) { ExtensionMethods::LogCustom(message, "Chest", "purple"); }

// ---------------------------------------------------------------- shown, but not claimed yet

void ChestUtilities::KeepUnclaimedStars(int starCount) { PlayerDataManager::SetValue(PlayerDataEnum::UnclaimedStars, starCount); }

void ChestUtilities::KeepUnclaimedReward(const List<DailyReward::RewardData>& rewards) {
  std::string text;
  // ClaimAllKept splits at the same "|". An empty list gives empty text, which stands for nothing
  // kept.
  for (const DailyReward::RewardData& reward : rewards) text += (text.empty() ? "" : "|") + reward.ToString();
  PlayerDataManager::SetValue(PlayerDataEnum::UnclaimedChestReward, text);
}

void ChestUtilities::ClaimAllKept() {
  // IncreaseStar applies the multiplier and clears the kept count, so what is kept must be the
  // number before multiplication.
  if (const int stars = PlayerDataManager::GetValue<int>(PlayerDataEnum::UnclaimedStars); stars > 0) IncreaseStar(stars, false);
  const std::string text = PlayerDataManager::GetValue<std::string>(PlayerDataEnum::UnclaimedChestReward);
  if (text.empty()) return;
  // Cleared before the rewards are granted, so a second call finds nothing left to give.
  KeepUnclaimedReward({});
  List<std::string> codes;
  for (const std::string& code : Split(text, "|")) codes.Add(code);
  if (const auto rewards = DailyReward::RewardList::GetListRewardData(codes)) GameData::IncreaseRewards(rewards, 1);
}
