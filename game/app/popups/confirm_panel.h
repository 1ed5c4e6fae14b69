#pragma once

#include "game/core/singletons.h"

class Canvas;

namespace VormelLibs {

// Asks whether a subscription shall be restored, at most twice until the next one is bought.
class ConfirmPanel : public SceneSingleton<ConfirmPanel> {
  COMPONENT(ConfirmPanel, Component)

 public:
  void Show();
  static bool CanvasEnabled() { return _canvasEnabled; }
  static void SetCanvasEnabled(bool on);

  void OKClicked();
  void CancelClick();

  static bool CanShowConfirmPanel();
  static void OnClickOnConfirmPanelNo();
  static void ResetCountNo();

 protected:
  void OnCreate() override;

 private:
  inline static Static<bool> _canvasEnabled{false};
  Ref<Canvas> _canvas;
  bool isShowed = false;
};

}   // namespace VormelLibs
