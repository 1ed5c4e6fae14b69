#pragma once

#include "engine/scene/node.h"

// What happens to the one finger, or the mouse. The topmost graphic at the point takes a touch; the nearest object upward from there
// with a handler gets the event, and every running component of that object that has the interface hears it:
//
//   class GButton : public Component, public PointerDownHandler, public PointerUpHandler { ... };
struct PointerEvent {
  Vec2 position, pressPosition;   // screen pixels, y up
  Vec2 delta;                     // since the last frame
  Ref<Node> hit;                  // what lies under the finger now; none: the world behind the interface
  Ref<Node> pressed;              // who got the press, until the release
  Ref<Node> dragged;              // who gets the drag
  bool isDragging = false;        // the finger has left the place of the press
  double pressTime = 0;           // unscaled
};

struct PointerDownHandler {
  virtual ~PointerDownHandler() = default;
  virtual void OnPointerDown(const PointerEvent& event) = 0;
};
struct PointerUpHandler {   // wherever the finger is by then
  virtual ~PointerUpHandler() = default;
  virtual void OnPointerUp(const PointerEvent& event) = 0;
};
struct PointerClickHandler {   // released over the pressed object, and no drag began
  virtual ~PointerClickHandler() = default;
  virtual void OnPointerClick(const PointerEvent& event) = 0;
};
struct PointerEnterHandler {   // also heard by all above
  virtual ~PointerEnterHandler() = default;
  virtual void OnPointerEnter(const PointerEvent& event) = 0;
};
struct PointerExitHandler {
  virtual ~PointerExitHandler() = default;
  virtual void OnPointerExit(const PointerEvent& event) = 0;
};

struct PotentialDragHandler {   // pressed where a drag may begin
  virtual ~PotentialDragHandler() = default;
  virtual void OnPotentialDrag(const PointerEvent& event) = 0;
};
struct BeginDragHandler {
  virtual ~BeginDragHandler() = default;
  virtual void OnBeginDrag(const PointerEvent& event) = 0;
};
struct DragHandler {   // who has this one gets all four
  virtual ~DragHandler() = default;
  virtual void OnDrag(const PointerEvent& event) = 0;
};
struct EndDragHandler {
  virtual ~EndDragHandler() = default;
  virtual void OnEndDrag(const PointerEvent& event) = 0;
};

struct SelectHandler {   // it was pressed last
  virtual ~SelectHandler() = default;
  virtual void OnSelect() = 0;
};
struct SelectionKeeper {   // a press here or below leaves the selection as it is
  virtual ~SelectionKeeper() = default;
};
struct DeselectHandler {   // something else was pressed; comes before that one's events
  virtual ~DeselectHandler() = default;
  virtual void OnDeselect() = 0;
};
