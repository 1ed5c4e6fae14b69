/*
 * Decides when a booster may be used and carries out hint, undo, freeze, the magnet at the start
 * and the UFO. Hint and magnet finish their selection before they touch an object, so the board's
 * lists are not read while they change. What the magnet selects leaves the board's list at once
 * and goes to the pool when the magnet has flown off. Effects that must be cleared later are noted
 * in needToReleaseParticles until ClearAllBoosterRemainData hands them back.
 */
#include "game/board/boosters/booster_manager.h"

#include "engine/render/particles.h"
#include "game/analytics/events/game_event_log.h"
#include "game/board/box_manager.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/sound/audio_system.h"
#include "game/flow/game_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/meta/win_streak/ufo_data.h"
#include "game/meta/win_streak/ufo_manager.h"
#include "game/player/game_data.h"

DESCRIBE(BoosterManager,
         FIELDS(Magnet, LeftMagnet, RightMagnet, ShuffleActiveEffect, FreezeExploseEffect, BulbExploseEffect, CoinExploseEffect, ShuffleExploseEffect,
                LightningActiveEffect, LightningHitEffect, UndoActiveEffect, maxDistance, reductionDistance, baselineY))

using Role = SpecialObject::SpecialObjectType;

namespace {

// Objects of one kind share the same index.
int CountKind(const BoosterManager::Objects& objects, int kind) {
  return static_cast<int>(std::count_if(objects.begin(), objects.end(), [&](const auto& o) { return o->index == kind; }));
}

bool Contains(const BoosterManager::Objects& objects, const Ref<DragableObject>& object) {
  return std::find(objects.begin(), objects.end(), object) != objects.end();
}

}   // namespace

// Hidden until DoMagnetThing needs it.
void BoosterManager::OnCreate() { SetActiveMagnet(false); }

bool BoosterManager::IsWeeklyTemplate(const std::string& uniqueId) { return ObjectLoader::IsWeeklyChallengeTemplate(uniqueId); }

// ---------------------------------------------------------------- may it be used now

bool BoosterManager::CanUseBooster() const {
  const auto board = GameLogicController::I();
  return !board->IsSpawning() && board->pairCount != 0;
}

bool BoosterManager::CanHint() const {
  if (!BoosterTypeExtensions::MeetLevelRequired(BoosterType::Hint)) return false;
  const auto board = GameLogicController::I();
  const auto& tray = board->holdObjects;
  // Five held objects without the extra box leave two cells free. That is enough, since
  // ChooseForHint brings at most two objects to a tray that is not empty.
  const int free = (board->ExtraBoxActivated ? 8 : 7) - static_cast<int>(tray.size());
  if (free >= 2) return true;
  return std::any_of(tray.begin(), tray.end(), [&](const auto& held) {
    const int alike = CountKind(tray, held->index);
    // With one free cell only a kind held twice helps, as one more completes it: A, A, B, C, D, E
    // passes, six different ones do not. A full tray passes only if it already holds three alike.
    return (free == 1 && alike >= 2) || (free == 0 && alike >= 3);
  });
}

bool BoosterManager::CanUndo() const {
  return BoosterTypeExtensions::MeetLevelRequired(BoosterType::Undo) && !GameLogicController::I()->holdObjects.empty();
}

bool BoosterManager::CanShuffle() const {
  return BoosterTypeExtensions::MeetLevelRequired(BoosterType::Shuffle) && !_shuffleCountDown && !GameLogicController::I()->IsSpawning();
}

// ---------------------------------------------------------------- hint

// What completes a pair, else a single one, else any three.
BoosterManager::Objects BoosterManager::ChooseForHint() const {
  const auto board = GameLogicController::I();
  const auto& tray = board->holdObjects;
  const auto isOrdinary = [](const auto& o) { return !IsWeeklyTemplate(o->UniqueID) && !o->IsBoosterObject() && !o->IsPrepareToDespawn(); };

  // Exactly two: a kind held three times is complete already and needs no help.
  const auto pair = std::find_if(tray.begin(), tray.end(), [&](const auto& held) { return CountKind(tray, held->index) == 2; });
  const auto first = std::find_if(board->dragableObjects.begin(), board->dragableObjects.end(), isOrdinary);
  if (tray.empty() && first == board->dragableObjects.end()) return {};
  // The order of the cases matters: first is read only when the tray is empty, and then the return
  // above has ruled out that it is the end.
  const int kind = pair != tray.end() ? (*pair)->index : !tray.empty() ? tray[0]->index : (*first)->index;
  // A tray of A, B, B asks for one B, a tray of A, B for two A, and an empty tray for three of the
  // first ordinary kind on the board.
  const size_t missing = pair != tray.end() ? 1 : !tray.empty() ? 2 : 3;

  Objects chosen;
  // The board may hold fewer that qualify than are missing; those found are returned all the same.
  for (const auto& object : board->dragableObjects) {
    if (chosen.size() == missing) break;
    if (object->index == kind && isOrdinary(object) && board->AbleToAddToHolder(object, true, true)) chosen.push_back(object);
  }
  return chosen;
}

void BoosterManager::OnHint() {
  GameManager::I()->disableTouch = true;
  GameEventLog::TrackUseBoosterHint();
  const auto board = GameLogicController::I();
  const Objects chosen = ChooseForHint();
  for (const auto& object : chosen) {
    if (object->ObjectType == Role::Normal) board->AddObjectToHolder(object, true, true);
    if (object->ObjectType == Role::Hidden) board->UnBox(object, true);
  }
  if (chosen.empty()) GameManager::I()->GiveTouchBack();   // else the merge does
}

// ---------------------------------------------------------------- undo and freeze

void BoosterManager::OnUndo() {
  const auto board = GameLogicController::I();
  if (board->holdObjects.empty()) return;
  const auto last = board->holdObjects.back();
  // Counted before the removal, while the last object is still in the list: with four held it
  // stands in cell 3.
  const int cell = static_cast<int>(board->holdObjects.size()) - 1;
  SpawnUndoEffect(board->GetBoxManager()->GetPosition(cell) + Vec3(0, 0.5f, 0));
  board->RemoveObjectOnHolder(last);
  AudioSystem::playEffect("Sound_Undo", 1);
  // Asked after the removal, since both answers depend on what the tray holds now: going from six
  // objects to five frees a second cell, which can make a hint possible again.
  BoosterButtonManager::SetInteractable(BoosterType::Undo, CanUndo());
  BoosterButtonManager::SetInteractable(BoosterType::Hint, CanHint());
}

void BoosterManager::SpawnUndoEffect(Vec3 position) {
  // On the layer of the boxes, so that a camera that shows them shows the effect too.
  SpawnRegisteredEffect(UndoActiveEffect, position, 1.2f)->SetLayerOfAll(GameLogicController::I()->GetBoxManager()->GetNode()->Layer());
}

void BoosterManager::OnFreeze() {
  GameEventLog::TrackUseBoosterFreeze();
  GameManager::I()->ClockController->StartFreeze();
}

// ---------------------------------------------------------------- three of a kind

BoosterManager::Objects BoosterManager::FindTriple(const Objects& candidates, const Objects& taken) const {
  // The draw below needs at least one candidate to pick from.
  if (candidates.empty()) return {};
  // The draw is among objects, not kinds, so a kind with many objects comes up more often. A kind
  // with too few left costs one attempt, and after 1000 of them the result is empty.
  for (int attempt = 0; attempt < 1000; attempt++) {
    const int kind = candidates[static_cast<size_t>(GameRandom().Range(0, static_cast<int>(candidates.size())))]->index;
    Objects triple;
    for (const auto& object : candidates) {
      if (triple.size() == 3) break;
      // Objects in taken don't count: of five alike with three taken only two remain, and the kind
      // fails.
      if (object->index == kind && !Contains(taken, object) && !IsWeeklyTemplate(object->UniqueID)) triple.push_back(object);
    }
    if (triple.size() < 3) continue;
    Log::Info("Success: 3");
    return triple;
  }
  Log::Info("Fail");
  return {};
}

BoosterManager::Objects BoosterManager::FindTriples(const Objects& candidates, int most) const {
  const int count = static_cast<int>(candidates.size());
  Log::Info("dragableObjects count: " + ToText(count));
  Objects taken;
  // Fourteen candidates allow four rounds even if five are wanted. Each round sees the earlier
  // triples through taken, so no object is chosen twice, and a round that fails adds nothing.
  for (int i = 0; i < std::min(count / 3, most); i++)
    for (const auto& object : FindTriple(candidates, taken)) taken.push_back(object);
  return taken;
}

// ---------------------------------------------------------------- at the start of a level

bool BoosterManager::AbleToRemove(const Ref<DragableObject>& object) const {
  // With the tutorial of a special object ahead, only Normal ones may go, so that the other types
  // stay on the board for it.
  return GameLogicController::I()->WillEnableTutorialSpecialObject ? object->ObjectType == Role::Normal : !object->IsBoosterObject();
}

void BoosterManager::SetActiveMagnet(bool isActive) {
  if (Magnet) Magnet->SetActive(isActive);
}

void BoosterManager::DoMagnetThing(float delay) {
  constexpr int kTriples = 5;
  const auto board = GameLogicController::I();
  Objects candidates;
  for (const auto& object : board->dragableObjects)
    if (!IsWeeklyTemplate(object->UniqueID) && !object->willAbduction && AbleToRemove(object) && !board->IsObjectOnTray(object))
      candidates.push_back(object);
  const Objects taken = FindTriples(candidates, kTriples);
  // Marked and unlisted before the magnet arrives, so that nothing that goes through the board's
  // list picks them during the delay. Their nodes stay where they are until then.
  for (const auto& object : taken) {
    object->willAbduction = true;
    std::erase(board->dragableObjects, object);
  }
  Log::Info("Magnet Take Object");

  SetActiveMagnet(true);
  const Vec3 at = Magnet->Position();
  // Only x changes on the whole way: from -6 to 0, where the objects are taken, and on to 6.
  Magnet->SetPosition({-6, at.y, at.z});
  tween::MoveAlong(Magnet, tween::Axis::X, 0, 0.5f).Delay(delay).Ease(Ease::OutBack).OnComplete([=, this] {
    AudioSystem::playEffect("areablaster_bonus", 1);
    for (size_t i = 0; i < taken.size(); i++) {
      // As children they travel with the magnet. Even places go right and odd ones left: of 15
      // objects 8 hang on the right and 7 on the left.
      taken[i]->GetNode()->SetParent(i % 2 ? LeftMagnet : RightMagnet);
      taken[i]->OnUseForMagnet();
    }
  });
  // The magnet arrives half a second after the delay and leaves one second after it, so it rests
  // for half a second and is gone at delay + 1.5.
  tween::MoveAlong(Magnet, tween::Axis::X, 6, 0.5f).Delay(delay + 1).Ease(Ease::InBack).OnComplete([=, this] {
    for (const auto& object : taken) {
      // Cleared before the node goes back to the pool; an object used again with the mark would be
      // passed over by the next magnet.
      object->willAbduction = false;
      GPoolManager::I()->Despawn(object->GetNode());
    }
    SetActiveMagnet(false);
    // Told last, when the objects are despawned and the magnet is hidden.
    board->OnDragableObjectsRemove(false);
  });
}

void BoosterManager::DoAnimationUFO() {
  using namespace VormelLibs::UFO;
  const int shownLevel = GameData::GetCurrentLevel() + 1, streak = UFOData::GetUFOLevel();
  // The level is compared with one added: a stored 9 counts as 10 and passes a limit of 10. A
  // streak below 1 brings no UFO, and nothing is logged.
  if (shownLevel < FirebaseRemoteConfigMgr::levelShowUFO || streak < 1) return;
  GameEventLog::TrackResourceSpend("booster", "ufo_" + ToText(streak), 1, "UFO", shownLevel, "");
  UFOManager::I()->PlayAnimationUFO();
}

// ---------------------------------------------------------------- effects

Ref<Node> BoosterManager::SpawnEffect(const std::string& effect, Vec3 at, float scale) {
  const Ref<Node> spawned = GPoolManager::I()->Spawn(Assets::Load<Node>(effect));
  // A node from the pool may still have the pose and scale of its last use, so both are set each
  // time.
  spawned->SetPose(at, {});
  spawned->SetLocalScale(Vec3::All(scale));
  return spawned;
}

Ref<Node> BoosterManager::SpawnRegisteredEffect(const std::string& effect, Vec3 at, float scale) {
  // emplace_back returns the new entry, so the caller gets the very node that is noted for
  // release.
  return needToReleaseParticles.emplace_back(SpawnEffect(effect, at, scale));
}

void BoosterManager::ClearAllBoosterRemainData() {
  // The list is emptied before the loop begins, so a second call does not despawn the same effects
  // again.
  for (const auto& effect : std::exchange(needToReleaseParticles, {})) GPoolManager::I()->Despawn(effect);
}
