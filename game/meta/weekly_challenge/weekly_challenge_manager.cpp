#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

#include "game/board/collect_thing_ui.h"
#include "game/flow/save_load_manager.h"
#include "game/levels/level_rule.h"
#include "game/meta/weekly_challenge/weekly_collect_ui.h"

DESCRIBE(StateWeeklyOffer, FIELDS(rewardData))
DESCRIBE(WeeklyObject)
DESCRIBE(WeeklyChallengeManager, FIELDS(popupWeeklyOffer))

static void Save(const ValueMap& level) {
  const auto panel = CollectThingUI::I();
  const auto counter = WeeklyCollectUI::I();
  level.Set("weeklyChallengeActivated", panel && panel->DidShow);
  level.Set("weeklyChallengeThingCollected", counter ? counter->collected : 0);
}
static void Restore(const ValueMap& level) {
  if (!SaveLoadManager::IsRunningWeeklyChallenge()) return;
  const int collected = static_cast<int>(level.Get("weeklyChallengeThingCollected").Number());
  if (const auto panel = CollectThingUI::I()) panel->Resume(level.Get("weeklyChallengeActivated").Get<bool>());
  WeeklyChallengeManager::I()->SetCollected(collected);
  if (const auto counter = WeeklyCollectUI::I()) {
    counter->collected = collected;
    counter->Show();
    counter->UpdateUI();
  }
}
static bool HasFound() { return WeeklyCollectUI::I() && WeeklyCollectUI::I()->collected > 0; }

static const Registry<LevelRule>::Entry kLevels("weekly challenge", {.OnStart = [] {
                                                                       if (const auto challenge = WeeklyChallengeManager::I()) challenge->OnStartLevel();
                                                                     },
                                                                     .OnWon = [](const LevelRule::Won&) {
                                                                       if (const auto challenge = WeeklyChallengeManager::I()) challenge->OnCompleteLevel();
                                                                     },
                                                                     .HasToLose = &HasFound,
                                                                     .OnSave = &Save,
                                                                     .OnRestore = &Restore});
