#pragma once

#include "game/events/schedule/default_event_config.h"

namespace KVTGameEvent {

// One scheduled event: which remote value holds its record, and what kind of event it is.
struct GameEventData {
  std::string key, type;
  RECORD(GameEventData)

  template <class T>
  Shared<T> FetchConfig() const {   // read afresh each time; none when there is no such record
    static_assert(std::is_same_v<T, DefaultEventConfig> || !std::is_void_v<typename T::DescribedBase>,
                  "write RECORD(Type, KVTGameEvent::DefaultEventConfig): else its dates are never read");
    const Value json = ReadConfig();
    const Shared<T> config = New<T>();
    if (!FromValue(json, *config)) return nullptr;
    config->SetKey(key);
    return config;
  }

 private:
  Value ReadConfig() const;
};

// The list of all scheduled events, from the remote value "GameEvent".
struct GameEventConfig {
  List<GameEventData> events;
  RECORD(GameEventConfig)
};

namespace GameEventExtensions {

std::vector<GameEventData> EventsOfType(const std::string& eventType);   // "": all; none before the list has come

// The records of all events of one type, in the list's order, also invalid and past ones: ask IsValid and IsInSeason.
template <class T>
std::vector<Shared<T>> FetchEvents(const std::string& eventType) {
  std::vector<Shared<T>> configs;
  for (const GameEventData& event : EventsOfType(eventType))
    if (Shared<T> config = event.FetchConfig<T>()) configs.push_back(std::move(config));
  return configs;
}

}   // namespace GameEventExtensions
}   // namespace KVTGameEvent
