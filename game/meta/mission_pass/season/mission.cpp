/*
 * Turns the texts of a season's definition into missions, rewards and checkpoints, and counts the
 * progress of the missions. A checkpoint reads its missions first and then the rewards of the
 * sides that the manager offers. Faulty input doesn't throw: it is logged and clears
 * IsInitialized, so whoever builds one of these objects must look at that flag before using it.
 */
#include "game/meta/mission_pass/season/mission.h"

#include "engine/base/regex.h"
#include "game/meta/mission_pass/mission_pass_manager.h"

namespace MetaLayer::MissionPass {

// ---------------------------------------------------------------- one mission

std::string Mission::ToString() const { return Format("Mission: {0}, Target: {1}", _missionType, _targetValue); }

MissionType Mission::GetMissionType(const std::string& code) {
  return code == "L" ? MissionType::Level : code == "C" ? MissionType::Collect : MissionType::None_;
}
MissionType Mission::GetMissionType2(const std::string& missionText) { return GetMissionType(Split(missionText, ",")[0]); }

// Accepts "L,3" but neither "L," nor "L,3,x". The first field may be any short word here, because
// Read has chosen the kind before.
bool LevelMission::Verify(const std::string& missionText) {
  static const Regex pattern("^[a-zA-Z0-9]{1,20}[,][0-9]{1,20}$");
  return pattern.IsIn(missionText);
}
bool CollectMission::Verify(const std::string& missionText) {
  static const Regex pattern("^[a-zA-Z0-9]{1,20}[,][0-9]{1,20}[,][a-zA-Z0-9]{1,20}$");
  return pattern.IsIn(missionText);
}

Shared<Mission> Mission::Read(const std::string& missionText) {
  const std::vector<std::string> parts = Split(missionText, ",");
  // The kind is chosen by the first field, then Verify checks the whole text. That check must come
  // before parts[1] and parts[2] are read, as a text such as "C,5" has no third part.
  switch (GetMissionType2(missionText)) {
    case MissionType::Level: return LevelMission::Verify(missionText) ? New<LevelMission>(parts[1]) : Shared<LevelMission>();
    case MissionType::Collect: return CollectMission::Verify(missionText) ? New<CollectMission>(parts[1], parts[2]) : Shared<CollectMission>();
    case MissionType::None_: break;
  }
  Log::Error("MissionType.None");
  return nullptr;
}

// ---------------------------------------------------------------- those of a checkpoint

MissionPassMission::MissionPassMission(const ValueList& texts) : IsInitialized(!texts.Empty()) {
  // One bad text makes the whole set uninitialized, though the good missions stay in the list. An
  // empty list counts as faulty from the start.
  for (const Value& text : texts) {
    if (const Shared<Mission> mission = Mission::Read(text.Text())) {
      _missions.Add(mission);
    } else {
      Log::Error("This is no mission: " + text.Text());
      IsInitialized = false;
    }
  }
}

// The sums stop at the limit of int instead of wrapping round to a negative number. Missions at 3
// of 5 and 2 of 2 give 5 of 7 together.
int MissionPassMission::GetProgress() const {
  int sum = 0;
  for (const auto& mission : _missions) sum = AddSaturated(sum, mission->GetCurrentValue());
  return sum;
}
int MissionPassMission::GetTarget() const {
  int sum = 0;
  for (const auto& mission : _missions) sum = AddSaturated(sum, mission->GetTargetValue());
  return sum;
}

void MissionPassMission::DoMission(const ValueList& data) {
  // The first entry is the number of the MissionType. The others are read for Collect alone, so a
  // list for Level may end after the first.
  const auto type = static_cast<MissionType>(static_cast<int>(data[0].Number()));
  for (const auto& mission : _missions) {
    if (mission->Type() != type) continue;
    if (type == MissionType::Level) mission->IncreaseValue(1);
    if (type == MissionType::Collect && mission->GetItemType() == data[1].Text()) mission->IncreaseValue(static_cast<int>(data[2].Number()));
  }
}

void MissionPassMission::SetMissionProgress(const List<int>& values) {
  // Values belong to missions by position, so a changed order in the definition would give saved
  // progress to the wrong mission. The list itself may be null.
  for (int i = 0; i < _missions.Count(); i++) _missions[i]->SetCurrentValue(values && i < values.Count() ? values[i] : 0);
}
List<int> MissionPassMission::MissionProgress() const {
  List<int> values;
  for (const auto& mission : _missions) values.Add(mission->GetCurrentValue());
  return values;
}

MissionPassReward::MissionPassReward(const ValueList& texts) : IsInitialized(!texts.Empty()) {
  const Shared<RewardTypeManager> types = RewardTypeManager::OfGame();
  for (const Value& text : texts) {
    const std::vector<std::string> parts = Split(text.Text(), ",");
    // A text without a comma, or with an amount that can't be read, gives an amount of 0 and
    // doesn't clear IsInitialized.
    _rewards.Add({types->GetRewardType(parts[0]), parts.size() > 1 ? ParseInt(parts[1]).value_or(0) : 0});
  }
}

// ---------------------------------------------------------------- checkpoints

MissionPassCheckPoint::MissionPassCheckPoint(const ValueMap& definition) {
  ReadMissions(definition.Get(MissionPassConstant::KeyMissions));
  if (MissionPassManager::HasFreeRewards()) _rewardFree = ReadRewards(definition.Get(MissionPassConstant::KeyRewardFree), "Free");
  if (MissionPassManager::HasVipRewards()) _rewardVip = ReadRewards(definition.Get(MissionPassConstant::KeyRewardVip), "Vip");
}

void MissionPassCheckPoint::Fail(const std::string& text) {
  IsInitialized = false;
  Log::Error(text);
}

void MissionPassCheckPoint::ReadMissions(const Value& texts) {
  // After an early return the empty default set stays, so GetMission is not null. With 0 of 0 it
  // counts as complete, so IsInitialized has to be checked first.
  if (!texts) return Fail("Missions initialized fail2");
  if (!texts.Is<ValueList>()) return Fail("Missions initialized fail3");
  _mission = New<MissionPassMission>(texts.Get<ValueList>());
  if (!_mission->IsInitialized) Fail("Missions initialized fail");
}

Shared<MissionPassReward> MissionPassCheckPoint::ReadRewards(const Value& texts, const std::string& name) {
  // A missing reward is no fault, as a stage may give nothing on this side. A value that is there
  // but is no list fails the checkpoint.
  if (!texts) return nullptr;
  if (!texts.Is<ValueList>()) {
    Fail("Reward " + name + " initialized fail3");
    return nullptr;
  }
  const auto rewards = New<MissionPassReward>(texts.Get<ValueList>());
  if (!rewards->IsInitialized) Fail("Reward " + name + " initialized fail");
  return rewards;
}

}   // namespace MetaLayer::MissionPass
