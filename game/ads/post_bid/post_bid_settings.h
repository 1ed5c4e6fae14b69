#pragma once

#include "engine/base/base.h"

namespace KvtSDK::PostBidSDK {

// The auction counts its kinds of ads the other way round than AdsType.
ENUM(AdType, Rewarded, Interstitial, Banner)
ENUM(Partner, Admob, BidMachine, Knorex, None)

// How the auction goes for one kind of ad.
struct BaseAdTypeSettings {
  bool enable = false, use_partners = false;
  float add_value = 0, multiply_value = 1;   // make a floor of what the mediation pays: dollars for a thousand showings
  int rotate_step = 0;                       // loads of one AdMob unit before the next one's turn
  List<std::string> partners;                // who may bid

  std::string ToString() const;
  bool IsAdFormatEnabled(Partner partner) const;
  bool IsUsePartner() const { return use_partners; }
  bool IsEnabled() const { return enable; }
  float GetMultiplyValue() const { return multiply_value; }
  float GetAddValue() const { return add_value; }
  int GetRotateStep() const { return rotate_step; }
  RECORD(BaseAdTypeSettings)
};
using RewardedAdSettings = BaseAdTypeSettings;
using InterstitialAdSettings = BaseAdTypeSettings;
using BannerAdSettings = BaseAdTypeSettings;

// The remote value "Postbid".
struct PostBidAdSettings {
  std::string segment;
  RewardedAdSettings rv;
  InterstitialAdSettings inter;
  BannerAdSettings ban;
  List<std::string> partners_test_mode;
  bool enable_admob_dynamic_floor = false;

  const BaseAdTypeSettings* Of(AdType adType) const;   // or none
  bool IsAdFormatEnabled(AdType adType, Partner partner) const;
  bool IsUsePartner(AdType adType) const;
  bool IsEnabled(AdType adType) const;
  float GetMultiplyValue(AdType adType) const;
  float GetAddValue(AdType adType) const;
  int GetRotateStep(AdType adType) const;
  bool IsTestMode(Partner partner) const;
  bool IsAdmobDynamicFloorEnabled() const { return enable_admob_dynamic_floor; }
  std::string ToString() const;
  RECORD(PostBidAdSettings)
};

// Answers all questions about them. Read once per run; until then, and without a usable value, everything is off.
class PostBidRemoteConfigManager {
 public:
  static constexpr const char* POST_BID = "Postbid";

  void FetchData();
  const PostBidAdSettings& AdSettings();
  static Shared<PostBidAdSettings> GetDefaultConfig() { return New<PostBidAdSettings>(); }

  bool IsEnabled(AdType adType) { return AdSettings().IsEnabled(adType); }
  bool IsUsePartner(AdType adType) { return AdSettings().IsUsePartner(adType); }
  bool IsAdFormatEnabled(AdType adType, Partner partner) { return AdSettings().IsAdFormatEnabled(adType, partner); }
  float GetMultiplyValue(AdType adType) { return AdSettings().GetMultiplyValue(adType); }
  float GetAddValue(AdType adType) { return AdSettings().GetAddValue(adType); }
  int GetRotateStep(AdType adType) { return AdSettings().GetRotateStep(adType); }
  bool IsTestMode(Partner partner) { return AdSettings().IsTestMode(partner); }
  bool IsAdmobDynamicFloorEnabled() { return AdSettings().IsAdmobDynamicFloorEnabled(); }
  std::string ToJson() const;
  std::string ToString() const;

 private:
  Shared<PostBidAdSettings> _adSettings;
};

// What the app's accounts with the partners are called; assets/settings/post_bid.xml. The iOS ones wait for an iOS build.
struct BasePartnerSetting {};

struct AdmobDynamicFloorSetting : BasePartnerSetting {
  bool UseAdmobDynamicFloor = true;   // the remote switch overwrites it
  List<std::string> AndroidInterstitialIds, AndroidRewardedIds, AndroidBannerIds, IOSInterstitialIds, IOSRewardedIds, IOSBannerIds;
  RECORD(AdmobDynamicFloorSetting)
};

struct BidMachineDirectSetting : BasePartnerSetting {
  std::string SellerId, AndroidBannerPlacementId, AndroidInterstitialPlacementId, AndroidRewardedPlacementId, IOSBannerPlacementId,
      IOSInterstitialPlacementId, IOSRewardedPlacementId;
  const std::string& BannerPlacementId() const { return AndroidBannerPlacementId; }
  const std::string& InterstitialPlacementId() const { return AndroidInterstitialPlacementId; }
  const std::string& RewardedPlacementId() const { return AndroidRewardedPlacementId; }
  RECORD(BidMachineDirectSetting)
};

struct KnorexPrebidSetting : BasePartnerSetting {
  std::string ServerHost, StagingHost;
  std::string AndroidAccountId, AndroidBannerAdUnitId, AndroidInterstitialAdUnitId, AndroidRewardedAdUnitId;
  std::string IOSAccountId, IOSBannerAdUnitId, IOSInterstitialAdUnitId, IOSRewardedAdUnitId;
  const std::string& AccountId() const { return AndroidAccountId; }
  const std::string& BannerAdUnitId() const { return AndroidBannerAdUnitId; }
  const std::string& InterstitialAdUnitId() const { return AndroidInterstitialAdUnitId; }
  const std::string& RewardedAdUnitId() const { return AndroidRewardedAdUnitId; }
  RECORD(KnorexPrebidSetting)
};

struct PostBidSDKConfig {
  ::KvtSDK::PostBidSDK::AdmobDynamicFloorSetting AdmobDynamicFloorSetting;
  ::KvtSDK::PostBidSDK::BidMachineDirectSetting BidMachineDirectSetting;
  ::KvtSDK::PostBidSDK::KnorexPrebidSetting KnorexPrebidSetting;
  RECORD(PostBidSDKConfig)
};

}   // namespace KvtSDK::PostBidSDK
