#pragma once

#include "engine/scene/component.h"

// Bobs up and down, each of its kind in its own measure.
class FloatingObject : public Component {
  COMPONENT(FloatingObject, Component)

 public:
  void StartFloat() { StartRoutine(Float()); }

 protected:
  void OnCreate() override { _orgPos = GetNode()->AnchoredPosition(); }
  void OnStart() override { StartFloat(); }

 private:
  Routine Float();

  bool _randomDirection = false;
  float _distanceA = 0.05f, _distanceB = 0.1f;   // how far: parts of its height
  float _speedA = 0.01f, _speedB = 0.02f;        // parts of the way in a frame
  float _realDistanceMove = 0;
  Vec2 _orgPos;
};
