#pragma once

#include <cstdint>
#include <string_view>

namespace gpu {

// Reckons a frame instead of drawing it: all that would go to the graphics chip is added up to one number. Equal numbers are equal
// pictures, so what hasn't changed needn't be drawn again.
class Sketch {
 public:
  Sketch() { runs = true, sum = changes; }   // as long as this lives
  ~Sketch() { runs = false; }
  Sketch(const Sketch&) = delete;
  Sketch& operator=(const Sketch&) = delete;
  static bool Runs() { return runs; }
  static uint64_t Sum() { return sum; }

  template <class T>
  static void Add(const T& value) {   // without gaps between its members
    Add(&value, sizeof value);
  }
  static void Add(const void* data, size_t size) {
    sum = (sum ^ std::hash<std::string_view>()({static_cast<const char*>(data), size})) * 0x9E3779B97F4A7C15ull;
  }
  static void TextureChanged() { changes++; }   // the same places show something else from now on

 private:
  inline static bool runs = false;
  inline static uint64_t sum = 0, changes = 1;
};

}   // namespace gpu
