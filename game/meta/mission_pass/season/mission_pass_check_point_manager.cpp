/*
 * Builds a season's ladder from its definition, moves the player up it, and works out which
 * rewards are owed. InitDataCheckPoint has to come first: it gives the manager a record and loads
 * the saved progress into the missions. ApplyPending then spends the pending data on the missions,
 * and CheckAndSaveCheckPointsList copies the result into the record and unlocks rewards. Missions
 * and record hold separate copies of the progress, so a change to one must be carried over to the
 * other.
 */
#include "game/meta/mission_pass/season/mission_pass_check_point_manager.h"

#include "game/meta/mission_pass/hooks/mission_pass_actions_required.h"
#include "game/meta/mission_pass/mission_pass_manager.h"
#include "game/meta/mission_pass/season/mission_pass_event_config.h"

namespace MetaLayer::MissionPass {

using Ladder = MissionPassCheckPointManager;

// ---------------------------------------------------------------- building

static List<Shared<MissionPassCheckPoint>> Build(const Value& definition, bool& isWhole) {
  List<Shared<MissionPassCheckPoint>> checkPoints;
  const List<ValueMap> definitions = MissionPassConfig::CheckPointsOf(definition);
  isWhole = static_cast<bool>(definitions);
  if (!definitions) return checkPoints;
  for (const ValueMap& one : definitions) {
    const auto checkPoint = New<MissionPassCheckPoint>(one);
    // Leaving out a faulty checkpoint shifts the index of those behind it, and they would no
    // longer match the objects of the record. That is why a ladder that isn't whole is not handed
    // out.
    checkPoint->IsInitialized ? checkPoints.Add(checkPoint) : void(isWhole = false);
  }
  isWhole = isWhole && !checkPoints.Empty();
  return checkPoints;
}

Ladder::MissionPassCheckPointManager(const Value& definition, Ref<MissionPassManager> owner) : _missionPassManager(std::move(owner)) {
  _quinPassCheckPoints = Build(definition, IsInitialized);
}
List<Shared<MissionPassCheckPoint>> Ladder::GetCheckPointListFromConfig(const MissionPassUserProgress& record) {
  bool isWhole = false;
  const CheckPoints checkPoints = Build(Json::Parse(record.rawData), isWhole);
  // Callers take an empty list as "nothing can be told about this record".
  return isWhole ? checkPoints : CheckPoints();
}

// ---------------------------------------------------------------- questions

List<Shared<MissionPassCheckPoint>> Ladder::GetCheckPoints() const { return IsInitialized ? _quinPassCheckPoints : CheckPoints(nullptr); }

Shared<MissionPassCheckPoint> Ladder::GetCheckPointByIndex(int index) const {
  return IsInitialized && index >= 0 && index < _quinPassCheckPoints.Count() ? _quinPassCheckPoints[index] : nullptr;
}

bool Ladder::IsCompleteAllCheckPoint() const {
  // A negative index means that no incomplete checkpoint was found.
  return IsInitialized && _quinPassCheckPoints.FindIndex([](const auto& checkPoint) { return !checkPoint->IsComplete(); }) < 0;
}

Shared<MissionPassCheckPoint> Ladder::GetCurrentCheckPoint() const {
  const auto record = _missionPassManager->UserProgress();
  if (!record || !IsInitialized) return nullptr;
  // This question can change the record: a player at 0 without progress there is moved on to 1.
  // Reading element 0 needs no check, as an initialized ladder has at least one checkpoint. If it
  // has just that one, index 1 is out of range and the result is null.
  if (record->currentCheckPoint == 0 && _quinPassCheckPoints[0]->GetMission()->GetProgress() == 0) record->SetCurrentCheckPoint(1);
  return GetCheckPointByIndex(record->currentCheckPoint);
}

// ---------------------------------------------------------------- what can be claimed

static bool IsFreeOwed(const MissionPassCheckPoint& checkPoint, const Data::CheckPoint& saved) {
  return checkPoint.GetRewardFree() && saved.rewardDataFree.isUnlocked && !saved.rewardDataFree.isClaimed;
}
// The free side is unlocked exactly when the checkpoint was completed. A checkpoint that joined the season later may have its pass side open
// already, but nobody earned it yet.
static bool IsVipOwed(const MissionPassCheckPoint& checkPoint, const Data::CheckPoint& saved, const MissionPassUserProgress& record) {
  return checkPoint.GetRewardVip() && record.isActivePass && saved.rewardDataFree.isUnlocked && saved.rewardDataVip.isUnlocked &&
         !saved.rewardDataVip.isClaimed;
}
static bool IsBankOwed(const MissionPassUserProgress& record, const MissionPassConfigData& configData) {
  return record.isActivePass && record.bonusBankLevel >= configData.BonusBankValueNeededPerClaim;
}

bool Ladder::AnyClaimableReward(const MissionPassUserProgress& record, const MissionPassConfigData& configData) {
  const CheckPoints checkPoints = GetCheckPointListFromConfig(record);
  for (int i = 0; i < checkPoints.Count(); i++) {
    const Data::CheckPoint* saved = record.GetCheckPoint(i);
    if (saved && (IsFreeOwed(*checkPoints[i], *saved) || IsVipOwed(*checkPoints[i], *saved, record))) return true;
  }
  // The bank counts only if the ladder could be built, just as GetRewardAfterEnd returns before it
  // looks at the bank.
  return !checkPoints.Empty() && IsBankOwed(record, configData);
}
bool Ladder::HasRewardToClaim() const {
  const auto record = _missionPassManager->UserProgress();
  return record && IsInitialized && AnyClaimableReward(*record, _missionPassManager->ConfigData());
}

List<RewardData> Ladder::GetRewardAfterEnd(MissionPassUserProgress& record, const MissionPassConfigData& configData) {
  const CheckPoints checkPoints = GetCheckPointListFromConfig(record);
  // Null means that the ladder couldn't be built, and the record is left untouched. An empty list
  // means that nothing was owed.
  if (checkPoints.Empty()) return nullptr;
  List<RewardData> owed;
  for (int i = 0; i < checkPoints.Count(); i++) {
    Data::CheckPoint* saved = record.GetCheckPoint(i);
    if (!saved) continue;
    // Both answers are taken before a flag changes, and the same answers then choose the rewards
    // and mark them, so the two can't drift apart.
    const bool isFreeOwed = IsFreeOwed(*checkPoints[i], *saved), isVipOwed = IsVipOwed(*checkPoints[i], *saved, record);
    if (isFreeOwed) owed.AddAll(checkPoints[i]->GetRewardFree()->GetRewards());
    if (isVipOwed) owed.AddAll(checkPoints[i]->GetRewardVip()->GetRewards());
    saved->rewardDataFree.isClaimed |= isFreeOwed;
    saved->rewardDataVip.isClaimed |= isVipOwed;
  }
  if (IsBankOwed(record, configData)) {
    owed.AddAll(configData.GetBonusBankRewards());
    record.bonusBankLevel = 0;
  }
  // The claims are saved before the caller gets the list, so the caller must really hand it out: a
  // second call finds nothing owed.
  record.SaveData();
  return owed;
}

// ---------------------------------------------------------------- won levels

// Gives what is pending to the missions that can take it. False when none could.
static bool Advance(const MissionPassMission& missions, MissionPassUserProgress& progress) {
  bool hasMoved = false;
  for (const Shared<Mission>& mission : missions.GetMissionList()) {
    const int needed = mission->GetRemainingValue();
    // Full missions are skipped, so they neither use up pending data nor count as a move. Missions
    // of the same kind are served in list order.
    if (needed < 1 || !progress.AnyTempMissionData(mission->Type(), mission->GetItemType())) continue;
    const int left = progress.SubtractMissionData(mission->Type(), needed, mission->GetItemType());
    // A negative rest is what is still missing. With target 10, value 6 and 1 pending, 4 are
    // needed, the rest is -3 and the value becomes 7. With 9 pending the rest is 5, which min
    // turns into 0, and the value becomes 10.
    mission->SetCurrentValue(mission->GetTargetValue() + std::min(left, 0));
    hasMoved = true;
  }
  return hasMoved;
}

int Ladder::ApplyPending() const {
  const auto record = _missionPassManager->UserProgress();
  const int count = _quinPassCheckPoints.Count();
  // Needs a record and a ladder that isn't empty, as neither is tested here. A record at 12 on a
  // ladder of 10 starts at 9.
  int index = std::clamp(record->currentCheckPoint, 0, count - 1);   // the ladder may have become shorter
  // Each round serves one checkpoint. With 5 levels pending and fresh checkpoints that need 2, 2
  // and 3, the rounds take 2, 2 and 1, and the player stands on the third with 1 of 3.
  while (record->AnyTempMissionData() && !IsCompleteAllCheckPoint()) {
    const auto checkPoint = GetCheckPointByIndex(index);
    // Once the last checkpoint is complete, index equals count and there is nothing left to serve.
    // The record and the returned stage are capped at count - 1.
    if (!checkPoint) break;
    const bool hasMoved = Advance(*checkPoint->GetMission(), *record);
    if (checkPoint->IsComplete()) {
      index++;
      record->SetCurrentCheckPoint(std::min(index, count - 1));
      if (index < count)
        MissionPassActionsRequired::Tell(MissionPassActionsRequired::OnReachCheckPoint, nullptr, index, record->eventKey, record->isActivePass);
    }
    // Without this the loop would never end when the pending data fits no mission of an incomplete
    // checkpoint, such as collected items where levels are asked for.
    if (!hasMoved) break;
  }
  return std::min(index, count - 1);
}

void Ladder::FinishSeason() const {
  const auto record = _missionPassManager->UserProgress();
  if (!IsInitialized || !record->AnyTempMissionData()) return;
  // The order matters: the saved progress must be in the missions before pending data is added,
  // and the result must be written back afterwards.
  TakeOver(*record);
  ApplyPending();
  CheckAndSaveCheckPointsList();
}

// ---------------------------------------------------------------- the record

void Ladder::CheckAndSaveCheckPointsList() const {
  const auto record = _missionPassManager->UserProgress();
  if (!record || !IsInitialized) return;
  for (int i = 0; i < _quinPassCheckPoints.Count(); i++) {
    Data::CheckPoint* saved = record->GetCheckPoint(i);
    if (!saved) continue;
    saved->progresses = _quinPassCheckPoints[i]->GetMission()->MissionProgress();
    if (!_quinPassCheckPoints[i]->IsComplete()) continue;
    saved->rewardDataFree.isUnlocked = true;
    // Every checkpoint is gone through on each call, so a pass bought later also opens the pass
    // side of those completed before.
    if (record->isActivePass) saved->rewardDataVip.isUnlocked = true;
    // exchange sets the flag and returns the old one, so a checkpoint is reported on its first
    // completion and skipped from then on.
    if (std::exchange(saved->isTracked, true)) continue;
    MissionPassActionsRequired::Tell(MissionPassActionsRequired::OnTrackEventCompleteCheckPoint,
                                     "If you want to track event on complete check point you must set action OnTrackEventCompleteCheckPoint", i);
  }
  record->SaveData();
}

// Every checkpoint gets an object, and its missions begin where the player left them. Objects of a longer ladder than today's stay.
void Ladder::TakeOver(MissionPassUserProgress& record) const {
  // A record with 8 objects on a ladder of 10 gets objects 8 and 9, with a zero for each mission.
  // This must run before the loop below, which reads an object for every checkpoint.
  for (int i = record.checkPoints.Count(); i < _quinPassCheckPoints.Count(); i++)
    record.checkPoints.Add(
        {{}, {record.isActivePass, false}, List<int>::Of(_quinPassCheckPoints[i]->GetMission()->GetMissionList().Count(), 0), false});
  for (int i = 0; i < _quinPassCheckPoints.Count(); i++) _quinPassCheckPoints[i]->GetMission()->SetMissionProgress(record.checkPoints[i].progresses);
}

void Ladder::InitDataCheckPoint(const std::string& rawData) {
  const auto event = _missionPassManager->GetEventConfig();
  const auto known = _missionPassManager->UserProgress();
  const auto stored = known ? known->LoadData() : nullptr;
  // With nothing saved, a new record is filled and saved before the manager gets it. Without an
  // event it has an empty key and season 0, and a negative season also becomes 0.
  if (!stored) {
    const auto record = New<MissionPassUserProgress>();
    record->rawData = rawData;
    record->levelNeedPassToClaimBonusBank = _missionPassManager->ConfigData().BonusBankValueNeededPerClaim;
    record->playerPrefsKey = _missionPassManager->ConfigData().PlayerPrefsKeyUserProgress;
    record->eventKey = event ? event->remoteConfigKey : "";
    record->currentSeason = event ? std::max(event->GetSeason(), 0) : 0;
    TakeOver(*record);
    record->SaveData();
    return _missionPassManager->SetUserProgress(record);
  }
  // The key is copied while the known record is still at hand, before the loaded one takes its
  // place.
  stored->playerPrefsKey = known->playerPrefsKey;
  _missionPassManager->SetUserProgress(stored);
  // The record gets the definition this ladder comes from, because the claim functions build their
  // checkpoints from rawData. This path doesn't call SaveData itself.
  stored->rawData = rawData;
  TakeOver(*stored);
}

}   // namespace MetaLayer::MissionPass
