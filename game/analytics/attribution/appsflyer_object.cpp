/*
 * Turns the SDK's conversion callbacks into one reported result, with a stored copy and a timeout
 * as fallbacks. OnCreate keeps the node across scenes and starts a routine: it reports the stored
 * copy at once, or else waits for the main scene and ten seconds more, then reports failure. A
 * callback with a usable answer stops that routine and reports its own. Apart from this, OnUpdate
 * watches the connection of Tapjoy players.
 */
#include "game/analytics/attribution/appsflyer_object.h"

#include "engine/device/store.h"
#include "engine/time/time.h"
#include "game/analytics/attribution/appsflyer_conversion_data_handler.h"
#include "game/core/constant.h"

DESCRIBE(AppsflyerObject)

static constexpr float kLongestWait = 10;

std::string AppsflyerObject::GetCachedConversionData() { return Store::GetText(CACHED_APPSFLYER_CONVERSION_DATA_KEY); }
void AppsflyerObject::SetCachedConversionData(const std::string& conversionData) {
  if (conversionData != GetCachedConversionData()) Store::SetText(CACHED_APPSFLYER_CONVERSION_DATA_KEY, conversionData);
}

void AppsflyerObject::OnCreate() {
  Scene::Keep(GetNode());
  StartRoutineTimeOutWaitForConversionData();
}

void AppsflyerObject::StartRoutineTimeOutWaitForConversionData() {
  // Stopping the old routine first keeps a single wait alive, so two timeouts cannot both report.
  StopRoutineTimeOutWaitForConversionData();
  _routineWaitForConversionData = StartRoutine(WaitForConversionData());
}

void AppsflyerObject::StopRoutineTimeOutWaitForConversionData() {
  _routineWaitForConversionData.Stop();
  _routineWaitForConversionData = {};
}

Routine AppsflyerObject::WaitForConversionData() {
  const ValueMap stored = Service<AppsFlyerSdk>().CallbackStringToDictionary(GetCachedConversionData());
  if (stored && !stored.Empty()) {
    // From here on onConversionDataFail is ignored, so a failed request cannot undo the restored
    // result. A fresh success still replaces it.
    _restoreConversionDataSuccess = true;
    AppsflyerConversionDataHandler::Instance()->SetGetConversionDataSuccess(stored);
    co_return;
  }
  // The ten seconds begin only when the main scene is active and loaded, so slow loading does not
  // use them up.
  co_await Until([] { return Scene::Active() == Constant::MainSceneIndex && Scene::IsLoaded(Constant::MainSceneIndex); });
  co_await UnscaledSeconds(kLongestWait);   // a paused game must not hold up the configuration
  AppsflyerConversionDataHandler::Instance()->SetGetConversionDataFailed();
}

void AppsflyerObject::onConversionDataSuccess(const std::string& conversionData) {
  auto& sdk = Service<AppsFlyerSdk>();
  sdk.AFLog("onConversionDataSuccess", conversionData);
  const ValueMap data = sdk.CallbackStringToDictionary(conversionData);
  if (!data || data.Empty()) return Log::Warning("conversion data without content is ignored");   // the wait goes on

  // Must come before the report: a wait left running would later report failure over this success.
  StopRoutineTimeOutWaitForConversionData();
  if (data.Has("media_source") && Trim(data.Get("media_source").Text()) == "tapjoy_int") IsTapjoyUser = true;
  AppsflyerConversionDataHandler::Instance()->SetGetConversionDataSuccess(data);
  // The raw text is stored, not the map, because WaitForConversionData parses it again on the next
  // start.
  SetCachedConversionData(conversionData);
}

void AppsflyerObject::onConversionDataFail(const std::string& error) {
  if (_restoreConversionDataSuccess) return;
  StopRoutineTimeOutWaitForConversionData();
  Service<AppsFlyerSdk>().AFLog("onConversionDataFail", error);
  AppsflyerConversionDataHandler::Instance()->SetGetConversionDataFailed();
}

void AppsflyerObject::onAppOpenAttribution(const std::string& attributionData) {
  Service<AppsFlyerSdk>().AFLog("onAppOpenAttribution: This method was replaced by UDL. This is a fake call.", attributionData);
}
void AppsflyerObject::onAppOpenAttributionFailure(const std::string& error) {
  Service<AppsFlyerSdk>().AFLog("onAppOpenAttributionFailure: This method was replaced by UDL. This is a fake call.", error);
}

void AppsflyerObject::OnUpdate() {
  if (!IsTapjoyUser) return;
  _checkInternetTimer += Time::Delta();
  if (_checkInternetTimer < CHECK_INTERNET_INTERVAL) return;
  CheckInternetToPlay();
  _checkInternetTimer = 0;
}

bool AppsflyerObject::HasInternetConnection() const { return Device::IsConnected(); }

void AppsflyerObject::CheckInternetToPlay() {
  // Goes on only when the popup disagrees with the connection. Offline with no popup (false,
  // false) shows it; online with a popup (true, true) hides it; the two mixed cases return. Until
  // ShowOffline is set the flag stays as it is, so a later check can still show the popup.
  if (!*ShowOffline || HasInternetConnection() != _isOfflinePopupShown) return;
  _isOfflinePopupShown = !_isOfflinePopupShown;
  (*ShowOffline)(_isOfflinePopupShown);
}
