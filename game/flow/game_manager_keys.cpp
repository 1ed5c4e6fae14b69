/*
 * Maps single keys to shortcuts in the level in play, such as using boosters, skipping ahead or
 * bringing ads back. The checks are independent, so several keys can act in one frame. The scene's
 * managers, clock and game screen must exist for the keys that use them.
 */
#include "engine/device/input.h"
#include "game/ads/ads_manager.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/game_logic_controller.h"
#include "game/flow/game_manager.h"
#include "game/flow/state_game.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"

// Keys for developers, for a tool that calls this in each frame. Nothing in the game does: they change real progress.
void GameManager::CheatKeyBoard() {
  const auto boosters = BoosterManager::I();
  const auto screen = StateManager::I()->StateGame;
  // Of the booster keys this one alone asks CanUseBooster first.
  if (Input::KeyWentDown("h") && boosters->CanUseBooster()) boosters->OnHint();
  if (Input::KeyWentDown("g")) boosters->OnFreeze();
  // Empties the clock and does not call OnTimeUp itself.
  if (Input::KeyWentDown("t")) ClockController->remainTime = 0;
  if (Input::KeyWentDown("m")) GameLogicController::I()->CheatNextLevel();
  if (Input::KeyWentDown("n")) {
    NewPackController::IncreaseTotalPackUnlocked();
    StateManager::I()->LoadPopup("NewPack");
  }
  if (Input::KeyWentDown("b")) boosters->DoMagnetThing(0);
  if (Input::KeyWentDown("v")) {
    screen->OnUsePreboosterTime();
    screen->OnUsePreboosterExtraBox();
  }
  // Ad removal is taken back in both the ad manager and the player's data, since each is told
  // separately.
  if (Input::KeyWentDown("d")) {
    Log::Info("Deleted Remove Ads");
    AdsManager::I()->DeleteRemoveAd();
    GameData::DeleteRemoveAds();
    TutorialData::DeleteData(TutorialItem::Theme);
    NoInternetController::I()->ShowBannerBackgroud();
  }
}
