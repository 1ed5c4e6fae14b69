#pragma once

#include "engine/time/tween.h"

// Shakes a red dot now and then.
class NotificationDotAnim : public Component {
  COMPONENT(NotificationDotAnim, Component)

 public:
  void KillTween() { RedDotThemeSequence.Kill(); }

 protected:
  void OnEnable() override;
  void OnDisable() override { KillTween(); }
  void Wiggle(const Ref<Node>& dot, float delay);

  Ref<Node> rectTransform;
  Tween RedDotThemeSequence;
};

// The same, for a dot that may be hidden when this shows.
class NotiAutoRotate : public NotificationDotAnim {
  COMPONENT(NotiAutoRotate, NotificationDotAnim)

 public:
  void StopAnimation() { KillTween(); }

 protected:
  void OnEnable() override;

 private:
  Ref<Node> RtRedDot;
};
