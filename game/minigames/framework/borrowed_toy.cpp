/*
 * Puts a toy from the main game's pools into a still state that rays can hit, and later returns it
 * there with its old looks. Borrow has to run first: it looks up the template, body and collider
 * that GiveBack then relies on. Between the two the side game may tween, scale or turn the toy
 * freely.
 */
#include "game/minigames/framework/borrowed_toy.h"

#include "engine/physics/collider.h"
#include "engine/physics/rigid_body.h"
#include "engine/time/tween.h"
#include "game/board/dragable_object.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/minigames/framework/mini_game_services.h"

DESCRIBE(BorrowedToy)

void BorrowedToy::StopTweens() {
  const std::function<void(const Ref<Node>&)> stop = [&](const Ref<Node>& node) {
    tween::OfAll(node).Kill();
    for (const Ref<Node>& child : node->Children()) stop(child);
  };
  stop(GetNode());
}

void BorrowedToy::Borrow(int layer) {
  const Ref<Node>& node = GetNode();
  original = GPoolManager::I()->GetTemplate(node);
  body = node->TryGet<RigidBody>();
  collider = node->TryGet<Collider>();
  // Taken from the template, not from the toy, whose own layer may have changed since it was
  // spawned.
  layerBefore = original->Layer();
  StopTweens();
  if (const auto object = node->TryGet<DragableObject>()) {   // only toys that lay on the board have it
    object->HideOutline();
    object->SetOutlineEnabled(false);
  }
  if (body) {
    body->SetEnabled(true);
    body->SetFreeze(Freeze::None);
    body->SetUseGravity(false);
    body->SetKinematic(true);
  }
  if (collider) {
    collider->SetEnabled(true);
    collider->SetTrigger(false);
  }
  node->SetLayerOfAll(layer);
}

void BorrowedToy::GiveBack() {
  StopTweens();   // or the next level would find it shrunken
  // A copy, since the component is gone before the node is despawned.
  const Ref<Node> node = GetNode();
  node->SetActive(true);
  node->SetLocalScale(original->LocalScale());
  node->SetLocalTurn(original->LocalTurn());
  node->SetLayerOfAll(layerBefore);
  if (body) {
    body->SetUseGravity(true);
    body->SetKinematic(false);
  }
  DestroyNow(Ref<Component>(this));
  MiniGameObjectPoolManager::Despawn(node);
}
