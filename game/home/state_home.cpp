/*
 * Takes the home screen through its visits: OnCreate and OnStart wire it up, OnEnter sets up
 * everything a visit depends on, OnAppear offers popups, and OnExit fades it out and then puts its
 * buttons away. The level table is chosen first on entry, because the difficulty is read from it.
 * _level holds the level home was last drawn for, which lets UpdateUI tell a replaced game from a
 * plain refresh. A tap on play leads one of three ways: into the saved game, to the booster popup,
 * or straight into the very first level.
 */
#include "game/home/state_home.h"

#include "engine/device/system.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_listener.h"
#include "game/ads/ads_manager.h"
#include "game/ads/att_controller.h"
#include "game/ads/audio_ads_manager.h"
#include "game/ads/no_ads/remove_ad_with_duration_manager.h"
#include "game/analytics/attribution/attribution_sdk_helper.h"
#include "game/analytics/events/game_event_log.h"
#include "game/analytics/tracking_manager.h"
#include "game/app/effects/coin_part.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_button_hierarchy_organizer.h"
#include "game/app/notices/notification_manager.h"
#include "game/app/state_manager.h"
#include "game/app/themes/decoration_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/counters/combo_bar.h"
#include "game/board/game_logic_controller.h"
#include "game/board/wall_manager.h"
#include "game/core/asset_loader.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/update_manager.h"
#include "game/events/game_event_manager.h"
#include "game/flow/game_manager.h"
#include "game/flow/level_start/button_play.h"
#include "game/flow/level_start/pre_boosters.h"
#include "game/flow/level_start/state_booster_selection.h"
#include "game/flow/state_game.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/home/auto_show_popup_handler.h"
#include "game/home/home_bottom_manager.h"
#include "game/home/panel_button_container.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/tables/config_manager.h"
#include "game/levels/tables/data_loader_helper.h"
#include "game/levels/tables/remote_level_storage_version.h"
#include "game/meta/chests/claim_chest_animation.h"
#include "game/meta/space_mission/hooks/space_mission_sync_to_main.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/offers/endless_offer/hooks/endless_offer_sync_to_main.h"
#include "game/offers/shop/state_shop.h"
#include "game/offers/team_offer/team_offer_button.h"
#include "game/online/backend/firebase_manager.h"
#include "game/player/boosters_unlock_status.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/social/leaderboards/social_leaderboard_manager.h"
#include "game/store/iap_manager.h"
#include "game/store/restore_panel.h"

using KVTGameEvent::GameEventManager;

DESCRIBE(StateHome, FIELDS(Decor, ButtonPlay, TextLevel, ImageSetting, buttonEndlessOffer, buttonWeeklyChallenge, missionPassButton, _coinPart,
                           panelButtonContainer) FIELD_NAMED("OnUpdate", OnUpdate_)
                        OPERATIONS(OnPlayClicked, OnShopClicked, OnSettingClicked, OnEventClicked, OnNoAdsClicked, OnNoAdsBought, OnRatingClicked,
                                   OnClickRemoveAdHome))

using Buttons = DelegateButtonManager;

// ---------------------------------------------------------------- from the start

void StateHome::OnCreate() {
  GameEventLog::TrackAllowATTSetting();
  // Registered as Global and not as Home, so it keeps running after OnExit stops the Home actions;
  // OnUpdateFunc decides for itself what to skip.
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->RegisterAction(ScreenEnum::Global, {this, &StateHome::OnUpdateFunc});
  GameData::OnLevelChanged->Add(this, &StateHome::UpdateTextLevel);
  GameData::OnReplaced->Add(this, &StateHome::UpdateUI);
  if (panelButtonContainer) SpawnButtons();
  AutoShowPopupHandler::I()->Init({{"button_endless_offer", buttonEndlessOffer},
                                   {"mission_pass_button", missionPassButton},
                                   {"left_panel_transform", panelButtonContainer ? panelButtonContainer->LeftButtonPanel() : nullptr},
                                   {"state_home", Ref<StateHome>(this)}});
}

// Features whose buttons are no part of the scene. Each registers itself.
void StateHome::SpawnButtons() {
  // An original that can't be loaded just leaves its button out.
  const auto spawn = [](const std::string& path, const Ref<Node>& panel) {
    if (const Ref<Node> original = AssetLoader::Loader().Load<Node>(path)) Clone(original, panel)->SetLocalScale({1, 1, 1});
  };
  spawn("HomeButtons/ButtonVip", panelButtonContainer->LeftButtonPanel());
  for (const char* offer : {"HomeButtons/ButtonEventOffer", "HomeButtons/ButtonSeasonalOffer"})
    spawn(offer, panelButtonContainer->RightButtonPanel());
  TeamOfferButton::SpawnButton(panelButtonContainer->RightButtonPanel());
}

void StateHome::OnStart() {
  Log::Info("FirebaseRemoteConfig Home Start");
  if (const auto challenge = WeeklyChallengeManager::I()) challenge->UpdateHomeUI();
  ATTController::CheckAndTrackEventReaskATT();
  AutoShowPopupHandler::InitProgressChest();
  // The callback captures nothing of this object, so it can still run if home is gone by the time
  // the configuration arrives.
  if (const auto remote = FirebaseRemoteConfigMgr::I())
    remote->WaitForLoaded([] {
      CheckDataForAnonymousUser();
      GameEventManager::FetchConfig();
      EndlessOfferSyncToMain::InitEndlessOffer();   // on a slow start home has shown already, without these two
      SpaceMissionSyncToMain::InitSpaceMissionEvent();
      if (const auto weekly = WeeklyChallengeConfigDataHandler::I()) weekly->WaitToFetch();
    });
}

void StateHome::OnUpdateFunc() {
  OnUpdate_.Raise();
  const Ref<StateManager> navigator = StateManager::I();
  // Listeners of OnUpdate_ are served on any screen; the offers and the free coin are looked at
  // only while home or the shop shows. The shop may not be loaded yet, hence the test before
  // asking it.
  if (!IsShown() && !(navigator->StateShop && navigator->StateShop->IsShown())) return;
  for (const char* offer : {"special_offer", "event_offer", "seasonal_offer", "daily_offer"}) Buttons::UpdateUI(offer);
  for (const std::string& id : AutoShowPopupHandler::OtherButtons()) Buttons::UpdateUI(id);
  CheckFreeCoin();
}

// ---------------------------------------------------------------- entering

static LevelDifficulty DifficultyAhead() {
  // Stored levels count from 0 and the table's from 1: at stored level 11 this reads entry 12, the
  // number TextLevel shows. Without a table in use, or without an entry for that level, the
  // difficulty is Normal.
  const auto record = LevelDifficultyThemeContainer::UseLevelConfig
                          ? LocalModelManager::Instance()->LevelDataModel->GetBean(GameData::GetCurrentLevel() + 1)
                          : nullptr;
  return record ? record->Difficulty : LevelDifficulty::Normal;
}

void StateHome::OnEnter(bool isAnim) {
  if (const auto audioAds = AudioAdsManager::I()) audioAds->Initialize();
  AdsListener::AdSDK::OnSDKRetryInit->Raise();
  FirebaseService::FirebaseManager::CheckAndTryInit(&AttributionSdkHelper::TrackingAttribution);
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->Run(ScreenEnum::Home);
  AutoShowPopupHandler::SetSkipWeeklyChallenge(false);
  PanelTutorial::IsRunningTutorial = false;
  PanelTutorial::Hide();
  GameEventManager::OnEnterHome(AutoShowPopupHandler::GetShowHomeCount());

  PreBoosters::Drop(PreBoosters::AllButBox);
  if (const auto remote = FirebaseRemoteConfigMgr::I()) remote->UpdateConfigWinGameBackHome();
  // Must come before DifficultyAhead, which reads both the flag and the table that are set here.
  SwitchLevelTable();
  // LeaveButtons switched these two off at the end of the last visit.
  Buttons::SetActiveButton(true, "play_button", "magic_cauldron");
  if (const auto play = ButtonPlay::I()) play->UpdateLevelUI();
  _level = GameData::GetCurrentLevel();
  currentLevelDifficulty = DifficultyAhead();
  Log::Info("currentLevelDifficulty: " + ToText(currentLevelDifficulty));

  RemoveAdWithDurationManager::I()->CheckExpirationDate();
  Log::Info("FirebaseRemoteConfig Home OnEnter");
  AdsManager::I()->HideBanner();
  // The handle is shared and holds one routine. Starting a new loop without stopping the old one
  // would lose hold of the old one, and OnExit could no longer end it.
  HomeVisit::HidesBanner->Stop();
  HomeVisit::HidesBanner = StartRoutine(HideBanner());

  // The limit on popups counts within one visit.
  _popupShowCount = 0;
  if (Decor) {
    Decor->SetAnchoredPosition({Decor->AnchoredPosition().x, 390});
    Decor->SetActive(true);
  }
  if (const auto decoration = DecorationManager::I()) decoration->SetTheme();
  StartRoutine(WaitToSync());
  WaitBeforePlay();

  if (const auto game = Scene::FindFirst<GameManager>()) {
    game->isStarted = false;
    game->OnEnterHome();
  }
  if (const auto board = GameLogicController::I()) board->SetActiveBoxManager(false, false);

  // The fade begun by OnExit ends in LeaveButtons. If home is entered again before that, a fade
  // left running would switch off the buttons of the new visit.
  if (_canvasGroup) {
    tween::Of(_canvasGroup).Kill();   // the last exit may still be fading
    _canvasGroup->SetAlpha(1);
  }
  UpdateTextLevel();
  // An animated entry grows the panel from 0.9 to full size with a slight overshoot; without
  // animation, or without a panel, the anchors are put back at once.
  if (isAnim && moveablePanel) {
    tween::Of(moveablePanel).Kill();
    moveablePanel->SetLocalScale(Vec3::All(0.9f));
    tween::Scale(moveablePanel, 1.0f, durationIn).Ease(Ease::OutBack);
  } else {
    RestoreAnchors();
  }
  UpdateCoinQuantity();

  AutoShowPopupHandler::CheckPopupAvailable(true);
  EndlessOfferSyncToMain::InitEndlessOffer();
  SpaceMissionSyncToMain::ShowMiniBottomBanner(false, false);
  SpaceMissionSyncToMain::InitSpaceMissionEvent();
  // Stopping first keeps a routine from an earlier visit from running beside the new one.
  StopRoutineButtonAnimation();
  PlayRoutineButtonAnimation();
  CheckShowNotify();
  SocialLeaderboardManager::PushAllLeaderboard(false);
  // Measured on each entry, so a screen that changed its shape meanwhile is followed from the next
  // visit on.
  if (panelButtonContainer) panelButtonContainer->HandleButtonContainerSizeByScreenSize();
  SettleLostLevel();

  StateStatus = ::StateStatus::DidEnter;
  GameEventLog::TrackAcceptNotification();
  HomeButtonHierarchyOrganizer::Instance().HideHighLevelButton();
  if (const auto store = VormelLibs::IAPManager::I()) store->CheckPurchasePending();
}

// The published table counts from the next visit on.
void StateHome::SwitchLevelTable() {
  const std::string table = DataLoaderHelper::LocalLevelConfig();
  Log::Info("DataLoaderHelper.LocalLevelConfig: " + table);
  const auto setting = PlayerDataManager::GetValue<std::string>(PlayerDataEnum::CacheConfigLevelSetting);
  // An empty or unreadable setting, or an empty table name, leaves both flags as they were.
  if (const auto version = setting.empty() ? std::nullopt : RemoteLevelStorageVersion::Read(setting); version && !table.empty()) {
    FirebaseRemoteConfigMgr::UseCsvConfig = version->UseCsvConfig;
    FirebaseRemoteConfigMgr::UseLocalCsv = version->UseLocalCsv;
  }
  // Either source is enough to put the table in use; with neither, DifficultyAhead answers Normal
  // and nothing is overridden.
  LevelDifficultyThemeContainer::UseLevelConfig = FirebaseRemoteConfigMgr::UseCsvConfig || FirebaseRemoteConfigMgr::UseLocalCsv;
  if (LevelDifficultyThemeContainer::UseLevelConfig) ConfigManager::I()->OverrideLevelConfigsData(table);
  Log::Info("StateHome - LevelDifficultyThemeContainer.UseLevelConfig: " + ToText(bool(LevelDifficultyThemeContainer::UseLevelConfig)));
}

Routine StateHome::HideBanner() {   // others show it again and again
  // The loop has no end of its own; OnExit stops it through HomeVisit::HidesBanner. It waits
  // before it hides, which is why OnEnter hides the banner once itself.
  for (;;) {
    co_await Seconds(0.15);
    AdsManager::I()->HideBanner();
  }
}

// By its group: a button that is refused for a moment only shouldn't turn grey.
static void LetPlay(const Ref<Button>& play, bool on) {
  if (play) play->GetNode()->Ensure<CanvasGroup>()->SetInteractable(on);
}

// A tap meant for the screen before must not start a level.
void StateHome::WaitBeforePlay() {
  if (!ButtonPlay) return;
  LetPlay(ButtonPlay, false);
  // The delayed call holds the button and not this object, and LetPlay tests the button again when
  // the half second is over.
  tween::Call(0.5f, [play = ButtonPlay] { LetPlay(play, true); });
}

// ---------------------------------------------------------------- while it shows

void StateHome::OnAppear() {
  Log::Info("StateHome - OnAppear");
  _popupShowCount++;
  if (!CanAutoShowPopup()) return;
  CheckPopupAvailable(false);
  CheckToShowPopup(false);
}

bool StateHome::CanAutoShowPopup() {
  const int limit = FirebaseRemoteConfigMgr::AutoShowLimit;
  // OnAppear counts before it asks, so a limit of 3 lets the first two appearances of a visit
  // through. A negative limit means no limit at all.
  return limit < 0 || _popupShowCount < limit;
}

void StateHome::OnKeyBack() {
  System::MoveToBackground();
  TrackingManager::I()->TrackEvent("user_exit_game");
}

void StateHome::UpdateUI() {
  UpdateCoinQuantity();
  UpdateTextLevel();
  // While home is hidden this stays false and _level keeps its old value; the next OnEnter then
  // catches up.
  const bool isAnother = IsShown() && _level != GameData::GetCurrentLevel();   // the game of another phone or account
  CheckPopupAvailable(isAnother);
  if (!isAnother) return;
  // Stored before the redraw, so the next UpdateUI for the same level counts as a plain refresh.
  _level = GameData::GetCurrentLevel();   // these look at it only when home opens
  currentLevelDifficulty = DifficultyAhead();
  if (const auto play = ButtonPlay::I()) {
    play->UpdateLevelUI();
    play->UpdateUI();   // a hard one turns red
  }
  GameEventManager::OnEnterHome(AutoShowPopupHandler::GetShowHomeCount());
  SpaceMissionSyncToMain::InitSpaceMissionEvent();
}
void StateHome::UpdateCoinQuantity() {
  if (_coinPart) _coinPart->UpdateCoinText();
}
void StateHome::UpdateTextLevel() {
  // Stored level 0 reads as LEVEL 1.
  if (TextLevel) TextLevel->SetText(Format("LEVEL {0}", GameData::GetCurrentLevel() + 1));
}
void StateHome::DoAnimIncreaseGem(int volume) {
  if (_coinPart) _coinPart->DoAnimIncreaseGem(volume);
}
void StateHome::CheckPopupAvailable(bool onEnter) { AutoShowPopupHandler::CheckPopupAvailable(onEnter); }
void StateHome::CheckToShowPopup(bool hasAnim) { AutoShowPopupHandler::CheckToShowPopup(hasAnim); }
void StateHome::CheckRemoveAdAvailable() { AutoShowPopupHandler::CheckRemoveAdAvailable(); }

// ---------------------------------------------------------------- leaving

void StateHome::OnExit(bool) {
  Log::Info("StateHome - OnExit");
  RemoveAdWithDurationManager::I()->CheckExpirationDate();
  if (const auto challenge = WeeklyChallengeManager::I()) challenge->EnterHomeScreen(false);
  // Has to end before the banner is shown below, or the loop would hide it again within 0.15
  // seconds.
  HomeVisit::HidesBanner->Stop();
  StopRoutineButtonAnimation();
  tween::Call(0.6f, [] {
    Log::Info("StateHome - show banner on exit");
    AdsManager::I()->ShowBanner();
  });
  // The buttons stay on until the fade is over, so they fade along with the room instead of
  // vanishing at once.
  if (_canvasGroup) tween::Fade(_canvasGroup, 0, durationOut).OnComplete([this] { LeaveButtons(); });

  if (const auto claim = ClaimChestAnimation::I()) claim->Hide();
  if (const auto walls = WallManager::I()) walls->UpdateBoundsObject();
  if (const auto combo = ComboBar::I()) combo->UpdateTransform();

  Log::Info(Format("StateStatus: {0}", ToText(StateStatus)));
  // Only a visit whose OnEnter ran to its last steps is counted. The status turns to DidExit right
  // after, so a second exit in a row adds nothing.
  if (StateStatus == ::StateStatus::DidEnter) {
    AutoShowPopupHandler::UpdateLastShowHomeCount();
    AutoShowPopupHandler::IncreaseShowHomeCount();
  }
  StateStatus = ::StateStatus::DidExit;
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->Stop(ScreenEnum::Home);
}

void StateHome::LeaveButtons() {
  if (Decor) Decor->SetActive(false);   // it fades with the room
  Buttons::SetActiveButton(false, "event_offer", "seasonal_offer", "piggy_bank", "mini_game", "daily_reward", "daily_offer", "vip_subscription",
                           "star_chest", "level_chest", "remove_ad", "play_button", "mission_pass", "magic_cauldron", "team_offer");
  for (const std::string& id : AutoShowPopupHandler::OtherButtons()) Buttons::SetActiveButton(false, id);
  // These two are switched through their own references rather than by id, and either may be
  // absent.
  for (const Ref<Node>& button : {buttonEndlessOffer, buttonWeeklyChallenge})
    if (button) button->SetActive(false);
  HideNotify();
}

// ---------------------------------------------------------------- buttons

void StateHome::OnPlayClicked() {
  const Ref<StateManager> navigator = StateManager::I();
  if (navigator->IsBusy()) return;
  if (const Ref<HomeBottomManager> bar = HomeBottomManager::Instance(); bar && bar->IsShowLeaderboard()) bar->BackToDefault();   // the boards go
  if (const auto boosters = *BoostersUnlockStatus::Instance) boosters->Update();
  GameData::MigrateOldData();
  ShouldCheckAutoShow = false;

  const Ref<GameManager> game = GameManager::I();
  const auto decoration = DecorationManager::I();
  // A saved game goes on where it stood, with no boosters to choose. Without one, each level but
  // the first goes through the booster popup, and stored level 0 starts right away.
  if (GameData::HasSaveGame()) {
    // Nothing here lets it on again: that is left to WaitBeforePlay on the next entry, so a second
    // tap can't queue another start.
    LetPlay(ButtonPlay, false);
    navigator->EnableShield();
    if (decoration) decoration->SetTheme();
    if (game->ClockController) game->ClockController->_Reset();
    // The Game state is loaded below without waiting for this call, which follows half a second
    // later; game is tested again because it may be gone by then.
    tween::Call(0.5f, [game] {
      if (game) game->OnPlayClicked();
    });
  } else if (GameData::GetCurrentLevel() != 0) {
    // Both flags are set before the popup is loaded, so it can read them from its first moment.
    // This way returns without loading the Game state, and home stays beneath the popup.
    StateBoosterSelection::IsFromHome = true;
    StateBoosterSelection::OpenWhenRestart = false;
    navigator->LoadPopup("StateBoosterSelect");
    SpaceMissionSyncToMain::ShowMiniBottomBanner(true, false);
    return SocialLeaderboardManager::HideAllLeaderboard();
  } else {
    if (game->ClockController) game->ClockController->_Reset();
    if (decoration) decoration->SetTheme();
    game->StartNewLevel(false);
    // The game screen may not exist yet at the very first start.
    if (navigator->StateGame) navigator->StateGame->UpdateLevelText();
  }
  // Reached by the saved game and by the first level only.
  navigator->LoadState("Game");
  navigator->ClearSkeletonAnimationsInChildren();
  SocialLeaderboardManager::HideAllLeaderboard();
}

static void OpenByTap(const std::string& popup) {
  // What the player opens by hand comes before the popups that home would show by itself.
  StateHome::ShouldCheckAutoShow = false;
  StateManager::I()->LoadPopup(popup);
}
void StateHome::OnShopClicked() { OpenByTap("Shop"); }
void StateHome::OnSettingClicked() { OpenByTap("Setting"); }
void StateHome::OnEventClicked() { OpenByTap("StateEventOffer"); }

void StateHome::OnNoAdsClicked() {
  ShouldCheckAutoShow = false;
  // OnNoAdsBought takes this panel away again when the purchase has gone through.
  VormelLibs::RestorePanel::ShowLoading();
}

void StateHome::OnNoAdsBought() {
  AdsManager::I()->PurchaseRemoveAds();
  GameEventLog::TrackBuyRemoveAds("Home_normal");
  // Asked after PurchaseRemoveAds, so that the offer is judged with the purchase already made.
  AutoShowPopupHandler::CheckSpecialOfferAvailable();
  VormelLibs::RestorePanel::InstantHide();
}
