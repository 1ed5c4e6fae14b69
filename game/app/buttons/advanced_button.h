#pragma once

#include "game/app/buttons/press_feedback.h"

namespace VormelLibs::UIComponent {

// Feedback with a size and a colour of its own, which comes again when the finger slides back onto the held button.
// It is silent: derived buttons have their sounds.
class AdvancedButton : public PressFeedback, public PointerEnterHandler, public PointerExitHandler {
  COMPONENT(AdvancedButton, PressFeedback)

 public:
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerEnter(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;

 protected:
  void OnStart() override;
  void Vibrate() override;
  void Tint(bool pressed) override;
  void Resize(bool pressed) override;

  bool isScalable = false, canTintGraphics = true;
  float initScale = 1, scaleTo = 1;
  Colour tintColor = {0, 0, 0, 0};

 private:
  std::vector<Ref<Graphic>> tints;
  std::vector<Colour> originColors;
  bool pressedDown = false;
};

}   // namespace VormelLibs::UIComponent
