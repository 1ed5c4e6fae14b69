/*
 * Keeps the screen's size, density and insets as plain values, from which the safe area and the
 * interface unit are worked out at each call.
 */
#include "engine/device/screen.h"

namespace {

int width = 1080, height = 1920;
float density = 420;
struct {
  float left = 0, top = 0, right = 0, bottom = 0;
} insets;

}   // namespace

int Screen::Width() { return width; }
int Screen::Height() { return height; }
float Screen::Density() { return density; }
Rect Screen::SafeArea() {
  return {insets.left, insets.bottom, static_cast<float>(width) - insets.left - insets.right,
          static_cast<float>(height) - insets.top - insets.bottom};
}
// The tighter side decides: 1080 x 2400 gives min(1, 1.25) = 1, so a canvas is 2400 units high.
float Screen::Unit() { return std::min(static_cast<float>(width) / 1080, static_cast<float>(height) / 1920); }

void Screen::Set(int newWidth, int newHeight, float newDensity) {
  // At least one pixel each way keeps Unit above 0.
  width = std::max(newWidth, 1), height = std::max(newHeight, 1);
  density = newDensity > 0 ? newDensity : 160;
}

void Screen::SetInsets(float left, float top, float right, float bottom) { insets = {left, top, right, bottom}; }
