#pragma once

#include <string>

#include "tools/models/mesher.h"

namespace clay {

struct Picture {
  int width = 0, height = 0;
  std::vector<uint8_t> pixels;   // red, green, blue, alpha (not multiplied in)

  Picture() = default;
  Picture(int width, int height) : width(width), height(height), pixels(static_cast<size_t>(width) * height * 4) {}
  uint8_t* At(int x, int y) { return &pixels[(static_cast<size_t>(y) * width + x) * 4]; }
  const uint8_t* At(int x, int y) const { return &pixels[(static_cast<size_t>(y) * width + x) * 4]; }
};

// The model from above right in front, trimmed to what is visible; its longer side has so many pixels.
Picture DrawModel(const Mesh& mesh, const std::vector<Paint>& paints, int pixels, vec3 turn = vec3(0));

struct Labelled {
  std::string label;
  Picture picture;
};

// In rows, on the blue of the board, each in a square of so many pixels.
Picture ContactSheet(const std::vector<Labelled>& pictures, int square);

void SavePng(const Picture& picture, const std::string& path);

}   // namespace clay
