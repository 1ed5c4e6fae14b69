/*
 * Moves its node by the difference to the last lift, so repeated calls don't add up.
 */
#include "game/board/above_banner.h"

DESCRIBE(AboveBanner)

void AboveBanner::Lift(float units) {
  const float more = units - std::exchange(lifted, units);
  if (more != 0) GetNode()->SetAnchoredPosition(GetNode()->AnchoredPosition() + Vec2{0, more});
}
