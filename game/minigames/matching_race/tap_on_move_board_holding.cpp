/*
 * Moves a toy from the board to the holder when press and release both land on it, clears triples
 * there, and keeps the warning signs before the line. PointerUp leads through AddToHolder, which
 * sorts the holder, to CheckTriple and Merge, and last to the sign of the toy's column. A full
 * holder loses; the last triple wins after a short delay. These steps share the toy's OnTray and
 * WillDestroy flags: once either is set, the toy can't be taken again and no longer counts for a
 * warning.
 */
#include "engine/device/input.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "engine/render/particles.h"
#include "engine/time/tween.h"
#include "game/minigames/framework/mini_game_services.h"
#include "game/minigames/framework/mini_game_utilities.h"
#include "game/minigames/matching_race/tap_on_move_board.h"
#include "game/minigames/matching_race/tap_on_move_board_canvas_play.h"
#include "game/minigames/matching_race/tap_on_move_board_constant.h"
#include "game/minigames/matching_race/tap_on_move_board_holder.h"
#include "game/minigames/matching_race/tap_on_move_board_object.h"

// What was tapped, and the warnings before the line.
namespace MiniGames::M01MR {

using Constant = TapOnMoveBoardConstant;
using Toy = Ref<TapOnMoveBoardObject>;
using State = TapOnMoveBoardState;

namespace {

// Columns are floats, so two x values this close count as the same column.
constexpr float kSameColumn = 0.01f;
constexpr const char* kHolderLayer = "Tray";   // drawn over the lawn, under which the board rolls away

}   // namespace

// ---------------------------------------------------------------- the finger

bool TapOnMoveBoard::CanTake(const Toy& object) const { return object && !object->WillDestroy && !object->OnTray; }

Toy TapOnMoveBoard::GetObjectUnderPointer() const {
  if (!_camera) return nullptr;
  const Physics::Layers layers = Physics::LayerMask("MiniGame");
  const Vec2 pointer = Input::PointerPosition();
  const Ray ray = _camera->ScreenRay(pointer);
  // The exact ray goes first; the sphere below is asked only when the ray finds no toy that can be
  // taken.
  if (const auto hit = Physics::Raycast(ray.from, ray.direction, 20, layers))
    if (const Toy object = hit->collider->GetNode()->TryGetAbove<TapOnMoveBoardObject>(); CanTake(object)) return object;

  // Fingers are thicker than rays.
  const Vec3 at = _camera->ScreenToWorld(Vec3(pointer, _camera->GetNode()->Position().y));
  Toy found;
  // The sphere lies at the height of the toys, not of the ground: with Narrowing 1, Spacing is
  // about 1.257 and y about 0.63.
  for (const Ref<Collider>& near : Physics::OverlapSphere({at.x, Constant::ObjectYPosition * Constant::Spacing(), at.z}, 0.3f, layers))
    if (const Toy object = near->GetNode()->TryGetAbove<TapOnMoveBoardObject>()) found = object;
  return CanTake(found) ? found : nullptr;
}

void TapOnMoveBoard::PointerDown() {
  // One toy at a time: a second press is ignored until PointerUp has cleared the first.
  if (_isDragging || _selectedObject || (_tapOnMoveBoardState != State::Idle && !IsPlaying())) return;
  _selectedObject = GetObjectUnderPointer();
  if (!_selectedObject) return;
  _isDragging = true;
  // The race starts with the first press that hits a toy; a press beside the toys leaves it idle.
  if (_tapOnMoveBoardState == State::Idle) SetState(State::Playing);
}

void TapOnMoveBoard::PointerUp() {
  // Both fields are cleared before the checks, so a release that takes nothing still lets the next
  // press through.
  const Toy selected = std::exchange(_selectedObject, nullptr);
  if (!std::exchange(_isDragging, false) || !IsPlaying() || !selected || GetObjectUnderPointer() != selected) return;
  AddToHolder(selected);
  // This comes after AddToHolder, because OnTray must be set for the toy to stop counting in its
  // old column.
  CheckWarningOfColumn(selected->Column);
}

// ---------------------------------------------------------------- the holder

void TapOnMoveBoard::AddToHolder(const Toy& object) {
  if (static_cast<int>(_selectedObjects.size()) >= Constant::HolderCount) return;
  object->GoToTray(LayerOf(kHolderLayer));
  _selectedObjects.push_back(object);
  // Compare uses sibling indices, which can only be compared under one parent, so this has to
  // happen before ArrangeHolder sorts.
  object->GetNode()->SetParent(_parent);
  MiniGameAudioManager::PlaySound("Button2");
  ArrangeHolder();
  CheckTriple(object);
  // Counted after the merge: a seventh toy that completes a triple leaves four in the holder and
  // play goes on, while one that completes nothing loses.
  if (static_cast<int>(_selectedObjects.size()) >= Constant::HolderCount) EndGame(false);
}

bool TapOnMoveBoard::Compare(const Toy& a, const Toy& b) {
  // Kinds end up side by side. The sibling index breaks ties, since std::sort may otherwise swap
  // toys of one kind each time the holder is arranged.
  return std::pair(a->Index, a->GetNode()->SiblingIndex()) < std::pair(b->Index, b->GetNode()->SiblingIndex());
}

void TapOnMoveBoard::ArrangeHolder() {
  std::sort(_selectedObjects.begin(), _selectedObjects.end(), &Compare);
  for (size_t i = 0; i < _selectedObjects.size(); i++) {
    const Toy& object = _selectedObjects[i];
    // A matched toy has its own flight to the merge point, and a second move would compete with
    // it.
    if (object->WillDestroy) continue;
    const Ref<Node>& node = object->GetNode();
    tween::Move(node, _tapOnMoveBoardHolder->GetHolderPosition(static_cast<int>(i)) + Vec3(0, 0.5f, 0.1f), 0.2f);
    tween::Turn(node, object->OriginEulerAngles(), 0.2f);
    // Toys are a little smaller here than on the board, where Init gives them 0.85.
    tween::Scale(node, object->GetScale(0.7f), 0.2f);
  }
}

void TapOnMoveBoard::CheckTriple(const Toy& added) {
  std::vector<Toy> three;
  for (const Toy& object : _selectedObjects)
    if (object->Index == added->Index && !object->WillDestroy) three.push_back(object);
  // Only the kind just added can have become a triple, so the others needn't be counted.
  if (three.size() != 3) return;
  _currentObjectCollected++;
  _canvasPlay->UpdateUI({{"currentObjectCollected", _currentObjectCollected}, {"targetObjectCount", _targetObjectCount}});
  // Runs before Merge, so the state has already left Playing when the toys fly off, and further
  // taps are refused.
  if (_currentObjectCollected == _targetObjectCount && IsPlaying()) OnAllCollected();
  Merge(three);
  // The gap stays open at first, then the rest close up while the three are flying, which they do
  // from 0.3 to 0.5 seconds. Adding another toy in the meantime closes it sooner.
  tween::Call(0.4f, [self = Ref<TapOnMoveBoard>(this)] {
    if (self) self->ArrangeHolder();
  });
}

void TapOnMoveBoard::OnAllCollected() {
  SetState(State::End);
  ShowWarning(false);
  const Ref<TapOnMoveBoard> self(this);
  // The triple has met by 0.5 seconds, so the confetti follows it at 0.8 and the result at 1.5.
  tween::Call(0.8f, [self] {
    if (!self) return;
    MiniGameAudioManager::PlaySound("ConfettiCannons");
    self->PlayConfetti();
  });
  tween::Call(1.5f, [self] {
    if (self) self->EndGame(true);
  });
}

void TapOnMoveBoard::Merge(const std::vector<Toy>& three) {
  // Read once, so all three fly to one fixed point even if the second toy is still moving to its
  // place.
  const Vec3 point = three[1]->GetNode()->Position();
  const Ref<TapOnMoveBoard> self(this);
  for (const Toy& object : three) {
    object->WillDestroy = true;
    std::erase(_listObject, object);
    // The places are free at once, although the toys are still in sight; until they land, _leaving
    // keeps track of them. The loop runs over a separate list, so erasing here doesn't disturb it.
    std::erase(_selectedObjects, object);
    _leaving.push_back(object);
    // The delay of 0.3 seconds lets the 0.2 second move of ArrangeHolder end before this one takes
    // over.
    auto flight = tween::Move(object->GetNode(), point, 0.2f).Delay(0.3f).Ease(Ease::InBack).OnComplete([self, object] {
      if (!self || !object) return;
      std::erase(self->_leaving, object);
      object->ResetProperties();
    });
    // Only the first toy's flight sets off the sound, effect and vibration, so they come once per
    // triple. They wait 0.2 seconds, the length of the flight, and so fall on the meeting.
    if (object == three.front())
      std::move(flight).OnStart([self, point] {
        tween::Call(0.2f, [self, point] {
          if (!self) return;
          MiniGameAudioManager::PlaySound("Appear_01");
          self->PlayMerge(point);
          MiniGameVibrateManager::TriggerMediumImpact();
        });
      });
  }
}

void TapOnMoveBoard::PlayMerge(Vec3 position) {
  const Ref<Node> effect = MiniGameObjectPoolManager::Spawn(GetTemplate("ParticleMatch"));
  effect->SetPosition(position);
  effect->SetLayerOfAll(LayerOf(kHolderLayer));
  for (const Ref<Particles>& particles : effect->AllBelow<Particles>()) particles->Play();
}

void TapOnMoveBoard::PlayConfetti() {
  // The cannons stand half a unit outside the screen, mirrored: a bound of 2.5, or -2.5, puts them
  // at x 3 and -3.
  const float side = std::abs(screenBounds.x) + 0.5f;
  const Ref<Node> cannon = GetTemplate("ConfettiCannon");
  MiniGameUtilities::ShootEffect(cannon, {side, 0, -1.28f}, {-158.748f, 140.545f, 0}, 2);
  MiniGameUtilities::ShootEffect(cannon, {-side, 0, -1.28f}, {-158.748f, -140.545f, 0}, 2);
}

// ---------------------------------------------------------------- warnings

bool TapOnMoveBoard::IsTooNear(const Toy& object) const {
  if (object->OnTray || object->WillDestroy) return false;
  const float distance = object->GetNode()->Position().z - _deadZone->GetNode()->Position().z;
  // The threshold shrinks with the track: at Narrowing 0.8 a toy is too near below 3.2 units
  // instead of 4. A toy past the line has a negative distance and counts too.
  return distance / Constant::Narrowing() < Constant::DistanceToWarning;
}

void TapOnMoveBoard::CheckWarnings() {
  for (const Toy& object : _listObject) {
    if (!IsTooNear(object)) continue;
    const float x = object->Column;
    const auto isHere = [&](const Ref<Node>& sign) { return std::abs(sign->Position().x - x) < kSameColumn; };
    // One sign per column, however many of its toys are too near.
    if (std::any_of(_listWarningSign.begin(), _listWarningSign.end(), isHere)) continue;
    const Ref<Node> sign = MiniGameObjectPoolManager::Spawn(_warningSignTemplate);
    sign->SetParent(_parent);
    sign->SetPosition({x, 0, _deadZone->GetNode()->Position().z + 0.5f});
    _listWarningSign.push_back(sign);
  }
  UpdateWarningAnimation();
}

void TapOnMoveBoard::CheckWarningOfColumn(float x) {
  if (_listWarningSign.empty()) return;
  // The sign stays while another toy of the column is still too near.
  for (const Toy& object : _listObject)
    if (std::abs(object->Column - x) < kSameColumn && IsTooNear(object)) return;
  std::erase_if(_listWarningSign, [&](const Ref<Node>& sign) {
    if (std::abs(sign->Position().x - x) >= kSameColumn) return false;
    MiniGameObjectPoolManager::Despawn(sign);
    return true;
  });
  UpdateWarningAnimation();
}

void TapOnMoveBoard::UpdateWarningAnimation() {
  if (_listWarningSign.empty())
    ShowWarning(false);
  else if (IsPlaying())
    ShowWarning(true);
}

void TapOnMoveBoard::ShowWarning(bool on) {
  if (_danger) _danger->SetActive(on);
  if (_canvasPlay) _canvasPlay->UpdateUI({{"animation_warning_play", on}});
  if (on)
    MiniGameAudioManager::PlaySound("warning", true);
  else
    MiniGameAudioManager::StopSound("warning");
}

}   // namespace MiniGames::M01MR
