#pragma once

#include "engine/time/tween.h"
#include "game/app/effects/animation_queue_controller.h"

class Text;

// "+3" pops in and flies up. It can change to another number on its way.
class TextFadeInThenFlyUp : public Component {
  COMPONENT(TextFadeInThenFlyUp, Component)

 public:
  void SetTextValue(int value);
  void SetSuddenChangeTextMidway(int newValue);
  void StartAnimation();
  void StopAnimation();
  bool IsAnimating() const { return _animationStatus.IsAnimating; }

 protected:
  void OnStart() override;

 private:
  void End();

  Ref<Text> text;
  Vec2 _orgPos;
  AnimationStatus _animationStatus;
  Tween _sequence;
  int _newValue = 0;
  bool _changeMidway = false;
};

// A wave runs through a row of letters every three seconds.
class TextWaveAnimation : public Component {
  COMPONENT(TextWaveAnimation, Component)

 public:
  void StartAnimation();
  void StopAnimation() { wave.Stop(); }

 protected:
  void OnStart() override;
  void OnDisable() override { StopAnimation(); }

 private:
  Routine Wave();

  std::vector<Ref<Node>> elements;
  std::vector<Vec3> originPositions;
  float animDuration = 0.2f, animDistance = 0.1f;   // the latter: from one letter to the next, in seconds
  RoutineHandle wave;
};
