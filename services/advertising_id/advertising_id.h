#pragma once

#include "services/service.h"

// By which advertisers know the device.
class AdvertisingId {
 public:
  virtual ~AdvertisingId() = default;
  virtual std::string GetId() = 0;   // throws on a device that has none
};
