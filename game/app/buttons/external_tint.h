#pragma once

#include "engine/ui/graphics/graphic.h"
#include "game/app/buttons/i_button_behavior.h"

// Darkens one more graphic while a button is held. Templates bind it to the button's onPointerDown and onPointerUp.
class ExternalTint : public Component, public IButtonBehavior {
  COMPONENT(ExternalTint, Component)

 public:
  void OnPointerDown() override;
  void OnPointerUp() override;
  void OnInteractableChanged(bool) override {}

 protected:
  void OnCreate() override;

 private:
  Ref<Graphic> image;   // not set: that of its own node
  Colour tintColor, originalColor;
};
