#pragma once

#include "services/service.h"

ENUM(ConsentStatus, Unknown, NotRequired, Required, Obtained)

struct ConsentRequestParameters {
  bool TagForUnderAgeOfConsent = false;
  bool DebugGeographyEEA = false;   // for the test devices only
  std::vector<std::string> TestDeviceHashedIds;
};

// Asks players who have a right to it how their data may be used for ads, and remembers the answer.
class UserMessagingPlatform {
 public:
  virtual ~UserMessagingPlatform() = default;
  virtual Task<> UpdateConsentInformation(const ConsentRequestParameters& parameters) = 0;
  virtual Task<> LoadAndShowConsentFormIfRequired() = 0;   // over when the player has answered
  virtual bool IsConsentFormAvailable() const = 0;
  virtual ::ConsentStatus ConsentStatus() const = 0;
  virtual void Reset() = 0;
};
