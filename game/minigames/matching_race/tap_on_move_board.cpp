/*
 * Runs the board of the matching race: it picks the kinds for a level, lays out the rows and rolls
 * them towards the line. Load builds everything under one holder node and slides it in. While the
 * state is Playing, OnUpdate moves that node, and each time its rounded z changes, CheckNewRow
 * adds a row at the far end and has the warnings checked. Every change of state goes through
 * SetState, which also starts or stops the belt. ExitGame resets the objects and destroys what
 * Load made.
 */
#include "game/minigames/matching_race/tap_on_move_board.h"

#include "engine/audio/audio_listener.h"
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/scene/assets.h"
#include "engine/time/animator.h"
#include "engine/time/tween.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/minigames/framework/mini_game_services.h"
#include "game/minigames/framework/mini_game_utilities.h"
#include "game/minigames/matching_race/tap_on_move_board_canvas_play.h"
#include "game/minigames/matching_race/tap_on_move_board_constant.h"
#include "game/minigames/matching_race/tap_on_move_board_holder.h"
#include "game/minigames/matching_race/tap_on_move_board_object.h"

namespace MiniGames::M01MR {

DESCRIBE(TapOnMoveBoard, FIELDS(_camera, _belt, _danger, _frame))

using Constant = TapOnMoveBoardConstant;
using State = TapOnMoveBoardState;

namespace {

// Together these give 36 blocks of 14 triples, or 1512 objects, for a whole game.
constexpr int kBlocks = 36, kTriplesInBlock = 14, kRowsAtStart = 10;
constexpr float kComesFrom = 10, kDeadZone = -5.01f;

}   // namespace

// ---------------------------------------------------------------- what a level holds

int TapOnMoveBoard::GetMissionDataForLevel(int level) {
  const int count = static_cast<int>(Constant::MissionData.size());
  // A level below 1 is logged and played with the first mission.
  if (level < 1) {
    Log::Error("MiniGame: Level must be greater than 0.");
    return Constant::MissionData[0];
  }
  // Past the table the index runs from 5 to 17 and starts over: level count + 1 gives 5, count +
  // 13 gives 17, count + 14 gives 5 again. The table therefore needs at least 18 entries for such
  // levels.
  const int index = level <= count ? level - 1 : (level - count - 1) % 13 + 5;   // the last 13 come round again
  return Constant::MissionData.at(static_cast<size_t>(index));
}

// Needs a count above zero because of the modulo; Load calls DrawGame only when there are
// templates.
std::vector<int> TapOnMoveBoard::GenerateListIndex(int count) {
  std::vector<int> all;
  // Kept outside the loop so that the kinds go on from block to block. With 4 kinds the first
  // block's 14 triples end on kind 1, and the second block begins with kind 2.
  int kind = 0;
  for (int block = 0; block < kBlocks; block++) {
    List<int> triples;
    for (int i = 0; i < kTriplesInBlock; i++, kind = (kind + 1) % count) triples.AddAll(List<int>{kind, kind, kind});
    // Shuffling block by block keeps the three of each triple within the same 42 objects, so a
    // match is never spread over the whole game.
    MiniGameUtilities::Shuffle(triples);
    all.insert(all.end(), triples.All().begin(), triples.All().end());
  }
  return all;
}

void TapOnMoveBoard::ChooseKinds(int level) {
  _templates.clear();
  _angles.clear();
  // Leaving here keeps _templates empty, and Load then builds no board.
  if (!_miniGameAssetData) return;
  const auto& packs = _miniGameAssetData->MiniGameTemplateList.ListObjectPack;
  if (packs.empty()) return;
  // Packs repeat by level: with 3 packs, levels 1 and 4 both take the first one.
  const auto& pack = packs.at(static_cast<size_t>(std::max(level - 1, 0)) % packs.size());
  for (int i = 0; i < pack->Templates.Count(); i++) {   // one by one: a kind without a model goes with its angles
    const auto only = New<ObjectList>();
    only->Templates.Add(pack->Templates[i]);
    const auto found = MiniGameObjectHelper::GetListTemplate(only);
    if (!found || found.Empty() || !found[0]) continue;
    // Both lists grow together, because SpawnObject uses one kind number for template and angles.
    _templates.push_back(found[0]);
    _angles.push_back(pack->EulerAngles[i]);
  }
}

// ---------------------------------------------------------------- its life

void TapOnMoveBoard::Load(const ValueMap& map) {
  if (!map) return;
  _parent = GetNode();
  _gameIndex = map.Get("game_index").Get<int>(_gameIndex);
  _level = map.Get("level").Get<int>(_level);
  ChooseKinds(_level);
  if (!_templates.empty()) {
    _objectHolder = Node::Make("MiniGames.M01MR.TapOnMoveBoard", _parent);
    _objectHolder->SetLocalPosition({0, 0, kComesFrom});
    // Comes before the play screen is set up, since that needs the position of the dead zone made
    // in here.
    DrawGame();
    _currentZPos = RoundHalfToEven(_objectHolder->Position().z);
    SetState(State::Spawning);
    _warningSignTemplate = Assets::Load<Node>("_M01MR/Warning Sign");
    _targetObjectCount = GetMissionDataForLevel(_level);
    _canvasPlay = Clone(Assets::Load<Node>("_M01MR/UI/MiniGameCanvasPlay"), _parent)->Get<TapOnMoveBoardCanvasPlay>();
    _canvasPlay->InitUI({{"game_index", _gameIndex},
                         {"mini_game", Ref<TapOnMoveBoard>(this)},
                         {"top_ui_path", "_M01MR/UI/Panel Top"},
                         {"mission_ui_path", "_M01MR/UI/MissionUI"},
                         {"warning_overlay_path", "_M01MR/UI/Warning Overlay"},
                         {"tutorial_panel_path", "_M01MR/UI/Panel Tutorial"},
                         {"dead_zone_position", _deadZone->GetNode()->Position()},
                         {"delay_show_tutorial", 1.0f}});
    _canvasPlay->UpdateUI({{"currentObjectCollected", 0}, {"targetObjectCount", _targetObjectCount}});
    // The state is tested because the slide may finish after the game has ended or been left, and
    // Idle must not replace End.
    tween::MoveLocalAlong(_objectHolder, tween::Axis::Z, 0, 2).Ease(Ease::OutQuart).OnComplete([self = Ref<TapOnMoveBoard>(this)] {
      if (self && self->State() == State::Spawning) self->SetState(State::Idle);
    });
    Instance = Ref<TapOnMoveBoard>(this);
  }
  MiniGame::Load(map);
  MiniGameUtilities::SetManualGameId("tap_on_move_board");
}

void TapOnMoveBoard::SetState(TapOnMoveBoardState state) {
  _tapOnMoveBoardState = state;
  // The belt rolls only in Playing; every other state stops it.
  Move(state == State::Playing);
}

void TapOnMoveBoard::Move(bool on) {
  if (_belt) _belt->SetSpeed(on ? 1.0f : 0.0f);
}

void TapOnMoveBoard::EndGame(bool isComplete) {
  SetState(State::End);
  Delegate()->IMiniGame_EndGame(isComplete);
  ShowWarning(false);
}

void TapOnMoveBoard::PauseGame() {
  if (_tapOnMoveBoardState == State::End) return;
  // Finishes the slide at once, so the board stands in its place under the pause. Its callback may
  // set Idle, which the next line turns into Pause.
  if (_tapOnMoveBoardState == State::Spawning) tween::Of(_objectHolder).Complete();
  SetState(State::Pause);
  ShowWarning(false);
  Delegate()->IMiniGame_PauseGame();
}

void TapOnMoveBoard::ResumeGame() {
  // Any pause leads back to Playing, even one that began during the slide. PauseGame switched the
  // warning off, so it has to be worked out again.
  if (_tapOnMoveBoardState == State::Pause) {
    SetState(State::Playing);
    UpdateWarningAnimation();
  }
  MiniGame::ResumeGame();
}

void TapOnMoveBoard::ExitGame() {
  SetState(State::End);
  // The braces copy both lists, so the loop is not disturbed if resetting an object changes the
  // members. It runs before _objectHolder, the parent of the spawned objects, is destroyed.
  for (const auto& list : {_listObject, _leaving})
    for (const auto& object : list)
      if (object) object->ResetProperties();
  _listObject.clear(), _leaving.clear(), _selectedObjects.clear();
  _selectedObject = nullptr;
  // The member is emptied before the first sign goes back to the pool.
  for (const Ref<Node>& sign : std::exchange(_listWarningSign, {})) MiniGameObjectPoolManager::Despawn(sign);
  ShowWarning(false);
  if (_tapOnMoveBoardHolder) Destroy(_tapOnMoveBoardHolder->GetNode());
  if (_deadZone) Destroy(_deadZone->GetNode());
  if (_canvasPlay) Destroy(_canvasPlay->GetNode());
  Destroy(_objectHolder);
  MiniGame::ExitGame();
}

// ---------------------------------------------------------------- the board

void TapOnMoveBoard::DrawGame() {
  _currentObjectSpawnIndex = 0;
  _listIndexes = GenerateListIndex(static_cast<int>(_templates.size()));
  for (int row = 0; row < kRowsAtStart; row++) SpawnRow(row);
  _tapOnMoveBoardHolder = Clone(Assets::Load<Node>("_M01MR/Holder"), _parent)->Get<TapOnMoveBoardHolder>();
  const Ref<Node> zone = Clone(Assets::Load<Node>("_M01MR/Dead Zone"), _parent);
  zone->SetPose({0, 0, kDeadZone}, Quat());
  _deadZone = zone->Get<TapToMoveOnBoardDeadZone>();
  _deadZone->Init(this);
  // Last, because it moves the holder cloned above.
  FitToScreen();
}

// The kerbs come nearer on a narrow screen, and the holder gives way to the tall banner of a tablet.
void TapOnMoveBoard::FitToScreen() {
  constexpr float kRoom = 150, kMost = 40;   // between the holder and both the screen's edge and the line
  _belt->GetNode()->SetLocalScale({Constant::Narrowing(), 1, 1});
  // Only room beyond 150 lifts the frame, and by 40 at most: 150 gives 0, 170 gives 20, 200 gives
  // 40.
  const float lift = std::clamp(NoInternetController::I()->RoomForBanner() - kRoom, 0.0f, kMost);
  _frame->SetAnchoredPosition({0, lift});
  const Vec2 corner(static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height()));
  const float depth = _camera->GetNode()->Position().y;
  // Turns the lift of the frame into world units by taking the difference of two screen points at
  // the same depth, so that the 3D holder rises along with its frame.
  const float rise = _camera->ScreenToWorld({0, lift * Screen::Unit(), depth}).z - _camera->ScreenToWorld({0, 0, depth}).z;
  const Ref<Node>& holder = _tapOnMoveBoardHolder->GetNode();
  holder->SetPosition(holder->Position() + Vec3(0, 0, rise));
  screenBounds = _camera->ScreenToWorld(Vec3(corner, depth));
}

void TapOnMoveBoard::SpawnRow(int row) {
  // The columns are centred on x = 0: a width of 5 would give -2 to 2. Row 0 lies at z = 2, so the
  // ten starting rows fill 2 to 11 before spacing.
  for (int i = 0; i < Constant::BoardWidth; i++)
    SpawnObject({static_cast<float>(i - Constant::BoardWidth / 2), Constant::ObjectYPosition, static_cast<float>(row + 2)});
}

void TapOnMoveBoard::SpawnObject(Vec3 gridPosition) {
  const auto kind = static_cast<size_t>(_listIndexes.at(static_cast<size_t>(_currentObjectSpawnIndex)));
  const Ref<Node> node = MiniGameObjectPoolManager::Spawn(_templates[kind]);
  node->SetParent(_objectHolder);
  const auto object = node->Ensure<TapOnMoveBoardObject>();
  object->Init(static_cast<int>(kind), gridPosition * Constant::Spacing(), _templates[kind]->LocalScale(), _angles[kind]);
  _listObject.push_back(object);
  _currentObjectSpawnIndex++;
}

void TapOnMoveBoard::OnUpdate() {
  if (AudioListener::IsPaused() || !IsPlaying() || !_objectHolder) return;   // an advertisement covers the game
  // Only the parent moves; the objects keep their local positions and ride along.
  _objectHolder->SetLocalPosition(_objectHolder->LocalPosition() - Vec3(0, 0, Constant::MoveSpeed * Time::Delta()));
  CheckNewRow();
  for (const auto& object : _selectedObjects)   // each on its own turntable
    object->GetNode()->SetLocalTurn(object->GetNode()->LocalTurn() * Quat::About({0, 1, 0}, 60 * Time::Delta()));
}

void TapOnMoveBoard::CheckNewRow() {
  const int z = RoundHalfToEven(_objectHolder->Position().z);
  // Nothing is checked outside Playing, so the whole slide at the start counts as one change and
  // brings one row, not ten.
  if (z == _currentZPos) return;
  _currentZPos = z;
  // Objects are spawned in whole rows, so the division gives the next row number: 10 after the
  // start. Once the list is used up no rows follow, but the warnings are still checked.
  if (_currentObjectSpawnIndex < static_cast<int>(_listIndexes.size())) SpawnRow(_currentObjectSpawnIndex / Constant::BoardWidth);
  CheckWarnings();
}

}   // namespace MiniGames::M01MR
