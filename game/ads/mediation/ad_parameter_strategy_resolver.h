#pragma once

#include "engine/base/base.h"

// What a partner of the auction tells of an ad; the type tells which partner.
struct BaseAdInfo {
  std::string CreativeId, AuctionId, InstanceId, AdFormat, AdNetwork;
};
struct AdmobAdInfo : BaseAdInfo {};
struct BidMachineAdInfo : BaseAdInfo {};
struct KnorexAdInfo : BaseAdInfo {};

// Turns a network's record of an ad into event parameters.
class AdParameterStrategyResolver {
 public:
  static bool TryCreateParameters(const Value& adInfo, ValueMap& parameters);   // false for records of unknown types
};
