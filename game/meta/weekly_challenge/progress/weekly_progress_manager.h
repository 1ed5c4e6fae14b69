#pragma once

#include "engine/base/base.h"

class CheckPointManager;

// How far the player has come in the running challenge, as it is stored.
class WeeklyProgressManager {
 public:
  struct Status {                        // of one checkpoint
    int Item1 = 0;                       // its index
    bool Item2 = false, Item3 = false;   // ready to be claimed; claimed
    RECORD(Status)
  };

  inline static Static<Shared<WeeklyProgressManager>> Instance;   // or none

  // ---------------------------------------------------------------- the stored record; all are harmless without one
  static void ResetData();   // a fresh one
  static void LoadData();    // none when there is no text, or one that can't be read
  static void SaveData();
  static bool HasSavedData() { return !GetSavedData().empty(); }
  static std::string GetSavedData();
  static void ClearSavedData();
  static void UpdateData(const Ref<CheckPointManager>& checkPointManager, int currentSeason);   // from the ladder; it does not save
  static void SetChallengeConfigIndex(int index);
  static void SetTempObject(int amount, int level);   // so many objects lie in that level; saves
  static std::pair<int, int> GetTempObject();
  static void ClearTempObject();
  static void UpdateCurrentSeason(int index);

  // ---------------------------------------------------------------- what it holds
  const List<Status>& CheckPointsStatus() const { return _checkPointsStatus; }
  std::optional<int> CurrentCheckPointIndex() const { return _currentCheckPointIndex; }   // none once all are full
  int CurrentProgress() const { return _currentProgress; }
  int ChallengeConfigIndex() const { return _challengeConfigIndex; }
  int CurrentSeason() const { return _currentSeason; }
  bool PreviousRewardClaimed() const { return _previousRewardClaimed; }

  int TempCollectedCount() const { return _tempCollectedCount; }   // found since home last showed it
  void SetTempCollectedCount(int count) { _tempCollectedCount = count; }
  RECORD(WeeklyProgressManager)

 private:
  bool _previousRewardClaimed = false;   // of older versions
  std::optional<int> _currentCheckPointIndex = 0;
  int _currentProgress = 0, _tempObject = 0, _tempLevel = 0, _challengeConfigIndex = 0, _currentSeason = 0, _tempCollectedCount = 0;
  List<Status> _checkPointsStatus = nullptr;
};
