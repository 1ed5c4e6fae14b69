/*
 * Builds one endless swing from five turns and a pause, and keeps its handle so that disabling or
 * restarting can end it.
 */
#include "game/app/notices/notification_dot_anim.h"

DESCRIBE(NotificationDotAnim, FIELDS(rectTransform) INTERFACE)
DESCRIBE(NotiAutoRotate, FIELDS(RtRedDot))

void NotificationDotAnim::OnEnable() { Wiggle(rectTransform ? rectTransform : GetNode(), 0); }

void NotiAutoRotate::OnEnable() {
  if (RtRedDot && RtRedDot->IsActive()) Wiggle(RtRedDot, 1.2f);
}

void NotificationDotAnim::Wiggle(const Ref<Node>& dot, float delay) {
  KillTween();
  dot->SetLocalScale({1, 1, 1});
  dot->SetLocalAngles({});
  Sequence swing;
  // The first turn starts from rest and takes half as long; a round lasts 0.0875 + 4 × 0.175 + 1 =
  // 1.7875 s.
  float seconds = 0.0875f;
  for (const float angle : {-28.0f, 28.0f, -24.0f, 15.0f, 0.0f}) {
    swing.Append(tween::TurnLocal(dot, {0, 0, angle}, seconds).Ease(Ease::InOutSine));
    seconds = 0.175f;
  }
  swing.Pause(1);
  RedDotThemeSequence = swing.Play().Delay(delay).Loops(-1).Target(dot.Get());
}
