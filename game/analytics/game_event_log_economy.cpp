#include "game/analytics/game_event_log.h"

// Until the analytics hub is there, nothing is sent.
void GameEventLog::TrackSpendVirtualCurrency(const std::string&, int, const std::string&) {}
void GameEventLog::TrackEarnVirtualCurrency(const std::string&, int) {}
void GameEventLog::LogSession(int) {}
