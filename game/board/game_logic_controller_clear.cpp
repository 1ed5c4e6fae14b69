/*
 * Books a won level and leads on to the popup that follows it. OnClear reports the win, moves the
 * saved level on and leaves touch off. AfterClockAddStar puts the stars aside and may show an
 * interstitial, then ShowPopup picks a popup or goes on to DecideWhereToGo by itself. The level
 * must be read before OnClear raises it, and the stars are kept twice because their count may grow
 * in between.
 */
#include "game/ads/ad_break_noti.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/ads/audio_ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/game_logic_controller.h"
#include "game/core/asset_caching.h"
#include "game/core/sound/audio_system.h"
#include "game/flow/game_manager.h"
#include "game/flow/save_load_manager.h"
#include "game/flow/state_game.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/levels/difficulty/level_difficulty_reward_utils.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/level_manager.h"
#include "game/levels/level_rule.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/meta/chests/chest_utilities.h"
#include "game/online/screens/state_facebook_login.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"

namespace {

// Without a game screen there is no count to keep, and nothing happens.
void KeepStars() {
  if (const auto screen = StateManager::I()->StateGame) ChestUtilities::KeepUnclaimedStars(screen->StarCount);
}

// True if the popup exists already or its asset can be loaded, so ShowPopup can pass over one that
// isn't there.
bool HasPopup(const std::string& name) { return StateManager::I()->FindPopupByName(name) || AssetCaching::Instance().Get<Node>("States/" + name); }

}   // namespace

// Tells everybody that the level is won; the next one counts from here on.
void GameLogicController::OnClear() {
  const auto root = GameManager::I();
  AudioAdsManager::RemoveIconAd();
  if (const auto notice = AdBreakNoti::I()) notice->OnHide();   // it counts no further
  // Remembered before the flag is cleared, as the first level asks for it further down.
  const bool taught = PanelTutorial::IsRunningTutorial;
  PanelTutorial::IsRunningTutorial = false;
  PanelTutorial::Hide();
  GameData::DidForceLoadOldSaveGame();
  if (const auto boosters = BoosterManager::I()) boosters->ClearAllBoosterRemainData();
  root->disableTouch = true;

  // Read before IncreaseLevel. With index 4 the won level is number 5, and the level reached,
  // logged near the end, is 6.
  const int index = GameData::GetCurrentLevel(), number = index + 1;
  GameEventLog::TrackCompleteLevel(root->currentLevel);
  GameEventLog::TrackAFCompleteLevel(number);
  const int legacyCount = LevelManager::I()->GetObjectCountByLevel(root->currentLevel);
  const int difficulty = static_cast<int>(LocalModelManager::Instance()->LevelDataModel->GetBean(number)->Difficulty);

  Registry<LevelRule>::Tell(&LevelRule::OnWon, LevelRule::Won{number, difficulty, LevelDifficultyRewardUtils::WinMultiplier(number)});
  GameEventLog::TrackLevelEnd(root->currentLevel + 1, true, "win");
  StateFacebookLogin::ResetStartLevel();
  if (LevelDifficultyThemeContainer::UseLevelConfig && NewPackController::ForceNewPackCategory(difficulty))
    PlayerDataManager::DecreaseValue(PlayerDataEnum::RemainingLevelCategoryByNewPack);
  if (index == 0) {
    if (taught) PanelTutorial::Hide();
    // Runs half a second later, when OnClear has long returned.
    tween::Call(0.5f, [root] {
      root->PlayParticleWin();
      AudioSystem::playEffect("create_blaster");
    });
  }
  GameData::IncreaseLevel();
  KeepStars();
  // Uses the count taken above, while the won level was still the current one.
  IncreaseStartIndex(legacyCount, 0.65f);
  if (number + 1 <= 2000) GameEventLog::TrackAchievedLevel(number + 1);
  if (index == 0) GameEventLog::LogCompleteTutorialEvent(true);
}

void GameLogicController::AfterClockAddStar() {
  KeepStars();   // with those for the time left
  // The popup follows whatever the ad reports, as the callback ignores its argument.
  if (AdsLimiter::CanShowInter(AdsLimitType::Normal))
    AdsManager::I()->ShowInterstitial([this](bool) { ShowPopup(); }, "CompleteLevel");
  else
    ShowPopup();
}

void GameLogicController::ShowPopup() {
  // The savings lead on to the stars, and these to the end. What isn't there is passed over.
  const int level = GameManager::I()->currentLevel;
  // Levels count from 0 here. At level 3 the savings are skipped even if present; at level 5
  // without them the stars come next.
  std::string popup = level >= 4 && HasPopup("PiggyBankAnimation") ? "PiggyBankAnimation"
                      : level >= 2 && HasPopup("StarMultiple")     ? "StarMultiple"
                                                                   : "";
  if (!popup.empty())
    tween::Call(0.5f, [popup] { StateManager::I()->LoadPopup(popup); });
  else
    Later(level == 0 ? 1.5f : 0.5f, [this] {
      // With no popup in between, the stars are added here. The first level waits longer, as its
      // win particles start late.
      if (const auto screen = StateManager::I()->StateGame) ChestUtilities::IncreaseStar(screen->StarCount, true);
      DecideWhereToGo();
    });
}

void GameLogicController::DecideWhereToGo() {
  // Both must hold: a pack is left to unlock, and the progress has reached the levels it takes.
  const bool unlocksPack =
      NewPackController::HasPackToUnlock() && NewPackController::GetLevelProgressUnlockPack() >= NewPackController::LevelsToUnlockNewPack();
  StateManager::I()->LoadPopup(unlocksPack ? "NewPackProgress" : "Clear");
}

void GameLogicController::CheatNextLevel() {
  // The exchange also stops a second call from moving on by two levels.
  if (std::exchange(_isComplete, true)) return;   // else a full tray could still lose the level that is won
  SaveLoadManager::ClearSaveGame(false);
  OnClear();
  GameManager::I()->ClockController->OnClear();
}
