#pragma once

#include "engine/ui/graphics/sprite.h"
#include "engine/ui/pointer_events.h"

// Panels side by side, each as wide as the carousel, that snap into place. Its panels are the active children of `content`. Put a Mask
// beside it.
class Carousel : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
  COMPONENT(Carousel, Component)

 public:
  Event<int> onPanelChanged;

  int Count() const { return static_cast<int>(Panels().size()); }
  int Current() const { return current; }
  void GoTo(int index);   // moves there; endless ones take the shorter way
  void ShowAtOnce(int index);
  void Next() { GoTo(current + 1); }
  void Previous() { GoTo(current - 1); }
  void AddPanel(Ref<Node> panel, int index = INT_MAX);   // those behind it move on; what is shown stays
  void RemovePanel(int index);                           // destroys it
  void SetSwipes(bool on) { swipes = on; }               // whether the finger may move it

  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 protected:
  void OnEnable() override;
  void OnLateUpdate() override;

 private:
  std::vector<Ref<Node>> Panels() const;
  int Wrapped(int index, int count) const;
  void ShowDots(int count);
  void FollowToggles();

  // Dots: a row that gets a picture for each panel, or has toggles of its own: the one of the current panel is on, and tapping another
  // one goes there.
  Ref<Node> content, dots;
  Shared<Sprite> dotOn, dotOff;
  bool endless = true;   // the first panel follows the last
  bool swipes = true;
  int current = 0, shownDot = -1;
  float position = 0;   // in panels
  float speed = 0;
  bool isDragged = false;
};
