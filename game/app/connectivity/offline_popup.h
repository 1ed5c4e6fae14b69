#pragma once

#include "engine/scene/component.h"

class Canvas;
class Image;

namespace Module::OfflineUI {

// Covers the whole game while the device is offline. It is no popup of the navigator's: it comes and goes by itself.
class OfflinePopup : public Component {
  COMPONENT(OfflinePopup, Component)

 public:
  void Show();
  void Hide();   // while it closes it still counts as shown
  void SetActivePanel(bool on);

  // The waiting dots: one lights up after the other.
  void SetUpAnimationLoading();
  void StartAnimationLoading();
  void StopAnimationLoading();

 protected:
  void OnCreate() override;

 private:
  void FadeAll(float from, float to);
  Routine AnimateLoading();

  Ref<Node> panel;
  Ref<Canvas> canvas;
  std::vector<Ref<Image>> images;
  bool isShowing = false;
  RoutineHandle _routineAnimationLoading;
};

}   // namespace Module::OfflineUI
