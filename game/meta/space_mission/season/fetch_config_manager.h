#pragma once

#include "game/meta/space_mission/season/space_mission_event_config.h"
#include "game/meta/space_mission/singleton.h"

class SpaceMissionSyncIO;

// The race that comes with the app, for when none can be fetched.
class JsonReader : public SpaceMissionPlugin::Singleton<JsonReader> {
  COMPONENT(JsonReader, Component)

 public:
  void ReadJsonFromFile();
  Shared<::SpaceMissionEventConfig> SpaceMissionEventConfig;

 private:
  std::string eventConfigFile;   // the path of a text
};

// Chooses the race that runs now. Between two seasons the one chosen before stays.
class FetchConfigManager : public SpaceMissionPlugin::Singleton<FetchConfigManager> {
  COMPONENT(FetchConfigManager, Component)

 public:
  void FetchEventConfig();
  Shared<::SpaceMissionEventConfig> SpaceMissionEventConfig;

 private:
  std::vector<Shared<::SpaceMissionEventConfig>> _configList;
  Ref<SpaceMissionSyncIO> inputParameterManager;
};
