#pragma once

#include "engine/base/base.h"

// The campaign that brought the player.
struct AppsflyerProperty {
  std::string adgroup_id, adset, adset_id, campaign, campaign_id;
  bool is_first_launch = false;
  RECORD(AppsflyerProperty)

  Map<std::string, std::string> GetConversionData() const;
  bool IsNullOrEmpty() const;   // whether any of the texts is empty
  static bool IsNullOrEmptyString(const std::string& data) { return data.empty(); }
  std::string ToString() const;
};
