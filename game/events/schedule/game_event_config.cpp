/*
 * Picks events from the manager's list and reads their remote records. EventsOfType copies the
 * matching entries; FetchConfig then has ReadConfig get the text under an entry's key and parse
 * it.
 */
#include "game/events/schedule/game_event_config.h"

#include "engine/base/log.h"
#include "game/events/game_event_manager.h"

namespace KVTGameEvent {

DESCRIBE(GameEventData, FIELDS(key, type))
DESCRIBE(GameEventConfig, FIELDS(events))

Value GameEventData::ReadConfig() const {
  // Without a key or type the value is empty and nothing is fetched.
  if (key.empty() || type.empty()) return {};
  const std::string text = GameEventManager::GetEventData(key);
  Log::Info("FetchConfig:" + key + ", " + text);
  return Json::Parse(text);
}

std::vector<GameEventData> GameEventExtensions::EventsOfType(const std::string& eventType) {
  std::vector<GameEventData> events;
  const auto host = GameEventManager::I();
  if (!host || !host->Config) return events;
  for (const GameEventData& event : host->Config->events)
    if (eventType.empty() || event.type == eventType) events.push_back(event);
  return events;
}

}   // namespace KVTGameEvent
