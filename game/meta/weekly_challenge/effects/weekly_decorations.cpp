/*
 * Moves clouds, lights, clocks and stars with tweens, routines and particles. Some run from the
 * moment they are enabled or started; ClockAnimation and RotateYoYo instead listen to
 * StateWeeklyChallenge and play between its enter and exit signals. DynamicAnimation builds one
 * sequence from a list of steps held as data. Endless motions are tied to their node, or kept in a
 * handle, so that they can be stopped later.
 */
#include "game/meta/weekly_challenge/effects/weekly_decorations.h"

#include "engine/ui/tweens.h"
#include "game/app/effects/motion_loops.h"
#include "game/meta/weekly_challenge/popups/state_weekly_challenge.h"

DESCRIBE(CloudMovement, FIELDS(movementRange, movementSpeed, rotateAngle, customAngle, enableRotate, enableMovement))
DESCRIBE(FlashingLight, INTERFACE)
DESCRIBE(BouncingObject, FIELDS(_sizeA, _sizeB, _timeA, _timeB) INTERFACE)
DESCRIBE(ClockAnimation, FIELDS(transformNeedle, clock))
DESCRIBE(RotateYoYo)
DESCRIBE(TwinkleStars, FIELDS(effect) OPERATIONS(ChangeToTarget, EndTwinkling, Stop, Pause, Resume) INTERFACE)
DESCRIBE(DynamicAnimation::AnimationData, FIELDS(AnimationType, Duration, Value, LoopCount, LoopType, Ease, IsDelay, DelayDuration))
DESCRIBE(DynamicAnimation, FIELDS(animations))

static float Between(float low, float high) { return GameRandom().Range(low, high); }

// ---------------------------------------------------------------- always

void CloudMovement::OnCreate() {
  if (enableMovement) startPosition = GetNode()->Position();
  if (enableRotate) startRotation = GetNode()->Turn();
}
void CloudMovement::OnEnable() {
  const Ref<Node> node = GetNode();
  if (enableMovement)
    tween::Move(node, {Between(-movementRange, movementRange), Between(-movementRange, movementRange), 0}, movementSpeed)
        .Relative()
        .Ease(Ease::InOutQuad)
        .Loops(-1, LoopKind::Yoyo);
  if (!enableRotate) return;
  // The tween turns by an amount, not to an angle, and a disabled one stops partway. Without this
  // reset the leftover turn would add up each time the cloud is enabled.
  node->SetTurn(startRotation);
  // With the default rotateAngle of 30 the random angle lies between -15 and 45, as the 15 is
  // added after the draw. A customAngle of 0 or more is taken as it is.
  const float angle = customAngle >= 0 ? customAngle : Between(-rotateAngle, rotateAngle) + 15;
  tween::TurnBy(node, {0, 0, angle}, movementSpeed).Ease(Ease::InOutQuad).Loops(-1, LoopKind::Yoyo);
}

void FlashingLight::Flash(int stage) {
  constexpr std::array kPasses = {0.5f, 1.0f, 0.2f};
  // Stages count up without end and wrap around the three speeds: stage 4 gives 4 % 3 = 1, so
  // passes of 1 second.
  const auto at = static_cast<size_t>(stage) % kPasses.size();
  // Doubling makes the number of passes even, so the last one brings the light back to the alpha
  // it began with, and the next row starts from there.
  tween::Fade(Get<Graphic>(), 0, kPasses[at]).Ease(Ease::InOutQuad).Loops(2 * GameRandom().Range(3, 7), LoopKind::Yoyo).OnComplete([this, stage] {
    Flash(stage + 1);
  });
}
// Killing the fade also breaks the chain, since the next row is started from its completion.
void FlashingLight::OnDisable() { tween::Of(Get<Graphic>()).Kill(); }

void BouncingObject::OnStart() { tween::Scale(this, Between(_sizeA, _sizeB), Between(_timeA, _timeB)).Loops(-1, LoopKind::Yoyo); }

// ---------------------------------------------------------------- while the ladder shows

void ClockAnimation::OnStart() {
  StateWeeklyChallenge::OnStateEnter->Add(this, &ClockAnimation::PlayAnimationNeedle);
  StateWeeklyChallenge::OnStateExit->Add(this, &ClockAnimation::StopAnimationNeedle);
}
void ClockAnimation::PlayAnimationNeedle() {
  // Entering twice must not leave two routines turning the same needle, of which the handle could
  // stop just one.
  StopAnimationNeedle();
  if (clock && clock->ActiveSelf()) needle = StartRoutine(TickClock(transformNeedle));
}

void RotateYoYo::OnStart() {
  StateWeeklyChallenge::OnStateEnter->Add(this, &RotateYoYo::PlayAnimation);
  StateWeeklyChallenge::OnStateExit->Add(this, &RotateYoYo::StopAnimation);
}
void RotateYoYo::PlayAnimation() {
  if (!IsActive()) return;
  StopAnimation();
  const Ref<Node> node = GetNode();
  // A swing that was stopped leaves the node at some angle, so it is put upright before the new
  // one is built.
  node->SetLocalScale({1, 1, 1});
  node->SetLocalAngles({});
  Sequence swing;
  // The first swing goes from the middle to one side, half the way of the next one from -28 to 28,
  // and so gets half its time. One round lasts 0.125 + 7 * 0.25 + 1 = 2.875 seconds with the
  // pause.
  swing.Append(tween::TurnLocal(node, {0, 0, -28}, 0.125f).Ease(Ease::InOutSine));
  for (const float angle : {28.0f, -24.0f, 20.0f, -15.0f, 10.0f, -5.0f, 0.0f})
    swing.Append(tween::TurnLocal(node, {0, 0, angle}, 0.25f).Ease(Ease::InOutSine));
  swing.Pause(1);
  labelSequence = swing.Play().Delay(0.5f).Loops(-1).Target(node.Get());
}

// ---------------------------------------------------------------- stars, and what data describes

void TwinkleStars::OnCreate() {
  const Ref<Node> stars = effect ? Clone(effect, GetNode()) : nullptr;
  // Without stars particles stays null, which EndTwinkling, Pause and Resume check for.
  if (!stars) return Log::Error("missing effect");
  stars->SetActive(true);
  stars->SetLocalScale({1, 1, 1});
  stars->SetLocalPosition({});
  particles = stars->Get<Particles>();
  particles->Clear();
  particles->Play();
}
void TwinkleStars::ChangeToTarget() { particles->GetNode()->SetPosition(GetNode()->Parent()->Position()); }
void TwinkleStars::EndTwinkling() {
  if (!particles) return;
  particles->Stop();
  if (particles->IsActive()) Destroy(particles->GetNode());
}
void TwinkleStars::Pause() {
  if (particles) particles->Pause();
}
void TwinkleStars::Resume() {
  if (particles) particles->Play();
}

void DynamicAnimation::OnStart() {
  // A sequence that exists already is kept, not built a second time.
  if (sequence) return;
  const Ref<Node> node = GetNode();
  Sequence all;
  for (const AnimationData& step : animations) {
    if (step.IsDelay) {
      // A pause takes its length from Duration; DelayDuration belongs to the steps that move
      // something.
      all.Pause(step.Duration);
      continue;
    }
    // Numbers missing from the list count as 0, so a Value of just 5 becomes (5, 0, 0).
    const auto number = [&](int i) { return i < step.Value.Count() ? step.Value[i] : 0; };
    const Vec3 to{number(0), number(1), number(2)};
    const auto add = [&](TweenMaker&& tween) {
      all.Append(std::move(tween).Ease(step.Ease).Loops(step.LoopCount, step.LoopType).Delay(step.DelayDuration));
    };
    switch (step.AnimationType) {
      case 1: add(tween::Move(node, to, step.Duration)); break;
      case 2: add(tween::MoveLocal(node, to, step.Duration)); break;
      case 3: add(tween::Turn(node, to, step.Duration)); break;
      // The data names an angle to reach, but TurnBy wants a difference. It is taken here, while
      // the sequence is built: a node at 30 with a target of 90 turns by 60.
      case 4: add(tween::TurnBy(node, to - node->LocalAngles(), step.Duration)); break;
      case 5: add(tween::Scale(node, to, step.Duration)); break;
      default: break;
    }
  }
  sequence = all.Play().Target(node.Get());
}
