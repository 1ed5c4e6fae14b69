#pragma once

#include "engine/base/base.h"

ENUM(AdsLimitType, AdBreak, Normal, Level)

// Whether enough play has passed since the last full-screen ad for another one. The counters start anew with the app.
class AdsLimiter {
 public:
  inline static Static<float> AdBreakTime{100.0f};    // seconds of running level clock between two ad breaks
  inline static Static<float> AdInterTime{30.0f};     // seconds between other interstitials
  inline static Static<int> LevelStartShowInter{2};   // the first level with any, as players count
  inline static Static<Func<int>> GetCurrentLevel;    // the player's level, as players count; the game root sets it

  static void OnUpdate();   // every frame in which sound isn't paused
  static bool CanShowInter(AdsLimitType adsLimitType);
  static void ResetLimitInter(AdsLimitType adsLimitType);
  static void PauseAdBreakTimer() { IsAdBreakTimerRunning = false; }
  static void ResumeAdBreakTimer() { IsAdBreakTimerRunning = true; }
  static float GetRemainingTimeToShowAdBreak() { return AdBreakTime - TimerForNextAdBreak; }   // negative once it is due
  static float GetRemainingTimeToShowAdInter() { return AdInterTime - TimerForNextInterTime; }

 private:
  inline static Static<float> TimerForNextAdBreak{0.0f}, TimerForNextInterTime{0.0f};
  inline static Static<bool> IsAdBreakTimerRunning{false};
};
