/*
 * Gathers the objects of three named packs once at creation, then hands out the whole list or a
 * random part of it.
 */
#include "game/board/boosters/butterfly_manager.h"

#include "game/core/helpers/i_list_extensions.h"
#include "game/levels/local_model_manager.h"

DESCRIBE(ButterflyManager)

void ButterflyManager::OnCreate() {
  for (const char* pack : {"PackButterflies1", "PackButterflies2", "PackButterflies3"})
    _objectDataButterflies.AddAll(LocalModelManager::Instance()->ObjectDataModel->GetObjectsByPackedName(pack));
}

List<Shared<ObjectData>> ButterflyManager::GetButterflies(int pair) const {
  Log::Info(Format("GetButterflies {0} pairs", pair));
  // With 12 loaded, asking for 12 or 40 gives the full list, so nothing is drawn at random.
  if (pair == 0 || pair >= _objectDataButterflies.Count()) return _objectDataButterflies;
  return IListExtensions::SelectRandomElements(_objectDataButterflies, pair);
}
