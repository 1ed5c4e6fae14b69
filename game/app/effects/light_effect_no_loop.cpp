/*
 * Keeps the resting place and size that sparkles are measured from, and plays a single sparkle on
 * request.
 */
#include "game/app/effects/light_effect_no_loop.h"

#include "engine/time/tween.h"

DESCRIBE(SparkleBase, FIELDS(loopTime, randomRange, minSize, maxSize, duration) INTERFACE)
DESCRIBE(LightEffectNoLoop, OPERATIONS(DoAnim))

void SparkleBase::TakeRest() {
  restPosition = GetNode()->AnchoredPosition();
  restSize = GetNode()->Size();
}
void SparkleBase::HideSize() const { GetNode()->SetSize({}); }

void LightEffectNoLoop::DoAnim() {
  const Ref<Node> node = GetNode();
  // An earlier run must end first, or its OnComplete could switch the node off in the middle of
  // this one.
  tween::Of(node).Kill();
  SetActive(true);
  node->SetAnchoredPosition(restPosition + LooksRandom().InCircle() * randomRange);
  HideSize();
  // The shrinking waits for the growing: with duration 0.7 and a draw of 0.5 it grows for 0.35 s,
  // then shrinks for 0.7 s.
  const float growing = LooksRandom().Unit() * duration;
  tween::Size(node, restSize * LooksRandom().Range(minSize, maxSize), growing).Unscaled();
  tween::Size(node, {}, duration).Delay(growing).Unscaled().OnComplete([node] { node->SetActive(false); });
}
