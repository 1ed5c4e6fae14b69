/*
 * Halves the rate of a sound and measures its peak and loudness, from the arguments alone, so that
 * threads can share these functions.
 */
#include "hearing.h"

// The ends meet, as a loop's do.
Samples Halve(const Samples& in) {
  constexpr int kReach = 31;
  std::array<double, kReach + 1> weight = {0.5};   // only every other one is not 0
  for (int k = 1; k <= kReach; k += 2) weight[k] = std::sin(kPi / 2 * k) / (kPi * k) * std::pow(std::cos(kPi / 2 * k / (kReach + 1)), 2);
  Samples out(in.size() / 2);
  for (size_t i = 0; i < out.size(); i++) {
    double sum = weight[0] * in[2 * i];
    // The size is added before k is taken off, as the index is unsigned.
    for (int k = 1; k <= kReach; k += 2) sum += weight[k] * (in[(2 * i + k) % in.size()] + in[(2 * i + in.size() - k) % in.size()]);
    out[i] = static_cast<float>(sum);
  }
  return out;
}

float Peak(const Sides& sides) {
  float peak = 0;
  for (const Samples& side : sides)
    for (float x : side) peak = std::max(peak, std::abs(x));
  return peak;
}

double Loudness(const Sides& sides, double lowest) {
  const size_t step = kRate / 40;
  // A step is about 25 ms, and four make a window. The spare ones let shorter sounds be measured,
  // too: 10 ms are averaged over the full 100.
  std::vector<double> power(sides[0].size() / step + 4);
  for (const Samples& side : sides) {
    Filter bright(1700), rumble(lowest);
    for (size_t i = 0; i < side.size(); i++) power[i / step] += std::pow(rumble(side[i] + 0.585 * bright(side[i]).high).high, 2) / step;
  }
  double loudest = 0;
  for (size_t i = 0; i + 3 < power.size(); i++) loudest = std::max(loudest, (power[i] + power[i + 1] + power[i + 2] + power[i + 3]) / 4);
  return Decibel(loudest) - 0.7;
}
