#include "game/meta/chests/chest_utilities.h"

#include "engine/device/store.h"
#include "game/core/helpers/extension_methods.h"
#include "game/flow/constant.h"
#include "game/player/player_data_manager.h"

int ChestUtilities::GetLevelChestRewardNext() { return Store::GetInt("LevelChestReward", 1); }
void ChestUtilities::OnClaimLevelChest() {}
void ChestUtilities::ResetLevelChestProgress() { Store::SetInt("LevelChestReward", 1); }

int ChestUtilities::GetStarChestProgress() { return Store::GetInt("StarChestProgress"); }
void ChestUtilities::SetStarChestProgress(int progress) {
  Store::SetInt("StarChestProgress", std::min<int>(progress, Constant::STAR_CHEST_REWARD_TIME));
}
void ChestUtilities::IncreaseStarChestProgress(int amount) { SetStarChestProgress(amount + GetStarChestProgress()); }
void ChestUtilities::ResetStarChestProgress() { SetStarChestProgress(0); }

void ChestUtilities::IncreaseStar(int starCount, bool) {
  if (starCount > 0) PlayerDataManager::AddValue(PlayerDataEnum::TempDataStarChest, starCount);
}

List<DailyReward::RewardData> ChestUtilities::RandomChestReward() { return {}; }
void ChestUtilities::Log(const std::string& message) { ExtensionMethods::LogCustom(message, "Chest", "purple"); }
