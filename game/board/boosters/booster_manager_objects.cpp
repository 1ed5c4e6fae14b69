/*
 * Carries out the boosters that lie on the board, from the tap to the end of the effect.
 * OnUseObjectBooster routes a tapped object by its index to the BOBase behaviour below its node.
 * For hint, shuffle, lightning and freeze that behaviour plays an animation and then calls a Spawn
 * method here, which starts the real effect and has the object removed. Magnets take turns
 * instead: InMagnetAnimProgress marks the running one and PendingBoosterObjects holds those that
 * wait. Lightning and magnets pick their objects from CandidatesForEffects and claim them through
 * willAbduction.
 */
#include "engine/render/camera.h"
#include "engine/render/camera_shaker.h"
#include "engine/render/sun.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_launch.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/boosters/booster_objects.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/counters/collect_thing_ui.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/core/sound/audio_system.h"
#include "game/flow/game_manager.h"
#include "game/flow/state_game.h"

namespace {

Ref<BOBase> Behaviour(const Ref<DragableObject>& object) { return object->GetNode()->TryGetBelow<BOBase>(Node::Hidden::Included); }

Tween LightTo(Colour colour) {
  const Sun* const light = GameManager::I()->MainLight.Get();
  return tween::Value(
      light, [=] { return light->Colour(); }, [=](Colour now) { const_cast<Sun*>(light)->SetColour(now); }, colour, 0.2f);
}

}   // namespace

// ---------------------------------------------------------------- a tap

void BoosterManager::OnUseObjectBooster(const Ref<DragableObject>& object) {
  using enum SSObjectType;
  AudioSystem::playEffect("QBX_BoosterAppear_1", 0.5f);
  switch (static_cast<SSObjectType>(object->index)) {
    case Shuffle:
    case Freeze:
    case Hint:
    case Lightning: return OnBoosterObjectSelect(object);
    case Magnet1:
    case Magnet2:
    case Magnet3: return OnBoosterObjectMagnet(object);
    case ExtraTime1:
    case ExtraTime2:
    case ExtraTime3: return OnUseExtraTimeOB(object);
    // Other indexes have played the sound above and do nothing more.
    default: return;
  }
}

void BoosterManager::OnBoosterObjectSelect(const Ref<DragableObject>& object) {
  if (const auto behaviour = Behaviour(object)) behaviour->OnBoosterSelected();
}

void BoosterManager::OnUseExtraTimeOB(const Ref<DragableObject>& object) {
  const auto behaviour = Behaviour(object);
  if (!behaviour) return;
  // Must come before the behaviour is told, since without a CollectThingUI it adds the time within
  // that very call. The object goes last because the behaviour still reads its position.
  GameManager::I()->ClockController->PrepareAddTime();
  behaviour->OnBoosterSelected();
  GameLogicController::I()->ManualRemoveObject(object);
}

// ---------------------------------------------------------------- magnets, one at a time

void BoosterManager::OnBoosterObjectMagnet(const Ref<DragableObject>& object) {
  const auto behaviour = Behaviour(object);
  if (!behaviour) return;
  // A magnet that has to wait hovers and is marked as leaving, but stays in dragableObjects until
  // its turn comes. StopAllPendingBooster takes the mark back.
  if (InMagnetAnimProgress) {
    behaviour->OnPendingBehavior();
    object->PrepareToDespawn();
    PendingBoosterObjects.push_back(object);
    return;
  }
  // Out of the list before it flies, so CandidatesForEffects no longer comes across this magnet.
  std::erase(GameLogicController::I()->dragableObjects, object);
  behaviour->OnBoosterSelected();
}

void BoosterManager::CheckPendingBoosterObject() {
  if (PendingBoosterObjects.empty()) return;
  const auto next = PendingBoosterObjects.front();
  // Taken off the queue before the call, because OnBoosterObjectMagnet puts it back at the end if
  // another magnet is still running.
  PendingBoosterObjects.erase(PendingBoosterObjects.begin());
  OnBoosterObjectMagnet(next);
}

void BoosterManager::StopAllPendingBooster() {
  // The exchange empties the queue first, so the loop works on its own copy and nothing is left
  // for CheckPendingBoosterObject.
  for (const auto& object : std::exchange(PendingBoosterObjects, {})) {
    object->isPrepareToDespawn = false;   // it is left like those that nobody tapped
    if (const auto magnet = object->GetNode()->TryGetBelow<IMagnetBoosterBehavior>(Node::Hidden::Included)) magnet->CancelBehavior();
  }
}

BoosterManager::Objects BoosterManager::CandidatesForEffects() const {
  using Role = SpecialObject::SpecialObjectType;
  Objects candidates;
  for (const auto& object : GameLogicController::I()->dragableObjects) {
    // A Normal object drops out once lightning or a magnet has claimed it through willAbduction,
    // so a later effect does not choose it again.
    const bool isFree = object->ObjectType == Role::Normal && !IsWeeklyTemplate(object->UniqueID) && !object->willAbduction;
    if (isFree || object->ObjectType == Role::Hidden) candidates.push_back(object);
  }
  return candidates;
}

// ---------------------------------------------------------------- what the others do in the end

void BoosterManager::SpawnHintExploseEffect(const Ref<DragableObject>& object) {
  SpawnRegisteredEffect(BulbExploseEffect, object->GetNode()->Position());
  GameLogicController::I()->ManualRemoveObject(object);
  OnHint();
  // Takes back the one that BOHintBase::OnBoosterSelected added, 0.3 s after the hint has started.
  // Without it IsRunningEffectObjectBooster would stay true.
  Later(0.3f, [this] { AddRunningEffect(-1); });
}

void BoosterManager::SpawnShuffleExplodeEffect(const Ref<DragableObject>& object) {
  SpawnRegisteredEffect(ShuffleExploseEffect, object->GetNode()->Position(), 0.75f);
  GameLogicController::I()->ManualRemoveObject(object);
  OnShuffle();
  Later(0.3f, [this] { AddRunningEffect(-1); });
}

void BoosterManager::SpawnFreezeExploseEffect(const Ref<DragableObject>& object) {
  SpawnEffect(FreezeExploseEffect, object->GetNode()->Position());
  // The clock freezes at once, while the object is removed only after its 0.25 s of shrinking.
  GameManager::I()->ClockController->StartFreeze();
  tween::Scale(object->GetNode(), 0.3f, 0.25f).OnComplete([=] { GameLogicController::I()->ManualRemoveObject(object); });
}

void BoosterManager::SpawnLightningActivateEffect(const Ref<DragableObject>& object) {
  // Counted here and not at the tap, unlike hint and shuffle; OnLightningHit takes it back near
  // its end.
  AddRunningEffect(1);
  SpawnRegisteredEffect(LightningActiveEffect, object->GetNode()->Position(), 0.4f);
  GameLogicController::I()->ManualRemoveObject(object);
  StartRoutine(OnLightningHit(1));
}

// Strikes up to trioHit triples, then shrinks and removes them, and at last lets the board check
// what is left. With one triple the bolts take 0.3 s, and 0.2 s later the first object starts to
// shrink. With no triple the light and the shake still play.
Routine BoosterManager::OnLightningHit(int trioHit) {
  const auto board = GameLogicController::I();
  const Objects struck = FindTriples(CandidatesForEffects(), trioHit);
  // Strikes may overlap, so only the first one under way notes the normal light. A second would
  // otherwise store the grey of the first as the colour to go back to.
  if (!strikes++) restLight = GameManager::I()->MainLight->Colour();
  LightTo(Colour::Hex(0xC8C8C8));
  for (const auto& object : struck) {
    object->willAbduction = true;
    const Ref<Node>& node = object->GetNode();
    SpawnRegisteredEffect(LightningHitEffect, node->Position() + Vec3(0, 0.75f, 0))->SetLayerOfAll(node->Layer());   // the tray has its own camera
    AudioSystem::playEffect("Game_Efx_Lightning", 1);
    co_await Seconds(0.1);
  }
  const auto shaker = GameManager::I()->CameraMain->GetNode()->Ensure<CameraShaker>();
  const auto shake = shaker->Shake();
  co_await Seconds(0.2);
  // The last strike under way brings the light back; earlier ones leave it grey.
  if (!--strikes) LightTo(restLight);

  for (const auto& object : struck) {
    if (!board->IsInPlay(object)) continue;   // a tap was quicker
    const Ref<Node>& node = object->GetNode();
    object->PrepareToDespawn();
    Sequence().Append(tween::Scale(node, object->originScale * 1.4f, 0.25f)).Append(tween::Scale(node, object->originScale * 0.3f, 0.2f)).Play();
    // 0.45 s is the length of both tweens, 0.25 + 0.2. The timer does not depend on them, and the
    // object is checked again because it may have left the game in between.
    Later(0.45f, [=] {   // whoever moves it meanwhile ends the tweens
      if (!board->IsInPlay(object)) return;
      board->ManualRemoveObject(object);
      board->OganizeHoldObjects();   // it may have sat in the tray
    });
    co_await Seconds(0.1);
  }
  // With the 0.1 s of the loop this makes 0.6 s after the last object began to shrink, longer than
  // its 0.45 s, so the removals are done before the board is told.
  co_await Seconds(0.5);
  board->OnDragableObjectsRemove(false);
  co_await Seconds(1);
  AddRunningEffect(-1);
  // The shake is handed back to the shaker only when it has run out, so that it is not cut short.
  co_await While([=] { return shake->IsActive(); });
  shaker->Remove(shake);
}

// ---------------------------------------------------------------- new ones, and those that are left

void BoosterManager::SpawnBooster(SSObjectType type, Vec3 point) { SpawnBoosterObjectsFromPoint(BoosterLaunch::Make(type, 1), point); }

void BoosterManager::SpawnBoosterObjectsFromPoint(const Objects& objects, Vec3 point) { BoosterLaunch::Throw(objects, point, 1); }

void BoosterManager::SpawnBoosterObjectSwipeEffect(const Ref<DragableObject>& object) {
  if (object->IsPrepareToDespawn()) return;   // tapped at the last moment: it goes by itself
  // Kept by value, since the object is gone by the time the coin flies from here.
  const Vec3 above = object->GetNode()->Position() + Vec3(0, 0.75f, 0);
  SpawnRegisteredEffect(CoinExploseEffect, above);
  AudioSystem::playEffect("Play_Tap Obj", 1);
  tween::Scale(object->GetNode(), 0.3f, 0.5f).OnComplete([=] {
    GameLogicController::I()->ManualRemoveObject(object);
    const Action<> pay = [] { StateManager::I()->StateGame->OnEndGameCoinReward(1); };
    const auto flights = CollectThingUI::I();
    // Without a CollectThingUI there is no flight to wait for, and the coin is paid at once.
    flights ? flights->PlayAnimCollectRemainBooster(above, pay) : pay();
  });
}
