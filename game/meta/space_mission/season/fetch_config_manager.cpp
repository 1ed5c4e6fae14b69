/*
 * Supplies the race's config from two sources: JsonReader parses a bundled text, and
 * FetchConfigManager picks from the fetched events one that has no fault and is running now.
 */
#include "game/meta/space_mission/season/fetch_config_manager.h"

#include "engine/scene/assets.h"
#include "game/events/schedule/game_event_config.h"
#include "game/meta/space_mission/hooks/space_mission_sync_io.h"

DESCRIBE(JsonReader, FIELDS(eventConfigFile))
DESCRIBE(FetchConfigManager, FIELDS(inputParameterManager))

void JsonReader::ReadJsonFromFile() {
  const auto config = New<::SpaceMissionEventConfig>();
  // A file that is missing or can't be parsed throws before the assignment, so a config read
  // earlier stays.
  if (!FromJson(Assets::ReadFile(eventConfigFile, {".json"}).value_or(""), *config)) throw MissingObject(eventConfigFile + " holds no race");
  SpaceMissionEventConfig = config;
}

void FetchConfigManager::FetchEventConfig() {
  _configList = KVTGameEvent::GameEventExtensions::FetchEvents<::SpaceMissionEventConfig>(inputParameterManager->EventType());
  for (const auto& config : _configList) {
    if (const std::string fault = config->Fault(); !fault.empty()) {
      Log::Warning("Space Mission: " + config->Key() + " is left out: " + fault);
      continue;
    }
    // If several fit, the last in the list wins.
    if (config->IsValid() && config->IsInEvent() && config->IsInSeason()) SpaceMissionEventConfig = config;
  }
}
