#pragma once

#include "services/service.h"

ENUM(AmazonSlotKind, Banner, InterstitialVideo, RewardedVideo)

// Bids on an ad before the mediation looks for one. What it answers goes to the mediation as a network's data.
class AmazonPublisherServices {
 public:
  struct Bid {
    std::string networkKey;   // of the mediation's network that takes it
    ValueMap networkData;
  };

  virtual ~AmazonPublisherServices() = default;
  virtual void Initialize(const std::string& appKey) = 0;
  virtual void UseGeoLocation(bool use) = 0;
  virtual bool IsLocationEnabled() const = 0;
  virtual void SetMRAIDPolicy(const std::string& policy) = 0;
  virtual void SetAdNetworkInfo(const std::string& mediation) = 0;
  virtual void SetMRAIDSupportedVersions(const std::vector<std::string>& versions) = 0;
  virtual Task<Bid> RequestAd(AmazonSlotKind kind, const std::string& slotId, int width, int height) = 0;
};
