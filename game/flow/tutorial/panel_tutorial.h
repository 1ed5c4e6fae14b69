#pragma once

#include "engine/scene/component.h"
#include "game/player/tutorial_item.h"

class Canvas;
class CanvasGroup;
class ComponentHolder;
class Graphic;
class GraphicRaycaster;
class Image;
class PanelMessageTutorial;

// The one overlay of all tutorials: it darkens the screen, leaves a hole around
// its target or lifts it, and points at it with a hand. It is made when it is
// first shown, and destroyed when it hides.
class PanelTutorial : public Component {
  COMPONENT(PanelTutorial, Component)

 public:
  // A tutorial runs, shown or about to be: the level's clock stands still, and
  // IsValidTapObject decides about taps on the board.
  inline static Static<bool> IsRunningTutorial{false};

  static Ref<PanelTutorial> Instance();   // makes it; none when its template is missing
  static Ref<PanelTutorial> Shown();      // none while there is none
  static void Hide();
  static void StopAnimations();
  static bool IsPlayingTutorial();                         // one that stops play, not only the clock
  static bool IsValidTapObject(const Ref<Node>& object);   // whether the board may take this object now

  void Show(Ref<Node> target, TutorialItem item, int sortingOrder = 0);
  void UpdateTarget(Ref<Node> target,
                    TutorialItem item);   // points at another one from the next beat on
  void PlayAnimationHand();
  void HideHand();
  void HideMessage() {}
  void OnContinueClicked();
  TutorialItem CurrentTutorialItem() const { return currentTutorialItem; }
  const Ref<Node>& TargetItem() const { return targetItem; }

 private:
  Ref<Node> objectTransform;
  Ref<Image> overlay;
  Ref<ComponentHolder> hole;
  Ref<Canvas> canvas;
  Ref<Graphic> touchShield;
  Ref<CanvasGroup> canvasGroup;
  Ref<Node> targetItem;
  Ref<Canvas> targetItemCanvas;
  Ref<GraphicRaycaster> targetItemInputReceiver;
  Ref<ComponentHolder> handTutorial, glowPoint;
  Ref<PanelMessageTutorial> panelMessageTutorial;
  TutorialItem currentTutorialItem = TutorialItem::None_;
};
