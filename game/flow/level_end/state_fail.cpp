/*
 * Runs the popup after a lost level, with ways to play again, go home or skip the level for a
 * video or coins. Opening it reports the loss and counts it, then decides whether skipping takes
 * the place of the home button and how it is paid for. That choice is kept in isSkipByVideo, which
 * the skip button follows later. A skip first moves the stored level on and then leads to the
 * booster selection. isLeaving is cleared on opening and taken by the first way out, so later taps
 * change nothing.
 */
#include "game/flow/level_end/state_fail.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/ads/button_rewarded_ad.h"
#include "game/analytics/events/game_event_log.h"
#include "game/analytics/tracking_manager.h"
#include "game/app/buttons/g_button.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/effects/coin_part.h"
#include "game/app/home_buttons/home_open_location.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/sound/audio_system.h"
#include "game/core/time_from_event_helper.h"
#include "game/flow/go_home.h"
#include "game/flow/level_start/state_booster_selection.h"
#include "game/levels/difficulty/level_difficulty_reward_utils.h"
#include "game/levels/difficulty/level_difficulty_tag_ui.h"
#include "game/levels/level_manager.h"
#include "game/levels/level_rule.h"
#include "game/meta/win_streak/panel_lost_ufo_rush.h"
#include "game/meta/win_streak/ufo_data.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"

DESCRIBE(StateFail, FIELDS(ButtonHome, ButtonSkip, PanelSkipVideo, PanelSkipCoin, BtnSkip, PanelCoin, TextCoinToSkip, buttonRewardedAd,
                           difficultyTagUI) OPERATIONS(OnRestartClicked, OnHomeClicked, OnSkipClicked))

static int LostLevel() { return GameData::GetCurrentLevel() + 1; }

// ---------------------------------------------------------------- opening

void StateFail::OnEnter(bool isAnim) {
  // The flag is a member and stays set after a way out was taken; left so, the buttons would be
  // dead the next time this state opens.
  isLeaving = false;
  GameEventLog::TrackGameOver();
  Registry<LevelRule>::Tell(&LevelRule::OnLost);
  SetUpUIUFO();
  UpdateUI();
  AudioSystem::playEffect("Lose Orchestral", 0.7f);
  // Runs after the opening time, so everything is checked anew: the popup may be gone or closing
  // by then, and a skip for coins needs no video check. UpdateUI has set isSkipByVideo by that
  // time.
  tween::Call(DurationIn(), [self = Ref<StateFail>(this)] {
    if (self && self->isSkipByVideo && self->StateStatus == ::StateStatus::DidEnter) self->buttonRewardedAd->StartCheck();
  });
  GameState::OnEnter(isAnim);
  // The stored value is a level number: if it equals the lost level, this failure is not recorded
  // as a failed first try.
  if (!PlayerDataManager::IsValue(PlayerDataEnum::LevelPreventShowTagHardReward, LostLevel())) LevelDifficultyRewardUtils::SetFirstTryLevelFail();
}

void StateFail::SetUpUIUFO() {
  using namespace VormelLibs::UFO;
  const Ref<PanelLostUFORush> streak = PanelLostUFORush::I();
  if (!streak) return;
  streak->InitUI();
  // LostLevel counts from one: with a stored level of 9 it gives 10, so a levelShowUFO of 10
  // already shows the panel. InitUI has run even if the panel stays hidden.
  if (LostLevel() < FirebaseRemoteConfigMgr::levelShowUFO) return;
  if (UFOData::GetUFOLevel() > 0) GameEventLog::TrackResetUFO();
  streak->ShowPanel();
}

void StateFail::UpdateUI() {
  TextCoinToSkip->SetText(COIN_TO_SKIP);
  PanelCoin->SetActive(false);
  isSkipByVideo = false;
  const Ref<LevelManager> levels = LevelManager::I();
  isSpecialLevel = levels && levels->IsSpecialLevel() && !GameData::IsForceLoadOldSaveGame();
  // Counted before canSkip is worked out, so this loss is included: with minLevelFailCount at 3,
  // the third loss offers the skip.
  GameData::IncreaseLevelFailCount();

  const bool hasTag = LevelDifficultyTagUI::WillShowTagUI();
  difficultyTagUI->SetActive(hasTag);
  if (hasTag) {
    difficultyTagUI->Init(true, true);
    difficultyTagUI->EnableEffect();
  }

  // A special level can be skipped at the first loss, even with enableSkip off. The two buttons
  // below exclude each other: home is offered just when skipping is not.
  const bool canSkip =
      isSpecialLevel || (FirebaseRemoteConfigMgr::enableSkip && GameData::GetLevelFailCount() >= FirebaseRemoteConfigMgr::minLevelFailCount);
  ButtonHome->SetActive(!canSkip);
  ButtonSkip->SetActive(canSkip);
  if (canSkip) UpdateUIButtonSkipLevel();
}

void StateFail::UpdateUIButtonSkipLevel() {
  const int option = FirebaseRemoteConfigMgr::skipSpecialLevelOption;
  // Option 3 means video whether or not one is loaded. Option 1 means video if enough time has
  // passed since the last such skip and a video is ready, otherwise coins. Other values mean
  // coins.
  isSkipByVideo = option == 3 || (option == 1 && TimeFromEventHelper::MeetConditionToExecuteNextEvent(FREE_SKIP_SPECIAL_LEVEL) &&
                                  AdsManager::I()->IsRewardAvailable());
  PanelSkipVideo->SetActive(isSkipByVideo);
  PanelSkipCoin->SetActive(!isSkipByVideo);
  if (isSkipByVideo) return;
  BtnSkip->SetInteractableUntilInitialized(true);
  PanelCoin->SetActive(true);
  PanelCoin->UpdateCoinText();
}

void StateFail::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  buttonRewardedAd->StopCheck();
}

// ---------------------------------------------------------------- again, or home

void StateFail::OnRestartClicked() {
  // exchange returns the old value: the first tap gets false and goes on, a second one gets true
  // and stops.
  if (std::exchange(isLeaving, true)) return;
  Close();
  // Both are set before the popup is loaded, so they are in place when it opens.
  StateBoosterSelection::OpenWhenRestart = true;
  StateBoosterSelection::LastScreen = "Fail";
  StateManager::I()->LoadPopup("StateBoosterSelect");
}

void StateFail::OnHomeClicked() {
  if (std::exchange(isLeaving, true)) return;
  HomeOpenLocationHelper::HomeOpenLocation = HomeOpenLocation::LevelFail;
  Close();
  if (!AdsLimiter::CanShowInter(AdsLimitType::Normal)) return GoHome();
  // Going home waits for the ad's callback and happens whatever result it reports.
  AdsManager::I()->ShowInterstitial([](bool) { GoHome(); }, "LoseHome", true, NoInternetController::CanShowStateNoAds());
}

// ---------------------------------------------------------------- past it

void StateFail::OnSkipClicked() {
  // The flag is only read here. The video may be broken off or the shop opened instead, and the
  // popup must then stay usable; OnSkipLevel takes the flag once the skip is certain.
  if (isLeaving) return;
  if (isSkipByVideo)
    AdsManager::I()->ShowRewardVideo(
        [self = Ref<StateFail>(this)](bool isRewarded) {
          if (self && isRewarded) self->OnSkipLevel(false);
        },
        isSpecialLevel ? "SkipSpecialLevel" : "SkipNormalLevel");
  else if (GameData::GetCoin() < COIN_TO_SKIP)
    StateManager::I()->LoadPopup("Shop");
  else
    OnSkipLevel(true);
}

static void ToNextLevel(const Ref<GameState>& from) {
  StateManager::I()->ClosePopUp(from);
  StateManager::I()->LoadPopup("StateBoosterSelect");
}

void StateFail::OnSkipLevel(bool useCoin) {
  if (std::exchange(isLeaving, true)) return;
  // Taken before AdvanceLevel raises the stored level, so that the level end is reported for the
  // skipped level and not for the next one.
  const int level = LostLevel();
  StateBoosterSelection::IsSkipLevel = true;
  if (useCoin) {
    GameData::IncreaseCoin(-COIN_TO_SKIP, "SkipLevel");
    GameEventLog::TrackResourceSpend("spend_coin", "skip_level", COIN_TO_SKIP, "C", level);
    GameEventLog::TrackLevelEnd(level, true, "skip_by_coins");
    // The level moves on before the coins are animated; the callback just changes the screen.
    AdvanceLevel();
    PanelCoin->IncreaseGemAndCallAction(-COIN_TO_SKIP, [self = Ref<GameState>(this)] { ToNextLevel(self); });
  } else {
    StateManager::I()->EnableShield();
    GameEventLog::TrackLevelEnd(level, true, "skip_by_ads");
    AdvanceLevel();
    tween::Call(0.5f, [self = Ref<GameState>(this)] { ToNextLevel(self); });
    // Under option 1 the time of this skip is noted, which makes UpdateUIButtonSkipLevel fall back
    // to coins until enough time has passed. Option 3 never asks for it.
    if (FirebaseRemoteConfigMgr::skipSpecialLevelOption == 1) {
      Log::Info("Set FREE_SKIP_SPECIAL_LEVEL");
      TimeFromEventHelper::OnEventExecute(FREE_SKIP_SPECIAL_LEVEL);
    }
    GameEventLog::TrackResourceEarn("watch_video", "skip_level", 0, "SkipLevel", LostLevel());
  }
}

void StateFail::AdvanceLevel() {
  // Has to come before IncreaseLevel, because TrackSkipLevel works out its number from the level
  // still stored.
  TrackSkipLevel();
  GameData::IncreaseLevel();
  PlayerDataManager::IncreaseValue(PlayerDataEnum::TempDataLevelChest);
}

void StateFail::TrackSkipLevel() {
  if (!isSpecialLevel) return GameEventLog::TrackSkipNormalLevel();
  const Ref<LevelManager> levels = LevelManager::I();
  const int level = LostLevel(), first = levels->FirstSpecialLevel(), step = levels->StepToNextSpecialLevel();
  // Reports which special level it was, counted from 0: with the first at 10 and a step of 5,
  // level 20 gives (20 - 10) / 5 = 2. A step of 0 is caught before the division.
  TrackingManager::TrackSkipSpecialLevel(level == first || step == 0 ? 0 : step == -1 ? first - level : (level - first) / step);
}
