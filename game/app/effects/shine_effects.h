#pragma once

#include "engine/time/tween.h"
#include "engine/ui/graphics/image.h"

class Canvas;
class Material;

// A band of light crosses its graphic again and again.
class ShinyEffectLoop : public Component {
  COMPONENT(ShinyEffectLoop, Component)

 protected:
  void OnCreate() override;
  void OnEnable() override { Sweep(); }
  void OnDisable() override;

 private:
  void Sweep();

  float speed = 3, delay = 3;   // seconds: of one sweep, and before it
  std::string _objectName;
  Tween sweep;
};

// Turns slowly, and its light comes up.
class AnimationPlayer : public Component {
  COMPONENT(AnimationPlayer, Component)

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<Image> imageLight;
  Tween turn, glow;
};

// Pulses while its canvas shows.
class FadeInFadeOut : public Component {
  COMPONENT(FadeInFadeOut, Component)

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  Ref<Image> image;
  Ref<Canvas> _canvas;
  float minAlpha = 0, maxAlpha = 1, speed = 1;
  float alpha = 1, direction = 1;
};

// Lets the picture of an image sway, and all others with the same material.
class ScrollTexture : public Component {
  COMPONENT(ScrollTexture, Component)

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  Ref<Graphic> targetImage;
  float scrollSpeedX = 0.1f, limitX = 0.2f, slowDownRange = 0.05f;
  float direction = 1;
  Shared<Material> material;
  Vec2 offset;
};

// A plus sign that wants to be pressed.
class PlusAnimation : public Component {
  COMPONENT(PlusAnimation, Component)

 protected:
  void OnStart() override;

 private:
  Ref<Node> plusRect;
  float animNumberOffset = 1;   // of its steps, in tenths of a second
};
