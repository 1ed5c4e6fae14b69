#pragma once

#include "engine/base/base.h"

// Values of the game that can be changed from afar.
class FirebaseRemoteConfigMgr {
 public:
  inline static Static<std::optional<std::string>> currencyRateData;   // none: as shipped in assets/settings/currency_rates.json
};
