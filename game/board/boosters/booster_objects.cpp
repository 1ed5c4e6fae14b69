/*
 * Animates a tapped booster on the board and hands over to whatever it does in the end. Hint,
 * shuffle, lightning and freeze share Rise, which lifts the object and then calls Dissapere, and
 * that goes back to BoosterManager for the effect. A magnet flies to the tray, pulls triples in
 * with VacObject, flies off and cleans up in Leave, which also starts the next waiting magnet.
 * Extra time sends an icon to the clock and adds the seconds through IncreaseTime.
 */
#include "game/board/boosters/booster_objects.h"

#include "engine/render/particles.h"
#include "engine/time/path.h"
#include "game/app/effects/light_effect_no_loop.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/box_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/counters/collect_thing_ui.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/core/sound/audio_system.h"
#include "game/flow/game_manager.h"
#include "game/flow/state_game.h"

DESCRIBE(BOBase)
DESCRIBE(BOFreezeBase)
DESCRIBE(BOFreeze)
DESCRIBE(BOHintBase)
DESCRIBE(BOHint)
DESCRIBE(BOLightningBase)
DESCRIBE(BOLightning)
DESCRIBE(BOShuffle)
DESCRIBE(BOMagnetBase, FIELDS(VaccumEffect, leftMagnet, rightMagnet))
DESCRIBE(BOMagnetLv1)
DESCRIBE(BOMagnetLv2)
DESCRIBE(BOMagnetLv3)
DESCRIBE(BOExtraTimeBase, FIELDS(Icon, Color))
DESCRIBE(BOExtraTimeLv1)
DESCRIBE(BOExtraTimeLv2)
DESCRIBE(BOExtraTimeLv3)

Ref<DragableObject> BOBase::SelfDraggableObject() {
  // Looked up once and kept. The behaviour sits below the object's node, so the search goes
  // upward.
  if (!sdo) sdo = GetNode()->TryGetAbove<DragableObject>();
  return sdo;
}

// ---------------------------------------------------------------- hint, shuffle, lightning, freeze

void BOBase::Rise(Vec3 by, float grow, Vec3 angles, Action<> end) {
  const auto self = SelfDraggableObject();
  const Ref<Node>& node = self->GetNode();
  // Marked as leaving and taken out of physics before the tweens start, so that the simulation
  // does not fight them for the node.
  self->PrepareToDespawn();
  self->DisablePhysic();
  // The parts run together: growing ends at half of _animTime, turning at about two thirds, and
  // the move fills all of it, so end comes when the rise is over.
  _moveSeq = Sequence()
                 .Append(tween::Move(node, node->Position() + by, _animTime))
                 .Join(tween::Scale(node, self->originScale * grow, 0.5f * _animTime).Ease(Ease::Linear))
                 .Join(tween::Turn(node, angles, 0.66f * _animTime))
                 .Play()
                 .Ease(Ease::InQuad)
                 .OnComplete([end] { end(); });
}

void BOHintBase::OnBoosterSelected() {
  // Raised at the tap so that the rise already counts as a running effect; SpawnHintExploseEffect
  // lowers it again.
  BoosterManager::I()->AddRunningEffect(1);
  Rise({0, 2, 0}, 1.2f, SelfDraggableObject()->originRot, {this, &BOHintBase::Dissapere});
}
void BOHintBase::Dissapere() { BoosterManager::I()->SpawnHintExploseEffect(SelfDraggableObject()); }

void BOShuffle::OnBoosterSelected() {
  BoosterManager::I()->AddRunningEffect(1);
  Rise({0, 2, 0}, 1.2f, SelfDraggableObject()->originRot, {this, &BOShuffle::Dissapere});
}
void BOShuffle::Dissapere() { BoosterManager::I()->SpawnShuffleExplodeEffect(SelfDraggableObject()); }

// Raises no count here, since SpawnLightningActivateEffect does that after the rise.
void BOLightningBase::OnBoosterSelected() { Rise({0, 2, 0}, 1.2f, SelfDraggableObject()->originRot, {this, &BOLightningBase::Dissapere}); }
void BOLightningBase::Dissapere() { BoosterManager::I()->SpawnLightningActivateEffect(SelfDraggableObject()); }

void BOFreezeBase::OnBoosterSelected() {
  Rise({0, 2, -1}, 1.15f, SelfDraggableObject()->originRot + Vec3(90, 0, 0), {this, &BOFreezeBase::Dissapere});
}
void BOFreezeBase::Dissapere() { BoosterManager::I()->SpawnFreezeExploseEffect(SelfDraggableObject()); }

// ---------------------------------------------------------------- magnet

void BOMagnetBase::OnPendingBehavior() {
  const auto self = SelfDraggableObject();
  const Ref<Node>& node = self->GetNode();
  self->DisablePhysic();
  _moveSeq = Sequence()
                 .Append(tween::Move(node, node->Position() + Vec3(0, 2, -1), _animTime))
                 .Join(tween::Turn(node, self->originRot + Vec3(45, 0, 0), 0.2f * _animTime))
                 .Play()
                 .Ease(Ease::InQuad);
  // Waits until the rise is over, then turns without end. Both tweens are kept in fields so that
  // CancelBehavior can stop them.
  _rotateTweener = tween::TurnBy(node, {0, 360, 0}, _animTime).Delay(_animTime).Loops(-1);
}

void BOMagnetBase::CancelBehavior() {
  _moveSeq.Kill();
  _rotateTweener.Kill();
}

void BOMagnetBase::OnBoosterSelected() {
  // Set before the flight begins, so that a magnet tapped from now on queues up. Leave clears it.
  BoosterManager::InMagnetAnimProgress = true;
  const auto self = SelfDraggableObject();
  self->DisablePhysic();
  self->PrepareToDespawn();
  // A magnet that had to wait is still hovering and spinning, and those tweens would pull against
  // the new ones.
  CancelBehavior();

  const Ref<Node>& node = self->GetNode();
  node->SetLayerOfAll(LayerOf("Flight"));   // in front of the tray
  const Vec3 at = node->Position(), tray = GameLogicController::I()->GetBoxManager()->GetNode()->Position();
  Sequence sequence;
  sequence.Append(tween::Along(node, Path::Through({at + Vec3(0, 3, -1.5f), {tray.x, 3, tray.z + 1.5f}}), _animTime))
      .Join(tween::Scale(node, self->originScale * 1.15f, 0.2f * _animTime).Ease(Ease::Linear))
      .Join(tween::Turn(node, self->originRot + Vec3(90, 0, 0), 0.2f * _animTime))
      .Insert(0.2f * _animTime, tween::Scale(node, self->originScale * 2, 0.5f * _animTime).Ease(Ease::InQuad));
  _moveSeq = sequence.Play().Ease(Ease::InQuad).OnComplete([this] { VacObject(); });
}

void BOMagnetBase::VacObject() {
  const auto boosters = BoosterManager::I();
  // Chosen on arrival and not at the tap, so the triples come from the board as it is now.
  const auto taken = boosters->FindTriples(boosters->CandidatesForEffects(), GetSetToTake());
  VaccumEffect->Play();
  AudioSystem::playEffect("Booster_Magnet_Suck", 1);
  for (size_t i = 0; i < taken.size(); i++) {
    taken[i]->willAbduction = true;
    taken[i]->PrepareToDespawn();
    // Even places go to the right magnet and odd ones to the left, so a single triple splits two
    // to one. As children they fly off with the magnet.
    taken[i]->GetNode()->SetParent(i % 2 ? leftMagnet : rightMagnet);
    taken[i]->OnUseForMagnet();
    taken[i]->GetNode()->SetLayerOfAll(GetNode()->Layer());
  }

  const Ref<Node>& node = SelfDraggableObject()->GetNode();
  const Vec3 angles = node->Angles();
  Sequence()
      .Pause(1)
      .Append(tween::Turn(node, angles + Vec3(30, 9, 0), 0.4f / 1.25f))
      .Append(tween::Turn(node, angles + Vec3(-20, -4.5f, 0), 0.6f / 1.25f).Ease(Ease::InQuad))
      .Play();
  AudioSystem::playEffect("Booster_Magnet_Suck_Add", 1);
  // Starts 0.8 s after the suction and takes 0.96 s, so Leave follows after about 1.76 s.
  tween::MoveAlong(node, tween::Axis::Z, -15, 0.96f)
      .Delay(0.8f)
      .Ease(Ease::InBack)
      .OnStart([this] {
        VaccumEffect->Stop();
        AudioSystem::playEffect("Booster_Magnet_Fly", 1);
      })
      .OnComplete([=, this] { Leave(taken); });
}

void BOMagnetBase::Leave(std::vector<Ref<DragableObject>> taken) {
  const auto board = GameLogicController::I();
  for (const auto& object : taken) {
    // Detached first, so that the objects no longer hang on the magnet, which is removed below.
    object->GetNode()->SetParent(nullptr);
    board->ManualRemoveObject(object);
  }
  board->OganizeHoldObjects();
  board->OnDragableObjectsRemove(false);
  board->ManualRemoveObject(SelfDraggableObject());
  // Must be cleared before the queue is asked, or the next magnet would only be put back in line.
  BoosterManager::InMagnetAnimProgress = false;
  BoosterManager::I()->CheckPendingBoosterObject();
}

// ---------------------------------------------------------------- extra time

void BOExtraTimeBase::OnBoosterSelected() {
  const auto flights = CollectThingUI::I();
  if (!flights) return IncreaseTime();   // the clock waits for it
  // The position is read now, because OnUseExtraTimeOB removes the object right after this call.
  flights->PlayAnimCollectBooster(SelfDraggableObject()->GetNode()->Position(), Icon, {this, &BOExtraTimeBase::IncreaseTime});
}

void BOExtraTimeBase::IncreaseTime() {
  for (const auto& light : StateManager::I()->StateGame->LightEffectNoLoops) light->DoAnim();
  AudioSystem::playEffect("blaster", 1);
  GameManager::I()->ClockController->AddTimeWithColor(GetTimeToIncrease(), Color);
}
