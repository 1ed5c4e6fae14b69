/*
 * Decides in each frame whether touches and the clock reach the board, and starts, restores,
 * continues and saves levels. A level begins in OnPlayClicked, which restores a save or goes
 * through StartNewLevel and FillBoard, where a routine lays out the pieces. From then on OnUpdate
 * asks IsBoardOpen, so isStarted and disableTouch are the switches through which the other methods
 * steer play. OnTimeUp shuts the board, and OnContinue opens it again from a routine after a short
 * wait. The two handles, resuming and filling, exist so that a newer pause or level can cancel
 * work begun for an older one.
 */
#include "game/flow/game_manager.h"

#include "engine/device/input.h"
#include "engine/render/camera.h"
#include "engine/render/highlight.h"
#include "engine/render/sun.h"
#include "engine/scene/assets.h"
#include "engine/time/time.h"
#include "engine/ui/touches.h"
#include "game/ads/ad_break_noti.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_listener.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/analytics/tracking_manager.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/embrace_manager.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/counters/collect_thing_ui.h"
#include "game/board/counters/combo_bar.h"
#include "game/board/game_logic_controller.h"
#include "game/board/wall_manager.h"
#include "game/core/constant.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/pools/particle_despawner.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/saves/save_game_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/devtools/cheat_manager.h"
#include "game/flow/game_manager_services.h"
#include "game/flow/level_end/state_time_up.h"
#include "game/flow/level_start/pre_boosters.h"
#include "game/flow/save_load_manager.h"
#include "game/flow/state_game.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/level_manager.h"
#include "game/levels/level_rule.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/offers/shop/state_shop.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/player/tutorial_data.h"
#include "game/social/kit/popups/social_pop_up_manager.h"

DESCRIBE(GameManager,
         FIELDS(ClockController, CameraMain, StateGameRectTransform, MainLight, NormalCaseProfile, SpecialCaseProfile) OPERATIONS(OnPause_, OnResume))

// The app ended between the payment and what it buys.
static void RefundContinue() {
  // Continue sets this entry back to 0 once the purchase has taken effect, so a price above 0
  // marks one that did not get that far. It is cleared before the coins are given, so a second
  // call pays nothing.
  const int price = PlayerDataManager::GetValue<int>(PlayerDataEnum::PaidForContinue);
  if (price <= 0) return;
  PlayerDataManager::SetValue(PlayerDataEnum::PaidForContinue, 0);
  GameData::IncreaseCoin(price, "Continue");
}

void GameManager::OnCreate() {
  Log::SetPrinting(false);
  Log::Info(EmbraceManager::IsEmbraceEnable() ? "Embrace initialized" : "Embrace not initialized");
  AudioSystem::Init();
  WeeklyChallengeActionInitializer::Init();
  // Connect fills in the hooks of the ad manager, so it runs before that manager is first used on
  // the next line.
  GameManagerServices::Connect();
  AdsManager::I()->RegisterSaveData();
  SaveGameManager::I()->Load(true, true);
  PreBoosters::GiveBack();
  RefundContinue();
  if (const auto board = GameLogicController::I()) board->SetActivePileParent(false);
}

void GameManager::OnStart() { GameManagerServices::OnFirstFrame(); }

// ---------------------------------------------------------------- every frame

bool GameManager::IsBoardOpen(const GameLogicController& board) const {
  // One condition that fails closes the board for the whole frame, to touches and clock alike.
  // That is why a level loses no time while its pieces are still being spawned or a popup stands
  // over it.
  return isStarted && !disableTouch && !board.IsComplete() && !board.IsOutOfBox() && !board.IsSpawning() && !PanelTutorial::IsPlayingTutorial() &&
         !StateManager::I()->IsShieldEnabled() && !StateManager::I()->AnyShowingPopup();
}

void GameManager::OnUpdate() {
  // Settled when the pointer goes down and kept until the next press, so a drag that begins on a
  // button stays with the interface even if it slides over the board. It comes before the early
  // returns, so a press made while the board is closed is judged too.
  if (Input::PointerWentDown()) touchIsForInterface = Touches::IsOverInterface();
  const auto board = GameLogicController::I();
  if (!board) return;
  board->SetTargetNull();
  if (!IsBoardOpen(*board)) {
    // While the board is closed a release would not reach OnPointerUp, so the board is told to let
    // go of the pointer instead.
    board->OnPointerLost();
    return AdsLimiter::PauseAdBreakTimer();
  }

  if (!BoosterManager::InMagnetAnimProgress && !touchIsForInterface) {
    // Down goes before up, so a tap that begins and ends within one frame still reaches the board
    // as a press and then a release. The drag call follows in each open frame, pressed or not.
    if (Input::PointerWentDown()) board->OnPointerDown();
    if (Input::PointerWentUp()) board->OnPointerUp();
    board->OnPointerDrag();
  }
  if (const auto notice = AdBreakNoti::I()) notice->OnUpdate();
  // The ad break timer runs just when the level's clock does. Level 0, a running tutorial or a
  // scene without a clock holds both, though the board itself goes on below.
  if (currentLevel > 0 && !PanelTutorial::IsRunningTutorial && ClockController) {
    ClockController->_Update(Time::Delta());
    AdsLimiter::ResumeAdBreakTimer();
  } else {
    AdsLimiter::PauseAdBreakTimer();
  }
  // The board's own step comes last, so it sees the touches and the clock of this same frame.
  board->OnUpdate_();
}

// ---------------------------------------------------------------- touches

void GameManager::OnPause_() {
  // A pause that falls within the 0.3 seconds after a resume must cancel the pending call, or that
  // call would open touches again in the middle of the pause.
  resuming.Kill();
  disableTouch = true;
}

void GameManager::OnResume() {
  tween::WithId("restore.tutorial.timer.delay").Resume();
  if (const auto board = GameLogicController::I()) board->SetActiveMouseState(false);
  // At most one reopening may be pending. A second resume starts the 0.3 seconds anew and leaves
  // no earlier call that nobody could cancel.
  resuming.Kill();
  resuming = tween::Call(0.3f, [this] { disableTouch = false; });
}

void GameManager::GiveTouchBack() {
  const auto board = GameLogicController::I();
  // This can open touches but not close them: if a condition fails, disableTouch keeps the value
  // it had. A missing board counts as one that is not complete.
  if (isStarted && !(board && board->IsComplete()) && !StateManager::I()->AnyShowingPopup()) disableTouch = false;
}

void GameManager::OnGameToHome() {
  // A reopening still pending from OnResume would otherwise give touches back after the level was
  // left.
  resuming.Kill();
  OnGoBackHome();
}

void GameManager::OnGoBackHome() {
  if (const auto board = GameLogicController::I()) board->ClearAllObject();
}

// ---------------------------------------------------------------- time up, and on

void GameManager::OnTimeUp() {
  AudioSystem::playEffect("ClockEnd");
  TrackingManager::I()->TrackEvent("TimeUp", "Level", ToText(currentLevel));
  // Through IsBoardOpen this stops the clock along with the touches, from the next frame's check
  // on.
  disableTouch = true;
  ComboBar::PauseComboBar();
}

void GameManager::OnContinue(const ValueMap& continueData, Action<> whenResumed) {
  AdsLimiter::ResetLimitInter(AdsLimitType::AdBreak);
  AdsLimiter::ResetLimitInter(AdsLimitType::Normal);
  StateShop::OnUpdateCoin->Raise();
  // Without data the call has just reset the ad limits and raised the coin event. No level is
  // continued, and whenResumed is not run.
  if (!continueData) return;
  PlayerDataManager::SetValue(PlayerDataEnum::DidShowContinueAfterLoseGame, 0);   // the level lives on: leaving it later is no loss
  const auto number = [&](const char* key) { return continueData.Get(key).Whole(); };
  std::vector<SSObjectType> boosters;
  // Anything but a list leaves the boosters empty, and a code that maps to None is dropped, so the
  // routine gets no None to spawn.
  if (const Value codes = continueData.Get("boosters"); codes.Is<ValueList>())
    for (const Value& code : codes.Get<ValueList>())
      if (const auto type = SSObjectTypeExtension::GetObjectTypeKey(code.Get<std::string>()); type != SSObjectType::None) boosters.push_back(type);
  StartRoutine(Continue(number("timeBonus"), number("objectToReturn"), boosters, std::move(whenResumed)));
  ComboBar::ResumeComboBarWithDelay();
}

// The boosters and the action are taken by value because the routine goes on after OnContinue has
// returned, when the local vector there is gone.
Routine GameManager::Continue(int timeBonus, int objectToReturn, std::vector<SSObjectType> boosters, Action<> whenResumed) {
  co_await Constant::wait300ms;
  const auto board = GameLogicController::I();
  // The two ways of losing use different parts of the purchase. After time ran out the clock
  // starts again with timeBonus and no piece is taken back. Otherwise objectToReturn pieces leave
  // the tray, and timeBonus plays no part.
  if (StateTimeUp::IsTimeUp) {
    disableTouch = false;
    ClockController->Init(static_cast<float>(timeBonus), static_cast<float>(timeBonus));
    board->CheckOutOfSpaceSoon();   // the tray may have filled up with the last tap
  } else {
    OnContinue01(0, objectToReturn);
  }
  board->UpdatePairCount();
  board->CheckWon();
  // Spreads the boosters evenly around the middle: one lands at x 0, two at -0.75 and 0.75, three
  // at -1.5, 0 and 1.5. A single one is handled apart because the step would divide by zero.
  const float width = boosters.size() < 3 ? 1.5f : 3;
  for (size_t i = 0; i < boosters.size(); i++) {
    const float x = boosters.size() < 2 ? 0 : -width / 2 + static_cast<float>(i) * width / static_cast<float>(boosters.size() - 1);
    BoosterManager::I()->SpawnBooster(boosters[i], {x, 3, -4});
  }
  CheckAndSaveGame();   // the loss erased it, and what was paid for must outlive the app
  // Cleared after the save, not before. If the app ended between the two lines, the price would
  // still be stored and RefundContinue would pay it back, while the other order could lose both
  // coins and level.
  PlayerDataManager::SetValue(PlayerDataEnum::PaidForContinue, 0);
  if (whenResumed) whenResumed();
}

void GameManager::OnContinue01(int, int objectToReturn) {
  constexpr float kLeast = 15;
  const auto board = GameLogicController::I();
  disableTouch = false;
  // Room in the tray is of little use without time to play. With 8 seconds left the clock is set
  // to 15, while with 40 left it stays at 40.
  if (ClockController->remainTime < kLeast) {
    GameEventLog::TrackContinueOutOfBoxAndIncreaseTime();
    ClockController->Init(kLeast, kLeast);
  }
  // The pieces leave the tray before the hint and undo buttons are updated below, so that CanHint
  // and CanUndo answer for the tray as it is now.
  board->RemoveObjectOnHolder(objectToReturn);
  board->ResetObjectPhysicDisabled();
  if (const auto screen = StateManager::I()->StateGame) screen->UpdateBoosterUI();
  BoosterButtonManager::SetInteractable(BoosterType::Hint, BoosterManager::I()->CanHint());
  BoosterButtonManager::SetInteractable(BoosterType::Undo, BoosterManager::I()->CanUndo());
  // IsBoardOpen refuses the board as long as this mark stands, so clearing disableTouch above
  // would not be enough to let play go on.
  board->SetOutOfBox(false);
}

// ---------------------------------------------------------------- a level begins

void GameManager::OnPlayClicked() {
  if (const auto boosters = BoosterManager::I()) boosters->SetActiveMagnet(false);
  // A restored level does not pass through StartNewLevel, so the flags which that method would set
  // are set at the end of this one.
  if (!GameData::HasSaveGame()) return StartNewLevel(false);
  if (const auto notice = AdBreakNoti::I()) notice->HideAll();
  GameEventLog::CheckInternetAndTrack();
  SaveLoadManager::LoadGameData();
  SaveLoadManager::RestoreGame();
  isStarted = true;
  disablePause = false;
}

void GameManager::OnStartNewLevel() { AdsLimiter::ResetLimitInter(AdsLimitType::AdBreak); }

void GameManager::StartNewLevel(bool isRestart) {
  const auto board = GameLogicController::I();
  // A routine still filling the board for the level before must stop before the pieces are
  // despawned below, or it would go on adding its own to the new level.
  filling.Stop();
  resuming.Kill();
  board->ContinueCount = 0;
  GameLogicController::IncreaseSessionCount();
  if (GameLogicController::ScreenshotMode) board->PlayRoutineScreenshot();
  board->SetActiveBoxManager(true, true);
  FirebaseRemoteConfigMgr::UpdateObjectSize();
  Registry<LevelRule>::Tell(&LevelRule::OnStart);
  if (const auto notice = AdBreakNoti::I()) notice->HideAll();
  AdsLimiter::ResetLimitInter(AdsLimitType::AdBreak);
  if (const auto collected = CollectThingUI::I()) collected->Init();
  disableTouch = disablePause = false;
  GameData::DidForceLoadOldSaveGame();
  GameEventLog::CheckInternetAndTrack();
  SaveLoadManager::ClearSaveGame(false);
  board->SetOutOfBox(false);
  board->SetActiveMouseState(false);
  currentLevel = GameData::GetCurrentLevel();
  OnStartNewLevel();
  board->CurrentSelectedDragableObject = nullptr;
  const auto screen = StateManager::I()->StateGame;
  if (screen) screen->OnStartNewLevel();
  board->DeSpawnAllDraggableObject();
  board->RemoveObjectOnHolder(8);
  if (const auto boosters = BoosterManager::I()) {
    BoosterButtonManager::SetInteractable(BoosterType::Hint, boosters->CanHint());
    BoosterButtonManager::SetInteractable(BoosterType::Undo, boosters->CanUndo());
    BoosterButtonManager::SetInteractable(BoosterType::Shuffle, boosters->CanShuffle());
  }
  board->SetCompleteLevel(false);
  ObjectLoader::I()->CheckAndMergeTemplatesAndTempTemplates();
  // Level 0 is the main tutorial. It skips FillBoard, so no spawning routine starts and no level
  // time is set, and OnUpdate leaves the clock alone for this level.
  if (currentLevel == 0) {
    if (ClockController)
      ClockController->Init(0, 0);   // another player's lost level may have left it run out, and that would keep this one from being won
    TutorialData::CheckToShowTutorial(TutorialItem::Main);
    GameEventLog::TrackStartTutorial();
  } else {
    FillBoard(*board, isRestart);
  }
  isStarted = true;
}

void GameManager::FillBoard(GameLogicController& board, bool isRestart) {
  const auto rules = LevelManager::I();
  const int objectCount = rules->GetObjectCountByLevel(currentLevel);
  // Moved before the index is read on the next line, so a restart fills the board from the new
  // place.
  if (isRestart) GameLogicController::IncreaseStartIndex(objectCount, 0.3f);
  const int startIndex = GameData::GetCurrentStartIndex();
  float time = rules->GetTimeByLevel(currentLevel);
  // Players who are offline and have not removed ads get a share of the time: at 80 percent, 200
  // seconds become 160. The level table below, where it is in use, replaces this time altogether.
  if (!NoInternetController::HasInternet() && !AdsManager::I()->IsAdsRemoved())
    time = time * static_cast<float>(FirebaseRemoteConfigMgr::PercentageOfDurationOffline) / 100;
  const bool special = rules->IsSpecialLevel(), butterfly = LevelManager::IsButterflyLevel();
  const bool egg = LevelManager::IsEggLevel() && !rules->IsSpecialLevelEnable();

  TutorialData::CheckCurrentTutorial(TutorialData::Items);
  const auto due = TutorialData::CurrentTutorialBooster();
  // An audio ad must not talk over a tutorial, so it is considered only if no booster tutorial is
  // due for this level and none of the four listed will start. The tutorial's level counts from 1
  // and currentLevel from 0, hence the added 1.
  if ((due.item == TutorialItem::None_ || due.level != currentLevel + 1) &&
      !TutorialData::WillEnableTutorial(
          std::vector{TutorialItem::Theme, TutorialItem::HiddenObject, TutorialItem::Timer, TutorialItem::ComboBooster}))
    GameLogicController::CheckAndShowAudioAds("MainGame", false);

  if (LevelDifficultyThemeContainer::UseLevelConfig && !CheatManager::EnableCheat) {
    const auto record = LocalModelManager::Instance()->LevelDataModel->GetBean(currentLevel + 1);
    time = static_cast<float>(record->Time + LevelManager::GetBonusTime());
    // A loop level is laid out as one only while the pack controller does not force a category for
    // its difficulty. If it does, the same record goes through ordinary spawning.
    const bool loops = record->LevelType == ConfigLevelType::Loop && !NewPackController::ForceNewPackCategory(static_cast<int>(record->Difficulty));
    filling = StartRoutine(loops ? board.SpawnLoopDraggableObject(record->Level) : board.SpawnDraggableObject(record->Level));
  } else {
    // Special outranks the other kinds: a level that is both special and butterfly is filled as
    // special alone.
    filling = StartRoutine(board.SpawnDraggableObject(objectCount, startIndex, butterfly && !special, special, egg));
  }
  // The routine may still be laying out pieces at this point. IsBoardOpen holds the clock until
  // the spawning is over, so the player gets the full time.
  if (ClockController) ClockController->Init(time, time);
}

// ---------------------------------------------------------------- the app goes and comes back

void GameManager::CheckAndSaveGame() { SaveLoadManager::CheckAndSaveGame(); }

void GameManager::OnPause(bool paused) {
  // Mobile systems may end an app in the background without another call, so the level is saved on
  // the way out. Coming back merely considers an ad.
  if (!paused) return ShowSplashAd();
  if (const auto board = GameLogicController::I()) board->ClearBeforeTheAppEnds();
  CheckAndSaveGame();
}

void GameManager::ShowSplashAd() {
  // A refusal, whatever its reason, sets the session flag again. If the flag alone stood in the
  // way, the ad is skipped for this one return and the next may show it.
  if (!AbleToShowSplashAd()) {
    SessionFlag::Enable = true;
    return;
  }
  GameData::IncreaseSession();
  AdsManager::I()->ShowInterstitial(
      [](bool) {
        Log::Warning("splash ad");
        if (const auto notice = AdBreakNoti::I()) notice->OnHide();
      },
      "SplashAd");
}

void GameManager::OnFocus(bool focused) {
  // Just the loss is noted, so after the return the time away is measured from here until the next
  // loss.
  if (!focused) lastTimeLoseFocus = Time::Real();
}

float GameManager::GetTimeLoseFocus() const { return static_cast<float>(Time::Real() - lastTimeLoseFocus); }
// The time away must exceed the setting: with 30, an absence of exactly 30 does not count.
bool GameManager::MeetTimeShowSplashAd() const { return Time::Real() - lastTimeLoseFocus > FirebaseRemoteConfigMgr::TimeShowSplashAd; }

bool GameManager::AbleToShowSplashAd() const {
  const auto navigator = StateManager::I();
  return SessionFlag::Enable && !AdsManager::I()->IsAdsRemoved() && !AdsManager::I()->IsRewardShowing() && MeetTimeShowSplashAd() &&
         !navigator->IsPopupShowing("FacebookLogin") && !navigator->IsPopupShowing("Setting") &&
         !SocialPopUpManager::IsPopUpShowing(SocialPopUpType::SetUpProfile);
}

// ---------------------------------------------------------------- helpers

Vec2 GameManager::WorldToCanvasPosition(const Ref<Node>& canvasRect, Vec3 point) const {
  return ExtensionMethods::WorldToCanvasPosition(point, canvasRect, CameraMain);
}

void GameManager::PlayParticleWin() {
  // The bursts stand half a unit outside the bounds: with an edge at 4 they go to 4.5 and -4.5,
  // and side mirrors their turn as well. If the first cannot be spawned, the second is not tried.
  const float edge = WallManager::I()->ScreenBounds().x + 0.5f;
  for (const float side : {1.0f, -1.0f}) {
    const Ref<Node> burst = GPoolManager::I()->Spawn(Assets::Load<Node>("Effects/Play/win_burst"));
    if (!burst) return;
    burst->Ensure<ParticleDespawner>();
    burst->SetPosition({side * edge, 0, -1.28f});
    burst->SetTurn(Quat::Euler({-158.748f, side * 140.545f, 134.153f}) * Quat::Euler({90, 0, 0}));   // it fires along its y
    burst->SetLocalScale(Vec3::All(2));
  }
}

bool GameManager::IsPlayingAnimationMagnetBoosterObject() const { return BoosterManager::InMagnetAnimProgress; }
