#pragma once

#include "engine/base/base.h"

// Turns an ad partner's record of an ad into event parameters. No partner is registered yet.
class AdParameterStrategyResolver {
 public:
  static bool TryCreateParameters(const Value& adInfo, ValueMap& parameters);
};
