/*
 * Keeps and displays the last news of the ads in nested views. The overlay holds one view for the
 * mediation and one for post-bid; the latter holds a view for each partner, and these hold the
 * rows for the kinds of ads. Records are copied downwards, from the overlay's map into the row
 * that shows them. The overlay's handlers are private because news reaches them through the
 * listener's hooks.
 */
#pragma once

#include "engine/scene/component.h"
#include "game/ads/post_bid/ads_monitor_listener.h"

class Canvas;
class Text;

// The last that was heard of one kind of ad.
struct AdFormatStatus {
  KvtSDK::PostBidSDK::AdType AdType;
  std::string AdNetwork;
  KvtSDK::PostBidSDK::Status AdStatus = KvtSDK::PostBidSDK::Status::Idle;
  std::string AdValue;
};
using BiddingStrategyStatus = std::map<KvtSDK::PostBidSDK::AdType, AdFormatStatus>;

class UIAdFormatStatus : public Component {
  COMPONENT(UIAdFormatStatus, Component)

 public:
  // Only stores a copy; the texts stay as they are until UpdateUI is called.
  void Init(const AdFormatStatus& record) { adFormatStatus = record; }
  void UpdateUI();

 private:
  AdFormatStatus adFormatStatus;
  Ref<Text> textAdFormat, textAdNetwork, textAdStatus, textAdValue;
};

class UIBiddingStrategyStatus : public Component {
  COMPONENT(UIBiddingStrategyStatus, Component)

 public:
  void UpdateStatus(const std::string& name, KvtSDK::PostBidSDK::Status status, KvtSDK::PostBidSDK::BiddingStrategy strategy);
  void UpdateAdStatus(const AdFormatStatus& record);

 private:
  Ref<Text> textMediationInfo;
  std::vector<Ref<UIAdFormatStatus>> adFormatStatuses;   // banner, interstitial, rewarded
};

class UIPostBidStatus : public Component {
  COMPONENT(UIPostBidStatus, Component)

 public:
  // The partner counts only under PostBid; for another strategy the line goes to textStrategyInfo.
  void UpdateStatus(const std::string& name, KvtSDK::PostBidSDK::Status status, KvtSDK::PostBidSDK::BiddingStrategy strategy,
                    KvtSDK::PostBidSDK::Partner partner);
  void UpdateAdStatus(KvtSDK::PostBidSDK::Partner partner, const AdFormatStatus& record);

 private:
  Ref<UIBiddingStrategyStatus> ViewOf(KvtSDK::PostBidSDK::Partner partner) const;   // or none
  std::vector<Ref<UIBiddingStrategyStatus>> postBidUIStatuses;                      // BidMachine, Knorex, AdMob
  Ref<Text> textStrategyInfo;
};

// What the ad services are doing, for developers.
class AdsMonitor : public Component {
  COMPONENT(AdsMonitor, Component)

 public:
  // Needs a living PostBidManager, whose node becomes the parent.
  static void Init();   // makes it; hidden until Show
  static void Show();
  void Hide();

 protected:
  void OnCreate() override;

 private:
  using AdType = KvtSDK::PostBidSDK::AdType;
  using BiddingStrategy = KvtSDK::PostBidSDK::BiddingStrategy;
  using Partner = KvtSDK::PostBidSDK::Partner;
  using Status = KvtSDK::PostBidSDK::Status;

  void OnRemoteConfigUpdated(std::string settings);
  void OnUpdateBiddingStrategyStatus(BiddingStrategy strategy, Status status, Partner partner);
  void OnUpdateAdFormatStatus(BiddingStrategy strategy, Partner partner, AdType adType, Status status, std::string network, std::string value);
  void OnUpdateBannerRefreshInfo(bool isManual, int seconds);
  void OnUpdateAdFormatRequestInfo(AdType adType, std::string wait, std::string request);
  Routine ShowTime();

  inline static Static<Ref<AdsMonitor>> _instance;
  // Static, so that the choice can be made before there is an overlay.
  inline static Static<bool> _showPanel{false};
  Ref<Canvas> canvas;
  Ref<Text> textRemoteConfigData, textBannerRefreshInfo, textCurrentTime, textRefreshAdFormatInfo;
  Ref<UIBiddingStrategyStatus> mediationUIStatus;
  Ref<UIPostBidStatus> postBidUIStatus;
  std::map<Partner, BiddingStrategyStatus> statuses;   // the mediation's stand under None
  // A kind needs its row here beforehand, since an update changes the row it finds and adds none.
  // The two strings are the start wait and the next request; until the first update they show the
  // kind's name.
  std::vector<std::tuple<AdType, std::string, std::string>> _requestInfo{
      {AdType::Banner, "Banner", "Banner"}, {AdType::Interstitial, "Interstitial", "Interstitial"}, {AdType::Rewarded, "Rewarded", "Rewarded"}};
};
