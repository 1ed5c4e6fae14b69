/*
 * Reads reward kinds and rewards from data. The kinds come from a JSON table that
 * RewardTypeManager loads once and keeps as a map from code to name. RewardList checks texts such
 * as "coin,100" against a pattern and then looks up the code, and ConvertGESToQbReward does the
 * same lookup for the rewards of events. Broken tables throw, whereas a broken reward text is only
 * skipped.
 */
#include "game/player/rewards/reward_data.h"

#include "engine/base/regex.h"
#include "engine/scene/assets.h"
#include "game/core/helpers/extension_methods.h"
#include "game/player/rewards/dynamic_reward.h"
#include "game/player/rewards/reward_list.h"
#include "game/player/rewards/reward_type_manager.h"

namespace DailyReward {

DESCRIBE(RewardType, FIELDS(RewardName, AbbreviationName))
DESCRIBE(RewardTypeList, FIELDS(RewardTypes))
DESCRIBE(RewardData, FIELDS(RewardType, Quantity))
DESCRIBE(RewardDataList, FIELDS(RewardDatas, HasReward))
DESCRIBE(RewardList, FIELDS(Rewards, HasReward))

std::string RewardType::ToString() const { return "RewardName: " + RewardName + ", AbbreviationName: " + AbbreviationName; }
std::string RewardData::ToString() const { return (RewardType ? RewardType->AbbreviationName : "") + "," + ToText(Quantity); }

RewardTypeManager::RewardTypeManager(std::string_view json) {
  const Json::Result document = Json::Read(json);
  RewardTypeList list;
  // The order matters: the value is converted only if the JSON could be read at all.
  if (!document || !FromValue(document.value, list)) throw DataError("The list of reward kinds is broken: " + document.error);
  for (const RewardType& type : list.RewardTypes) {
    // Setting the same code twice would quietly keep just one name, so a duplicate stops the
    // loading.
    if (RewardTypes.Has(type.AbbreviationName)) throw DataError("Two reward kinds have the code '" + type.AbbreviationName + "'");
    RewardTypes.Set(type.AbbreviationName, type.RewardName);
  }
}

Shared<RewardTypeManager> RewardTypeManager::OfGame() {
  static Static<Shared<RewardTypeManager>> shared;
  // Loaded at the first call and shared afterwards. If loading throws, nothing is kept, and the
  // next call tries again.
  if (!*shared) {
    const auto json = Assets::ReadFile("tables/reward_types", {".json"});
    if (!json) throw DataError("assets/tables/reward_types.json is missing");
    shared = New<RewardTypeManager>(*json);
  }
  return shared;
}

Shared<RewardType> RewardTypeManager::GetRewardType(const std::string& code) const {
  const std::string* name = RewardTypes.Find(code);
  // Each call makes a new object, so compare kinds by code and not by pointer. An unknown code
  // gives null.
  return name ? New<RewardType>(*name, code) : nullptr;
}

std::string RewardTypeManager::GetRewardTypeString(const std::string& code) const { return RewardTypes.Get(code); }

bool RewardList::IsValidRawData(const std::string& text) {
  // Allows no spaces and no sign: "coin,100" passes, "coin, 100" and "coin,-5" do not. Twenty
  // digits are more than an int holds, so whether the number is usable is left to ParseInt.
  static const Regex pattern("^[a-zA-Z0-9]{1,20}[,][0-9]{1,20}$");
  return pattern.IsIn(text);
}

std::optional<RewardData> RewardList::GetRewardData(const RewardTypeManager& types, const std::string& text) {
  const auto parts = Split(text, ",");
  // Needed for callers that skip the pattern; parts after the second are ignored.
  if (parts.size() < 2) return {};
  const auto type = types.GetRewardType(parts[0]);
  const auto quantity = ParseInt(parts[1]);
  if (!type || !quantity) return {};
  return RewardData{type, *quantity};
}

List<RewardData> RewardList::GetListRewardData(const List<std::string>& texts) {
  const Shared<RewardTypeManager> types = RewardTypeManager::OfGame();
  // Starts as null and becomes a list with the first good reward, so callers get null, not an
  // empty list, when no text was usable.
  List<RewardData> rewards(nullptr);
  for (const std::string& text : texts) {
    if (!IsValidRawData(text)) continue;
    const auto reward = GetRewardData(*types, text);
    if (!reward) continue;
    if (!rewards) rewards = List<RewardData>();
    rewards.Add(*reward);
  }
  return rewards;
}

}   // namespace DailyReward

List<DailyReward::RewardData> ExtensionMethods::ConvertGESToQbReward(const List<DynamicReward::RewardData>& rewards) {
  if (IsNullOrEmpty(rewards)) return nullptr;
  const Shared<DailyReward::RewardTypeManager> types = DailyReward::RewardTypeManager::OfGame();
  List<DailyReward::RewardData> converted;
  // An unknown code is kept with a null kind, so the result has the length and order of the input;
  // whoever reads RewardType must check it, as IncreaseReward does.
  for (const auto& reward : rewards) converted.Add({types->GetRewardType(reward.RewardName), reward.Quantity});
  return converted;
}
