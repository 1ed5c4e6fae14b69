#pragma once

#include "game/app/buttons/press_feedback.h"

// The feedback of the game's buttons, and their interactable flag as features see it: it shows in the colours, and counts only once
// the button has had its first frame.
class GButton : public PressFeedback {
  COMPONENT(GButton, PressFeedback)

 public:
  bool Interactable() { return Button()->Interactable() && _initialized; }
  void SetInteractable(bool isActive);
  void UpdateInteractable() { SetInteractable(Button()->Interactable()); }
  void SetInteractableUntilInitialized(bool isActive);   // as soon as the button can take it; nobody is told

  void InitTintGraphics(bool refresh);   // takes the colours of now as those at rest; with refresh after a button was recoloured
  void DoColorTint(bool animIn);
  void DoScale(bool animIn);
  void SetTint(bool tint);   // at once
  void ResetColor();         // to white

  Event<> onPointerDown, onPointerUp;   // only while isColorTint is on
  Event<bool> onInteractableChanged;

 protected:
  void OnStart() override;
  void PlaySound(bool isActive) override;
  void Tint(bool pressed) override;
  void Resize(bool pressed) override { DoScale(pressed); }

  bool isColorTint = true, isScale = false;
  std::vector<Ref<Graphic>> maskableGraphics;   // none set: all below the button

 private:
  std::vector<Colour> maskableGraphicsOriginColor, maskableGraphicsHoverColor;
  RoutineHandle _waiting;
  bool _initialized = false;
};
