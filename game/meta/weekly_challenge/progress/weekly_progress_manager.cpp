/*
 * Keeps the player's progress in one shared record and moves it to and from the store as JSON.
 * LoadData or ResetData sets the record, UpdateData copies the ladder's state into it, and
 * SaveData writes it out. Without a record the setters do nothing and GetTempObject gives zeros,
 * so one of the first two has to come before the rest.
 */
#include "game/meta/weekly_challenge/progress/weekly_progress_manager.h"

#include "engine/base/data/data_for_optional.h"
#include "engine/device/store.h"
#include "game/meta/weekly_challenge/check_point_manager.h"
#include "game/meta/weekly_challenge/progress/weekly_challenge_player_prefs.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"

DESCRIBE(WeeklyProgressManager::Status, FIELDS(Item1, Item2, Item3))
DESCRIBE(WeeklyProgressManager, FIELDS(_previousRewardClaimed, _currentCheckPointIndex, _currentProgress, _tempObject, _tempLevel,
                                       _challengeConfigIndex, _currentSeason, _tempCollectedCount, _checkPointsStatus))

static std::string Key() {
  const auto keys = WeeklyChallengePlayerPrefs::I();
  return keys ? keys->GetUserProgressDataPref() : "";
}

// Replaces the record in memory only; the stored text stays until the next save.
void WeeklyProgressManager::ResetData() { Instance = New<WeeklyProgressManager>(); }
void WeeklyProgressManager::LoadData() {
  const std::string text = GetSavedData();
  // Read into a separate object, so a text that fails halfway never leaves a half-filled record in
  // Instance.
  auto stored = New<WeeklyProgressManager>();
  const bool isRead = !text.empty() && FromJson(text, *stored);
  if (!text.empty() && !isRead) Log::Warning("The stored progress of the weekly challenge can't be read");
  Instance = isRead ? stored : nullptr;
}
void WeeklyProgressManager::SaveData() {
  // One star gives the shared pointer, which may be null, and two give the record. Without a
  // record the stored text is not touched.
  if (*Instance) Store::SetText(Key(), ToJson(**Instance));
}
std::string WeeklyProgressManager::GetSavedData() { return Store::GetText(Key()); }
// The record in memory survives this, and a later SaveData would write it back.
void WeeklyProgressManager::ClearSavedData() { Store::SetText(Key(), ""); }

void WeeklyProgressManager::UpdateData(const Ref<CheckPointManager>& checkPointManager, int currentSeason) {
  if (!checkPointManager) return Log::Error("Check Point Manager is null");
  if (!*Instance) return;
  WeeklyProgressManager& record = **Instance;
  const auto current = checkPointManager->CurrentCheckPoint;
  const auto last = checkPointManager->GetLastCheckPoint();
  record._currentCheckPointIndex = current ? std::optional(current->Index) : std::nullopt;
  // Once no step is current, the count of the last step is kept, or 0 when the ladder has none.
  record._currentProgress = current ? current->CurrentValue() : last ? last->CurrentValue() : 0;
  List<Status> status = checkPointManager->CheckPointsStatus();
  if (current) {
    // Steps beyond the current one are not kept: with steps 0 to 4 and step 2 current, those with
    // index 0, 1 and 2 remain. With no current step the list is taken whole.
    std::erase_if(status.All(), [&](const Status& step) { return step.Item1 > current->Index; });
    std::sort(status.All().begin(), status.All().end(), [](const Status& a, const Status& b) { return a.Item1 < b.Item1; });
  }
  record._checkPointsStatus = status;
  record._currentSeason = std::max(0, currentSeason);
}

void WeeklyProgressManager::SetChallengeConfigIndex(int index) {
  Log::Info("SetChallengeConfigIndex: " + ToText(index));
  if (*Instance) (*Instance)->_challengeConfigIndex = index;
}

// Negative values become 0. The save writes the whole record, including changes from UpdateData
// that were not yet stored.
void WeeklyProgressManager::SetTempObject(int amount, int level) {
  if (!*Instance) return;
  (*Instance)->_tempObject = std::max(0, amount);
  Log::Info("SetTempObject: " + ToText(level));
  (*Instance)->_tempLevel = std::max(0, level);
  SaveData();
}
// The amount comes first, then the level.
std::pair<int, int> WeeklyProgressManager::GetTempObject() {
  Log::Info("GetTempObject: " + (*Instance ? ToText((*Instance)->_tempLevel) : std::string("zero")));
  return *Instance ? std::pair((*Instance)->_tempObject, (*Instance)->_tempLevel) : std::pair(0, 0);
}
// Ties the emptied count to the level the player is in now, so GetCurrentLevel must be set by
// then.
void WeeklyProgressManager::ClearTempObject() {
  if (!*Instance) return;
  (*Instance)->_tempObject = 0;
  (*Instance)->_tempLevel = (*WeeklyChallengeActionImplement::GetCurrentLevel)();
  SaveData();
}
// Changes the record in memory only; SaveData has to follow for it to last.
void WeeklyProgressManager::UpdateCurrentSeason(int index) {
  if (*Instance) (*Instance)->_currentSeason = index;
}
