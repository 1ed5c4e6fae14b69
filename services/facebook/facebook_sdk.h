#pragma once

#include "services/service.h"

// App events that campaigns on Facebook are measured by.
class FacebookSdk {
 public:
  virtual ~FacebookSdk() = default;
  virtual bool IsInitialized() const = 0;
  virtual Task<> Init() = 0;
  virtual std::string AccessToken() const = 0;   // of the player who is signed in there, or ""
  virtual void ActivateApp() = 0;
  virtual void LogAppEvent(const std::string& name, std::optional<float> valueToSum = {}, const ValueMap& parameters = nullptr) = 0;
};
