#pragma once

#include "engine/ui/controls/button.h"

// What a button does under the finger beside its click: its visual sinks like a key or changes its size, its graphics change their
// colour, the hand feels a tap. Kinds of buttons differ in their sounds, colours and sizes.
class PressFeedback : public Component, public PointerDownHandler, public PointerUpHandler {
  COMPONENT(PressFeedback, Component)

 public:
  const Ref<::Button>& Button();   // on the same node

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;

 protected:
  static constexpr float ANIMATION_DURATION = 0.1f;   // of every change of colour and size

  void OnStart() override;
  virtual void PlaySound(bool isActive);   // not active: the press was refused
  virtual void Vibrate();
  virtual void Tint(bool pressed) = 0;
  virtual void Resize(bool pressed) = 0;
  void ShowReleased();

  Ref<Node> graphic;   // what sinks or changes its size
  bool canVibrate = true, canPlaySoundActive = true, canPlaySoundInActive = true;
  bool isShadowLike = true;   // the graphic, which it then needs, sinks by yOffset
  float yOffset = 22;

 private:
  Ref<::Button> _button;
  Vec2 originPos;
};
