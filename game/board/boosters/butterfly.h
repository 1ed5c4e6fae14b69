#pragma once

#include "engine/scene/component.h"

// Flies off the board when its triple has met. Its way is one of those that PathManager keeps in the scene.
class Butterfly : public Component {
  COMPONENT(Butterfly, Component)

 public:
  void FlyAway(const Action<>& callback);   // at the end it goes back to its pool

 private:
  bool JustMove = false;   // without flapping
  Ref<Node> particleEffect;
  int pointCount = 15;
};
