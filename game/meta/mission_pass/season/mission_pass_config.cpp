/*
 * Turns the text of a season's definition into checkpoints and decides whether it may be used.
 * VerifyConfig reads the JSON once, takes the checkpoint objects from CheckPointsOf and hands each
 * to VerifyMissions and VerifyRewards. Faults inside a checkpoint don't end the walk, so one run
 * can log several of them, while a text without a usable list is turned down at once.
 */
#include "game/meta/mission_pass/season/mission_pass_config.h"

#include "engine/base/regex.h"
#include "game/meta/mission_pass/mission_pass_manager.h"
#include "game/meta/mission_pass/season/mission.h"
#include "game/player/rewards/reward_list.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassConfigData, FIELDS(MissionPassName, PlayerPrefsKeyUserProgress, RewardPassName, BonusBankName, TextAlreadyClaimReward,
                                       TextActivePass, TextPassLevel, TextCompleteAllCheckPoint, TextBonusBankBenefit, TextBonusBankMission,
                                       TextActiveToGetBonusBank, TextNotEnoughLevel, BonusBankValueNeededPerClaim, BonusBankRewards))

using Constant = MissionPassConstant;

// A null list becomes an empty one, so callers can loop over the result without asking first.
List<RewardData> MissionPassConfigData::GetBonusBankRewards() const {
  const List<RewardData> rewards = DailyReward::RewardList::GetListRewardData(BonusBankRewards);
  return rewards ? rewards : List<RewardData>();
}

// Elements without a "checkpoint" object are left out, so an index in the result counts only the
// objects found: of three elements whose second has none, the third lands at index 1.
List<ValueMap> MissionPassConfig::CheckPointsOf(const Value& definition) {
  const Value all = definition[Constant::KeyCheckPoints];
  if (!all.Is<ValueList>()) return nullptr;
  List<ValueMap> checkPoints;
  for (const Value& element : all.Get<ValueList>())
    if (const Value checkPoint = element[Constant::KeyCheckPoint]; checkPoint.Is<ValueMap>()) checkPoints.Add(checkPoint.Get<ValueMap>());
  return checkPoints;
}

// ---------------------------------------------------------------- is it whole?

namespace {

// Hands back false so that a check can log and fail in one expression, as in "Verify(text) ||
// Fail(...)", where the log is written only if the check failed.
bool Fail(const std::string& text) {
  Log::Error(text);
  return false;
}

bool VerifyMission(const std::string& text) {
  switch (Mission::GetMissionType2(text)) {
    case MissionType::Level: return LevelMission::Verify(text) || Fail("Mission level verify failed: " + text);
    case MissionType::Collect: return CollectMission::Verify(text) || Fail("Mission collect verify failed: " + text);
    case MissionType::None_: break;
  }
  // Reached by None_ alone, as the other two cases return.
  return Fail("MissionType.None");
}

bool VerifyMissions(const ValueMap& checkPoint) {
  const Value missions = checkPoint.Get(Constant::KeyMissions);
  if (!missions) return Fail("Missions initialized fail3");
  if (!missions.Is<ValueList>()) return Fail("Missions initialized fail2");
  const auto texts = missions.Get<ValueList>();
  // An empty list starts out as false, so a checkpoint without a mission fails.
  bool isValid = !texts.Empty();
  // The call stands left of &&, which would otherwise skip it after the first fault.
  for (const Value& text : texts) isValid = VerifyMission(text.Text()) && isValid;   // every fault is told
  return isValid || Fail("Missions initialized fail1");
}

// A missing key is fine, but a key that is there needs a list with at least one reward, and each
// must fit the pattern: "C,100" does, "C,-5" and "C,100,5" don't.
bool VerifyRewards(const ValueMap& checkPoint, const char* key) {
  static const Regex pattern(MissionPassConfig::RewardRegexPattern);
  if (!checkPoint.Has(key)) return true;
  const auto rewards = checkPoint.Get(key).Get<ValueList>(nullptr);
  return rewards && !rewards.Empty() && std::all_of(rewards.begin(), rewards.end(), [](const Value& reward) { return pattern.IsIn(reward.Text()); });
}

}   // namespace

bool MissionPassConfig::VerifyConfig(const std::string& config) {
  if (config.empty()) return false;
  const Json::Result definition = Json::Read(config);
  if (!definition) return Fail("The definition of the mission pass can't be read: " + definition.error);
  const Value all = definition.value[Constant::KeyCheckPoints];
  if (!all) return Fail("MissionPassCheckPointManager data null");
  if (!all.Is<ValueList>() || all.Get<ValueList>().Empty()) return Fail("MissionPassCheckPointManager no data");

  bool isValid = true;
  for (const ValueMap& checkPoint : CheckPointsOf(definition.value)) {
    // All three results are worked out before they are combined, so a bad mission doesn't keep the
    // rewards from being checked. Rewards of a kind that the manager says there are none of pass
    // unchecked.
    const bool missions = VerifyMissions(checkPoint);
    const bool free = !MissionPassManager::HasFreeRewards() || VerifyRewards(checkPoint, Constant::KeyRewardFree);
    const bool vip = !MissionPassManager::HasVipRewards() || VerifyRewards(checkPoint, Constant::KeyRewardVip);
    if (!missions || !free || !vip) isValid = Fail("MissionPassCheckPointManager no data3");
  }
  return isValid;
}

}   // namespace MetaLayer::MissionPass
