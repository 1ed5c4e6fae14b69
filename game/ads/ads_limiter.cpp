/*
 * Counts seconds upwards in two timers and compares them with the limits. OnUpdate advances them,
 * the ad break timer only while it is resumed, and ResetLimitInter starts one anew.
 */
#include "game/ads/ads_limiter.h"

#include "engine/time/time.h"

void AdsLimiter::OnUpdate() {
  TimerForNextInterTime = TimerForNextInterTime + static_cast<float>(Time::Delta());
  if (IsAdBreakTimerRunning) TimerForNextAdBreak = TimerForNextAdBreak + static_cast<float>(Time::Delta());
}

bool AdsLimiter::CanShowInter(AdsLimitType adsLimitType) {
  switch (adsLimitType) {
    case AdsLimitType::Level:
      // Without the hook the level is unknown, and the answer is no.
      if (*GetCurrentLevel) return (*GetCurrentLevel)() >= LevelStartShowInter;
      Log::Warning("Func GetCurrentLevel not set");
      return false;
    case AdsLimitType::Normal: return TimerForNextInterTime >= AdInterTime;
    case AdsLimitType::AdBreak: return TimerForNextAdBreak >= AdBreakTime;
  }
  return true;
}

// Level has no timer, so resetting it changes nothing.
void AdsLimiter::ResetLimitInter(AdsLimitType adsLimitType) {
  if (adsLimitType == AdsLimitType::Normal) TimerForNextInterTime = 0.0f;
  if (adsLimitType == AdsLimitType::AdBreak) TimerForNextAdBreak = 0.0f;
}
