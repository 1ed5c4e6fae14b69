#pragma once

#include "engine/scene/node.h"

// A camera that draws onto the screen, as far as the interface must know it: canvases that stand in the world are touched where they
// are seen. The renderer tells which ones there are; no window is needed.
struct WorldView {
  Ref<Node> camera;
  Mat4 matrix;   // from the world to the screen, -1 to 1
  uint32_t layers = ~0u;

  bool Sees(const Node& node) const { return layers >> node.Layer() & 1; }

  using Source = std::vector<WorldView> (*)();   // in the order of drawing
  static Source SetSource(Source list);          // returns the one before
  static std::vector<WorldView> All();
};
