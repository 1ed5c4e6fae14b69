/*
 * Makes the settings of side games known to the engine by their field names, and looks up sounds
 * by the name a game uses.
 */
#include "game/minigames/framework/mini_game_asset_data.h"

DESCRIBE(MiniGameAudioItem, FIELDS(AudioName, RealName, Volumn))
DESCRIBE(MiniGameAudioList, FIELDS(MiniGameAudioItems))
DESCRIBE(MiniGameTemplateItem, FIELDS(Template))
DESCRIBE(MiniGameTemplateItemList, FIELDS(MiniGameParticleItems))
DESCRIBE(ObjectList, FIELDS(ListName, Copy, Templates, EulerAngles))
DESCRIBE(MiniGameTemplateList, FIELDS(enableCopyList, ListObjectPack))
DESCRIBE(MiniGameDataAssetBaseItem)
DESCRIBE(MiniGameAssetData, FIELDS(MiniGameAudioList, MiniGameTemplateItemList, MiniGameTemplateList, CustomItem))

const MiniGameAudioItem* MiniGameAudioList::Find(const std::string& audioName) const {
  // With duplicate names the first entry wins. The pointer leads into the vector, so it holds only
  // while the list stays alive and unchanged.
  for (const MiniGameAudioItem& item : MiniGameAudioItems)
    if (item.AudioName == audioName) return &item;
  return nullptr;
}
