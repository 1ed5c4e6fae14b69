/*
 * Makes a node sparkle at intervals. OnStart stores the resting state and hides the node; OnUpdate
 * then counts unscaled time, but only while the effect is seen, and starts a Sparkle each time
 * loopTime is reached. Each Sparkle picks a random spot around the resting place and a random
 * peak, then lets a two-way tween grow and shrink the node. The variant in the namespace tweens
 * scale instead of size.
 */
#include "game/app/effects/light_effect.h"

#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "engine/ui/canvas.h"

DESCRIBE(LightEffect, FIELDS(_canvas, _parent))
namespace VormelLibs {
DESCRIBE(LightEffect)
}

void LightEffect::OnStart() {
  // Must come before Rest, which in the base class zeroes the very size that is stored here.
  TakeRest();
  Rest();
  loopTime = LooksRandom().Range(loopTime, 1.5f * loopTime);   // not all at once
  counter = LooksRandom().Range(0.0f, loopTime);
}

bool LightEffect::IsSeen() const { return (_canvas || _parent) && (!_canvas || _canvas->IsEnabled()) && (!_parent || _parent->IsActive()); }

void LightEffect::OnUpdate() {
  if (!IsSeen() || (counter += Time::UnscaledDelta()) < loopTime) return;
  counter = 0;
  tween::Of(GetNode()).Kill();
  Sparkle();
}

void LightEffect::Sparkle() {
  const Ref<Node> node = GetNode();
  node->SetAnchoredPosition(restPosition + LooksRandom().InCircle() * randomRange);
  HideSize();
  tween::Size(node, restSize * LooksRandom().Range(minSize, maxSize), duration).Unscaled().Loops(2, LoopKind::Yoyo);
}

void VormelLibs::LightEffect::Sparkle() {
  const Ref<Node> node = GetNode();
  node->SetAnchoredPosition(restPosition + Vec2{LooksRandom().Unit(), LooksRandom().Unit()} * randomRange);
  node->SetLocalScale({});
  tween::Scale(node, LooksRandom().Range(minSize, maxSize), duration).Unscaled().Loops(2, LoopKind::Yoyo);
}
