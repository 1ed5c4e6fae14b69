#pragma once

#include "game/analytics/tracking_manager.h"

// The game's own hub, the one in the scene: fewer ad milestones, which go to Facebook instead of AppsFlyer.
class CustomTrackingManager : public TrackingManager {
  COMPONENT(CustomTrackingManager, TrackingManager)

 public:
  void TrackAdsShow(AdsType adsType) override;
  bool DidTrackBannerShowInSession() const;
  void SetDidTrackBannerShowInSession(int value);

 protected:
  void OnStart() override;

 private:
  static constexpr const char* KEY_DID_TRACK_BANNER_SHOW_SESSION = "DidTrackBannerShowSession";
};
