#pragma once

#include "game/events/schedule/default_event_config.h"
#include "game/meta/mission_pass/season/mission_pass_config.h"

namespace MetaLayer::MissionPass {

// An event of the type "missionpass": when it runs, from which level on, and the whole definition.
struct MissionPassEventConfig : KVTGameEvent::DefaultEventConfig {
  std::string remoteConfigKey;   // its key; unlike Key() it survives the cache
  int levelRequired = 0;         // as players see it
  std::string configData;        // the text that it was read from
  RECORD(MissionPassEventConfig, KVTGameEvent::DefaultEventConfig)

  bool IsValid() const;
  bool IsMatchLevelRequired() const;
  int GetLevelRequired() const { return levelRequired; }
  const std::string& GetConfigData() const { return configData; }
  bool IsRunning() const { return IsInEvent() && !IsInDelayTime(); }
};

// The events that a pass knows, also from earlier runs, and the one that the player takes part in.
class MissionPassEventConfigList {
 public:
  static Shared<MissionPassEventConfigList> Make(const std::string& missionPassName);   // registers it, and fetches

  std::string GetPlayerPrefsKey() const { return missionPassName + "mission_pass_game_event_configs"; }
  void LoadData();
  void SaveData() const;
  void FetchAndCacheConfigs(bool refreshData);   // new ones join the list; known ones wait for refreshData while the player is in a season
  void UpdateCurrentEvent(const MissionPassConfigData& configData);
  Shared<MissionPassEventConfig> GetEventConfig() const;   // the chosen one, or none

  List<Shared<MissionPassEventConfig>> missionPassEventConfigs;   // later ones go first
  std::string missionPassName;
  RECORD(MissionPassEventConfigList)

 private:
  bool Rejoin(const struct MissionPassUserProgress& saved);
  Shared<MissionPassEventConfig> Newest(bool (*fits)(const MissionPassEventConfig&)) const;
  Shared<MissionPassEventConfig> Find(const std::string& key) const;

  std::string _eventToJoin;
};

// The lists of all passes by their names.
class MissionPassEventConfigManager {
 public:
  static MissionPassEventConfigManager& Instance();
  void AddManager(const std::string& missionPassName, Shared<MissionPassEventConfigList> list) { _eventConfigLists[missionPassName] = list; }
  Shared<MissionPassEventConfigList> GetManager(const std::string& missionPassName) const;   // or none

 private:
  std::map<std::string, Shared<MissionPassEventConfigList>> _eventConfigLists;
};

}   // namespace MetaLayer::MissionPass
