#pragma once

#include "game/minigames/framework/mini_game.h"

class Animator;
class Camera;

namespace MiniGames::M01MR {

class TapOnMoveBoardCanvasPlay;
class TapOnMoveBoardHolder;
class TapOnMoveBoardObject;
class TapToMoveOnBoardDeadZone;

ENUM(TapOnMoveBoardState, Idle, Playing, End, Pause, Spawning)

// The matching race: rows of toys roll towards a line. Three of a kind in the holder are home; a full holder, or a toy that reaches the
// line, ends it.
class TapOnMoveBoard : public MiniGame {
  COMPONENT(TapOnMoveBoard, MiniGame)

 public:
  inline static Static<Ref<TapOnMoveBoard>> Instance;

  void Load(const ValueMap& map) override;
  void ResumeGame() override;
  void RestartGame() override { MiniGame::RestartGame(); }
  void ExitGame() override;

  void EndGame(bool isComplete);
  void PauseGame();
  void PointerDown();   // from the play screen
  void PointerUp();

  static int GetMissionDataForLevel(int level);                                                  // triples to collect
  static std::vector<int> GenerateListIndex(int count);                                          // the kinds in the order in which they come
  static bool Compare(const Ref<TapOnMoveBoardObject>& a, const Ref<TapOnMoveBoardObject>& b);   // the holder's order

  bool IsPlaying() const { return _tapOnMoveBoardState == TapOnMoveBoardState::Playing; }
  TapOnMoveBoardState State() const { return _tapOnMoveBoardState; }
  const Ref<::Camera>& Camera() const { return _camera; }
  const std::vector<Ref<TapOnMoveBoardObject>>& Objects() const { return _listObject; }     // not yet matched
  const std::vector<Ref<TapOnMoveBoardObject>>& Held() const { return _selectedObjects; }   // slot by slot

 protected:
  void OnUpdate() override;

 private:
  // ---------------------------------------------------------------- the board (tap_on_move_board.cpp)
  void ChooseKinds(int level);
  void DrawGame();
  void FitToScreen();
  void SpawnRow(int row);
  void SpawnObject(Vec3 gridPosition);
  void CheckNewRow();
  void Move(bool on);   // the kerbs roll along
  void SetState(TapOnMoveBoardState state);

  // ---------------------------------------------------------------- what was tapped (tap_on_move_board_holding.cpp)
  Ref<TapOnMoveBoardObject> GetObjectUnderPointer() const;
  bool CanTake(const Ref<TapOnMoveBoardObject>& object) const;
  void AddToHolder(const Ref<TapOnMoveBoardObject>& object);
  void ArrangeHolder();
  void CheckTriple(const Ref<TapOnMoveBoardObject>& added);
  void Merge(const std::vector<Ref<TapOnMoveBoardObject>>& three);
  void OnAllCollected();
  void PlayConfetti();
  void PlayMerge(Vec3 position);

  // ---------------------------------------------------------------- warnings (tap_on_move_board_holding.cpp)
  bool IsTooNear(const Ref<TapOnMoveBoardObject>& object) const;
  void CheckWarnings();
  void CheckWarningOfColumn(float x);
  void UpdateWarningAnimation();
  void ShowWarning(bool on);

  Ref<::Camera> _camera;
  Ref<Animator> _belt;   // the kerbs beside the board
  Ref<Node> _danger;     // the track glows red before the line
  Ref<Node> _frame;      // around the places of the holder
  Ref<Node> _parent, _objectHolder;
  std::vector<Ref<Node>> _templates;
  std::vector<Vec3> _angles;   // how each kind rests
  int _gameIndex = 0, _level = 1;
  TapOnMoveBoardState _tapOnMoveBoardState = TapOnMoveBoardState::Idle;
  Ref<TapOnMoveBoardCanvasPlay> _canvasPlay;
  std::vector<Ref<TapOnMoveBoardObject>> _listObject, _selectedObjects, _leaving;   // leaving: on the way to their merge point
  int _currentZPos = 0;
  std::vector<int> _listIndexes;
  int _currentObjectSpawnIndex = 0;
  Ref<TapToMoveOnBoardDeadZone> _deadZone;
  Ref<TapOnMoveBoardHolder> _tapOnMoveBoardHolder;
  Ref<TapOnMoveBoardObject> _selectedObject;   // under the finger when it came down
  bool _isDragging = false;
  Ref<Node> _warningSignTemplate;
  std::vector<Ref<Node>> _listWarningSign;
  int _targetObjectCount = 0, _currentObjectCollected = 0;
  Vec3 screenBounds;
};

}   // namespace MiniGames::M01MR
