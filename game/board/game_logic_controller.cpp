/*
 * Keeps track of the objects on the board and in the tray, gives them back to the pool, and runs
 * steps that follow a delay. Clearing the board starts a new session, and delayed steps from an
 * earlier one then do nothing.
 */
#include "game/board/game_logic_controller.h"

#include "engine/physics/physics.h"
#include "engine/render/model_renderer.h"
#include "engine/render/particles.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/box_manager.h"
#include "game/board/dragable_object.h"
#include "game/core/pools/g_pool_manager.h"

DESCRIBE(GameLogicController, FIELDS(BoxManagers, Piles, PileParent, PileHead, MatchParticle, gravity))

void GameLogicController::OnCreate() {
  Physics::SetGravity({0, gravity, 0});
  ModelRenderer::Models();   // read while the game starts: the first level shouldn't wait for them
  if (!Piles.empty()) OriginalPilePos = Piles[0]->GetNode()->Position();
}

bool GameLogicController::IsInPlay(const Ref<DragableObject>& obj) const {
  return obj && std::find(dragableObjects.begin(), dragableObjects.end(), obj) != dragableObjects.end();
}
bool GameLogicController::IsObjectOnTray(const Ref<DragableObject>& obj) const {
  return std::find(holdObjects.begin(), holdObjects.end(), obj) != holdObjects.end();
}

// Stops the bodies in play first; ClearAllObject then empties the lists.
void GameLogicController::DeSpawnAllDraggableObject() {
  for (const Ref<DragableObject>& object : dragableObjects) {
    if (!object) continue;
    object->Body()->SetUseGravity(false);
    object->Body()->SetVelocity({});
    object->Shape()->SetEnabled(false);
  }
  ClearAllObject();
}

void GameLogicController::ClearAllObject() {
  session++;
  BoosterManager::InMagnetAnimProgress = false;   // no effect goes on without its objects
  if (const auto boosters = BoosterManager::I()) boosters->RunningEffectCount = 0;
  underWay = 0;
  owesTouch = false;
  holdObjects.clear();
  dragableObjects.insert(dragableObjects.end(), leaving.begin(), leaving.end());
  leaving.clear();
  // The list is emptied before the walk, so nothing done by a despawn can change what is being
  // walked. Tray objects go back only through this list, as holdObjects is merely cleared.
  for (const Ref<DragableObject>& object : std::exchange(dragableObjects, {}))
    if (object) GPoolManager::I()->Despawn(object->GetNode());
}

// Pass a Ref of your own, not an element of either list: erasing moves elements while still
// comparing with obj.
void GameLogicController::ManualRemoveObject(const Ref<DragableObject>& obj) {
  std::erase(dragableObjects, obj);
  std::erase(holdObjects, obj);
  if (obj) GPoolManager::I()->Despawn(obj->GetNode());
}

void GameLogicController::AfterAWhile(TweenMaker&& wait, std::function<void()> then) {
  underWay++;
  std::move(wait).OnComplete([this, then = std::move(then), now = session] {
    // ClearAllObject has already set underWay to 0, so a late step must not lower it.
    if (now != session) return;
    underWay--;
    // Runs after the decrement, so a step that starts another wait brings the count from 0 back to
    // 1 and puts off EndHint until the last one ends.
    then();
    if (underWay == 0 && owesTouch) EndHint(true);
  });
}
