#pragma once

#include "game/meta/mission_pass/season/mission_pass_config.h"

namespace MetaLayer::MissionPass {

// Something to do so many times.
class Mission {
 public:
  virtual ~Mission() = default;
  virtual std::string GetItemType() const { return ""; }   // what is collected; none for levels
  virtual std::string ToString() const;

  MissionType Type() const { return _missionType; }
  bool IsComplete() const { return _currentValue >= _targetValue; }
  void IncreaseValue(int value) { _currentValue = std::min(AddSaturated(_currentValue, value), _targetValue); }
  int GetTargetValue() const { return _targetValue; }
  int GetCurrentValue() const { return _currentValue; }
  void SetCurrentValue(int value) { _currentValue = value; }
  int GetRemainingValue() const { return _targetValue - _currentValue; }

  static MissionType GetMissionType(const std::string& code);           // "L", "C"
  static MissionType GetMissionType2(const std::string& missionText);   // "L,3"
  static Shared<Mission> Read(const std::string& missionText);          // none when it is no mission

 protected:
  Mission(MissionType type, const std::string& target) : _targetValue(ParseInt(target).value_or(0)), _missionType(type) {}

 private:
  int _targetValue, _currentValue = 0;
  MissionType _missionType;
};

class LevelMission : public Mission {
 public:
  explicit LevelMission(const std::string& target) : Mission(MissionType::Level, target) {}
  static bool Verify(const std::string& missionText);
};

class CollectMission : public Mission {
 public:
  CollectMission(const std::string& target, std::string itemType) : Mission(MissionType::Collect, target), _itemType(std::move(itemType)) {}
  using Mission::IncreaseValue;
  void IncreaseValue(int value, const std::string& itemType) {
    if (itemType == _itemType) IncreaseValue(value);
  }
  std::string GetItemType() const override { return _itemType; }
  std::string ToString() const override { return Mission::ToString() + ", Item type: " + _itemType; }
  static bool Verify(const std::string& missionText);

 private:
  std::string _itemType;
};

// All that one checkpoint asks for.
class MissionPassMission {
 public:
  explicit MissionPassMission(const ValueList& texts);
  bool IsInitialized = true;   // every text was a mission

  const List<Shared<Mission>>& GetMissionList() const { return _missions; }
  int GetProgress() const;   // over all of them
  int GetTarget() const;
  bool IsComplete() const { return GetProgress() >= GetTarget(); }
  void DoMission(const ValueList& data);              // {MissionType::Level}, or {MissionType::Collect, what, how many}
  void SetMissionProgress(const List<int>& values);   // one each; what is missing counts as 0
  List<int> MissionProgress() const;

 private:
  List<Shared<Mission>> _missions;
};

class MissionPassReward {
 public:
  explicit MissionPassReward(const ValueList& texts);
  bool IsInitialized = true;

  const List<RewardData>& GetRewards() const { return _rewards; }
  bool IsChest() const { return _rewards.Count() > 1; }

 private:
  List<RewardData> _rewards;
};

// One stage of the ladder: what is to be done, and what it gives to everybody and to holders of the pass.
class MissionPassCheckPoint {
 public:
  explicit MissionPassCheckPoint(const ValueMap& definition);
  bool IsInitialized = true;

  const Shared<MissionPassMission>& GetMission() const { return _mission; }
  const Shared<MissionPassReward>& GetRewardFree() const { return _rewardFree; }   // or none
  const Shared<MissionPassReward>& GetRewardVip() const { return _rewardVip; }
  bool IsComplete() const { return _mission->IsComplete(); }

 private:
  void ReadMissions(const Value& texts);
  Shared<MissionPassReward> ReadRewards(const Value& texts, const std::string& name);
  void Fail(const std::string& text);

  Shared<MissionPassMission> _mission = New<MissionPassMission>(ValueList());
  Shared<MissionPassReward> _rewardFree, _rewardVip;
};

}   // namespace MetaLayer::MissionPass
