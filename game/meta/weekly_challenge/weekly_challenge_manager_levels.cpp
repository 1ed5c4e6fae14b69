/*
 * Connects the challenge to the course of a level. The entry in the LevelRule registry forwards
 * start, win, save and restore to the manager and the on-screen counter. What was found stays
 * provisional in _tempCollected until a win, when OnCompleteLevel multiplies it and
 * IncreaseProgress moves the checkpoints and saves. The number of objects to place is remembered
 * together with its level, so that a retry doesn't roll again.
 */
#include "game/board/counters/collect_thing_ui.h"
#include "game/core/connectivity_manager.h"
#include "game/flow/save_load_manager.h"
#include "game/levels/difficulty/level_difficulty_reward_utils.h"
#include "game/levels/level_rule.h"
#include "game/levels/objects/object_loader.h"
#include "game/meta/weekly_challenge/booster_data.h"
#include "game/meta/weekly_challenge/home/home_reward_animator.h"
#include "game/meta/weekly_challenge/minute_booster_data.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/meta/weekly_challenge/weekly_collect_ui.h"
#include "game/player/game_data.h"

using Host = WeeklyChallengeActionImplement;

// ---------------------------------------------------------------- with each level

namespace {

void Start() {
  if (const auto challenge = WeeklyChallengeManager::I()) challenge->OnStartLevel();
}
void Win(const LevelRule::Won&) {
  if (const auto challenge = WeeklyChallengeManager::I()) challenge->OnCompleteLevel();
}
// Asks the counter on screen, not the manager's _tempCollected; without a counter there is nothing
// to lose.
bool HasFound() { return WeeklyCollectUI::I() && WeeklyCollectUI::I()->Collected() > 0; }

void Save(const ValueMap& level) {
  const auto panel = CollectThingUI::I();
  // Both keys are written even when the panel or the counter is absent, as false and 0.
  level.Set("weeklyChallengeActivated", panel && panel->DidShow);
  level.Set("weeklyChallengeThingCollected", WeeklyCollectUI::I() ? WeeklyCollectUI::I()->Collected() : 0);
}
void Restore(const ValueMap& level) {
  if (!SaveLoadManager::IsRunningWeeklyChallenge()) return;
  const int collected = level.Get("weeklyChallengeThingCollected").Whole();
  if (const auto panel = CollectThingUI::I()) panel->Resume(level.Get("weeklyChallengeActivated").Get<bool>());
  // The count lives in two places and both need it: a win pays out from the manager's, while Save
  // and HasFound read the counter's.
  WeeklyChallengeManager::I()->SetCollected(collected);
  if (const auto counter = WeeklyCollectUI::I()) {
    counter->SetCollected(collected);
    // UpdateUI has the last word: for a restored count of 0, or without an icon, it hides the
    // counter again.
    counter->Show();
    counter->UpdateUI();
  }
}

const Registry<LevelRule>::Entry kLevels("weekly challenge",
                                         {.OnStart = &Start, .OnWon = &Win, .HasToLose = &HasFound, .OnSave = &Save, .OnRestore = &Restore});

}   // namespace

// ---------------------------------------------------------------- what lies on the board

bool WeeklyChallengeManager::CanSpawnWeeklyObject() const {
  return DuringChallenge() && !IsComplete() && ConnectivityManager::IsConnected() && (*Host::GetCurrentLevel)() + 1 >= startLevel && _doneCheck;
}

// The first level of the challenge fills the first checkpoint. Whoever tries a level again finds as many as before.
int WeeklyChallengeManager::GetObjectCountToSpawn() {
  const int level = (*Host::GetCurrentLevel)();
  int count = 0;
  if (level + 1 == startLevel) {
    const auto first = checkPointManager->GetFirstCheckPoint();
    // A first checkpoint with a target of 5 gives 5 objects, and 3 are placed if there is no
    // checkpoint. The stored count isn't consulted here, since the target gives a retry its
    // number.
    count = first ? first->TargetValue() : 3;
  } else {
    const auto [known, ofLevel] = WeeklyProgressManager::GetTempObject();
    // A stored count is valid for its own level only. If 4 was rolled for level 12, asking again
    // at 12 gives 4, and level 13 rolls anew.
    if (ofLevel == level) return std::max(0, known);
    count = GameRandom().Range(1, 6);
  }
  WeeklyProgressManager::SetTempObject(count, level);
  return count;
}

Ref<Node> WeeklyChallengeManager::GetCurrentWeeklyObject() const {
  const ThemeData* theme = LoadedTheme();
  if (!theme) return nullptr;
  // The theme names its object by ID, and the first record that matches is loaded. No theme or no
  // match gives null.
  for (const auto& record : ObjectLoader::WeeklyChallengePack)
    if (record->ID == theme->WeeklyChallengeObject) return ObjectLoader::LoadSceneObjectTemplate(record);
  return nullptr;
}

// ---------------------------------------------------------------- what was collected

void WeeklyChallengeManager::OnStartLevel() {
  _tempCollected = 0;
  Host::SetWillLoseObjectIcon->Raise(GetWillLoseObjectIcon());
  if (const auto counter = WeeklyCollectUI::I()) {
    // Count and icon have to be set before UpdateUI, which reads both; with the count at 0 it
    // hides the counter until something is found.
    counter->ResetCollect();
    counter->InitUI(GetGameplayObjectIcon());
    counter->UpdateUI();
  }
  Host::NotifyWillLoseObject->Raise(0);
}

void WeeklyChallengeManager::SetCollected(int amount) {
  _tempCollected = std::max(0, amount);
  Host::NotifyWillLoseObject->Raise(_tempCollected);
}
void WeeklyChallengeManager::UpdateLoseObjectIcon() {
  Host::SetWillLoseObjectIcon->Raise(GetWillLoseObjectIcon());
  // The count is unchanged, but hearing it makes WillLoseObjectWarning decide again whether to
  // show.
  Host::NotifyWillLoseObject->Raise(_tempCollected);
}

void WeeklyChallengeManager::OnCompleteLevel() {
  // Has to come before SetCollected(0), or the win would pay nothing. With a multiplier of 2 and 4
  // objects found, 8 are added.
  IncreaseProgress(LevelDifficultyRewardUtils::WinMultiplier(GameData::GetCurrentLevel() + 1) * _tempCollected);
  // Unless it is the challenge's first level, GetObjectCountToSpawn now answers 0 for this level
  // number instead of rolling again.
  WeeklyProgressManager::SetTempObject(0, (*Host::GetCurrentLevel)());
  SetCollected(0);
}

void WeeklyChallengeManager::IncreaseProgress(int amount) {
  const auto progress = *WeeklyProgressManager::Instance;
  if (amount <= 0 || !_isValid || !progress) return;
  // Kept from before the update, as UpdateCurrentCheckPoint may move on to another checkpoint.
  const auto before = checkPointManager->CurrentCheckPoint;
  if (!checkPointManager->IsCompleteAll()) {
    // The temporary count takes the plain amount, and doubling applies to the checkpoints alone: 8
    // adds 8 here and 16 there. The animator gets the plain total and is told of the doubling
    // separately.
    progress->SetTempCollectedCount(progress->TempCollectedCount() + amount);
    const bool isDouble = MinuteBoosterData::IsBoosterMinute(BoosterName::RewardTypeDoubleCollect);
    if (homeRewardAnimator) homeRewardAnimator->InitData(progress->TempCollectedCount(), isDouble);
    checkPointManager->IncreaseProgress(isDouble ? amount * 2 : amount);
    checkPointManager->UpdateCurrentCheckPoint();
    SaveProgress();
  }
  const auto now = checkPointManager->CurrentCheckPoint;
  const Action<int>& report = *Host::OnTrackEventNewCheckpointProgress;
  // The index counts from 0, so moving from index 0 to 1 reports 2. Passing several checkpoints in
  // one win makes a single report, for the one reached.
  if (report && before && now && now != before) report(now->Index + 1);
}
