/*
 * Gives the screen's shape as a factor: 1080 by 2400 is 0.45, and 0.45 / 0.5625 gives 0.8. Zero
 * marks a factor not yet taken.
 */
#include "game/core/constant.h"

#include "engine/device/screen.h"

float Constant::RatioScale() {
  static Static<float> scale{0.0f};
  if (scale == 0) scale = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height()) / 0.5625f;
  return scale;
}
