#pragma once

#include "game/analytics/ads_type.h"
#include "game/analytics/i_analytic.h"
#include "game/core/singletons.h"

struct PurchasedProduct;

// The hub of analytics. Ordinary events go to Firebase Analytics, limited ones to AppsFlyer. Features mostly report by
// GameEventLog, which knows the events.
class TrackingManager : public SingletonComponent<TrackingManager> {
  COMPONENT(TrackingManager, Component)

 public:
  using IAnalytic = AFramework::Analytics::IAnalytic;

  // ---------------------------------------------------------------- events
  // The hub adds "appsflyer_id" and "ip" to the caller's map.
  void TrackEvent(const std::string& eventName) { TrackEvent(eventName, ValueMap()); }
  void TrackEvent(const std::string& eventName, const ValueMap& parameters);
  void TrackEvent(const std::string& eventName, const std::string& key, const std::string& value) { TrackEvent(eventName, {{key, value}}); }
  void TrackLimitedEvent(const std::string& eventName);
  void TrackLimitedEvent(const std::string& eventName, const ValueMap& parameters);
  static void SetLimitedEventList(Map<std::string, bool> events) { LimitedEventList = events; }

  std::string AppsflyerID() const { return appsflyerID; }   // of this install, or empty
  void SetAppsflyerID(std::string id) { appsflyerID = std::move(id); }

  void TrackClickButton(const std::string& buttonName);
  static void TrackPlaySpecialLevel(int specialLevelIndex);
  static void TrackSkipSpecialLevel(int specialLevelIndex);

  // ---------------------------------------------------------------- advertisements (tracking_manager_ads.cpp)
  virtual void TrackAdsShow(AdsType adsType);
  virtual void TrackAdsComplete(AdsType adsType, const std::string& reason);
  virtual void TrackAdsClick(AdsType adsType);
  void TrackWillShowAds(AdsType adsType);
  void TrackShowInterFail(const std::string& location);

  // ---------------------------------------------------------------- purchases (tracking_manager_purchases.cpp)
  // Purchases are reported by GameEventLog::TrackIAPAppsflyer; these stay for reports outside of it.
  virtual void TrackIAPAppsflyer(const PurchasedProduct& e);
  static void InAppPurchaseEvent(const PurchasedProduct& e);
  void TrackIAPPurchase(const std::string& packageId, const std::string& receipt, bool validated, const std::string& location);
  void TrackingLTV(const std::string& name, double value);
  void TrackBuySpecialOffer(bool isFullScreen, const std::string& offerType);

  List<Shared<IAnalytic>> Analytics, LimitedAnalytics;
  inline static Static<Map<std::string, bool>> LimitedEventList;   // ordinary events that also go to the limited back ends
  inline static Static<bool> ShouldTrackIAP{false};

 protected:
  static constexpr const char *interAdView = "InterAdView", *rewardAdView = "RewardAdView", *adClicks = "AdClicks", *interAdClick = "InterAdClick",
                              *rewardAdClick = "RewardAdClick";

  void OnCreate() override;
  void OnStart() override {}
  void OnPause(bool paused) override;
  virtual void InitTracking();

  // Counts a shown interstitial or rewarded video. At the milestones an event goes to the hub and, by `alsoTo`, elsewhere.
  struct AdMilestones {
    std::vector<int> views, inters, rewards;
  };
  void CountAdView(AdsType adsType, const AdMilestones& milestones, const std::function<void(const std::string&)>& alsoTo);

 private:
  bool shoudTrackInterShowFail = false;
  std::string AppflyerKey, AppflyerAppId, appsflyerID;
};
