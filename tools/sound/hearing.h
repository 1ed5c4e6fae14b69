#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

// Samples, and what an ear makes of them.

using Samples = std::vector<float>;
using Sides = std::array<Samples, 2>;   // left and right, of one length

constexpr int kRate = 44100;
constexpr double kPi = 3.14159265358979;
constexpr double kEar = 40, kPhone = 300;   // hertz below which an ear, and a phone's speaker, give little

struct Filter {   // parts a sound at a frequency
  double width, g = 0, a = 0, b = 0, low = 0, band = 0, high = 0;

  explicit Filter(double hertz, double width = 1.4) : width(width) { Tune(hertz); }
  void Tune(double hertz) { g = std::tan(kPi * std::min(hertz / kRate, 0.45)); }
  const Filter& operator()(double in) {
    band = (a + g * (in - b)) / (1 + g * (g + width));
    low = b + g * band;
    high = in - width * band - low;
    a = 2 * band - a, b = 2 * low - b;
    return *this;
  }
};

inline double Decibel(double power) { return 10 * std::log10(power + 1e-12); }
inline double Gain(double decibel) { return std::pow(10, decibel / 20); }

float Peak(const Sides& sides);
// As broadcasters measure it, but of the loudest tenth of a second, which is what an ear adds up.
double Loudness(const Sides& sides, double lowest);
// At half the rate a file is half as large, and music has nothing to say above 10 kHz.
Samples Halve(const Samples& in);
