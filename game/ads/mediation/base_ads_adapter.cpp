/*
 * Runs a request routine for each wanted kind of ad and remembers who waits for the end of a show.
 * Init has to hand over the configuration first, as StartAdsThread does nothing without it.
 */
#include "game/ads/mediation/base_ads_adapter.h"

#include "game/core/remote_config/firebase_remote_config_mgr.h"

DESCRIBE(BaseAdapterConfig, FIELDS(AdsFirstDelayTime, AdsRequestInterval))
DESCRIBE(BaseAdsAdapter)

void BaseAdsAdapter::Init(const Shared<BaseAdapterConfig>& config) {
  mConfig = config;
  mInited = true;
}

void BaseAdsAdapter::StartAdsThread(const Formats& status) {
  if (!mConfig) return;
  for (size_t i = 0; i < status.size(); i++) {
    // The exchange stores the new wish and returns the old one. A kind whose wish is unchanged
    // keeps its routine, and its first delay doesn't start again.
    if (std::exchange(mAdsEnable[i], status[i]) == status[i]) continue;
    std::exchange(mAdsThreadHolder[i], {}).Stop();
    if (status[i]) mAdsThreadHolder[i] = StartRoutine(CRAutoRequestThread(static_cast<AdsType>(i)));
  }
}

Routine BaseAdsAdapter::CRAutoRequestThread(AdsType type) {
  const int index = static_cast<int>(type);
  // With the default delay of 10, index 1 waits 12 seconds, which keeps the first requests apart.
  if (type != AdsType::RewardedVideo) co_await Seconds(mConfig->AdsFirstDelayTime + 2 * static_cast<float>(index));
  while (mAdsEnable[static_cast<size_t>(index)]) {
    if (type == AdsType::Banner && !FirebaseRemoteConfigMgr::bannerManualEnable) {   // the other kinds look after themselves
      RequestBannerAds();
      const bool isStuck = !AdsManager::HasInternet() && IsBannerStateLoadingOrLoaded();
      if (isStuck) ResetBannerState();
      // With the 2 seconds below, a banner round takes 8 seconds, or 32 after a reset without
      // internet.
      co_await Seconds(isStuck ? 30 : 6);
    }
    co_await Seconds(2);
  }
}

void BaseAdsAdapter::RecordInterstitial(Action<bool> callback, const std::string& reason) {
  IntersReason = reason;
  InterstitialEndCallback = std::move(callback);
}
void BaseAdsAdapter::RecordReward(Action<bool> callback, const std::string& reason) {
  RewardReason = reason;
  VideoRewardCallback = std::move(callback);
  RewardedVideoShowing = true;   // whoever asked looks at once whether it began
}
void BaseAdsAdapter::AddRewardCallback(Action<bool> callback) {
  // Callbacks nest: with A stored, adding B and then C calls A, B, C.
  VideoRewardCallback = [first = VideoRewardCallback, callback](bool rewarded) {
    if (first) Guard(first.Owner(), "who waits for a video", [&] { first(rewarded); });
    callback(rewarded);
  };
}
