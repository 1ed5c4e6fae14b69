/*
 * Turns the stored streak into objects on the board and sends out the matching saucer.
 * PlayAnimationUFO creates the objects, hands them over through InitReward, and only then
 * activates the saucer and starts its clip, which depends on the level given there. The streak is
 * read but not changed.
 */
#include "game/meta/win_streak/ufo_manager.h"

#include "engine/time/tween.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/core/sound/audio_system.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/object_data_model.h"
#include "game/levels/objects/special_object_manager.h"
#include "game/levels/objects/ss_object_type.h"
#include "game/meta/win_streak/ufo.h"
#include "game/meta/win_streak/ufo_data.h"

namespace VormelLibs::UFO {

DESCRIBE(UFOManager, FIELDS(UFOlv1, UFOlv2, UFOlv3))

const std::vector<SpecialObjectData>& UFOManager::RewardOf(int level) {
  static const std::vector<std::vector<SpecialObjectData>> _rewardDict = {{{SSObjectType::ExtraTime1, 1}, {SSObjectType::Lightning, 1}},
                                                                          {{SSObjectType::ExtraTime1, 2}, {SSObjectType::Lightning, 2}},
                                                                          {{SSObjectType::ExtraTime1, 3}, {SSObjectType::Lightning, 3}}};
  // Levels count from 1 and the list from 0, so level 2 takes entry 1: two of each kind, four
  // objects in all. Outside 1 to 3, at() throws.
  return _rewardDict.at(static_cast<size_t>(level - 1));
}

std::vector<Ref<DragableObject>> UFOManager::SpawnBoosterObjectsReward(int level) {
  std::vector<Ref<DragableObject>> objects;
  for (const SpecialObjectData& reward : RewardOf(level)) {
    const auto record =
        LocalModelManager::Instance()->ObjectDataModel->GetObjectByUniqueID(SpecialObjectManager::BoosterObjectsUID(reward.ObjectType));
    // Objects that could not be added are left out, so the result may be shorter than the
    // quantities ask for.
    for (int i = 0; i < reward.Quantity; i++)
      if (const Ref<DragableObject> object = GameLogicController::I()->AddSpecialObjectToBoard(record)) objects.push_back(object);
  }
  return objects;
}

void UFOManager::PlayAnimationUFO() {
  const int level = UFOData::GetUFOLevel();
  if (level <= 0) return;
  currentUFO = level == 3 ? UFOlv3 : level == 2 ? UFOlv2 : UFOlv1;
  currentUFO->InitReward(level, SpawnBoosterObjectsReward(level));
  currentUFO->SetActive(true);
  AudioSystem::playEffect("UFO_Start_1");
  currentUFO->PlayUfoAnimation();
  // The saucer may be gone after five seconds, hence the test. The lambda holds its own handle and
  // does not touch the manager, which may be gone too.
  tween::Call(5, [ufo = currentUFO] {
    if (ufo) ufo->SetActive(false);
  });
}

}   // namespace VormelLibs::UFO
