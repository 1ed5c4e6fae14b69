#include "game/analytics/game_event_log.h"

// Stand in until the catalogue has these; its own take their place by themselves.
[[gnu::weak]] void GameEventLog::TrackResourceEarn(const std::string&, const std::string&, int, const std::string&, int, const std::string&) {}
[[gnu::weak]] void GameEventLog::TrackResourceSpend(const std::string&, const std::string&, int, const std::string&, int, const std::string&) {}
