/*
 * Keeps the clocks of the program. Game and unscaled time move once a frame in BeginFrame; real
 * time runs on its own, or is fed by the frames when simulated. The wall clock is real time added
 * to a starting date and an offset, and can be set by hand or held still.
 */
#include "engine/time/time.h"

#include <algorithm>
#include <chrono>
#include <ctime>

namespace {

constexpr float kLongestFrame = 1.0f / 3;
constexpr double kGrace = 1e-6;

struct Clocks {
  double game = 0, unscaled = 0, sceneLoad = 0;
  float delta = 0, unscaledDelta = 0, smooth = 1.0f / 60, scale = 1;
  int64_t frame = 0, fixedSteps = 0;
  double realStart = 0;
} clocks;

bool simulated = false, frozen = false;
double simulatedReal = 0;
TimeSpan wallOffset;       // what was set by hand, beyond the running clock
DateTime frozenAt, last;   // universal

// It goes on while the device sleeps, where the system has such a clock.
double SystemSeconds() {
#ifdef CLOCK_BOOTTIME
  constexpr clockid_t kClock = CLOCK_BOOTTIME;
#else
  constexpr clockid_t kClock = CLOCK_MONOTONIC;
#endif
  const auto now = [] {
    timespec time{};
    clock_gettime(kClock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
  };
  static const double start = now();
  return now() - start;
}

double RealNow() { return simulated ? simulatedReal : SystemSeconds(); }

DateTime RunningWall() {
  // The system's date is read only once, so later changes to the device's clock don't show here.
  static const DateTime start = DateTime::FromUnix(0) +
                                TimeSpan{std::chrono::duration_cast<std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>>(
                                             std::chrono::system_clock::now().time_since_epoch())
                                             .count()} -
                                TimeSpan::FromSeconds(SystemSeconds());
  return start + TimeSpan::FromSeconds(RealNow()) + wallOffset;
}

}   // namespace

double Time::Game() { return clocks.game; }
double Time::Unscaled() { return clocks.unscaled; }
float Time::Delta() { return clocks.delta; }
float Time::UnscaledDelta() { return clocks.unscaledDelta; }
float Time::SmoothDelta() { return clocks.smooth; }
int64_t Time::Frame() { return clocks.frame; }
double Time::SinceSceneLoad() { return clocks.game - clocks.sceneLoad; }
float Time::Scale() { return clocks.scale; }
void Time::SetScale(float scale) { clocks.scale = std::max(0.0f, scale); }
double Time::Real() { return RealNow() - clocks.realStart; }

DateTime Time::UtcNow() {
  if (frozen) return frozenAt;
  const DateTime now = RunningWall();
  // Some rules take "no time has passed" for "due": two reads must differ. A clock that was set back may go back.
  last = now > last || now < last.AddSeconds(-1) ? now : last + TimeSpan{1};
  return last;
}

DateTime Time::Now() { return UtcNow().ToLocal(); }

void Time::BeginFrame(double seconds) {
  if (simulated) simulatedReal += seconds;
  clocks.unscaledDelta = static_cast<float>(std::clamp(seconds, 0.0, double(kLongestFrame)));
  clocks.delta = clocks.unscaledDelta * clocks.scale;
  // Worked out again in double, so that the sums don't gather the rounding of the float deltas. A
  // frame of 2 seconds adds only a third of a second to unscaled time, but the full 2 to simulated
  // real time.
  const double step = std::clamp(seconds, 0.0, double(kLongestFrame));
  clocks.unscaled += step;
  clocks.game += step * double(clocks.scale);
  clocks.smooth += (clocks.delta - clocks.smooth) * 0.1f;
  clocks.frame++;
}

// Meant to be called until it returns false. Multiplying the count keeps rounding errors from
// adding up. At game time 0.05 the steps at 0.02 and 0.04 are taken, and 0.06 is not yet due.
bool Time::TakeFixedStep() {
  if (clocks.scale == 0 || double(clocks.fixedSteps + 1) * 0.02 > clocks.game + kGrace) return false;
  clocks.fixedSteps++;
  return true;
}

void Time::MarkSceneLoad() { clocks.sceneLoad = clocks.game; }

void Time::Simulate(DateTime wall) {
  // Read before the switch, so that real time goes on from its present value without a jump.
  simulatedReal = RealNow();
  simulated = true;
  SetNow(wall);
}

bool Time::IsSimulated() { return simulated; }

void Time::SetNow(DateTime wall) {
  // Forgets the last reading, or UtcNow would not follow a clock set back by less than a second.
  last = DateTime();
  frozenAt = wall.ToUniversal();
  wallOffset = wallOffset + (frozenAt - RunningWall());
}

void Time::Freeze(bool still) {
  if (still && !frozen) frozenAt = UtcNow();
  // The clock goes on from where it stood; without SetNow it would jump ahead by the time it was
  // held.
  if (!still && frozen) {
    frozen = false;
    SetNow(frozenAt);
  }
  frozen = still;
}

// Simulation, wall offset and a frozen date stay as they are.
void Time::Reset() {
  clocks = {};
  clocks.realStart = RealNow();
}
