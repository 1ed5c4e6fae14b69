#pragma once

#include <cstdint>

#include "engine/base/geometry.h"

// A seed repeats everything. Each call draws a fixed number of times.
class Random {
 public:
  explicit Random(uint64_t seed = 1) { Seed(seed); }
  void Seed(uint64_t seed);

  int Range(int low, int high);         // below `high`; an empty range gives `low`
  float Range(float low, float high);   // both ends included
  float Unit() { return Range(0.0f, 1.0f); }
  Vec2 InCircle();   // a point within distance 1 of the centre
  Vec3 OnSphere();
  template <class ListLike>
  void Shuffle(ListLike& list) {
    for (int i = static_cast<int>(list.size()) - 1; i > 0; i--) std::swap(list[static_cast<size_t>(i)], list[static_cast<size_t>(Range(0, i + 1))]);
  }

 private:
  uint32_t Next();
  uint64_t state = 0;
};

// The game's rules draw from this one, and particles, wobbles and other looks from the second,
// so that a game repeats whether it is drawn or not.
Random& GameRandom();
Random& LooksRandom();
