#pragma once

#include "engine/scene/component.h"
#include "game/player/tutorial_item.h"

class Canvas;
class CanvasGroup;
class GameState;
class Graphic;
class GraphicRaycaster;
class Image;
class PanelMessageTutorial;
struct TutorialLook;

// The one overlay of all tutorials: it darkens the screen, leaves a window on its target or lifts it, and points at it with a
// hand. It is made when it is first shown, and destroyed when it hides.
class PanelTutorial : public Component {
  COMPONENT(PanelTutorial, Component)

 public:
  // A tutorial runs, shown or about to be: the level's clock stands still, and IsValidTapObject decides about taps on the board.
  inline static Static<bool> IsRunningTutorial{false};

  static Ref<PanelTutorial> Instance();   // makes it; none when its template is missing
  static Ref<PanelTutorial> Shown();      // none while there is none
  static void Hide();
  static void StopAnimations();
  static bool IsPlayingTutorial();                         // one that stops play, not only the clock
  static bool IsValidTapObject(const Ref<Node>& object);   // whether the board may take this object now

  void Show(Ref<Node> target, TutorialItem item, int sortingOrder = 0);
  void UpdateTarget(Ref<Node> target, TutorialItem item);   // hand and window follow with the next beat
  void PlayAnimationHand();
  void HideHand();
  void HideMessage() {}
  void OnContinueClicked();
  void OnKeyBack();   // while it shows the key is its own: nothing may open or close below it
  TutorialItem CurrentTutorialItem() const { return currentTutorialItem; }
  const Ref<Node>& TargetItem() const { return targetItem; }

 protected:
  void OnCreate() override;
  void OnUpdate() override;
  void OnDestroy() override;

 private:
  void Lift();
  void Lower();   // and gives the touches back
  Vec2 TargetPosition() const;
  Vec2 MessagePosition(const TutorialLook& look) const;
  void Place(float seconds);   // hand, window and message, where the target is now
  void PlayGlow();

  Ref<Image> overlay, hole;
  Ref<Canvas> canvas;
  Ref<Graphic> touchShield;
  Ref<CanvasGroup> canvasGroup, handTutorial;
  Ref<Image> glowPoint;
  Ref<PanelMessageTutorial> panelMessageTutorial;

  Ref<Node> targetItem;
  Ref<Canvas> targetItemCanvas;   // what the overlay put on the target
  Ref<GraphicRaycaster> targetItemInputReceiver;
  Ref<GameState> mutedScreen;   // its buttons are off while the finger belongs to the board
  TutorialItem currentTutorialItem = TutorialItem::None_;
  int level = 0;   // the player's, when it was shown
  bool hasTarget = false;
  bool willDestroy = false;   // it fades: no new beat begins
};
