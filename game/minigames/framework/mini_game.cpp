/*
 * Sets up what side games have in common, their sounds and canvas order, and finds their templates
 * by node name.
 */
#include "game/minigames/framework/mini_game.h"

#include "engine/scene/assets.h"
#include "game/minigames/framework/mini_game_services.h"

DESCRIBE(MiniGame, FIELDS(_canvasSortOrder, _miniGameAssetData))
DESCRIBE(MiniGameUI)

void MiniGame::Load(const ValueMap& map) {
  // Without asset data an empty list still replaces the former game's sounds and ends its loops.
  MiniGameAudioManager::SetAudioList(_miniGameAssetData ? _miniGameAssetData->MiniGameAudioList : MiniGameAudioList());
  // Text that isn't a number leaves the order as it was.
  if (map && map.Has("canvas_sort_order")) _canvasSortOrder = ParseInt(map.Get("canvas_sort_order").Text()).value_or(_canvasSortOrder);
}

Ref<Node> MiniGame::GetTemplate(const std::string& name) const {
  for (const MiniGameTemplateItem& item : _miniGameAssetData->MiniGameTemplateItemList.MiniGameParticleItems)
    if (const Ref<Node> found = Assets::Load<Node>(item.Template); found && found->Name() == name) return found;
  return nullptr;
}
