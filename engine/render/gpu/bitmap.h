#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/geometry.h"

namespace gpu {

// A picture in memory: rows from the top, four bytes a pixel (red, green, blue, alpha), colours multiplied by their alpha.
struct Bitmap {
  int width = 0, height = 0;
  std::vector<uint8_t> pixels;

  Bitmap() = default;
  Bitmap(int width, int height) : width(width), height(height), pixels(static_cast<size_t>(width) * height * 4) {}

  uint8_t* At(int x, int y) { return &pixels[(static_cast<size_t>(y) * width + x) * 4]; }
  const uint8_t* At(int x, int y) const { return &pixels[(static_cast<size_t>(y) * width + x) * 4]; }
  Colour ColourAt(int x, int y) const;   // as people write it: not multiplied

  Bitmap Cut(int x, int y, int width, int height) const;   // clamped to what is there
  Bitmap Scaled(int width, int height) const;
};

using Bytes = std::vector<uint8_t>;
Bytes ReadFile(const std::filesystem::path& path, size_t most = SIZE_MAX);   // empty when there is none

// Reads PNG, JPEG, WebP or SVG. Files from outside may be broken or absurdly large: then there is none.
[[nodiscard]] std::optional<Bitmap> ReadBitmap(std::span<const uint8_t> file);
[[nodiscard]] std::optional<Bitmap> ReadSvg(std::span<const uint8_t> file, int width, int height);

// The size that a PNG or SVG says it has, without drawing it.
[[nodiscard]] std::optional<Vec2> SizeOfPicture(std::span<const uint8_t> file);

Bytes WritePng(const Bitmap& bitmap);
[[nodiscard]] bool SavePng(const Bitmap& bitmap, const std::string& path);
[[nodiscard]] bool SaveJpeg(const Bitmap& bitmap, const std::string& path);

}   // namespace gpu
