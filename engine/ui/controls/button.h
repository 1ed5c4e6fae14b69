/*
 * Raises onClick for a pointer click, provided the control is usable then.
 */
#pragma once

#include "engine/ui/controls/control.h"

class Button : public Control, public PointerClickHandler {
  COMPONENT(Button, Control)

 public:
  Event<> onClick;

  void OnPointerClick(const PointerEvent& event) override;
};
