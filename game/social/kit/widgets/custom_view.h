#pragma once

#include "engine/ui/canvas.h"

// A panel that comes and goes as a whole. Derived ones do it; this knows whether it shows.
class CustomView : public Component {
  COMPONENT(CustomView, Component)

 public:
  virtual void Show() { IsShow = true; }
  virtual void Hide() { IsShow = false; }
  bool IsShow = false;
};

// Shows and hides by its canvas, which is cheaper than switching many objects.
class CustomViewCanvas : public Component {
  COMPONENT(CustomViewCanvas, Component)

 public:
  virtual void Show();
  virtual void Hide();
  bool IsShow = false;

 protected:
  void OnStart() override;
  Ref<Canvas> canvas;   // its own, if none is set
};
