/*
 * Draws the streak as text and a filled bar, and animates a saucer icon with its lights.
 * UFOProgress changes at once through ShowStreak or gradually through DoAnimFillAmount, which
 * returns the tween so that the caller can add a follow-up, such as setting the text at the end.
 * UFOLightUIAnimCtrl combines a routine for the bobbing with endless tweens for the lights.
 */
#include "game/meta/win_streak/ufo_progress.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/meta/win_streak/ufo_data.h"

namespace VormelLibs::UFO {

DESCRIBE(UFOProgress, FIELDS(_progress, _textProgress) INTERFACE)
DESCRIBE(UFOLightUIAnimCtrl, FIELDS(PlayOnAwake, UFOIcon, LightBack, LightFront) INTERFACE)

static constexpr std::array<float, 4> _progressValues{0, 0.333f, 0.666f, 1};

void UFOProgress::SetText(int level) {
  if (_textProgress) _textProgress->SetText(Format("{0}/3", std::min(level, 3)));
}
void UFOProgress::SetFillAmount(float value) { _progress->SetFillAmount(value); }
// The argument's type decides the meaning: the int 1 is a step and fills 0.333, while 1.0f fills
// the whole bar. Steps outside 0 to 3 make at() throw; ShowStreak clamps first.
void UFOProgress::SetFillAmount(int index) {
  const float value = _progressValues.at(static_cast<size_t>(index));
  SetFillAmount(value);
  Log::Info("SetFillAmount: " + ToText(value));
}
TweenMaker UFOProgress::DoAnimFillAmount(int index, float delay, float duration) {
  return DoAnimFillAmount(_progressValues.at(static_cast<size_t>(index)), delay, duration);
}
TweenMaker UFOProgress::DoAnimFillAmount(float value, float delay, float duration) {
  // An older fill tween would otherwise keep writing to the same bar.
  tween::Of(_progress).Kill();
  return tween::Fill(_progress, value, duration).Delay(delay);
}
void UFOProgress::ShowStreak(int streak) {
  SetText(streak);
  SetFillAmount(std::clamp(streak, 0, 3));
}

void UFOLightUIAnimCtrl::OnEnable() {
  if (PlayOnAwake) StartAnimation();
}
void UFOLightUIAnimCtrl::OnDisable() {
  if (PlayOnAwake) StopAnimation();
}

void UFOLightUIAnimCtrl::StartAnimation() {
  // Stopping first keeps a repeated start from stacking routines and tweens.
  StopAnimation();
  if (!IsRunning()) return;
  const Vec3 place = UFOIcon->LocalPosition();
  UFOIcon->SetLocalPosition({GetNode()->LocalPosition().x, 0, place.z});
  bob = StartRoutine(Bob());
  if (LightBack) tween::TurnBy(LightBack, {0, 0, -360}, 12).Ease(Ease::Linear).Loops(-1, LoopKind::Incremental);
  if (LightFront) tween::PunchScale(LightFront, Vec3::All(-0.2f), 12, 1, 0).Loops(-1);
}

// One round takes 3.2 seconds, six moves of 0.5 and a rest of 0.2, and repeats until the routine
// is stopped.
Routine UFOLightUIAnimCtrl::Bob() {
  for (;;) {
    for (const float height : {-15.0f, 15.0f, -10.0f, 8.0f, -4.0f, 0.0f})
      co_await tween::MoveLocalAlong(UFOIcon, tween::Axis::Y, height, 0.5f).Ease(Ease::InOutSine);
    co_await Seconds(0.2);
  }
}

void UFOLightUIAnimCtrl::StopAnimation() {
  // The routine goes first, as it would otherwise start the next move on the icon.
  bob.Stop();
  for (const Ref<Node>& part : {UFOIcon, LightBack, LightFront})
    if (part) tween::Of(part).Kill();
}

}   // namespace VormelLibs::UFO
