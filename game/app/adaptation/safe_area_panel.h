#pragma once

#include "engine/scene/component.h"

class Canvas;

// Fits a panel into the part of the screen that no notch or system bar covers; once, when it first shows.
class SafeAreaPanel : public Component {
  COMPONENT(SafeAreaPanel, Component)

 public:
  float GetBottomOffset();   // from the canvas's lower edge to the panel's

 protected:
  void OnStart() override;

 private:
  const Ref<Canvas>& GetCanvas();

  Ref<Node> m_panel;
  Ref<Canvas> canvas;
};
