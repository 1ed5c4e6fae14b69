/*
 * Connects the weekly challenge to the rest of the game: Init fills in the actions it calls and
 * has a finished offer purchase passed on to it. The functions look up the manager or the shield
 * at each call, so Init can run before either exists.
 */
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"

#include "game/analytics/events/game_event_log.h"
#include "game/core/remote_config/remote_config_keys.h"
#include "game/meta/weekly_challenge/popups/state_weekly_offer.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/meta/weekly_challenge/weekly_challenge_shield.h"
#include "game/player/game_data.h"

using Host = WeeklyChallengeActionImplement;

namespace {

const Registry<RemoteConfigPart>::Entry kNews("weekly challenge", {.OnFetch = [] { Host::OnDoneFetchRemoteConfig = false; },
                                                                   .OnDone = [] { Host::OnDoneFetchRemoteConfig = true; }});

// The theme is reported from 1: index 4 is sent as 5, and no challenge or no theme as 0.
void TrackNewCheckpoint(int number) {
  const auto challenge = WeeklyChallengeManager::I();
  GameEventLog::TrackEventNewCheckpointProgress(number, (challenge ? challenge->GetCurrentIndexPopupWeeklyChallenge() : -1) + 1);
  Log::Info("Track new checkpoint: " + ToText(number));
}

void PreventTouch(bool prevents) {
  if (const auto shield = WeeklyChallengeShield::I()) shield->SetEnable(prevents);
}

// NotifyGetReward is raised even when the popup is missing, and after the popup has handled the
// purchase.
void GrantOffer() {
  const auto challenge = WeeklyChallengeManager::I();
  if (challenge && challenge->popupWeeklyOffer) challenge->popupWeeklyOffer->OnBoughtWeeklyOffer();
  Host::NotifyGetReward->Raise();
}

}   // namespace

void WeeklyChallengeActionInitializer::Init() {
  Host::GetCurrentLevel = Func<int>(&GameData::GetCurrentLevel);
  // An empty action, so the feature can call it without a check.
  Host::OnWeeklyButtonShow = Action<bool>([](bool) {});
  Host::OnTrackEventNewCheckpointProgress = Action<int>(&TrackNewCheckpoint);
  Host::OnTogglePreventTouch = Action<bool>(&PreventTouch);
  Host::OnBoughtWeeklyOffer->Set(&GrantOffer);
  Host::FetchRemoteConfig = Action<>([] {});   // the game's own fetch brings them
}
