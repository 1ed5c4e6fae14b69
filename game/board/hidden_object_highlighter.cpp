/*
 * Swings the node's Highlight between 0 and 0.4 while enabled; without a Highlight nothing
 * happens.
 */
#include "game/board/hidden_object_highlighter.h"

#include "engine/render/highlight.h"

DESCRIBE(HiddenObjectHighlighter)

void HiddenObjectHighlighter::OnEnable() {
  const Ref<Highlight> light = TryGet<Highlight>();
  if (glow || !light) return;
  light->SetGlow(0);
  glow = tween::Glow(light, 0.4f, 1).Ease(Ease::InOutQuad).Loops(-1, LoopKind::Yoyo);
}
