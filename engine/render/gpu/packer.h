#pragma once

#include <optional>
#include <vector>

namespace gpu {

// Finds places for rectangles on a page of a fixed size, low ones first. Places are never given back one by one.
class Packer {
 public:
  struct Place {
    int x, y;
  };

  Packer(int width, int height) : width(width), height(height), skyline{{0, 0, width}} {}

  [[nodiscard]] std::optional<Place> Add(int w, int h);   // none when the page is too full

 private:
  struct Step {   // what lies under the skyline is taken
    int x, y, width;
  };
  std::optional<int> Fits(size_t step, int w, int h) const;

  int width, height;
  std::vector<Step> skyline;
};

}   // namespace gpu
