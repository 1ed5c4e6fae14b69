/*
 * Keeps nodes moving, turning or scaling without end, in two ways. The Fx classes start endless
 * yoyo tweens, and stopping kills these and puts the node back. The Trignometric classes store a
 * start value once and set it plus a sine offset in each update, so rounding errors don't add up.
 */
#include "game/app/effects/motion_loops.h"

#include "engine/time/time.h"
#include "engine/time/tween.h"

DESCRIBE(JumpLoopYFx, FIELDS(mainRect, originPosRect, duration, distance) OPERATIONS(InitAnim, ResetAnim) INTERFACE)
DESCRIBE(MoveLoopXPosFx, FIELDS(mainRect, originRectPos, distance, duration) INTERFACE)
DESCRIBE(RotateLoopByAngleFx, FIELDS(rect, angle, duration) OPERATIONS(InitAnim, ResetAnim) INTERFACE)
DESCRIBE(TrignometricMovement, FIELDS(Distance, MovementFrequency))
DESCRIBE(TrignometricRotation, FIELDS(AngleLimit, RotationFrequency))
DESCRIBE(TrignometricScaling, FIELDS(scaleLimit, scaleFrequency))

Routine TickClock(Ref<Node> needle) {
  needle->SetLocalAngles({});
  while (true) {
    co_await Seconds(1);
    tween::TurnBy(needle, {0, 0, -90}, 0.3f).Ease(Ease::OutBack);
  }
}

// The tweens go first, as a running one would overwrite the position. The place is read from
// origin now, not remembered from when the loop began.
static void PutBack(const Ref<Node>& rect, const Ref<Node>& origin) {
  tween::Of(rect).Kill();
  rect->SetLocalPosition(origin->LocalPosition());
}

void JumpLoopYFx::InitAnim() {
  tween::MoveLocalAlong(mainRect, tween::Axis::Y, originPosRect->LocalPosition().y + distance, duration).Ease(Ease::Linear).Loops(-1, LoopKind::Yoyo);
}
void JumpLoopYFx::ResetAnim() { PutBack(mainRect, originPosRect); }

void MoveLoopXPosFx::OnEnable() {
  // Half the distance in half the time: with distance 10 and duration 1 it moves 5 units in 0.5 s,
  // so there and back takes 1 s.
  tween::MoveLocalAlong(mainRect, tween::Axis::X, originRectPos->LocalPosition().x + distance / 2, duration / 2)
      .Ease(Ease::Linear)
      .Loops(-1, LoopKind::Yoyo);
}
void MoveLoopXPosFx::OnDisable() { PutBack(mainRect, originRectPos); }

void RotateLoopByAngleFx::InitAnim() { tween::TurnBy(rect, {0, 0, angle}, duration).Ease(Ease::InOutQuad).Loops(-1, LoopKind::Yoyo); }
// Rest means angle zero here, whatever angle rect had before InitAnim.
void RotateLoopByAngleFx::ResetAnim() {
  tween::Of(rect).Kill();
  rect->SetLocalAngles({});
}

// Each axis swings on its own, with frequency in radians per unit of time: reach 10 and frequency
// 2 give 10 * sin(1), about 8.4, at time 0.5.
static Vec3 Swing(Vec3 reach, Vec3 frequency, float time) {
  return reach * Vec3(std::sin(frequency.x * time), std::sin(frequency.y * time), std::sin(frequency.z * time));
}

void TrignometricMovement::OnStart() { StartPosition = GetNode()->LocalPosition(); }
void TrignometricMovement::OnUpdate() {
  time += Time::Delta() / 2;
  FinalPosition = StartPosition + Swing(Distance, MovementFrequency, time);
  GetNode()->SetLocalPosition(FinalPosition);
}

void TrignometricRotation::OnStart() {
  StartRotation = GetNode()->LocalAngles();
  isSet = true;
}
void TrignometricRotation::OnUpdate() {
  time += Time::Delta() / 2;
  FinalRotation = StartRotation + Swing(AngleLimit, RotationFrequency, time);
  GetNode()->SetLocalAngles(FinalRotation);
}
void TrignometricRotation::OnDisable() {
  // Without isSet, a disable before OnStart would apply start angles that were never read.
  if (isSet) GetNode()->SetLocalAngles(StartRotation);
}

void TrignometricScaling::OnStart() { startScale = GetNode()->LocalScale(); }
void TrignometricScaling::OnUpdate() {
  // Counted from the scene's load and not from enabling, so objects with equal frequencies swing
  // in step whenever they appear.
  finalScale = startScale + Swing(scaleLimit, scaleFrequency, static_cast<float>(Time::SinceSceneLoad()));
  GetNode()->SetLocalScale(finalScale);
}
