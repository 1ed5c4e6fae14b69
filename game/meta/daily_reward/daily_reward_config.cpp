/*
 * Takes the calendar's rewards as JSON text, checks them and keeps the last accepted text in the
 * Store. New text goes through VerifyConfig, is stored if it differs from the copy there, and is
 * then parsed into the shared DailyRewardDataManager; refused text leads back to the stored copy.
 * The check needs a calendar in the scene, because the kinds of rewards are read through it.
 */
#include "game/meta/daily_reward/daily_reward_config.h"

#include "engine/device/store.h"
#include "engine/scene/scene.h"
#include "game/meta/daily_reward/daily_reward_manager.h"
#include "game/meta/daily_reward/daily_reward_utilities.h"

namespace DailyReward {

DESCRIBE(DailyRewardDay, FIELDS(Note, RewardLists))
DESCRIBE(DailyRewardDataManager, FIELDS(DailyReward))

namespace {

const std::string& kCache = DailyRewardConstant::KeyUserDataDailyRewardRemoteConfig;

// Gives null for empty text and for text that doesn't fit the fields, so a null
// DailyRewardDataManager means that there are no rewards to show.
Shared<DailyRewardDataManager> Parse(const std::string& config) {
  const auto read = New<DailyRewardDataManager>();
  return !config.empty() && FromJson(config, *read) ? read : nullptr;
}

// What is wrong with a configuration; none when it is sound.
std::optional<std::string> FindFault(const std::string& config) {
  const Ref<DailyRewardManager> calendar = Scene::FindFirst<DailyRewardManager>();
  if (!calendar) return "Daily Reward not found";
  const RewardTypeManager types(calendar->RewardTypeJsonData().value_or("{}"));
  if (types.RewardTypes.Empty()) return "RewardTypeManager doesn't have any type";

  const Json::Result document = Json::Read(config);
  DailyRewardDataManager read;
  if (!document || !FromValue(document.value, read)) return "DailyRewardConfig: " + document.error;
  Log::Info("dailyRewardDataManager.DailyReward: " + ToText(read.DailyReward.Count()));
  if (read.DailyReward.Count() != DailyRewardConstant::TotalDay) return Format("Data not enough {0} days", DailyRewardConstant::TotalDay);
  for (const DailyRewardDay& day : read.DailyReward) {
    // Reward::Init takes the week modulo the number of lists, so a day without lists would make it
    // divide by zero.
    if (day.RewardLists.Empty()) return "DailyRewardDay.RewardList doesn't have any data";
    for (const RewardList& rewards : day.RewardLists) {
      if (rewards.Rewards.Empty()) return "DailyRewardDay.RewardList.Rewards doesn't have any data";
      for (const std::string& text : rewards.Rewards) {
        if (!RewardList::IsValidRawData(text)) return "RewardRawData " + text + " is not valid";
        const auto reward = RewardList::GetRewardData(types, text);
        if (!reward) return "RewardRawData " + text + " is null";
        if (reward->Quantity < 1) return Format("Quantity {0} must be >= 1", reward->Quantity);
      }
    }
  }
  Log::Info(ToJson(read));
  return {};
}

}   // namespace

// Empty text wipes the stored copy first, so the fallback finds nothing to parse and the rewards
// in use are dropped. Faulty text leaves the copy alone, and the earlier rewards stay in use.
void DailyRewardConfig::LoadFromRemoteConfig(const std::string& config) {
  if (config.empty()) SaveRemoteConfig("");
  if (config.empty() || !VerifyConfig(config)) return LoadConfigFromUserData();
  if (GetRemoteConfig() != config) SaveRemoteConfig(config);
  DailyRewardDataManager = Parse(config);
}

bool DailyRewardConfig::VerifyConfig(const std::string& config) {
  Log::Info("DailyRewardConfig - VerifyConfig");
  std::optional<std::string> fault;
  try {
    fault = FindFault(config);
  } catch (const std::exception& problem) {   // a list that is null
    fault = std::string("DailyRewardConfig: ") + problem.what();
  }
  if (fault) Log::Error(*fault);
  return !fault;
}

bool DailyRewardConfig::HasValidConfig() { return Store::Has(kCache) && *DailyRewardDataManager; }
std::string DailyRewardConfig::GetRemoteConfig() { return Store::GetText(kCache); }
void DailyRewardConfig::SaveRemoteConfig(const std::string& config) { Store::SetText(kCache, config); }
// Parses the copy without VerifyConfig, so this works with no calendar in the scene too.
void DailyRewardConfig::LoadConfigFromUserData() { DailyRewardDataManager = Parse(GetRemoteConfig()); }

}   // namespace DailyReward
