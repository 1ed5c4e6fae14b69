#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/remote_config/remote_config_keys.h"
#include "game/levels/level_data_with_category.h"
#include "game/levels/tables/firebase_storage_manager.h"

// What remote values mean for the levels: rules for their sizes and times, and newer tables.

namespace {

// The rule tree under the text's member "level"; none when there is none or it is broken.
template <class Rules>
Shared<Rules> LoadRules(const std::string& text) {
  Log::Info("json: " + text + ToText(text.empty()));
  Shared<Rules> rules;
  const Value root = Json::Parse(text);
  if (root.Is<ValueMap>() && root.Get<ValueMap>().Has("level"))
    Guard(nullptr, "reading the remote level rules", [&] { rules = Rules::CreateCustomLevelFromJson("level", root["level"]); });
  Log::Info("LoadLevelDataIfNeed " + (rules ? rules->ToString() : std::string()));
  return rules;
}

void LoadLevelData() {   // once in a run
  if (std::exchange(FirebaseRemoteConfigMgr::CustomLevelDataLoaded.Get(), true)) return;
  Log::Info("LoadLevelData");
  FirebaseRemoteConfigMgr::CustomLevelData = LoadRules<CustomLevel>(FirebaseRemoteConfigMgr::customLevel);
}

void LoadLevelDataWithCategory() {   // once in a run
  if (std::exchange(FirebaseRemoteConfigMgr::CustomLevelDataWithCategoryLoaded.Get(), true)) return;
  FirebaseRemoteConfigMgr::LevelDataWithCategory = LoadRules<LevelDataWithCategory>(FirebaseRemoteConfigMgr::CustomLevelWithCategory);
}

const Registry<RemoteConfigPart>::Entry kRules("level rules", {.OnApplied = [] {
                                                 LoadLevelData();
                                                 LoadLevelDataWithCategory();
                                               }});
const Registry<RemoteConfigPart>::Entry kTables("level tables", {.OnApplied = [] { FirebaseStorageManager::I()->FetchCsv(); }});

}   // namespace
