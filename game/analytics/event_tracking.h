#pragma once

#include "engine/base/base.h"

enum class AdsType : int;

// Start, end and click of the ads that the game's own auction brought, with their revenue parameters.
class EventTracking {
 public:
  // `adInfo` is the partner's record of the ad; one of an unknown type sends nothing.
  static void TrackEventAdStart(const Value& adInfo);
  static void TrackEventAdEnd(const Value& adInfo);
  static void TrackEventAdClick(const Value& adInfo);
  static ValueMap GetParameters(const Value& adInfo);   // or none

  static std::string ToDebugString(const ValueMap& dictionary);   // "{level=7,reason=win}"
  static ValueMap::Entry ParseParameter(const std::string& paramName, const Value& paramValue);
  static std::string GetAdTypeString(AdsType adType);
};
