#pragma once

#include "game/meta/mission_pass/season/mission_pass_config.h"

namespace MetaLayer::MissionPass {

namespace Data {

struct RewardData {
  bool isUnlocked = false, isClaimed = false;
  RECORD(RewardData)
};

struct CheckPoint {
  RewardData rewardDataFree, rewardDataVip;
  List<int> progresses;     // one for each mission
  bool isTracked = false;   // its completion was reported
  RECORD(CheckPoint)
};

}   // namespace Data

// What was won and has yet to climb the ladder.
struct CountableMissionData {
  MissionType missionType = MissionType::None_;
  int quantity = 0;
  std::string customItemName;   // what was collected; none for levels
  RECORD(CountableMissionData)
};

// The season that the player joined, with all that he reached in it. It is stored as one JSON text, which the cloud keeps, too.
// What changes through an operation is saved at once.
struct MissionPassUserProgress {
  static constexpr int kNothingPending = std::numeric_limits<int>::min();

  std::string rawData;   // the definition that it belongs to
  int currentSeason = 0;
  List<Data::CheckPoint> checkPoints;
  List<CountableMissionData> tempData;
  int bonusBankLevel = 0, bonusBankTempData = 0;
  bool isActivePass = false;   // bought
  int currentCheckPoint = 0;
  bool isCompleteAllCheckPoint = false;   // was reported
  int levelNeedPassToClaimBonusBank = 0;
  std::string playerPrefsKey, eventKey;
  RECORD(MissionPassUserProgress)

  static Shared<MissionPassUserProgress> Read(const std::string& text);   // none when it is no record

  // ---------------------------------------------------------------- the store
  void SaveData() const;
  Shared<MissionPassUserProgress> LoadData() const { return Read(GetData()); }   // as it was saved last
  std::string GetData() const;
  void SetData(const std::string& text) const;
  bool HasData() const { return !GetData().empty(); }
  void DeleteData() const;

  // ---------------------------------------------------------------- the ladder
  Data::CheckPoint* GetCheckPoint(int index) const;   // or none
  bool AnyUnclaimReward() const;                      // some reward was unlocked, and taken
  void SetCurrentCheckPoint(int index);
  void SetActivePass(bool isActive);
  void IncreaseBonusBankLevel(int levelToAdd);   // as this and the next one: only with the pass
  void ResetBonusBankLevel();
  void SetBonusBankTempData(int value);

  // ---------------------------------------------------------------- what is pending
  void CountTempData(MissionType type, int quantity, const std::string& customItemName);
  // Takes so many away. The result is what is left over, below 0 what was missing, or kNothingPending.
  int SubtractMissionData(MissionType type, int quantity, const std::string& customItemName);
  int GetTempMissionData(MissionType type, const std::string& customItemName) const;
  bool AnyTempMissionData() const;
  bool AnyTempMissionData(MissionType type, const std::string& customItemName) const { return GetTempMissionData(type, customItemName) > 0; }

 private:
  CountableMissionData* Find(MissionType type, const std::string& customItemName) const;
};

}   // namespace MetaLayer::MissionPass
