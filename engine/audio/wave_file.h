#pragma once

#include <cstdint>
#include <string>

// An uncompressed sound of 16 bits, as the build makes them.
struct WaveFile {
  int channels = 0, rate = 0;
  size_t frames = 0;     // samples of each channel
  std::string samples;   // left out by ReadHeader
  std::string problem;   // why it can't be played; empty when it can

  float Length() const { return static_cast<float>(frames) / static_cast<float>(rate); }
  static WaveFile ReadHeader(const std::string& file);
  static WaveFile Read(const std::string& file);
};
