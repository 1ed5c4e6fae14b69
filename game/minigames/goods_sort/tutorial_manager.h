#pragma once

#include "engine/physics/physics.h"
#include "game/minigames/goods_sort/shelf_cell.h"

class Camera;
class Canvas;
class CanvasGroup;
class Image;

namespace MiniGames::M02GS {

// The first shelf explains itself: carry one thing, turn the shelf, and mind the clock. Only the two boxes that matter are lit at first.
class TutorialManager : public Component {
  COMPONENT(TutorialManager, Component)

 public:
  bool IsTutorial() const { return isTutorial; }
  void StartTutorial();
  void InitTutorialData(const Ref<ShelfCell>& startCell, const Ref<ShelfCell>& endCell, const Ref<Node>& item, int sortingOrder);
  int CurrentStep() const { return currentStep; }
  bool IsStepShown() const { return isDoneCurrentStep; }

 protected:
  void OnCreate() override { isTutorial = true; }
  void OnUpdate() override;

 private:
  Routine ActiveStepPanel(int step, float waitTime);
  Routine FadeOutStep1(Ref<ShelfCell> cell);
  void FadeOutStep2();
  void EndTutorial();

  void Press();
  void Release();
  Ref<Node> Raycast(bool wantsCell) const;   // among what is lit
  Ref<Node> RaycastItem() const { return Raycast(false); }
  Ref<Node> RaycastCell() const { return Raycast(true); }
  bool CheckDroppingInCorrectPos(const Ref<ShelfCell>& cell) const { return cell && cell != start; }
  static void Highlight(const Ref<ShelfCell>& cell);
  static void PutBackOnGameLayers(const Ref<ShelfCell>& cell);

  void CreateMovingHandGesture();
  void RecursiveDoMove();
  void RecursiveDoMoveRect();
  Ref<CanvasGroup> Panel(int step) const;

  // ---------------------------------------------------------------- set in the template
  Ref<Node> handGesture;   // a pattern
  std::vector<Ref<Node>> stepPanelArray;
  Ref<Canvas> goalAndAlarmSection;
  Ref<Camera> mainCamera, secondCamera;   // the second one sees only what is lit
  Ref<Node> overlayLight, topBarUI;
  Ref<Canvas> transparentLayer;
  Ref<Image> transparentLayerInStep1;
  Ref<Node> onlooker;   // stands where the messages do

  int currentStep = 1;
  bool isDoneCurrentStep = true, isTutorial = false, isDragging = false, isEnding = false;
  Vec3 startPosition, endPosition, originalPos;   // the first two on the screen, where the middle of the thing is
  Vec2 clickedMousePos;
  Ref<Node> tutorialItem, movingHand;
  Ref<ShelfCell> start;
};

}   // namespace MiniGames::M02GS
