/*
 * Runs idle effects on graphics. ShinyEffectLoop, AnimationPlayer and PlusAnimation leave the work
 * to tweens, while FadeInFadeOut and ScrollTexture step a value in each update and turn round at
 * its ends. The first two start on enable and keep their tweens, so that OnDisable can kill them.
 */
#include "game/app/effects/shine_effects.h"

#include "engine/render/material.h"
#include "engine/time/time.h"
#include "engine/ui/canvas.h"
#include "engine/ui/tweens.h"

DESCRIBE(ShinyEffectLoop, FIELDS(speed, delay) INTERFACE)
DESCRIBE(AnimationPlayer, FIELDS(imageLight) INTERFACE)
DESCRIBE(FadeInFadeOut, FIELDS(image, minAlpha, maxAlpha, speed, _canvas) INTERFACE)
DESCRIBE(ScrollTexture, FIELDS(targetImage, scrollSpeedX, limitX, slowDownRange) INTERFACE)
DESCRIBE(PlusAnimation, FIELDS(plusRect, animNumberOffset) INTERFACE)

void ShinyEffectLoop::OnCreate() { _objectName = "ShinyEffectLoopAnimation" + Name() + std::to_string(Id()); }
// Each sweep starts the next one when it completes, so the delay comes before every sweep: with
// speed 3 and delay 3 a round takes 6 s. Killing the current sweep breaks the chain.
void ShinyEffectLoop::Sweep() {
  const Ref<Graphic> graphic = Get<Graphic>();
  sweep = tween::Number(1, 0, speed, [graphic](float place) { graphic->SetShine(place); })
              .Ease(Ease::Linear)
              .Delay(delay)
              .Id(_objectName)
              .Target(this)
              .OnComplete([this] { Sweep(); });
}
void ShinyEffectLoop::OnDisable() {
  sweep.Kill();
  Get<Graphic>()->SetShine(0);
}

void AnimationPlayer::OnEnable() {
  GetNode()->SetLocalAngles({});
  if (imageLight) {
    imageLight->SetAlpha(0);
    glow = tween::Fade(imageLight, 0.39f, 0.3f).Ease(Ease::OutQuad).Delay(0.4f);
  }
  turn = tween::TurnBy(GetNode(), {0, 0, -360}, 8).Ease(Ease::Linear).Loops(-1, LoopKind::Incremental);
}
void AnimationPlayer::OnDisable() {
  turn.Kill();
  glow.Kill();
}

void FadeInFadeOut::OnStart() {
  if (minAlpha > maxAlpha) std::swap(minAlpha, maxAlpha);
  if (!_canvas) _canvas = GetNode()->TryGetAbove<Canvas>();
}
void FadeInFadeOut::OnUpdate() {
  if (!_canvas || !_canvas->IsEnabled()) return;
  // The direction is set by the end reached, not flipped, so alpha can't get stuck beyond an end
  // when a short frame follows a long one.
  if (alpha >= 1) direction = -1;
  if (alpha <= 0) direction = 1;
  alpha += direction * speed * Time::Delta();
  image->SetAlpha(alpha);
}

void ScrollTexture::OnStart() {
  material = targetImage->Material();
  if (material) offset = material->TextureOffset();
}
void ScrollTexture::OnUpdate() {
  if (!material) return;
  const float left = limitX - std::abs(offset.x);
  // Slows down near the limit: with limitX 0.2 and slowDownRange 0.05, an offset of 0.175 leaves
  // 0.025 and gives 0.1 + 0.9 * 0.5 = 0.55. The floor of 0.1 matters, as only a step past the
  // limit turns the motion round.
  const float pace = left >= slowDownRange ? 1 : left < 0 ? 0.1f : 0.1f + 0.9f * std::min(left / slowDownRange, 1.0f);
  offset.x += pace * scrollSpeedX * direction * Time::Delta();
  if (std::abs(offset.x) > limitX) {
    direction = offset.x > 0 ? -1 : 1;
    offset.x = std::clamp(offset.x, -limitX, limitX);
  }
  material->SetTextureOffset(offset);
}

void PlusAnimation::OnStart() {
  // An animNumberOffset of 1 makes each step 0.1 s, so the five steps below take 0.5 s.
  const float step = animNumberOffset * 0.1f;
  Sequence wiggle;
  wiggle.Append(tween::Scale(plusRect, 1.6f, step));
  for (const float angle : {-10.0f, 10.0f, 0.0f}) wiggle.Append(tween::TurnLocal(plusRect, {0, 0, angle}, step));
  wiggle.Append(tween::Scale(plusRect, 1.0f, step));
  wiggle.Play().Delay(2).Loops(-1).Target(plusRect.Get());
}
