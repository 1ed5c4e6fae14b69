#pragma once

#include "engine/scene/component.h"

// Belongs to the foot of the board: BoardView lifts it where the strip of the banner ad would cover it.
class AboveBanner : public Component {
  COMPONENT(AboveBanner, Component)

 public:
  void Lift(float units);   // above where its template places it

 private:
  float lifted = 0;
};
