#pragma once

#include "engine/scene/component.h"

class Canvas;

// Fits a panel into the part of the screen that no notch or system bar covers, also when that changes.
class SafeAreaPanel : public Component {
  COMPONENT(SafeAreaPanel, Component)

 public:
  float GetBottomOffset();   // from the canvas's lower edge to the panel's

 protected:
  void OnStart() override;
  void OnUpdate() override;

  virtual bool KeepsLowerEdge() const { return false; }

 private:
  void Fit();
  const Ref<Canvas>& GetCanvas();

  Ref<Node> m_panel;
  Ref<Canvas> canvas;
  Rect fitted;   // pixels
  bool isInset = false;
};

// The same, but it goes down to the screen's lower edge.
class SafeAreaFromTop : public SafeAreaPanel {
  COMPONENT(SafeAreaFromTop, SafeAreaPanel)

 protected:
  bool KeepsLowerEdge() const override { return true; }
};
