#pragma once

#include "engine/time/tween.h"
#include "game/board/special_object.h"
#include "game/core/singletons.h"
#include "game/levels/level_bean.h"
#include "game/levels/objects/object_data.h"

class BoxManager;
class Camera;
class DragableObject;
class Particles;
class RigidBody;

// The board: it fills it, takes taps, keeps the tray and decides when a level is won or out of space.
class GameLogicController : public SceneSingleton<GameLogicController> {
  COMPONENT(GameLogicController, Component)

 public:
  using Objects = std::vector<Ref<DragableObject>>;
  using Role = SpecialObject::SpecialObjectType;

  // ---------------------------------------------------------------- what others read and set
  Objects dragableObjects;                                                               // all in play, on the board and in the tray
  Objects holdObjects;                                                                   // the tray, cell by cell
  int pairCount = 0;                                                                     // triples left
  int totalPair = 0;                                                                     // kinds at the start of the level
  int ContinueCount = 0;                                                                 // continues taken in this level
  bool ExtraBoxActivated = false, MagnetActivated = false, ExtraTimeActivated = false;   // taken along into this level
  bool WillEnableTutorialSpecialObject = false;
  std::vector<Ref<BoxManager>> BoxManagers;   // with 7 cells, with 8
  Ref<DragableObject> CurrentSelectedDragableObject;
  inline static Static<bool> ScreenshotMode{false};
  static constexpr float FORCE = 150;   // that swirls the pile's head

  const Objects& DragableObjects() const { return dragableObjects; }
  const Objects& HoldObjects() const { return holdObjects; }
  int PairCount() const { return pairCount; }
  int TotalPair() const { return totalPair; }
  bool IsSpawning() const { return _isSpawning; }
  bool IsComplete() const { return _isComplete; }
  bool IsOutOfBox() const { return _isOutOfBox; }
  bool MouseState() const { return _mouseState; }
  Ref<Node> Target() const { return _target; }
  void SetSpawningObjects(bool on) { _isSpawning = on; }
  void SetCompleteLevel(bool on) { _isComplete = on; }
  void SetOutOfBox(bool on) { _isOutOfBox = on; }
  void SetActiveMouseState(bool on) { _mouseState = on; }

  bool IsInPlay(const Ref<DragableObject>& obj) const;
  bool IsUnderWay() const;   // triples still merge, or boosters still take some: the clock waits with its last moment
  bool IsLossOffered() const;
  void CheckWon();   // after a continue

  // ---------------------------------------------------------------- filling (game_logic_controller_filling.cpp)
  Routine SpawnDraggableObject(int currentLevel);   // the number that players see
  Routine SpawnLoopDraggableObject(int currentLevel);
  Routine SpawnDraggableObject(int objectCount, int startIndex, bool butterflyLevel, bool specialLevel, bool eggLevel);
  // `index` is its kind: with a start index of 0 or more it is counted from there.
  Ref<DragableObject> InitDraggableObject(const Ref<Node>& instance, const std::string& uniqueId, int index, int startIndex, Role objectType);
  Ref<DragableObject> AddSpecialObjectToBoard(const Shared<ObjectData>& record);   // a booster, not launched yet; or none
  void AddSpecialObjectToBoard();
  int AddBoosterObjectsData(const LevelBean& record);
  int AddWeeklyChallengeObjects();
  int GetHiddenObjectCount(int count, int hiddenPercent) const;
  bool WillEnableTutorial() const;
  static void IncreaseStartIndex(int objectCount, float percent);
  void DeSpawnAllDraggableObject();
  void ClearAllObject();

  // ---------------------------------------------------------------- taps and the tray (game_logic_controller_tray.cpp)
  void OnPointerDown();
  void OnPointerDrag();
  void OnPointerUp();
  void OnPointerLost();   // a popup or the level's end came under the finger
  void SetTargetNull() { _target = nullptr; }
  void OnUpdate_();   // each frame of play, called by the game root
  void UnBox(const Ref<DragableObject>& box, bool isHint);
  static void ExplodeHiddenBox(Vec3 position);
  bool AbleToAddToHolder(const Ref<DragableObject>& obj, bool isHint, bool vibrate) const;
  bool AddObjectToHolder(const Ref<DragableObject>& obj, bool isHint, bool vibrate);   // false: refused
  void OganizeHoldObjects();
  bool CheckFull() const;
  bool IsObjectOnTray(const Ref<DragableObject>& obj) const;
  Ref<BoxManager> GetBoxManager() const;   // the layout in use
  void SetActiveBoxManager(bool isActive, bool withAnim);
  void PlayEffectChangeBox();
  void RemoveObjectOnHolder(const Ref<DragableObject>& obj);   // back to the board
  void RemoveObjectOnHolder(int objectToReturn);               // so many from the end
  void ManualRemoveObject(const Ref<DragableObject>& obj);     // out of play
  void ResetObjectPhysicDisabled();
  void CheckOutOfSpaceSoon();

  // ---------------------------------------------------------------- three of a kind, the end (game_logic_controller_outcome.cpp)
  void OnDragableObjectsRemove(bool isMatch);   // whoever took objects out of play calls this
  void FetchStrays();                           // back between the walls
  void UpdatePairCount();
  void GameClear();
  void ClearBeforeTheAppEnds();   // a win that still sweeps up boosters counts now: the app may never come back
  void OnClear();
  void AfterClockAddStar();
  void DecideWhereToGo();   // to the clear popup, or to a new pack's
  void CheatNextLevel();

  // ---------------------------------------------------------------- pouring (game_logic_controller_pour.cpp)
  Routine ShowPiles();
  Routine SpawnObjectToBoard();
  Routine HidePiles();
  void SetActivePileParent(bool isActive);
  Ref<DragableObject> GetRandomNormalObject() const;   // or none
  void StayAwayMyTarget(const Ref<DragableObject>& target, Role filter);
  static void IncreaseSessionCount();
  static void CheckAndShowAudioAds(const std::string& showLocation, bool force);
  void PlayRoutineScreenshot();   // of ScreenshotMode

 protected:
  void OnCreate() override;

 private:
  using Kinds = List<Shared<ObjectData>>;
  using HiddenCopies = std::vector<std::pair<int, int>>;   // a kind, and which of its three

  void BeginFilling(const Kinds& kinds);
  HiddenCopies DrawHiddenCopies(const std::vector<int>& triples, int count) const;
  void SpawnKind(const Shared<ObjectData>& record, int kind, int startIndex, int weeklyCopies, HiddenCopies& boxes);

  Ref<DragableObject> GetClickedObject() const;
  bool MayTap(const Ref<DragableObject>& object) const;
  void Select(const Ref<DragableObject>& next);
  void LiftAndAdd(const Ref<DragableObject>& obj, bool vibrate);   // a hinted one
  void AddNow(const Ref<DragableObject>& obj, bool isHint, bool vibrate);
  void AddObjectToList(const Ref<DragableObject>& obj);              // beside its kind
  void EndHint(bool isHint);                                         // gives touch back that no triple will give back
  int CountOfKind(int index) const;                                  // in the tray
  Objects Check(int index) const;                                    // those
  void AfterAWhile(TweenMaker&& wait, std::function<void()> then);   // under way until then; nothing, if another level has begun

  void TakeThree(const Objects& three, bool isHint);
  void Match(const Objects& three);
  void PlaySoundOfMatch(bool isButterfly);
  void PlayEffectMatch(Vec3 position, bool isButterfly);
  void SpawnEffectMatch(Vec3 position);
  int CheckSameIndexObjects() const;
  void CheckOutOfSpace();
  void CheckAdBreak();
  Routine ClearAllBoosterObjectBeforeEnd();
  void SweepNext();
  void ShowPopup();

  Routine CheckUsingBoosters();
  Routine ScreenshotLevels();
  void ScreenShot() const;
  void LoadNextLevel();
  void Spawn2(const Ref<DragableObject>& obj);

  std::vector<Ref<RigidBody>> Piles;   // a chain that swings while it pours; the first one is moved, objects fly out of the head
  Ref<Node> PileParent;
  Ref<RigidBody> PileHead;
  Ref<Particles> MatchParticle;
  Vec3 OriginalPilePos, ToPilePos{0, 11, 4};
  float gravity = -25;

  Kinds templates, templatesNeedAddToLevel;   // the older rules' pool; the kinds of this level
  std::vector<Shared<ObjectData>> specialObjectTemplates;

  Objects leaving;   // threes that don't merge yet
  Objects toSweep;   // boosters that nobody used, after the last three
  RoutineHandle sweeping;
  Ref<Node> _target;
  bool _isOutOfBox = false, _isComplete = false, _isSpawning = false, _mouseState = false;
  int underWay = 0, session = 0;
  bool owesTouch = false;   // to a hint that ended
  double lastTimePlaySoundHint = -1;
  bool _readyToScreenshot = false;
  RoutineHandle _routine;
};
