/*
 * Switches a shadow off while the button on the same node is held and on again when it is let go.
 */
#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/shadow.h"

// A held button lies on the ground: it has no shadow.
class GButtonRealShadowHelper : public Component, public PointerDownHandler, public PointerUpHandler {
  COMPONENT(GButtonRealShadowHelper, Component)

 public:
  void OnPointerDown(const PointerEvent&) override { Show(false); }
  void OnPointerUp(const PointerEvent&) override { Show(true); }

 protected:
  void OnStart() override { _button = Get<Button>(); }

 private:
  void Show(bool on) {
    // A button that can't be used gives no feedback, so its shadow stays as it is.
    if (_button->Interactable()) shadow->SetEnabled(on);
  }

  Ref<Shadow> shadow;
  Ref<Button> _button;
};
