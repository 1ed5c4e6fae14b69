#pragma once

#include "engine/ui/pointer_events.h"

// Turns pointer events into signals, for objects that need no class of their own.
class EventTrigger : public Component, public PointerDownHandler, public PointerUpHandler, public PointerClickHandler {
  COMPONENT(EventTrigger, Component)

 public:
  Event<> onPointerDown, onPointerUp, onPointerClick;

  void OnPointerDown(const PointerEvent&) override { onPointerDown.Raise(); }
  void OnPointerUp(const PointerEvent&) override { onPointerUp.Raise(); }
  void OnPointerClick(const PointerEvent&) override { onPointerClick.Raise(); }
};
