#pragma once

#include "services/service.h"

// Attribution and cost. Once it knows which campaign brought the player, it may hold configuration values for that campaign,
// which go before the usual remote configuration. For a key that it doesn't hold it gives none: then the usual value counts.
class AttributionSdk {
 public:
  virtual ~AttributionSdk() = default;
  virtual void SetFirebaseReady(bool ready) = 0;
  virtual void SetPseudoId(const std::string& id) = 0;

  virtual void SetConversionData(const ValueMap& data) = 0;
  virtual std::optional<std::string> GetString(const std::string& key) = 0;
  virtual std::optional<bool> GetBoolean(const std::string& key) = 0;
  virtual std::optional<int64_t> GetLong(const std::string& key) = 0;
  virtual std::optional<double> GetDouble(const std::string& key) = 0;
};
