#pragma once

#include "engine/render/particles.h"
#include "engine/time/tween.h"

class Image;

// Small motions that decorate the weekly challenge. Each starts by itself.

// Drifts and turns a little, and back.
class CloudMovement : public Component {
  COMPONENT(CloudMovement, Component)

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override { tween::Of(GetNode()).Kill(); }

 private:
  float movementRange = 2, movementSpeed = 3;   // the speed is how long one sway takes
  float rotateAngle = 30, customAngle = -30;    // below 0: an angle at random
  bool enableRotate = false, enableMovement = true;
  Vec3 startPosition;
  Quat startRotation;
};

// Flickers in slow, slower and quick rows.
class FlashingLight : public Component {
  COMPONENT(FlashingLight, Component)

 protected:
  void OnStart() override { Flash(0); }
  void OnDisable() override;

 private:
  void Flash(int stage);
};

class BouncingObject : public Component {
  COMPONENT(BouncingObject, Component)

 protected:
  void OnStart() override;

 private:
  float _sizeA = 0.9f, _sizeB = 1.1f, _timeA = 0.6f, _timeB = 1;
};

// The next two move while the ladder's popup is open.
class ClockAnimation : public Component {
  COMPONENT(ClockAnimation, Component)

 public:
  void PlayAnimationNeedle();
  void StopAnimationNeedle() { needle.Stop(); }
  bool IsNeedleRunning() const { return needle.Running(); }

 protected:
  void OnStart() override;
  void OnDisable() override { StopAnimationNeedle(); }

 private:
  Ref<Node> transformNeedle, clock;
  RoutineHandle needle;
};

class RotateYoYo : public Component {
  COMPONENT(RotateYoYo, Component)

 public:
  void PlayAnimation();
  void StopAnimation() { labelSequence.Kill(); }

 protected:
  void OnStart() override;

 private:
  Tween labelSequence;
};

// Brings stars of its own.
class TwinkleStars : public Component {
  COMPONENT(TwinkleStars, Component)

 public:
  void ChangeToTarget();   // to where its parent is
  void EndTwinkling();
  void Stop() { EndTwinkling(); }
  void Pause();
  void Resume();

 protected:
  void OnCreate() override;

 private:
  Ref<Node> effect;
  Ref<Particles> particles;
};

// Tweens that data describes, one after another.
class DynamicAnimation : public Component {
  COMPONENT(DynamicAnimation, Component)

 public:
  struct AnimationData {
    int AnimationType = 0;   // 1 move, 2 local move, 3 rotate, 4 local rotate, 5 scale
    float Duration = 0;
    List<float> Value;
    int LoopCount = 1;   // -1: endless
    LoopKind LoopType = LoopKind::Restart;
    ::Ease Ease = ::Ease::OutQuad;
    bool IsDelay = false;   // a pause, and nothing else
    float DelayDuration = 0;
    RECORD(AnimationData)
  };

 protected:
  void OnStart() override;

 private:
  List<AnimationData> animations;
  Tween sequence;
};
