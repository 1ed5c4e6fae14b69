#pragma once

#include <cstdint>
#include <string_view>

namespace gpu {

// Reckons a frame instead of drawing it: all that would go to the graphics chip is added up to one number. Equal numbers are equal
// pictures, so what hasn't changed needn't be drawn again.
class Sketch {
 public:
  Sketch() { runs = true, sum = changes, halos = 0; }   // as long as this lives
  ~Sketch() { runs = false; }
  Sketch(const Sketch&) = delete;
  Sketch& operator=(const Sketch&) = delete;
  static bool Runs() { return runs; }
  static uint64_t Sum() { return sum; }
  static uint64_t Halos() { return halos; }   // apart from the sum: they pulse around things that rest. 0: there are none

  template <class T>
  static void Add(const T& value) {   // without gaps between its members
    Add(&value, sizeof value);
  }
  static void Add(const void* data, size_t size) { AddTo(sum, data, size); }
  template <class T>
  static void AddHalo(const T& halo) {
    AddTo(halos, &halo, sizeof halo);
  }
  static void TextureChanged() { changes++; }   // the same places show something else from now on

 private:
  static void AddTo(uint64_t& sum, const void* data, size_t size) {
    sum = (sum ^ std::hash<std::string_view>()({static_cast<const char*>(data), size})) * 0x9E3779B97F4A7C15ull;
  }

  inline static bool runs = false;
  inline static uint64_t sum = 0, halos = 0, changes = 1;
};

}   // namespace gpu
