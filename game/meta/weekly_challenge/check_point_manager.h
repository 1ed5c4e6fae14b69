#pragma once

#include "game/core/singletons.h"
#include "game/meta/weekly_challenge/config/weekly_challenge_event_config.h"
#include "game/meta/weekly_challenge/progress/check_point.h"
#include "game/meta/weekly_challenge/progress/weekly_progress_manager.h"

class ScrollRect;

// The ladder of the running challenge: its steps, and their rows in the popup.
class CheckPointManager : public Component {
  COMPONENT(CheckPointManager, Component)

 public:
  using Step = Shared<WeeklyChallenge::CheckPoint>;

  void InitData(const List<CheckPointData>& checkPointList);
  void LoadData(const Shared<WeeklyProgressManager>& progress);
  void SetCheckPointsData(std::optional<int> currentIndex, int progress, bool previousClaimed, const List<WeeklyProgressManager::Status>& status);

  void IncreaseProgress(int amount);   // from the current one on; what the last one can't take is lost
  void UpdateCurrentCheckPoint();      // past those that are full
  bool IsCompleteAll() const;
  Step GetFirstNotClaimedCheckPoint() const;
  Step GetCheckPointByIndex(int index) const;
  Step GetFirstCheckPoint() const { return _checkPoints.Empty() ? nullptr : _checkPoints.First(); }
  Step GetLastCheckPoint() const { return _checkPoints.Empty() ? nullptr : _checkPoints.Last(); }
  int GetTotalCheckPointCount() const { return _checkPoints.Count(); }
  List<WeeklyProgressManager::Status> CheckPointsStatus() const;
  bool IsInitialized() const { return _isInitialized; }
  bool IsValid() const { return _isValid; }

  void GenerateUI(const CheckPointLook& look);
  void CenterScrollViewToCurrentCheckPoint();

  Step CurrentCheckPoint;   // the first one that is not full; none when all are

 private:
  void DespawnAllCheckPoint();
  void DespawnAllLines();
  void UpdateCheckPointsCurrentChainIndex();
  Ref<CheckPointUI> GetCheckPointUI();
  Ref<Node> GetCheckPointLine();
  Ref<Node> SpawnUI(const Ref<Node>& original, const Ref<Node>& parent);
  void ShowProgressInCurrentRow();

  Ref<Node> checkPointTemplate, checkPointLine, transformScrollContent;
  Ref<Node> progressOfCurrent;                 // the popup's one bar lies in the row of the current step
  std::vector<Ref<Node>> spawnedCheckPoints;   // rows and lines, as they follow each other
  std::vector<Ref<Node>> spawnedCheckPointLines, _checkPointLines;
  Ref<ScrollRect> scrollRect;
  List<Step> _checkPoints;
  bool _isInitialized = false, _isValid = false;
};
