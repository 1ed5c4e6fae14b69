#pragma once

#include "game/meta/weekly_challenge/config/weekly_reward.h"

class CheckPointUI;

// How many of how many were counted.
struct CheckPointProgress {
  CheckPointProgress() = default;
  CheckPointProgress(int current, int target) : _target(target), _current(std::min(target, current)) {}

  int Current() const { return _current; }
  int Target() const { return _target; }
  void SetCurrent(int value) {
    if (_current >= 0) _current = std::min(_target, value);
  }
  void SetTarget(int value);
  void IncreaseProgress(int amount) {
    if (amount >= 0) _current = std::min(_target, _current + amount);
  }
  bool IsFull() const { return _target == _current; }
  void SetFull() { _current = _target; }

 private:
  int _target = 0, _current = 0;
};

// What the theme gives to the rows of the ladder.
struct CheckPointLook {
  std::optional<Colour> normal, current;
  Shared<Sprite> decoration;
  ValueMap data;
};

namespace WeeklyChallenge {

// A step of the ladder: so many objects for this reward.
class CheckPoint {
 public:
  CheckPoint(int index, std::optional<int> currentChainIndex, int mission, int quantity, const std::string& type);
  CheckPoint(int index, std::optional<int> currentChainIndex, WeeklyReward reward, CheckPointProgress progress);

  int CurrentValue() const { return Progress.Current(); }
  void SetCurrentValue(int value) { Progress.SetCurrent(value); }
  int TargetValue() const { return Progress.Target(); }
  bool IsFull() const { return Progress.IsFull(); }
  void IncreaseProgress(int amount);
  void SetFull() { Progress.SetFull(); }
  void OnReadyToBeClaimed() { ReadyToBeClaimed = true; }
  void OnClaimedReward() {
    RewardClaimed = true;
    ReadyToBeClaimed = false;
  }
  void GenerateUI(const Ref<CheckPointUI>& row, const CheckPointLook& look);

  int Index = 0;
  bool IsInitialized = true, IsValid = true, RewardClaimed = false, ReadyToBeClaimed = false;
  std::optional<int> CurrentChainIndex;   // the step that counts as current for display
  CheckPointProgress Progress;
  WeeklyReward Reward;
  Ref<CheckPointUI> UI;
};

}   // namespace WeeklyChallenge
