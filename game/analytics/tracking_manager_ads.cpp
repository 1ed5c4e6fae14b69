/*
 * Counts advertisements in the device's store and turns shows, completions and clicks into events.
 * TrackAdsShow passes interstitials and rewarded videos to CountAdView, which raises the stored
 * count and sends milestone events to the hub and to a second receiver, here the limited back
 * ends.
 */
#include "engine/device/store.h"
#include "game/analytics/tracking_manager.h"

namespace {

// Saves the raised count before returning it; the saturating sum stops at the largest int instead
// of overflowing.
int CountOneMore(const char* key) {
  const int count = AddSaturated(Store::GetInt(key), 1);
  Store::SetInt(key, count);
  return count;
}

bool IsAmong(const std::vector<int>& milestones, int count) { return std::find(milestones.begin(), milestones.end(), count) != milestones.end(); }

}   // namespace

// Whatever is not a rewarded video counts as an interstitial, so callers must sort out banners
// first.
void TrackingManager::CountAdView(AdsType adsType, const AdMilestones& milestones, const std::function<void(const std::string&)>& alsoTo) {
  const bool isReward = adsType == AdsType::RewardedVideo;
  TrackEvent(isReward ? "ADS_REWARD_SHOW" : "ADS_INTERSTITIAL_SHOW");
  const int count = CountOneMore(isReward ? rewardAdView : interAdView);
  // Only one of the two counts has just been raised, the other is read as stored. With 2
  // interstitials stored, a third rewarded video gives count 3 and total 5: with 5 among the
  // milestones, ad_view_5 goes to the hub and ad_views_5 to the other receiver.
  const int total = AddSaturated(count, Store::GetInt(isReward ? interAdView : rewardAdView));
  if (IsAmong(milestones.views, total)) {
    TrackEvent("ad_view_" + ToText(total));
    alsoTo("ad_views_" + ToText(total));
  }
  if (IsAmong(isReward ? milestones.rewards : milestones.inters, count)) {
    const std::string name = (isReward ? "ad_views_reward_" : "ad_views_inters_") + ToText(count);
    TrackEvent(name);
    alsoTo(name);
  }
}

void TrackingManager::TrackAdsShow(AdsType adsType) {
  static const AdMilestones milestones = {{5, 10, 15, 20, 25, 30, 35}, {5, 10, 15, 20, 25, 30, 35}, {5, 10, 15, 20, 25, 30, 35, 40}};
  if (adsType == AdsType::Banner)
    TrackEvent("ADS_BANNER_SHOW");
  else if (adsType == AdsType::Interstitial || adsType == AdsType::RewardedVideo)
    CountAdView(adsType, milestones, [this](const std::string& name) { TrackLimitedEvent(name); });
}

void TrackingManager::TrackAdsComplete(AdsType adsType, const std::string& reason) {
  static const std::map<AdsType, std::string> names = {{AdsType::Banner, "ADS_BANNER_COMPLETE"},
                                                       {AdsType::Interstitial, "ADS_INTERSTITIAL_COMPLETE"},
                                                       {AdsType::RewardedVideo, "ADS_REWARD_COMPLETE"}};
  // A type without a name in the table sends nothing.
  if (const auto found = names.find(adsType); found != names.end()) TrackEvent(found->second, "location", reason);
}

void TrackingManager::TrackAdsClick(AdsType adsType) {
  // Clicks of every type count here, but a banner's sends no event.
  CountOneMore(adClicks);
  if (adsType == AdsType::Interstitial) {
    CountOneMore(interAdClick);
    TrackEvent("ADS_INTERSTITIAL_CLICK");
  } else if (adsType == AdsType::RewardedVideo) {
    CountOneMore(rewardAdClick);
    TrackEvent("ADS_REWARD_CLICK");
  }
}

void TrackingManager::TrackWillShowAds(AdsType adsType) {
  if (adsType == AdsType::Interstitial || adsType == AdsType::RewardedVideo) TrackEvent("WILL_SHOW_" + ToUpper(ToText(adsType)));
}

void TrackingManager::TrackShowInterFail(const std::string& location) {
  if (shoudTrackInterShowFail) TrackEvent("ShowInterFail", "reason", location);
}
