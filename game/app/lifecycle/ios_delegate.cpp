#include "game/app/lifecycle/ios_delegate.h"

#include "engine/device/device.h"
#include "game/ads/ad_break_noti.h"
#include "game/ads/ads_listener.h"
#include "game/ads/ads_manager.h"
#include "game/flow/game_manager.h"
#include "game/player/game_data.h"

DESCRIBE(iOSDelegate, OPERATIONS(DidEnterBackground))
DESCRIBE(AndroidPerformanceTunerManager)

void iOSDelegate::OnPause(bool isPaused) {
  if (isPaused && Device::Facts().platform == Platform::iOS) DidEnterBackground();
}

void iOSDelegate::DidEnterBackground() {
  Log::Info("DidEnterBackground Show Splash ads");
  if (!GameManager::I()->AbleToShowSplashAd()) {
    SessionFlag::Enable = true;
    return;
  }
  GameData::IncreaseSession();
  AdsManager::I()->ShowInterstitial(
      [](bool) {
        Log::Warning("splash ad");
        if (const auto notice = AdBreakNoti::I()) notice->OnHide();
      },
      "SplashAd", true, false);
}
