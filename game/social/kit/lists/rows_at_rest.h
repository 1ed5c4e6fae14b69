#pragma once

#include "engine/scene/component.h"

// While a list rests, a part of its rows swings now and then, from the top down.
class RowsAtRest : public Component {
  COMPONENT(RowsAtRest, Component)

 protected:
  void OnEnable() override { StartRoutine(Play()); }

 private:
  Routine Play();

  std::string part;    // its path in a row
  Vec3 grows, turns;   // by how much
  float every = 6;     // seconds
};
