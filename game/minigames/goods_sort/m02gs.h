#pragma once

#include "engine/base/random.h"
#include "engine/time/tween.h"
#include "game/minigames/framework/mini_game.h"
#include "game/minigames/goods_sort/game_data.h"
#include "game/minigames/goods_sort/shelf_cell.h"

class Animator;
class Camera;
class Canvas;
class Text;

namespace MiniGames::M02GS {

class MissionPopupManager;
class TutorialManager;

// Goods sort: a round shelf turns under the finger, and goods are carried from box to box. Three of a kind close a box; all boxes must
// be closed before the time is up.
class M02GS : public MiniGame {
  COMPONENT(M02GS, MiniGame)

 public:
  enum class State { none, up, down, drag, disable };         // of the finger
  enum class Dragging { none, item, cell };                   // cell: the shelf is being turned
  enum class ShelfState { stable, rotating, accelerating };   // accelerating: a step of 15 degrees is due

  static constexpr float radius = 2.28f, layersDistance = 1.1013333f, angleOffset = 0.046542116f;
  inline static Static<int> DragObjectToRotateSpeed{8};
  inline static Static<Signal<State>> onSetState;
  inline static Static<Signal<Ref<Node>, Ref<ShelfCell>, Ref<Node>, int, bool>> onHandleDroppingItemInCell;   // cell, cell, item, slot, with a sound
  inline static Static<Signal<bool>> onSetEndGame;                                                            // won

  // ---------------------------------------------------------------- its life (m02gs.cpp)
  void Load(const ValueMap& map) override;
  void RestartGame() override { DrawGame(true); }
  void ResumeGame() override;
  void ReviveGame() override;   // the full time again, the shelf as it is
  void ExitGame() override;
  void Init(const ValueMap& map);
  void PauseGame();
  void OnPauseButtonClicked();
  void OnEndGame(bool win);
  void SetState(State state) { mouseState = state; }
  void DisableCameraAndLightInMainGame();
  void EnableCameraAndLightInMainGame();

  // ---------------------------------------------------------------- the shelf (m02gs_drawing.cpp)
  void DrawGame(bool isRestart);
  void DrawTutorialGame();
  void InitLevelDataManager();
  void FitToScreen();
  void HandleCameraPosition();
  static int GetPercentLoop() { return GameRandom().Range(50, 80); }                   // as many kinds as that part of the triples
  static std::vector<std::pair<int, int>> GenerateObjectsPool(int total, int kinds);   // how many goods of each kind
  static int ChooseWithProbs(const std::vector<int>& weights);
  static int GetRandomObjectFromObjectsPoolWithProbs(std::vector<std::pair<int, int>>& pool);
  static int GetRandomObjectFromObjectsPoolExclude(std::vector<std::pair<int, int>>& pool, int kind);
  void TrimAfterGen(const Ref<ShelfCell>& cell);
  std::vector<Ref<ShelfCell>> Cells() const;   // all of them, ring by ring

  // ---------------------------------------------------------------- moves (m02gs_moves.cpp)
  static bool IsFacingToCamera(float cellYaw) { return cellYaw > 20 && cellYaw < 160; }
  static int FindNearestPos(const std::array<float, 3>& places, float pointer, const std::array<bool, 3>& isFree);
  Vec3 GetOriginalPosInCell(const Ref<Node>& item, float& angle) const;
  void PlaceItemAtPosition(const Ref<Node>& item, Vec3 position, float angle);
  void HandleDroppingInCell(Ref<Node> cellObject, Ref<ShelfCell> cell, Ref<Node> item, int slot, bool playsSound);
  void SwapPosOfItemsToCell(Ref<Node> item, const Ref<ShelfCell>& cell, int slot, bool trims);

  const Ref<::Camera>& Camera() const { return _camera; }
  const Ref<Node>& Shelf() const { return shelfParent; }
  const Shared<LevelDataManager>& Levels() const { return levelDataManager; }
  State MouseState() const { return mouseState; }
  float TurnSpeed() const { return angleToRotate; }
  float Yaw() const { return y; }

 protected:
  void OnUpdate() override;

 private:
  using Pool = std::vector<std::pair<int, int>>;   // kinds with what is left of them

  void Draw(bool isRestart);
  std::vector<Ref<Node>> GetTemplates(int categoryIndex);
  void DrawCell(int ring, int column, Pool& pool, int& emptyLeft, int& goodsLeft);
  Ref<Node> SetUpItem(int kind, const Ref<ShelfCell>& cell, int slot);
  Shared<::Material> CloneMaterial(const std::string& name);
  void ClearShelf();
  void DressShelf();
  void ShowShelf();
  void ResetGameState();
  Routine PrepareTutorial();

  void Press();
  void Release();
  void ReleaseItem();
  void TurnShelf();
  void CarryItem();
  void AdvanceShelf();
  void Accelerate(float degrees);
  Vec3 PointerAt(float depth) const;
  std::optional<Ref<Node>> InputRaycast(int layer) const;
  Ref<ShelfCell> CellOf(const Ref<Node>& item) const { return item ? item->TryGetAbove<ShelfCell>() : nullptr; }

  Routine HandleMatching(Ref<ShelfCell> cell);   // m02gs_closing.cpp
  void MergeAndZoomInObj(const Ref<ShelfCell>& cell);
  void DropLid(const Ref<ShelfCell>& cell);
  Ref<Node> PutAt(const Ref<Node>& part, const Ref<Node>& like, const Ref<Node>& parent) const;
  void PlayParticleWin();

  // ---------------------------------------------------------------- set in the template
  Ref<::Camera> _camera;
  Ref<Canvas> gameViewCanvas;
  Ref<TutorialManager> tutorialManager;
  Ref<MissionPopupManager> missionPopupManager;
  Ref<Node> _objectHolder;        // the shelf turns in it
  Ref<Node> roof, base, ground;   // patterns: they fit every number of rings
  Ref<Node> contact;              // the shadow where the base stands
  Ref<Text> textLevel;

  // ---------------------------------------------------------------- the drawing
  Ref<Node> shelf, dirtAndSmokeEffect, maskedCover, coverSheet;   // templates
  std::vector<Ref<Node>> kindTemplates;
  int currentCollectionInd = -1;
  Ref<Node> shelfParent;
  std::string jsonFile;
  Shared<LevelDataManager> levelDataManager;
  Shared<GSObjectScaleTable> gsObjectScaleTable;
  ShelfManager shelfManager;
  std::map<std::string, Shared<::Material>> materialList;   // lighter copies, by model
  int numberOfLayers = 0, numberOfCellsInALayer = 0, numberOfObjects = 0, countPairs = 0;
  float maxDistanceToRay = 0, fittedAspect = 0;
  Vec3 screenBounds;
  Ref<Node> mainGameLight;
  bool isTargetReached = false, isEnded = false;

  // ---------------------------------------------------------------- the finger
  State mouseState = State::none;
  Dragging draggingElement = Dragging::none;
  ShelfState rotatingState = ShelfState::stable;
  Ref<Node> carriedItem;
  float itemDepth = 0;   // before the camera, when it was picked
  Vec3 rotateItem;
  Vec2 preMousePos, clickedMousePos;
  float y = 0, angleToRotate = 0, rotatedAngle = 0, accelerationDegrees = 0;
  bool accelerationFlag = false;   // a step is owed when the item comes back from the edge
};

}   // namespace MiniGames::M02GS
