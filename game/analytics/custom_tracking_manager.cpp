/*
 * Counts interstitial and rewarded views against its own milestones and sends the resulting events
 * straight to Facebook. Banners are not counted; their first show only sets a flag.
 */
#include "game/analytics/custom_tracking_manager.h"

#include "engine/device/store.h"
#include "game/analytics/events/game_event_log.h"

DESCRIBE(CustomTrackingManager)

void CustomTrackingManager::OnStart() {
  TrackingManager::OnStart();
  // The flag is kept in Store and would outlive the run, so it is cleared at the start to hold for
  // one session.
  if (DidTrackBannerShowInSession()) SetDidTrackBannerShowInSession(0);
}

bool CustomTrackingManager::DidTrackBannerShowInSession() const { return Store::GetInt(KEY_DID_TRACK_BANNER_SHOW_SESSION) == 1; }
void CustomTrackingManager::SetDidTrackBannerShowInSession(int value) { Store::SetInt(KEY_DID_TRACK_BANNER_SHOW_SESSION, value); }

void CustomTrackingManager::TrackAdsShow(AdsType adsType) {
  static const AdMilestones milestones = {{5, 10, 15, 20, 30, 35}, {5, 10, 15, 25, 35}, {5, 10}};
  if (adsType == AdsType::Banner) {
    if (!DidTrackBannerShowInSession()) SetDidTrackBannerShowInSession(1);
  } else if (adsType == AdsType::Interstitial || adsType == AdsType::RewardedVideo) {
    CountAdView(adsType, milestones, [](const std::string& name) { GameEventLog::TrackFacebookDirect(name); });
  }
}
