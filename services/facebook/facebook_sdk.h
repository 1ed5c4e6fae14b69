#pragma once

#include "services/service.h"

// Proves to the backend who the player is on Facebook.
struct FacebookAccessToken {
  std::string UserId, TokenString;
};

// The player's Facebook account, and the app events that campaigns there are measured by.
class FacebookSdk {
 public:
  virtual ~FacebookSdk() = default;
  virtual bool IsInitialized() const = 0;
  virtual Task<> Init() = 0;
  virtual std::optional<FacebookAccessToken> CurrentAccessToken() const = 0;   // none while nobody is signed in there
  std::string AccessToken() const { return CurrentAccessToken().value_or(FacebookAccessToken()).TokenString; }
  virtual Task<FacebookAccessToken> LogInWithReadPermissions(const std::vector<std::string>& permissions) = 0;
  virtual void LogOut() = 0;
  virtual Task<ValueMap> Graph(const std::string& query) = 0;
  Signal<bool> OnGameShown;   // false while a screen of Facebook covers the game
  virtual void ActivateApp() = 0;
  virtual void LogAppEvent(const std::string& name, std::optional<float> valueToSum = {}, const ValueMap& parameters = nullptr) = 0;
};
