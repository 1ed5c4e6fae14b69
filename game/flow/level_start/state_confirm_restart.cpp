/*
 * Asks before a running level is started over. OnEnter shows either what the player would lose or
 * the boosters to take along, and that choice also decides the way on. After an ad, if one can be
 * shown, LoseAndRestart opens the booster popup in the first case and calls OnRestart in the
 * second, since the boosters were already offered here.
 */
#include "game/flow/level_start/state_confirm_restart.h"

#include "engine/time/tween.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/buttons/g_button.h"
#include "game/app/state_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/flow/game_manager.h"
#include "game/flow/level_start/pre_boosters.h"
#include "game/flow/level_start/state_booster_selection.h"
#include "game/flow/lose_items/panel_lose_items.h"
#include "game/flow/state_game.h"
#include "game/levels/difficulty/level_difficulty_reward_utils.h"
#include "game/levels/difficulty/level_difficulty_tag_ui.h"
#include "game/levels/level_rule.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/meta/win_streak/ufo_data.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"

DESCRIBE(StateConfirmRestart, FIELDS(PanelLoseItem, PanelPreBooster, difficultyTagUI) OPERATIONS(OnCloseClicked, OnRestartClicked))

void StateConfirmRestart::OnEnter(bool isAnim) {
  GameState::OnEnter(isAnim);
  // Without this a popup that is opened again would ignore its restart button.
  isLeaving = false;
  const bool hasToLose = PanelLoseItem->WillShow(false);
  PanelPreBooster->SetActive(!hasToLose);
  PanelLoseItem->SetActive(hasToLose);
  difficultyTagUI->SetActive(!hasToLose && LevelDifficultyTagUI::WillShowTagUI());
  if (hasToLose) {
    PanelLoseItem->SetVisibleSize();
    if (const auto challenge = WeeklyChallengeManager::I()) challenge->UpdateLoseObjectIcon();
    PanelLoseItem->UpdateUI();
  } else {
    PanelLoseItem->SetInvisibleSize();
    if (difficultyTagUI->IsActive()) {
      difficultyTagUI->Init(false, false);
      difficultyTagUI->EnableEffect();
    }
  }
  refresh.Stop();
  refresh = StartRoutine(PreBoosters::KeepUpToDate());
}

void StateConfirmRestart::OnExit(bool isAnim) {
  refresh.Stop();
  GameState::OnExit(isAnim);
}

void StateConfirmRestart::UpdatePreBoosterUI() { PreBoosters::UpdateUI(); }
void StateConfirmRestart::UpdatePerSeconds() { UpdatePreBoosterUI(); }

void StateConfirmRestart::OnCloseClicked() {
  Close();
  StateManager::I()->LoadPopup("Pause");
  // Drops ExtraBox as well, unlike closing the booster popup.
  PreBoosters::Drop(PreBoosters::All);
}

// ---------------------------------------------------------------- starting over

void StateConfirmRestart::OnRestartClicked() {
  // Only the first tap goes on, so a level is not lost twice while an ad is on its way.
  if (std::exchange(isLeaving, true)) return;   // the button keeps its colour while the popup goes
  const Ref<AdsManager> ads = AdsManager::I();
  if (!AdsLimiter::CanShowInter(AdsLimitType::Normal) || !ads->IsInterstitialAvailabie()) return LoseAndRestart();
  // The result is ignored: the restart goes on whether or not the ad was seen to its end.
  ads->ShowInterstitial([self = Ref<StateConfirmRestart>(this)](bool) { self->LoseAndRestart(); }, "ConfirmRestart");
}

void StateConfirmRestart::LoseAndRestart() {
  // The entry names the level whose tag was held back. If it holds 12 and level 12 is restarted,
  // the first try is not marked as failed.
  if (!PlayerDataManager::IsValue(PlayerDataEnum::LevelPreventShowTagHardReward, GameData::GetCurrentLevel() + 1))
    LevelDifficultyRewardUtils::SetFirstTryLevelFail();
  if (PanelLoseItem->IsActive()) {
    GameEventLog::TrackRestartAtPause();
    // Set before the popup loads, because it reads them on opening. "Pause" makes its Play button
    // report the end and the new start, so neither is reported here.
    StateBoosterSelection::OpenWhenRestart = true;
    StateBoosterSelection::LastScreen = "Pause";
    VormelLibs::UFO::UFOData::ResetUFOLevel();
    Close();
    StateManager::I()->LoadPopup("StateBoosterSelect");
  } else {
    OnRestart();
  }
  Registry<LevelRule>::Tell(&LevelRule::OnLost);
}

void StateConfirmRestart::OnRestart() {
  const Ref<StateManager> navigator = StateManager::I();
  navigator->ExitPopUpAll();
  // Takes the boosters before the level starts, as Play does in the booster popup.
  PreBoosters::TakeAlong();
  const int level = GameData::GetCurrentLevel() + 1;
  // The end of the old try has to be reported before the start of the next, both under the same
  // level number.
  GameEventLog::TrackLevelEnd(level, false, "RESTART");
  GameEventLog::TrackLevelStart(level, "restart");
  GameManager::I()->ClockController->_Reset();
  GameManager::I()->StartNewLevel(true);
  StateBoosterSelection::LastScreen = "";
  StateBoosterSelection::IsSkipLevel = StateBoosterSelection::IsFromHome = false;
  navigator->LoadState("Game");
  // This level already counts from 1, so the test matches the one for a current level above 0 in
  // OnPlayClicked.
  if (level > 1) navigator->StateGame->ShowTimeProgress();
  navigator->StateGame->UpdateLevelText();
}
