/*
 * Holds what the event catalogue shares: the standard parameters, the direct way to Facebook and a
 * tagged log line.
 */
#include "game/analytics/events/game_event_log.h"

#include "game/player/game_data.h"
#include "services/facebook/facebook_sdk.h"

ValueMap GameEventLog::CreateStandardDictionary(int level) {
  // With a stored level of 6, a negative argument gives "7", while an argument of 3 gives "3". The
  // level is sent as text.
  return {{"level", ToText(level < 0 ? GameData::GetCurrentLevel() + 1 : level)}, {"param_coin", GameData::GetCoin()}};
}

void GameEventLog::TrackFacebookDirect(const std::string& eventName) {
  auto& sdk = Service<FacebookSdk>();
  // Events before the SDK is initialized are dropped here, not queued.
  if (sdk.IsInitialized()) sdk.LogAppEvent(eventName);
}
void GameEventLog::TrackFacebookDirect(const std::string& eventName, const ValueMap&) { TrackFacebookDirect(eventName); }

void GameEventLog::Log(const std::string& message) { ::Log::Info("<color=yellow>[Game Event Log]</color>" + message); }
