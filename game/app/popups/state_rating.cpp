/*
 * Both answers close the popup and load StateBoosterSelect; agreeing opens the store page in
 * between. The page's address is made from a settings record, and the number under "rate"
 * remembers that the player was sent there.
 */
#include "game/app/popups/state_rating.h"

#include "engine/device/device.h"
#include "engine/device/links.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "game/app/popups/rating_cotroller.h"
#include "game/app/state_manager.h"
#include "game/core/sound/audio_system.h"

// Where the store shows an app; {0} is its identifier.
struct RatingSettings {
  std::string storePage;
  RECORD(RatingSettings)
};
DESCRIBE(RatingSettings, FIELDS(storePage))

DESCRIBE(StateRating, OPERATIONS(OnRateClicked, OnCloseClicked))

void StateRating::OnEnter(bool isAnim) {
  GameState::OnEnter(isAnim);
  AudioSystem::playEffect("Achievement 2");
}

void StateRating::OnRateClicked() {
  Close();
  RatingCotroller::Rate();
  StateManager::I()->LoadPopup("StateBoosterSelect");
}

void StateRating::OnCloseClicked() {
  Close();
  StateManager::I()->LoadPopup("StateBoosterSelect");
}

bool RatingCotroller::isRated() { return Store::GetInt("rate") == 1; }

void RatingCotroller::RedirectRate() {
  const auto settings = Assets::Load<RatingSettings>("settings/rating");
  // With "page/{0}" as storePage and "abc" as appId, "page/abc" is opened.
  Links::Open(Format(settings->storePage, Device::Facts().appId));
}

void RatingCotroller::Rate() {
  // A player who has rated before still gets to the page, but nothing is written again.
  const bool wasRated = isRated();
  RedirectRate();
  if (!wasRated) Store::SetInt("rate", 1);
}
