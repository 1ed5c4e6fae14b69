#pragma once

#include "engine/time/tween.h"

class Image;
class Text;

namespace VormelLibs::UFO {

// How far the row of wins has come: a bar, and "2/3".
class UFOProgress : public Component {
  COMPONENT(UFOProgress, Component)

 public:
  void SetText(int level);
  void SetFillAmount(float value);
  void SetFillAmount(int index);   // the amount of that step
  TweenMaker DoAnimFillAmount(int index, float delay, float duration);
  TweenMaker DoAnimFillAmount(float value, float delay, float duration);
  void ShowStreak(int streak);   // text and bar

 private:
  Ref<Image> _progress;
  Ref<Text> _textProgress;
};

// The saucer bobs up and down between its lights.
class UFOLightUIAnimCtrl : public Component {
  COMPONENT(UFOLightUIAnimCtrl, Component)

 public:
  void StartAnimation();
  void StopAnimation();

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override { StopAnimation(); }

 private:
  Routine Bob();

  bool PlayOnAwake = true;
  Ref<Node> UFOIcon, LightBack, LightFront;
  RoutineHandle bob;
};

}   // namespace VormelLibs::UFO
