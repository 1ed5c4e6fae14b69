#pragma once

#include "engine/scene/component.h"

// Covers the screen from the app's start until the first screen is ready, also while scenes change.
class CanvasLoading : public Component {
  COMPONENT(CanvasLoading, Component)

 public:
  static Ref<CanvasLoading> Instance();   // none once it is gone
  static void Hide();

 protected:
  void OnCreate() override;

 private:
  inline static Static<Ref<CanvasLoading>> instance;
};
