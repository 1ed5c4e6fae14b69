/*
 * Shuffles the board by whirling its objects through the air with physics forces. OnShuffle starts
 * two routines for each object, one that lifts it in place of gravity and one that drives it
 * around the centre, plus a single countdown that governs collisions, touch and the button. The
 * routines run side by side over many physics steps, so they ask LiesOnBoard again before they
 * push. _shuffleCountDown keeps a second shuffle from starting until the countdown is over.
 */
#include "engine/physics/physics.h"
#include "engine/render/particles.h"
#include "engine/time/time.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/board/wall_manager.h"
#include "game/core/constant.h"
#include "game/core/sound/audio_system.h"
#include "game/flow/game_manager.h"

namespace {

// A box that was opened just before may bring its object into the tray meanwhile, and others leave the game.
bool LiesOnBoard(const Ref<DragableObject>& object) {
  const auto board = GameLogicController::I();
  const auto& all = board->dragableObjects;
  return std::find(all.begin(), all.end(), object) != all.end() && !board->IsObjectOnTray(object);
}

}   // namespace

bool BoosterManager::OnShuffle() {
  if (_shuffleCountDown) return false;
  Objects objects;
  for (const auto& object : GameLogicController::I()->dragableObjects)
    if (LiesOnBoard(object)) objects.push_back(object);
  // Sorted by height because the lower half is pushed harder, to get it out from under the rest.
  // Of 7 objects the 3 lowest get a lift of 22 and the other 4 get 12.
  std::stable_sort(objects.begin(), objects.end(),
                   [](const auto& a, const auto& b) { return a->GetNode()->Position().y < b->GetNode()->Position().y; });
  // With no objects no tornado routine would run to open the roof again, so it stays off.
  WallManager::I()->RoofBoundary->SetActive(!objects.empty());   // the first one that is let go takes it away

  ShuffleActiveEffect->SetActive(true);
  ShuffleActiveEffect->Play();
  AudioSystem::playEffect("Sound_Shuffle", 1);
  for (size_t i = 0; i < objects.size(); i++) {
    const bool isLower = i < objects.size() / 2;
    StartRoutine(ApplyCustomGravity(objects[i], isLower ? 22 : 12, 1.5f));
    StartRoutine(RoutineTornadoForce(objects[i], isLower ? 10 : 5, isLower ? 15 : 10));
  }
  StartRoutine(StartCountdownShuffle());
  return true;
}

Routine BoosterManager::ApplyCustomGravity(Ref<DragableObject> object, float force, float duration) {
  const auto body = object->Body();
  const float drag = body->Drag();
  const double start = Time::Game();
  body->SetUseGravity(false);
  body->SetDrag(0);
  while (Time::Game() - start < duration) {
    force -= Time::Delta();
    if (LiesOnBoard(object)) body->AddForce({0, force, 0}, Push::Acceleration);
    co_await PhysicsStep();
  }
  // An object that went to the tray meanwhile does not get its gravity back here, but its drag is
  // restored in either case.
  if (LiesOnBoard(object)) body->SetUseGravity(true);
  body->SetDrag(drag);
}

Routine BoosterManager::RoutineTornadoForce(Ref<DragableObject> object, float minForce, float maxForce) {
  GameManager::I()->disableTouch = true;
  const double holdUntil = Time::Game() + 0.6;
  // Sized so that the climb takes half a second whatever the range: from 10 to 15 it is 10 per
  // second. The fall uses the same step but goes down to 0, so from 15 it lasts about 1.5 s and
  // from 10 about 1 s.
  const float step = (maxForce - minForce) * 2 * Time::kFixedStep;
  float strength = minForce;
  while (strength < maxForce) {
    strength += step;
    ApplyTornadoForce(object, strength, true);
    co_await PhysicsStep();
  }
  while (Time::Game() < holdUntil) {
    ApplyTornadoForce(object, strength, false);
    co_await PhysicsStep();
  }
  while (strength > 0) {
    strength -= step;
    ApplyTornadoForce(object, strength, false);
    co_await PhysicsStep();
  }
  WallManager::I()->RoofBoundary->SetActive(false);
}

// Around the board's centre, the more the farther out, and back inside from beyond a distance.
void BoosterManager::ApplyTornadoForce(const Ref<DragableObject>& object, float strength, bool lift) const {
  if (!LiesOnBoard(object)) return;
  const Vec3 up(0, 1, 0), at = object->GetNode()->Position(), toCentre = Constant::CenterVector - at;
  const Vec3 inward = toCentre.Normalized(), around = Cross(inward, up).Normalized();
  // Squared below, so the middle stays calm: at a distance of 1.6 reach is 0.5 and a quarter of
  // the strength is left. From 3.2 outward it is full.
  const float distance = toCentre.Length(), reach = Clamp01(distance / reductionDistance);
  Vec3 force = around * (strength * reach * reach);
  // Aims at the height baselineY. Objects below 2 are pushed up and those above it down, with the
  // full push from one unit away.
  if (lift) force += up * (std::clamp(baselineY - at.y, -1.0f, 1.0f) * strength * 3);
  if (distance > maxDistance) force += inward * ((distance - maxDistance) * strength);
  object->Body()->AddForce(force);
}

Routine BoosterManager::StartCountdownShuffle() {
  constexpr int kLayer = Constant::DRAGABLE_LAYER_INDEX;
  // Objects pass through each other for the first 2 s, so that they can mix without jamming. Touch
  // comes back after 2.5 s and the next shuffle after 4.5 s.
  Physics::SetLayersCollide(kLayer, kLayer, false);
  GameManager::I()->disableTouch = true;
  _shuffleCountDown = true;
  BoosterButtonManager::SetInteractable(BoosterType::Shuffle, false);
  co_await Seconds(2);
  Physics::SetLayersCollide(kLayer, kLayer, true);
  co_await Seconds(0.5);
  GameManager::I()->GiveTouchBack();
  co_await Seconds(2);
  _shuffleCountDown = false;
  BoosterButtonManager::SetInteractable(BoosterType::Shuffle, CanShuffle());
}
