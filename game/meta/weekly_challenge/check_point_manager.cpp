/*
 * Holds the steps of the ladder, pours progress into them and shows them as rows. InitData builds
 * empty steps from the configuration, LoadData then lays the saved state over them, and GenerateUI
 * draws the result, so they are called in this order. CurrentCheckPoint ties it together: filling
 * starts there, and the progress bar sits in its row. IncreaseProgress fills steps without moving
 * CurrentCheckPoint, so UpdateCurrentCheckPoint has to follow it.
 */
#include "game/meta/weekly_challenge/check_point_manager.h"

#include "game/meta/weekly_challenge/popups/check_point_ui.h"
#include "game/meta/weekly_challenge/scroll_view_focus_functions.h"

DESCRIBE(CheckPointManager, FIELDS(checkPointTemplate, checkPointLine, spawnedCheckPoints, spawnedCheckPointLines, transformScrollContent, scrollRect,
                                   progressOfCurrent))

// ---------------------------------------------------------------- building and restoring

void CheckPointManager::InitData(const List<CheckPointData>& checkPointList) {
  // Set before the checks, so IsInitialized only tells that this has run. IsValid tells whether
  // the whole list was usable, and GenerateUI refuses to work without it.
  _isInitialized = true;
  _isValid = false;
  _checkPoints = List<Step>();
  CurrentCheckPoint = nullptr;
  if (!checkPointList) return Log::Error("WeeklyChallengeCheckPointManager checkpoint list null");
  if (checkPointList.Empty()) return Log::Error("WeeklyChallengeCheckPointManager checkpoint is empty");
  for (const CheckPointData& data : checkPointList) {
    const auto step = New<WeeklyChallenge::CheckPoint>(_checkPoints.Count(), 0, data.mission, data.reward, data.type);
    if (!step->IsValid) return Log::Error("WeeklyChallengeCheckPointManager data wrong format");
    _checkPoints.Add(step);
  }
  CurrentCheckPoint = _checkPoints.First();
  _checkPointLines.clear();
  _isValid = true;
}

void CheckPointManager::LoadData(const Shared<WeeklyProgressManager>& progress) {
  if (progress)
    SetCheckPointsData(progress->CurrentCheckPointIndex(), progress->CurrentProgress(), progress->PreviousRewardClaimed(),
                       progress->CheckPointsStatus());
}

void CheckPointManager::SetCheckPointsData(std::optional<int> currentIndex, int progress, bool previousClaimed,
                                           const List<WeeklyProgressManager::Status>& status) {
  if (_checkPoints.Empty()) return;
  // A stored -1 and no index mean the same: no step is current, because the ladder was full.
  if (currentIndex == -1) currentIndex.reset();
  if (!currentIndex) CurrentCheckPoint = nullptr;
  const auto goOnFrom = [&](const Step& step) {
    CurrentCheckPoint = step;
    IncreaseProgress(progress);
  };
  const auto setClaimed = [](const Step& step) {
    step->SetFull();
    step->OnClaimedReward();
  };
  const auto setReady = [](const Step& step) {
    step->SetFull();
    step->OnReadyToBeClaimed();
  };

  if (status) {
    // Example: 5 saved entries, 7 steps now and no current index. Index 5, the first new step,
    // becomes the current one, and the saved progress is poured in from there.
    if (!currentIndex && status.Count() < _checkPoints.Count()) currentIndex = status.Count();   // the ladder has grown since
    for (const Step& step : _checkPoints) {
      if (step->Index < status.Count()) {
        // Saved entries are matched by their place in the list, not by the index stored in them.
        // Item2 is ready and Item3 is claimed, in the order CheckPointsStatus writes them; claimed
        // is asked first, so it wins if both are set.
        const auto& saved = status[step->Index];
        if (saved.Item3)
          setClaimed(step);
        else if (saved.Item2)
          setReady(step);
      }
      // An empty index equals no step, so a full ladder is restored to its end. Otherwise the loop
      // stops here, and later steps get nothing but what the progress spills into them.
      if (currentIndex == step->Index) {
        goOnFrom(step);
        break;
      }
    }
  } else {   // of versions that only knew whether the last full one was claimed
    // Example with index 3 and the last full reward unclaimed: steps 0 and 1 become claimed, 2
    // becomes ready and the progress goes on from 3. Without an index the ladder was full, so the
    // last step is the one made ready.
    for (const Step& step : _checkPoints) {
      if (!previousClaimed && !currentIndex)
        step == _checkPoints.Last() ? setReady(step) : setClaimed(step);
      else if (!previousClaimed && step->Index == *currentIndex - 1)
        setReady(step);
      else if (!currentIndex || step->Index != *currentIndex)
        setClaimed(step);
      else {
        goOnFrom(step);
        break;
      }
    }
  }
  // The saved progress can fill the step it is poured into, for instance when its target is lower
  // now, so the current step has to be found anew.
  if (CurrentCheckPoint) UpdateCurrentCheckPoint();
}

// ---------------------------------------------------------------- filling

void CheckPointManager::IncreaseProgress(int amount) {
  // An amount below 1 returns before CurrentCheckPoint is touched; a larger one needs a current
  // step.
  if (amount < 1) return;
  // Example: targets 10, 20 and 30, with 4 already in the first. An amount of 30 puts 6 in the
  // first, 20 in the second and the last 4 in the third.
  for (int i = CurrentCheckPoint->Index; i < _checkPoints.Count() && amount > 0; i++) {
    const int taken = std::min(amount, _checkPoints[i]->TargetValue() - _checkPoints[i]->CurrentValue());
    _checkPoints[i]->IncreaseProgress(taken);
    amount -= taken;
  }
}
// Past the last step GetCheckPointByIndex gives null, which ends the loop and marks the ladder as
// full.
void CheckPointManager::UpdateCurrentCheckPoint() {
  while (CurrentCheckPoint && CurrentCheckPoint->IsFull()) CurrentCheckPoint = GetCheckPointByIndex(CurrentCheckPoint->Index + 1);
}

// Also true while there are no steps.
bool CheckPointManager::IsCompleteAll() const {
  return std::all_of(_checkPoints.begin(), _checkPoints.end(), [](const Step& step) { return step->IsFull(); });
}
CheckPointManager::Step CheckPointManager::GetFirstNotClaimedCheckPoint() const {
  const int index = _checkPoints.FindIndex([](const Step& step) { return !step->RewardClaimed; });
  return index < 0 ? nullptr : _checkPoints[index];
}
CheckPointManager::Step CheckPointManager::GetCheckPointByIndex(int index) const {
  return index >= 0 && index < _checkPoints.Count() ? _checkPoints[index] : nullptr;
}
List<WeeklyProgressManager::Status> CheckPointManager::CheckPointsStatus() const {
  List<WeeklyProgressManager::Status> status;
  for (const Step& step : _checkPoints) status.Add({step->Index, step->ReadyToBeClaimed, step->RewardClaimed});
  return status;
}

// ---------------------------------------------------------------- rows

void CheckPointManager::GenerateUI(const CheckPointLook& look) {
  if (!_isValid) return Log::Error("Can't generate check point UI because data is invalid");
  // Rows are switched off rather than destroyed, so that SpawnUI can use them again. Lines come
  // from the same pool and go off with them.
  DespawnAllCheckPoint();
  DespawnAllLines();
  UpdateCheckPointsCurrentChainIndex();
  // Three steps give row, line, row, line, row. Change this order between rebuilds and SpawnUI
  // would hand out a line as a row, since it takes the first inactive node whatever its kind.
  for (const Step& step : _checkPoints) {
    step->GenerateUI(GetCheckPointUI(), look);
    if (step != _checkPoints.Last()) _checkPointLines.push_back(GetCheckPointLine());
  }
  ShowProgressInCurrentRow();
}

void CheckPointManager::DespawnAllCheckPoint() {
  for (const Ref<Node>& row : spawnedCheckPoints) row->SetActive(false);
}
void CheckPointManager::DespawnAllLines() {
  for (const Ref<Node>& line : spawnedCheckPointLines) line->SetActive(false);
  _checkPointLines.clear();
}
void CheckPointManager::UpdateCheckPointsCurrentChainIndex() {
  for (const Step& step : _checkPoints) step->CurrentChainIndex = CurrentCheckPoint ? std::optional(CurrentCheckPoint->Index) : std::nullopt;
}

Ref<CheckPointUI> CheckPointManager::GetCheckPointUI() {
  const Ref<Node> row = SpawnUI(checkPointTemplate, transformScrollContent);
  row->SetLocalScale({1, 1, 1});
  return row->TryGet<CheckPointUI>();
}
Ref<Node> CheckPointManager::GetCheckPointLine() { return SpawnUI(checkPointLine, transformScrollContent); }

// Each rebuild asks for the same kinds in the same order, so the first free one is of the wanted kind.
Ref<Node> CheckPointManager::SpawnUI(const Ref<Node>& original, const Ref<Node>& parent) {
  const auto free = std::find_if(spawnedCheckPoints.begin(), spawnedCheckPoints.end(), [](const Ref<Node>& row) { return !row->ActiveSelf(); });
  if (free != spawnedCheckPoints.end()) {
    (*free)->SetActive(true);
    return *free;
  }
  spawnedCheckPoints.push_back(Clone(original, parent));
  spawnedCheckPoints.back()->SetActive(true);
  return spawnedCheckPoints.back();
}

// Has to run after the rows are made, because the bar is hung under the current step's node. On a
// full ladder the bar is hidden and stays under its old parent.
void CheckPointManager::ShowProgressInCurrentRow() {
  if (!progressOfCurrent) return;
  progressOfCurrent->SetActive(static_cast<bool>(CurrentCheckPoint));
  if (CurrentCheckPoint) progressOfCurrent->SetParent(CurrentCheckPoint->UI->GetNode(), Node::Keep::LocalPlace);
}

void CheckPointManager::CenterScrollViewToCurrentCheckPoint() {
  // Nothing to scroll to on a full ladder or before GenerateUI has given the step its row.
  if (CurrentCheckPoint && CurrentCheckPoint->UI) ScrollViewFocusFunctions::FocusOnItem(scrollRect, CurrentCheckPoint->UI->GetNode());
}
