/*
 * Packs rectangles above a skyline, a row of steps from left to right without gaps: Add asks Fits
 * about each step, takes the lowest place, the leftmost among equals, and raises the skyline
 * there.
 */
#include "engine/render/gpu/packer.h"

#include <algorithm>

namespace gpu {

// The height at which a rectangle lies that starts at a step.
std::optional<int> Packer::Fits(size_t step, int w, int h) const {
  if (skyline[step].x + w > width) return {};
  int y = 0;
  for (int left = w; left > 0; left -= skyline[step++].width) {
    y = std::max(y, skyline[step].y);
    if (y + h > height) return {};
  }
  return y;
}

std::optional<Packer::Place> Packer::Add(int w, int h) {
  std::optional<Place> best;
  size_t at = 0;
  for (size_t i = 0; i < skyline.size(); i++)
    if (const auto y = Fits(i, w, h); y && (!best || *y < best->y)) best = Place{skyline[i].x, *y}, at = i;
  if (!best) return {};

  skyline.insert(skyline.begin() + static_cast<ptrdiff_t>(at), Step{best->x, best->y + h, w});
  for (size_t i = at + 1; i < skyline.size();) {
    // A rectangle 10 wide at 0, over steps 6 and 8 wide, erases the first and cuts the second to
    // 4, now from 10 on.
    const int covered = best->x + w - skyline[i].x;
    if (covered <= 0) break;
    skyline[i].x += covered, skyline[i].width -= covered;
    if (skyline[i].width > 0) break;
    skyline.erase(skyline.begin() + static_cast<ptrdiff_t>(i));
  }
  return best;
}

}   // namespace gpu
