/*
 * Waits for the remote values, then reads the configured challenges and keeps them for Configs.
 * WaitToFetch sets the result to pending, which hides an older list until Fetch has replaced it.
 * Success only means that the fetch ran, even if it found nothing.
 */
#include "game/meta/weekly_challenge/config/weekly_challenge_config_data_handler.h"

#include "game/events/schedule/game_event_config.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"

DESCRIBE(WeeklyChallengeConfigDataHandler)

void WeeklyChallengeConfigDataHandler::WaitToFetch() {
  _result = FetchConfigResult::pending;
  _waiting.Stop();
  _waiting = StartRoutine(Wait());
}

Routine WeeklyChallengeConfigDataHandler::Wait() {
  co_await Until([] { return bool(WeeklyChallengeActionImplement::OnDoneFetchRemoteConfig); });
  Fetch();
}

void WeeklyChallengeConfigDataHandler::Fetch() {
  Log::Info("Weekly Challenge Fetch");
  const auto found = KVTGameEvent::GameEventExtensions::FetchEvents<WeeklyChallengeEventConfig>("collectobject");
  _configs = found.empty() ? ConfigList(nullptr) : ConfigList(found);
  for (int i = 0; _configs && i < _configs.Count(); i++) {
    const auto& config = _configs[i];
    // A null entry stays in the list, so whoever goes through Configs has to test each one.
    if (!config) {
      Log::Info(Format("fetched weekly challenge config data {0} enable false", i));
      continue;
    }
    Log::Info("Weekly Challenge Config: " + config->Key() + ". Data:" + Json::Write(config->ToValue()));
    config->IsValid();   // it says what is wrong
  }
  _result = FetchConfigResult::success;
}
