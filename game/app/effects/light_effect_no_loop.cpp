#include "game/app/effects/light_effect_no_loop.h"

#include "engine/time/tween.h"

DESCRIBE(LightEffectNoLoop, FIELDS(randomRange, minSize, maxSize, duration) OPERATIONS(DoAnim) INTERFACE)

void LightEffectNoLoop::OnCreate() {
  restPosition = GetNode()->AnchoredPosition();
  restSize = GetNode()->Size();
}

void LightEffectNoLoop::DoAnim() {
  const Ref<Node> node = GetNode();
  tween::Of(node).Kill();
  SetActive(true);
  node->SetAnchoredPosition(restPosition + LooksRandom().InCircle() * randomRange);
  node->SetSize({});
  const float growing = LooksRandom().Unit() * duration;
  tween::Size(node, restSize * LooksRandom().Range(minSize, maxSize), growing).Unscaled();
  tween::Size(node, {}, duration).Delay(growing).Unscaled().OnComplete([node] { node->SetActive(false); });
}
