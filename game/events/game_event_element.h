#pragma once

#include "game/events/adapters/game_event_audio_manager.h"

namespace KVTGameEvent {

// The sounds of events, by the names that events use.
struct GameEventAssetData {
  KVTGameEvent::GameEventAudioList GameEventAudioList;
  RECORD(GameEventAssetData)
};

struct GameEventGeneralConfig {
  bool AutoDestroyAudioObject = true;
  RECORD(GameEventGeneralConfig)
};

// What all parts of scheduled events share: the folders of their templates and settings, and a player for their sounds.
class GameEventElement : public Component {
  COMPONENT(GameEventElement, Component)

 public:
  Shared<GameEventAssetData> AssetData();
  Shared<GameEventAudioManager> AudioSystem();

  std::string TemplateFolderPath = "vormelgameevent_VariantPrefabs", ConfigFilesFolderPath = "vormelgameevent_ConfigFiles";

 private:
  Shared<GameEventAssetData> assetData;
  Shared<GameEventAudioManager> audioSystem;
};

struct FolderPathExtensions {
  static std::string GetConfigFilePath(const GameEventElement& element, const std::string& name) {
    return element.ConfigFilesFolderPath + "/" + name;
  }
  static std::string GetVariantTemplatePath(const GameEventElement& element, const std::string& name) {
    return element.TemplateFolderPath + "/" + name + "_Variant";
  }
};

}   // namespace KVTGameEvent
