/*
 * Builds one table of reward kinds at creation and answers questions about them by name. OnCreate
 * appends the built-in kinds to those the scene has put in boosterData, then notes the place of
 * each under its short and its full name. Lookups go through these two maps, so before OnCreate
 * they find nothing. Configured codes enter by the short name and become a full name; icons,
 * quantity types and claiming then work with the full name.
 */
#include "game/meta/weekly_challenge/booster_data_handler.h"

#include "game/meta/weekly_challenge/minute_booster_data.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(BoosterName, FIELDS(fullName, abbreviatedName))
DESCRIBE(SORewardIcon, FIELDS(spriteRewardIcon))
DESCRIBE(BoosterData, FIELDS(rewardAction, rewardIcon, rewardQuantityType, boosterName))
DESCRIBE(ActionIconBoosterData, FIELDS(rewardAction, rewardIcon))
DESCRIBE(ActionAmountBoosterData, FIELDS(rewardAction, amount, boosterName))
DESCRIBE(BoosterDataHandler,
         FIELDS(useHeart, coinName, heartName, heartMinuteName, doubleCollect, coinBooster, heartBooster, heartMinuteBooster, boosterData))

void BoosterDataHandler::OnCreate() {
  GrantAction grantsDouble;
  grantsDouble.Add(this, &BoosterDataHandler::GrantDoubleCollect);
  AddKind(coinName, RewardQuantityType::Normal, coinBooster.rewardAction, coinBooster.rewardIcon);
  // No icon is passed for this kind, because GetRewardIcon answers for "doubleCollectMinute" from
  // the running challenge before it looks into the table.
  AddKind(doubleCollect, RewardQuantityType::Minute, grantsDouble, nullptr);
  if (useHeart) {
    AddKind(heartName, RewardQuantityType::Normal, heartBooster.rewardAction, heartBooster.rewardIcon);
    AddKind(heartMinuteName, RewardQuantityType::Minute, heartMinuteBooster.rewardAction, heartMinuteBooster.rewardIcon);
  }
  List<std::string> timed;
  for (int i = 0; i < boosterData.Count(); i++) {
    const BoosterData& kind = boosterData[i];
    // Both emplace calls run for each kind, so a clash in one name still leaves the other name
    // findable. The first holder of a name keeps it: a kind from the scene wins over a built-in
    // one, which was appended later.
    const bool isNew = _abbreviatedNameToBooster.emplace(kind.boosterName.abbreviatedName, i).second;
    if (!_fullNameToBooster.emplace(kind.boosterName.fullName, i).second || !isNew)
      Log::Error("Two reward kinds of the weekly challenge are called " + kind.boosterName.fullName + " or " + kind.boosterName.abbreviatedName);
    if (kind.rewardQuantityType == RewardQuantityType::Minute) timed.Add(kind.boosterName.fullName);
  }
  MinuteBoosterData::Init(timed.Empty() ? List<std::string>(nullptr) : timed);
}

void BoosterDataHandler::AddKind(const BoosterName& name, RewardQuantityType counts, const GrantAction& action, const Shared<SORewardIcon>& icon) {
  boosterData.Add({action, icon, counts, name});
}
void BoosterDataHandler::GrantDoubleCollect(std::string fullName, int minutes) { MinuteBoosterData::IncreaseBoosterMinute(fullName, minutes); }

// ---------------------------------------------------------------- by name

std::string BoosterDataHandler::GetRewardFromString(const std::string& abbreviation) const {
  const auto found = _abbreviatedNameToBooster.find(abbreviation);
  return found == _abbreviatedNameToBooster.end() ? BoosterName::RewardTypeNone : boosterData[found->second].boosterName.fullName;
}
WeeklyReward BoosterDataHandler::GetRewardFromAbbreviatedFormat(const std::string& abbreviation, int quantity) const {
  return {GetRewardFromString(abbreviation), quantity};
}
// The pointer leads into boosterData, so use it at once and don't hold it across a change to that
// list.
const BoosterData* BoosterDataHandler::GetBoosterData(const std::string& fullName) const {
  const auto found = _fullNameToBooster.find(fullName);
  return found == _fullNameToBooster.end() ? nullptr : &boosterData[found->second];
}
RewardQuantityType BoosterDataHandler::GetRewardQuantityType(const std::string& fullName) const {
  const BoosterData* kind = GetBoosterData(fullName);
  return kind ? kind->rewardQuantityType : RewardQuantityType::None;
}

Shared<Sprite> BoosterDataHandler::GetRewardIcon(const std::string& fullName, IconType iconType) const {
  if (fullName == BoosterName::RewardTypeDoubleCollect) {   // what is collected this week
    const auto challenge = WeeklyChallengeManager::I();
    return challenge ? challenge->GetObjectIcon() : nullptr;
  }
  const BoosterData* kind = GetBoosterData(fullName);
  if (!kind) return nullptr;
  const int index = static_cast<int>(iconType);
  // The icon type is the place in the sprite list, so a kind with one sprite has an icon for
  // Normal but not for DropShadow. A missing sprite is logged, while an unknown kind gives null
  // without a word.
  if (kind->rewardIcon && index < kind->rewardIcon->spriteRewardIcon.Count()) return kind->rewardIcon->spriteRewardIcon[index];
  Log::Error("error booster name: " + fullName);
  return nullptr;
}

// Giving is left wholly to the kind's action, which gets the full name and the amount, in minutes
// for timed kinds. An unknown kind, "none" included, is logged and gives nothing.
void BoosterDataHandler::ClaimReward(const WeeklyReward& reward) const {
  const BoosterData* kind = GetBoosterData(reward.RewardType());
  if (!kind) return Log::Error("booster doesn't exist");
  kind->rewardAction.Raise(reward.RewardType(), reward.Quantity());
}
