#pragma once

#include "engine/scene/component.h"

Routine TickClock(Ref<Node> needle);   // of a little clock: it jumps on once a second

// Endless small motions of a rectangle, about the place of another one.
class JumpLoopYFx : public Component {
  COMPONENT(JumpLoopYFx, Component)

 public:
  void InitAnim();
  void ResetAnim();

 private:
  Ref<Node> mainRect, originPosRect;
  float duration = 0.3f, distance = 5;
};

class MoveLoopXPosFx : public Component {
  COMPONENT(MoveLoopXPosFx, Component)

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<Node> mainRect, originRectPos;
  float distance = 0, duration = 1;
};

class RotateLoopByAngleFx : public Component {
  COMPONENT(RotateLoopByAngleFx, Component)

 public:
  void InitAnim();
  void ResetAnim();

 private:
  Ref<Node> rect;
  float angle = 0, duration = 1;   // degrees
};

// Objects that swing by a sine, axis by axis.
class TrignometricMovement : public Component {
  COMPONENT(TrignometricMovement, Component)

 protected:
  void OnStart() override;
  void OnEnable() override { time = 0; }
  void OnUpdate() override;

 private:
  Vec3 Distance, MovementFrequency, StartPosition, FinalPosition;
  float time = 0;   // at half the game's pace
};

class TrignometricRotation : public Component {
  COMPONENT(TrignometricRotation, Component)

 protected:
  void OnStart() override;
  void OnEnable() override { time = 0; }
  void OnUpdate() override;
  void OnDisable() override;

 private:
  Vec3 AngleLimit, RotationFrequency, StartRotation, FinalRotation;
  float time = 0;
  bool isSet = false;
};

class TrignometricScaling : public Component {
  COMPONENT(TrignometricScaling, Component)

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  Vec3 scaleLimit, scaleFrequency, startScale{1, 1, 1}, finalScale;
};
