/*
 * Brings the game to its first screen. StartUp initialises the screens and popups, picks home or,
 * for a player at level 0, the tutorial, enters that screen, lifts the shield and at last hides
 * the loading canvas. EnterTutorial sets up the game screen and takes home through its play and
 * exit steps. Both leave the choice in _currentGameState, which must be set before StartUp enters
 * it.
 */
#include "engine/ui/canvas.h"
#include "game/analytics/attribution/appsflyer_object.h"
#include "game/app/canvas_loading.h"
#include "game/app/state_manager.h"
#include "game/app/themes/decoration_manager.h"
#include "game/board/game_logic_controller.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/state_game.h"
#include "game/home/state_home.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/tables/config_manager.h"
#include "game/levels/tables/data_loader_helper.h"
#include "game/levels/tables/firebase_storage_manager.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/social/chat/guild_message_manager.h"
#include "game/social/mail/mailbox/mailbox_ui_extension_manager.h"
#include "game/social/teams/item_player_guild_manager.h"

void StateManager::OnCreate() {
  GuildMessageManager::I()->Initialize();
  MailboxUIExtensionManager::I()->Initialize();
  ItemPlayerGuildManager::I()->Initialize();
}

void StateManager::OnStart() {
  if (StateHome) StartRoutine(StartUp());
}

Routine StateManager::StartUp() {
  for (const auto& all : {states, popups})
    for (const Ref<GameState>& state : all) {
      Guard(state.TryGet(), "Init", [&] { state->Init(false); });
      // All start switched off; the chosen screen is switched on further down.
      state->Canvas()->SetEnabled(false);
    }
  if (const auto board = GameLogicController::I()) board->SetActiveBoxManager(false, false);

  // Levels count from 0, so a player at 0 gets the tutorial and one at 1 starts at home.
  const bool willLoadTutorial = GameData::GetCurrentLevel() == 0 && StateGame;   // without a game screen everyone starts at home
  if (willLoadTutorial)
    co_await EnterTutorial();
  else
    _currentGameState = StateHome;
  _currentGameState->Canvas()->SetEnabled(true);
  Guard(_currentGameState.TryGet(), "OnEnter", [&] { _currentGameState->OnEnter(false); });
  Initialized = true;
  // The manager is looked up at each call, so the action holds no reference to this one. Loading
  // comes before showing, which needs the popup.
  AppsflyerObject::ShowOffline = Action<bool>([](bool isOffline) {
    if (!isOffline) return I()->HideOfflinePopup();
    I()->LoadOfflinePopup();
    I()->ShowOfflinePopup();
  });
  DisableShield();
  CheckSubscription();

  // Popups wait until the screen has had its first frame, and 0.2 seconds more in the tutorial.
  co_await EndOfFrame();
  if (willLoadTutorial) co_await Seconds(0.2);
  if (GameData::WillLoadPopupChangeCurrency) {
    GameData::UpdateCoinValue();
    LoadPopup("ChangeCurrency");
  }
  CheckLoadOfflinePopup();
  CanvasLoading::Hide();
}

Routine StateManager::EnterTutorial() {
  Guard(this, "the level settings", [&] { ApplyLevelSettings(); });
  if (StateHome->Decor) StateHome->Decor->SetActive(FirebaseRemoteConfigMgr::ShowDecor);
  if (const auto decoration = DecorationManager::I()) decoration->SetTheme();
  co_await StateGame->SetUp();
  // Set before home's two calls, so that whatever they reach already finds the game as the current
  // screen.
  _currentGameState = StateGame;
  Guard(StateHome.TryGet(), "OnPlayClicked", [&] { StateHome->OnPlayClicked(); });
  Guard(StateHome.TryGet(), "OnExit", [&] { StateHome->OnExit(true); });
}

// Either csv flag turns the level config on, and only then are the tables overridden. The
// setting's name is cached in both cases.
void StateManager::ApplyLevelSettings() {
  FirebaseStorageManager::I()->CheckRemoteCsvData();
  LevelDifficultyThemeContainer::UseLevelConfig = FirebaseRemoteConfigMgr::UseCsvConfig || FirebaseRemoteConfigMgr::UseLocalCsv;
  PlayerDataManager::SetValue<std::string>(PlayerDataEnum::CacheConfigLevelSetting, FirebaseRemoteConfigMgr::ConfigLevelSetting);
  if (LevelDifficultyThemeContainer::UseLevelConfig) ConfigManager::I()->OverrideLevelConfigsData(DataLoaderHelper::LocalLevelConfig());
}
