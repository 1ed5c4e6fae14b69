#pragma once

#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"

// The root of a film in assets/Ads/Films. After five seconds it may be closed, and counts as watched.
class AdFilmScreen : public Component {
  COMPONENT(AdFilmScreen, Component)

 public:
  void OnCloseClicked();
  void OnGetClicked() { Clicked.Raise(); }   // leads nowhere
  Signal<> Watched, Clicked, Closed;

 protected:
  void OnUpdate() override;

 private:
  Ref<Node> closeButton;
  float watched = 0;
  bool isOver = false, isClosed = false;
};

// The root of all strips. A tap anywhere on one is a click.
class AdStripView : public Component, public PointerClickHandler {
  COMPONENT(AdStripView, Component)

 public:
  void OnPointerClick(const PointerEvent&) override { Clicked.Raise(); }
  Signal<> Clicked;
};
