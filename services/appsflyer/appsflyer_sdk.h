#pragma once

#include "services/service.h"

// Who wants to know where the player came from. The texts are JSON.
class AppsFlyerConversionReceiver {
 public:
  virtual ~AppsFlyerConversionReceiver() = default;
  virtual void onConversionDataSuccess(const std::string& conversionData) = 0;
  virtual void onConversionDataFail(const std::string& error) = 0;
  virtual void onAppOpenAttribution(const std::string& attributionData) = 0;
  virtual void onAppOpenAttributionFailure(const std::string& error) = 0;
};

ENUM(AppsFlyerMediationNetwork, IronSource, GoogleAdMob, Custom)

// What an ad has earned.
struct AppsFlyerAdRevenue {
  std::string monetizationNetwork;
  AppsFlyerMediationNetwork mediationNetwork;
  std::string currencyIso4217Code;
  double eventRevenue = 0;
};

// Attribution: it tells once per start which campaign brought the player, and takes events that measure campaigns.
class AppsFlyerSdk {
 public:
  virtual ~AppsFlyerSdk() = default;
  virtual void SetHost(const std::string& prefix, const std::string& name) = 0;
  virtual void InitSdk(const std::string& devKey, const std::string& appId, Ref<AppsFlyerConversionReceiver> receiver) = 0;
  virtual void StartSdk() = 0;
  virtual std::string GetAppsFlyerId() = 0;   // of this install
  virtual void SendEvent(const std::string& name, const Map<std::string, std::string>& values) = 0;
  virtual void LogAdRevenue(const AppsFlyerAdRevenue& revenue, const Map<std::string, std::string>& extra) = 0;
  virtual void UpdateServerUninstallToken(const std::string& token) = 0;
  virtual ValueMap CallbackStringToDictionary(const std::string& text) = 0;   // none when the text is no JSON object
  virtual void AFLog(const std::string& label, const std::string& text) = 0;
};
