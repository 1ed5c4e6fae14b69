#pragma once

// Hands the attribution and cost service what it needs to know.
class AttributionSdkHelper {
 public:
  static void Init();
  static void TrackingAttribution();
};
