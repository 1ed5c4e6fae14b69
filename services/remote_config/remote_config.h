#pragma once

#include "services/service.h"

// Values that whoever runs the game can change from afar. What was activated stays in effect until something newer is, also after
// a restart and without a network; a key that was never activated has its registered default.
class RemoteConfig {
 public:
  virtual ~RemoteConfig() = default;
  virtual Task<> SetDefaultsAsync(ValueMap defaults) = 0;
  virtual Task<> SetConfigSettingsAsync(int fetchTimeout, int minimumFetchInterval) = 0;   // seconds; 0: the client's own
  virtual Task<bool> FetchAndActivateAsync() = 0;                                          // whether something new is in effect

  // Texts come back byte for byte.
  virtual std::string GetString(const std::string& key) = 0;
  virtual bool GetBoolean(const std::string& key) = 0;    // throws std::invalid_argument when it is neither yes nor no
  virtual int64_t GetLong(const std::string& key) = 0;    // throws std::invalid_argument when it is no whole number
  virtual double GetDouble(const std::string& key) = 0;   // throws std::invalid_argument when it is no number
};
