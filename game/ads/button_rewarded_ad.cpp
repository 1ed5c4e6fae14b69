/*
 * Ties a button to rewarded videos: a routine asks once a second whether one is ready and sets the
 * button's look, while a tap runs the action only for an earned reward.
 */
#include "game/ads/button_rewarded_ad.h"

#include "game/ads/ads_manager.h"
#include "game/app/buttons/g_button.h"

DESCRIBE(ButtonRewardedAd, FIELDS(button))

void ButtonRewardedAd::SetAction(Action<> callback, const std::string& reason) {
  const Action<bool> completion = [callback](bool rewarded) {
    if (rewarded) callback();
  };
  button->Button()->onClick.Add([completion, reason] {
    // The button's look can be a second old, and ShowRewardVideo never answers without an ad, so
    // readiness is asked again here.
    if (AdsManager::I()->IsRewardAvailable()) AdsManager::I()->ShowRewardVideo(completion, reason);
  });
}

void ButtonRewardedAd::StartCheck() {
  // Ends the earlier loop first, so that two never run side by side.
  _routine.Stop();
  _routine = StartRoutine(Check());
}
void ButtonRewardedAd::StopCheck() { std::exchange(_routine, {}).Stop(); }

Routine ButtonRewardedAd::Check() {
  while (true) {
    try {
      _isRewardAvailable = AdsManager::I()->IsRewardAvailable();
      button->SetInteractable(_isRewardAvailable);
      button->DoColorTint(!_isRewardAvailable);
    } catch (const std::exception& e) {
      Log::Error(std::string("A button for a video: ") + e.what());
      if (button) {
        button->SetInteractable(false);
        button->DoColorTint(false);
      }
    }
    co_await Seconds(1);
  }
}
