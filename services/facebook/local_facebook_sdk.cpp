#include "services/facebook/facebook_sdk.h"

namespace {

Static<bool> facebookInitialized{false};   // anew at each start of the app

class LocalFacebookSdk : public FacebookSdk {
  bool IsInitialized() const override { return facebookInitialized; }
  Task<> Init() override {
    return Answer<>(
        "Facebook.Init", {}, [] { facebookInitialized = true; }, Services::Needs::Nothing);
  }
  std::string AccessToken() const override { return ""; }
  void ActivateApp() override { Services::Record("Facebook.ActivateApp", {}); }
  void LogAppEvent(const std::string& name, std::optional<float> valueToSum, const ValueMap& parameters) override {
    ValueMap recorded = parameters ? parameters.Copy() : ValueMap();
    if (valueToSum) recorded.Set("valueToSum", *valueToSum);
    Services::Record("Facebook.LogAppEvent " + name, recorded);
  }
};
SERVICE(FacebookSdk, LocalFacebookSdk, "local")

}   // namespace
