/*
 * Loads an element's sound list and creates its sound player, both at first use, and keeps them
 * for later calls. Each element has its own pair, and the player is built from the list.
 */
#include "game/events/game_event_element.h"

#include "engine/scene/assets.h"
#include "game/events/game_event_manager.h"

namespace KVTGameEvent {

DESCRIBE(GameEventAssetData, FIELDS(GameEventAudioList))
DESCRIBE(GameEventGeneralConfig, FIELDS(AutoDestroyAudioObject))
DESCRIBE(GameEventElement, FIELDS(TemplateFolderPath, ConfigFilesFolderPath))

Shared<GameEventAssetData> GameEventElement::AssetData() {
  if (!assetData) {
    assetData = Assets::Load<GameEventAssetData>(FolderPathExtensions::GetConfigFilePath(*this, "GameEventAssetData"));
    for (const GameEventAudioItem& sound : assetData->GameEventAudioList.GameEventAudioItems) Log::Info(sound.AudioName);
  }
  return assetData;
}

Shared<GameEventAudioManager> GameEventElement::AudioSystem() {
  // The first call needs the GameEventManager instance, whose general config decides whether audio
  // objects are destroyed automatically.
  if (!audioSystem)
    audioSystem = New<GameEventAudioManager>(AssetData()->GameEventAudioList, GameEventManager::I()->GeneralConfig()->AutoDestroyAudioObject);
  return audioSystem;
}

}   // namespace KVTGameEvent
