/*
 * Starts the analytics back ends and hands events on to them. At creation the AppsFlyer settings
 * are loaded, then the back ends are made. TrackEvent serves the ordinary list, Facebook and
 * Firebase, and before it the limited one, AppsFlyer, if the event is listed for that. The id that
 * AppsFlyer gives is kept here and goes along with ordinary events.
 */
#include "game/analytics/tracking_manager.h"

#include "engine/scene/assets.h"
#include "game/analytics/attribution/appsflyer_analytics.h"
#include "game/analytics/attribution/appsflyer_object.h"
#include "game/analytics/attribution/appsflyer_settings.h"
#include "game/analytics/facebook_analytics.h"
#include "game/analytics/firebase_analytics.h"
#include "game/app/ip_detector.h"

DESCRIBE(TrackingManager, FIELDS(shoudTrackInterShowFail))
DESCRIBE(AppsflyerSettings, FIELDS(appsflyerDevKey, iOSAppId, host))

void TrackingManager::OnCreate() {
  IPDetector::Instance()->RequestIP(this);
  // Has to come before InitTracking, which passes both values to AppsFlyer. Without the settings
  // they keep what they held.
  if (const auto settings = Assets::Load<AppsflyerSettings>("settings/AppsflyerSettings")) {
    AppflyerAppId = settings->IOSAppId();
    AppflyerKey = settings->AppsflyerDevKey();
  }
  InitTracking();
  Scene::Keep(GetNode());
}

void TrackingManager::InitTracking() {
  using namespace AFramework::Analytics;
  const Ref<Node> receiver = Node::Make("AppsflyerObject");
  receiver->Add<AppsflyerObject>();
  receiver->SetParent(GetNode());

  const auto appsFlyer = New<AppsFlyerAnalytics>();
  LimitedAnalytics.Add(appsFlyer);
  appsFlyer->Init({AppflyerKey, AppflyerAppId});
  appsflyerID = appsFlyer->UDID();

  Analytics.Add(New<FacebookAnalytics>());
  // Last() is the back end just added, so each Init must follow its own Add.
  Analytics.Last()->Init({});
  Analytics.Add(New<FirebaseAnalytics>());
  Analytics.Last()->Init({});
}

void TrackingManager::OnPause(bool paused) {
  for (const auto& analytic : Analytics) analytic->ApplicationOnPause(paused);
}

void TrackingManager::TrackEvent(const std::string& eventName, const ValueMap& parameters) {
  // Being in the list is enough; the bool stored with the name is not read. A listed event goes to
  // both groups, and the limited one is called before the id is put in.
  if (LimitedEventList->Has(eventName)) TrackLimitedEvent(eventName, parameters);
  if (!appsflyerID.empty()) parameters.Set("appsflyer_id", appsflyerID);
  for (const auto& analytic : Analytics) analytic->TrackEvent(eventName, parameters);
}

void TrackingManager::TrackLimitedEvent(const std::string& eventName) {
  for (const auto& analytic : LimitedAnalytics) analytic->TrackEvent(eventName);
}
void TrackingManager::TrackLimitedEvent(const std::string& eventName, const ValueMap& parameters) {
  for (const auto& analytic : LimitedAnalytics) analytic->TrackEvent(eventName, parameters);
}

void TrackingManager::TrackClickButton(const std::string& buttonName) { TrackEvent("BUTTON_TAP", "name", buttonName); }
void TrackingManager::TrackPlaySpecialLevel(int specialLevelIndex) { I()->TrackEvent("PLAY_SPECIAL_LEVEL", {{"index", specialLevelIndex}}); }
void TrackingManager::TrackSkipSpecialLevel(int specialLevelIndex) { I()->TrackEvent("SKIP_SPECIAL_LEVEL", {{"index", specialLevelIndex}}); }
