#pragma once

#include "engine/base/date_time.h"

// All clocks of the game. Nothing in the game asks the system for the time; tests and tools set each clock alone.
namespace Time {

// Of this frame. Game time stops at time scale 0, with it fixed steps, physics, particles and animators.
double Game();       // seconds since start, scaled
double Unscaled();   // the same without the scale
float Delta();       // length of the frame; at most 1/3 s, however long it really took
float UnscaledDelta();
float SmoothDelta();
int64_t Frame();           // its number
double SinceSceneLoad();   // game time since the active scene was loaded

float Scale();
void SetScale(float scale);   // 0 pauses

inline constexpr float kFixedStep = 0.02f;   // length of a fixed step, whatever the frame rate

// Read anew at each call; both run on while the game is paused or in the background.
double Real();    // seconds since start, with fraction
DateTime Now();   // the device's wall clock in its zone; never the same instant twice
DateTime UtcNow();

// ---- for whoever drives the game: main loop, tests, tools

void BeginFrame(double seconds);   // `seconds` have really passed since the last frame
bool TakeFixedStep();              // whether one more is due in this frame
void MarkSceneLoad();

void Simulate(DateTime wall);   // from now on Real and Now only move with BeginFrame
bool IsSimulated();
void SetNow(DateTime wall);   // local or universal; works live too
void Freeze(bool still);      // a frozen wall clock shows one instant until it is set again
void Reset();                 // frame clocks back to the start; the wall clock goes on

}   // namespace Time

// Measures real seconds.
class Stopwatch {
 public:
  void Restart() { start = Time::Real(); }
  double Seconds() const { return Time::Real() - start; }

 private:
  double start = Time::Real();
};
