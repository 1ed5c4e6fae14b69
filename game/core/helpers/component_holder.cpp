/*
 * Collects the node's components once, and on destruction kills the node's tweens if that
 * collecting took place.
 */
#include "game/core/helpers/component_holder.h"

#include "engine/time/tween.h"

DESCRIBE(ComponentHolder)

void ComponentHolder::Reset() {
  if (didCallReset) return;
  components = GetNode()->Components();
  didCallReset = true;
}

void ComponentHolder::OnDestroy() {
  if (didCallReset) tween::OfAll(GetNode()).Kill();
}
