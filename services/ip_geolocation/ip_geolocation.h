#pragma once

#include "services/service.h"

// Tells under which public address the device is seen, and in which country that is.
class IpGeolocation {
 public:
  virtual ~IpGeolocation() = default;
  // The JSON text that came, whatever its status: {"query":"1.2.3.4","countryCode":"VN"}. It fails only when nobody answers.
  virtual Task<std::string> Locate(const std::string& host, const std::string& key) = 0;
};
