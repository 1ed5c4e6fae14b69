#pragma once

#include "game/ads/post_bid/post_bid_settings.h"

namespace KvtSDK::PostBidSDK {

ENUM(Status, Idle, Loading, Loaded, Error, LoadFail, Show, Updated, Paid)
ENUM(BiddingStrategy, Mediation, PostBid)

}   // namespace KvtSDK::PostBidSDK

// Where ad code tells what it is doing. Without a monitor nobody listens.
struct AdsMonitorListener {
  using AdType = KvtSDK::PostBidSDK::AdType;
  using BiddingStrategy = KvtSDK::PostBidSDK::BiddingStrategy;
  using Partner = KvtSDK::PostBidSDK::Partner;
  using Status = KvtSDK::PostBidSDK::Status;

  inline static Static<Action<std::string>> OnRemoteConfigUpdated;
  inline static Static<Func<std::string>> GetMediationName;   // the game root sets it
  inline static Static<Action<BiddingStrategy, Status, Partner>> OnUpdateBiddingStrategyStatus;
  inline static Static<Action<BiddingStrategy, Partner, AdType, Status, std::string, std::string>> OnUpdateAdFormatStatus;   // network, value
  inline static Static<Action<bool, int>> OnUpdateBannerRefreshInfo;                                                         // manual, seconds
  inline static Static<Action<AdType, std::string, std::string>> OnUpdateAdFormatRequestInfo;                                // wait, request

  template <class Hook, class... Args>
  static void Tell(Static<Hook>& hook, const Args&... args) {
    if (*hook) (*hook)(args...);
  }
};
