/*
 * Tracks how far the player is through the ordered list of packs, with all progress kept in the
 * stored player values. The unlocked total is a position in packNames: packs before it are open,
 * and the one at it comes next. Wins raise a separate progress counter while packs remain, and
 * LevelsToUnlockNewPack tells how many wins the next pack takes. Further values record where the
 * newest pack was unlocked and how long it is featured.
 */
#include "game/levels/packs/new_pack_controller.h"

#include "game/analytics/tracking_manager.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/level_rule.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"

DESCRIBE(NewPackController)

namespace {

constexpr int kFeaturedLevels = 2, kLevelsApart = 21;

int ValueOf(PlayerDataEnum entry) { return PlayerDataManager::GetValue<int>(entry); }
void SetValue(PlayerDataEnum entry, int value) { PlayerDataManager::SetValue<int>(entry, value); }

std::vector<std::string> PackNames() {
  std::vector<std::string> names;
  for (int number = 1; number <= 117; number++) names.push_back("Pack" + ToText(number, "00"));
  // Pack24 unlocks before Pack23. Since players store just a count, reordering this list changes
  // which packs they already own.
  std::swap(names[22], names[23]);
  return names;
}

const Registry<LevelRule>::Entry kProgress("new toys", {.OnWon = [](const LevelRule::Won&) {
                                             if (NewPackController::HasPackToUnlock()) NewPackController::IncreaseLevelProgressUnlockPack();
                                           }});

}   // namespace

const std::vector<std::string> NewPackController::packNames = PackNames();

// The offset remembers how many packs were given for free, so that they don't raise the price of
// the next one. A player with 30 gets total 42 and offset 12, and still counts as 30. On a later
// call the total is no longer below 42 and the stored offset stays.
void NewPackController::UpdateNewPackForOldUser() {
  const int unlocked = GetTotalPackUnlocked();
  if (unlocked < MIN_PACK_UNLOCK) {
    SetValue(PlayerDataEnum::PackOffset, MIN_PACK_UNLOCK - unlocked);
    SetValue(PlayerDataEnum::TotalPackUnlock, MIN_PACK_UNLOCK);
  } else if (!PlayerDataManager::HasValue(PlayerDataEnum::PackOffset)) {
    SetValue(PlayerDataEnum::PackOffset, 0);
  }
}

// Capped at the table's size, so a larger stored total can't point past its end.
int NewPackController::GetTotalPackUnlocked() { return std::min(ValueOf(PlayerDataEnum::TotalPackUnlock), static_cast<int>(packNames.size())); }
void NewPackController::SetTotalPackUnlocked(int value) { SetValue(PlayerDataEnum::TotalPackUnlock, value); }
bool NewPackController::IsUnlockedMinPack() { return GetTotalPackUnlocked() < MIN_PACK_UNLOCK; }
bool NewPackController::HasPackToUnlock() { return GetTotalPackUnlocked() < static_cast<int>(packNames.size()); }

// The old total is the index of the pack being opened: with 42 unlocked, that is Pack43. With none
// left, at() throws before anything is stored.
void NewPackController::IncreaseTotalPackUnlocked() {
  const int unlocked = GetTotalPackUnlocked();
  Log::Warning(packNames.at(static_cast<size_t>(unlocked)) + " has been unlock");
  SetTotalPackUnlocked(unlocked + 1);
  if (!HasPackToUnlock()) TrackingManager::I()->TrackEvent("OutOfPack");
}

bool NewPackController::HaveUnlockedPack(const std::string& packId) {
  const auto found = std::find(packNames.begin(), packNames.end(), packId);
  return found == packNames.end() || found - packNames.begin() < GetTotalPackUnlocked();
}

int NewPackController::GetLevelProgressUnlockPack() { return ValueOf(PlayerDataEnum::LevelProgressUnlockPack); }
void NewPackController::SetProgressUnlockPack(int value) { SetValue(PlayerDataEnum::LevelProgressUnlockPack, value); }
void NewPackController::IncreaseLevelProgressUnlockPack() { PlayerDataManager::IncreaseValue(PlayerDataEnum::LevelProgressUnlockPack); }

// Progress starts over in either case; the featuring, from the next level on, is set up only when
// level configs are in use.
void NewPackController::ResetLevelProgressUnlockPack() {
  SetProgressUnlockPack(0);
  if (!LevelDifficultyThemeContainer::UseLevelConfig) return;
  SetValue(PlayerDataEnum::LastLevelUnlockPack, GameData::GetCurrentLevel() + 1);
  SetValue(PlayerDataEnum::RemainingLevelCategoryByNewPack, kFeaturedLevels);
}

// Free packs are left out of the count. Counts 0, 1 and 2 need 2, 3 and 5 wins, 3 to 19 need 10,
// and from 20 on it is 20. A negative count is logged and treated as 10.
int NewPackController::LevelsToUnlockNewPack() {
  const int counted = GetTotalPackUnlocked() - ValueOf(PlayerDataEnum::PackOffset);
  if (counted < 0) Log::Error("Pack unlocked is negative");
  if (counted < 0) return 10;
  constexpr int kFirst[] = {2, 3, 5};
  return counted < 3 ? kFirst[counted] : counted < 20 ? 10 : 20;
}

void NewPackController::OnPackUnlock(int levelIndex) { SetValue(PlayerDataEnum::NearestLevelUnlockPack, levelIndex); }
// After an unlock at index 50 this holds up to index 70 and ends at 71.
bool NewPackController::NeedPackObjectInLevel(int levelIndex) { return levelIndex - ValueOf(PlayerDataEnum::NearestLevelUnlockPack) < kLevelsApart; }

// Only reads the values: the remaining levels are not counted down here. A difficulty other than 0
// rules the new pack out.
bool NewPackController::ForceNewPackCategory(int difficulty) {
  const int remaining = ValueOf(PlayerDataEnum::RemainingLevelCategoryByNewPack), from = ValueOf(PlayerDataEnum::LastLevelUnlockPack);
  const int unlocked = GetTotalPackUnlocked();
  Log::Info(Format("New pack: {0} levels left from level {1}, progress {2}, {3} packs, difficulty {4}", remaining, from, GetLevelProgressUnlockPack(),
                   unlocked, difficulty));
  return remaining > 0 && GameData::GetCurrentLevel() + 1 >= from && unlocked > 0 && difficulty == 0;
}
