#pragma once

#include "game/core/singletons.h"
#include "services/appsflyer/appsflyer_sdk.h"

// Receives where the player came from, keeps a copy for the next start, and makes sure that a result is reported in any case:
// remote configuration waits for one.
class AppsflyerObject : public SingletonComponent<AppsflyerObject>, public AppsFlyerConversionReceiver {
  COMPONENT(AppsflyerObject, Component)

 public:
  static constexpr const char* CACHED_APPSFLYER_CONVERSION_DATA_KEY = "QBX_AppsflyerConversionData";
  static constexpr float CHECK_INTERNET_INTERVAL = 5;
  inline static Static<bool> IsTapjoyUser{false};   // such players are told when they are offline
  inline static Static<Action<bool>> ShowOffline;   // how: set once the first screen shows

  static std::string GetCachedConversionData();
  static void SetCachedConversionData(const std::string& conversionData);

  void StartRoutineTimeOutWaitForConversionData();
  void StopRoutineTimeOutWaitForConversionData();
  void onConversionDataSuccess(const std::string& conversionData) override;
  void onConversionDataFail(const std::string& error) override;
  void onAppOpenAttribution(const std::string& attributionData) override;
  void onAppOpenAttributionFailure(const std::string& error) override;

  bool HasInternetConnection() const;
  void CheckInternetToPlay();

 protected:
  void OnCreate() override;
  void OnUpdate() override;

 private:
  Routine WaitForConversionData();

  bool _restoreConversionDataSuccess = false;
  RoutineHandle _routineWaitForConversionData;
  float _checkInternetTimer = 0;
  bool _isOfflinePopupShown = false;
};
