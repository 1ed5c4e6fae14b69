/*
 * Turns the remote settings of the auction into answers for its other parts. FetchData reads the
 * JSON text and replaces the stored settings only if it can be parsed; AdSettings fills in the
 * defaults when nothing is stored. Questions about a kind of ad go through Of, which picks one of
 * three records of the same type, and each has a fallback for when there is none.
 */
#include "game/ads/post_bid/post_bid_settings.h"

#include "game/core/remote_config/firebase_remote_config_mgr.h"

namespace KvtSDK::PostBidSDK {

DESCRIBE(BaseAdTypeSettings, FIELDS(enable, use_partners, add_value, multiply_value, rotate_step, partners))
DESCRIBE(PostBidAdSettings, FIELDS(segment, rv, inter, ban, partners_test_mode, enable_admob_dynamic_floor))
DESCRIBE(AdmobDynamicFloorSetting,
         FIELDS(UseAdmobDynamicFloor, AndroidInterstitialIds, AndroidRewardedIds, AndroidBannerIds, IOSInterstitialIds, IOSRewardedIds, IOSBannerIds))
DESCRIBE(BidMachineDirectSetting, FIELDS(SellerId, AndroidBannerPlacementId, AndroidInterstitialPlacementId, AndroidRewardedPlacementId,
                                         IOSBannerPlacementId, IOSInterstitialPlacementId, IOSRewardedPlacementId))
DESCRIBE(KnorexPrebidSetting, FIELDS(ServerHost, StagingHost, AndroidAccountId, AndroidBannerAdUnitId, AndroidInterstitialAdUnitId,
                                     AndroidRewardedAdUnitId, IOSAccountId, IOSBannerAdUnitId, IOSInterstitialAdUnitId, IOSRewardedAdUnitId))
DESCRIBE(PostBidSDKConfig, FIELDS(AdmobDynamicFloorSetting, BidMachineDirectSetting, KnorexPrebidSetting))

std::string BaseAdTypeSettings::ToString() const {
  return Format("Enable: {0}, Use Partners: {1}, Add Value: {2}, Multiply Value: {3}, Rotate Step: {4}, Partners: {5}", enable, use_partners,
                add_value, multiply_value, rotate_step, Join(partners.All(), ", "));
}
// The list holds texts, so an entry counts only if it equals ToText(partner). An enabled kind with
// an empty list admits nobody.
bool BaseAdTypeSettings::IsAdFormatEnabled(Partner partner) const { return enable && use_partners && partners.Contains(ToText(partner)); }

const BaseAdTypeSettings* PostBidAdSettings::Of(AdType adType) const {
  switch (adType) {
    case AdType::Rewarded: return &rv;
    case AdType::Interstitial: return &inter;
    case AdType::Banner: return &ban;
  }
  // Only a value outside the enum gets here; the methods below check for null before using the
  // record.
  return nullptr;
}
bool PostBidAdSettings::IsAdFormatEnabled(AdType adType, Partner partner) const { return Of(adType) && Of(adType)->IsAdFormatEnabled(partner); }
bool PostBidAdSettings::IsUsePartner(AdType adType) const { return Of(adType) && Of(adType)->IsUsePartner(); }
bool PostBidAdSettings::IsEnabled(AdType adType) const { return Of(adType) && Of(adType)->IsEnabled(); }
// The fallbacks 1 here and 0 for the added value leave a price unchanged: 2.5 * 1 + 0 is still
// 2.5.
float PostBidAdSettings::GetMultiplyValue(AdType adType) const { return Of(adType) ? Of(adType)->GetMultiplyValue() : 1; }
float PostBidAdSettings::GetAddValue(AdType adType) const { return Of(adType) ? Of(adType)->GetAddValue() : 0; }
int PostBidAdSettings::GetRotateStep(AdType adType) const { return Of(adType) ? Of(adType)->GetRotateStep() : 0; }
bool PostBidAdSettings::IsTestMode(Partner partner) const { return partners_test_mode.Contains(ToText(partner)); }

std::string PostBidAdSettings::ToString() const {
  return "- Segment: " + segment + "\n- Rewarded Ad: " + rv.ToString() + "\n- Interstitial Ad: " + inter.ToString() +
         "\n- Banner Ad: " + ban.ToString() + "\n- Test Mode: " + Join(partners_test_mode.All(), ", ") +
         "\n- Enable Admob Dynamic Floor: " + ToText(enable_admob_dynamic_floor);
}

void PostBidRemoteConfigManager::FetchData() {
  const std::string text = FirebaseRemoteConfigMgr::GetStringValue(POST_BID);
  // Parsing goes into a fresh record, so a text that fails halfway can't leave the settings in use
  // partly overwritten.
  const auto read = New<PostBidAdSettings>();
  if (!text.empty() && FromJson(text, *read)) _adSettings = read;
  // Called for its side effect: it stores the defaults if nothing usable was read, so that ToJson
  // and ToString have settings to print.
  AdSettings();
}
const PostBidAdSettings& PostBidRemoteConfigManager::AdSettings() {
  if (!_adSettings) _adSettings = GetDefaultConfig();
  // The reference points into the current record, which a later FetchData may replace. Ask again
  // instead of keeping it.
  return *_adSettings;
}
std::string PostBidRemoteConfigManager::ToJson() const {
  return _adSettings ? Json::Write(WriteRecord(PostBidAdSettings::Description(), _adSettings.Get()), Json::Layout::Indented) : "null setting";
}
std::string PostBidRemoteConfigManager::ToString() const { return _adSettings ? _adSettings->ToString() : "null setting"; }

}   // namespace KvtSDK::PostBidSDK
