#pragma once

#include "engine/ui/graphics/graphic.h"
#include "engine/ui/graphics/sprite.h"
#include "engine/ui/pointer_events.h"

// What the player can use: buttons, switches, sliders, fields. `interactable` and the enabled flag are two things: down and up also
// reach a control that is not interactable, a disabled one hears nothing.
class Control : public Component, public PointerDownHandler, public PointerUpHandler {
  COMPONENT(Control, Component)

 public:
  bool Interactable() const { return interactable; }   // its own flag
  void SetInteractable(bool on);
  bool IsUsable() const;   // running, interactable, and so are all groups above
  bool IsPressed() const { return pressed; }

  Ref<Graphic> TargetGraphic() const;   // the one that shows its state: as set, else its own node's
  void SetPressedSprite(Shared<Sprite> sprite) { pressedSprite = std::move(sprite); }
  void ShowState();   // after its colours or sprites were changed

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

  bool interactable = true;
  Ref<Graphic> targetGraphic;
  Shared<Sprite> pressedSprite, disabledSprite;
  ::Colour normalColour, pressedColour, disabledColour;
  float pressedScale = 1;   // the node's, while it is held

 private:
  void ShowContentGrey(bool on);

  bool pressed = false, contentIsGrey = false;
  Vec3 restScale = {1, 1, 1};
};
