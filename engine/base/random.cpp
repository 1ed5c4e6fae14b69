/*
 * Draws repeatable random numbers: Next() advances the state, and the other draws scale its 32
 * bits.
 */
#include "engine/base/random.h"

#include "engine/base/static.h"

namespace {
Static<Random> game{uint64_t{1}};
Static<Random> looks{uint64_t{2}};
}   // namespace

void Random::Seed(uint64_t seed) {
  state = seed * 2 + 0x9E3779B97F4A7C15;
  Next();
}

uint32_t Random::Next() {   // PCG-XSH-RR
  const uint64_t old = state;
  state = old * 6364136223846793005u + 1442695040888963407u;
  const auto mixed = static_cast<uint32_t>((old >> 18 ^ old) >> 27);
  const auto turn = static_cast<uint32_t>(old >> 59);
  // The mask keeps a turn of 0 from shifting by 32, which is undefined.
  return mixed >> turn | mixed << (-turn & 31);
}

int Random::Range(int low, int high) {
  // Drawn before the check, so an empty range uses up a number too.
  const uint64_t draw = Next();
  if (high <= low) return low;
  // A draw of 2^31 in Range(0, 6) gives 3.
  return static_cast<int>(low + int64_t(draw * uint64_t(int64_t(high) - low) >> 32));
}

float Random::Range(float low, float high) {
  const double part = double(Next()) / double(UINT32_MAX);
  return static_cast<float>(low + (double(high) - low) * part);
}

Vec2 Random::InCircle() {
  // The root spreads points evenly over the area: 0.25 becomes distance 0.5, and that inner circle
  // has a quarter of the area.
  const float angle = Range(0.0f, 2 * kPi), distance = std::sqrt(Unit());
  return {std::cos(angle) * distance, std::sin(angle) * distance};
}

Vec3 Random::OnSphere() {
  const float angle = Range(0.0f, 2 * kPi), z = Range(-1.0f, 1.0f), around = std::sqrt(std::max(0.0f, 1 - z * z));
  return {std::cos(angle) * around, std::sin(angle) * around, z};
}

Random& GameRandom() { return game; }
Random& LooksRandom() { return looks; }
