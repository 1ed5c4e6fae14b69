/*
 * Starts the AppsFlyer SDK with the dev key, sends it events, and hands it the Firebase messaging
 * token. Init has to run first: UDID answers with an id only once initSuccess is set. The token
 * may come before or after Init, and both orders end in the same SDK call.
 */
#include "game/analytics/attribution/appsflyer_analytics.h"

#include "engine/scene/assets.h"
#include "game/analytics/attribution/appsflyer_object.h"
#include "game/analytics/attribution/appsflyer_settings.h"
#include "game/online/backend/firebase_messaging.h"

namespace AFramework::Analytics {

using FirebaseService::FirebaseMessaging;

std::string AppsFlyerAnalytics::UDID() const { return initSuccess ? Service<AppsFlyerSdk>().GetAppsFlyerId() : ""; }

void AppsFlyerAnalytics::Init(const std::vector<std::string>& args) {
  auto& sdk = Service<AppsFlyerSdk>();
  const auto settings = Assets::Load<AppsflyerSettings>("settings/AppsflyerSettings");
  sdk.SetHost("", settings ? settings->host : "");
  // The list must have at least one entry. An empty key ends here, with the host already set but
  // the SDK not started and initSuccess untouched.
  if (args[0].empty()) return;
  sdk.InitSdk(args[0], Device::Facts().appId, AppsflyerObject::I());
  sdk.StartSdk();
  Log::Info("Appsflyer - Initialized");
  initSuccess = true;

  // A token that is already here is passed on now; otherwise the handler waits for the event.
  if (!FirebaseMessaging::FirebaseMessagingToken->empty())
    sdk.UpdateServerUninstallToken(FirebaseMessaging::FirebaseMessagingToken);
  else
    FirebaseMessaging::EventOnTokenReceived->Add(&OnFirebaseMessagingTokenReceived);
}

void AppsFlyerAnalytics::OnFirebaseMessagingTokenReceived(std::string token) { Service<AppsFlyerSdk>().UpdateServerUninstallToken(token); }

void AppsFlyerAnalytics::TrackEvent(const std::string& eventName, const ValueMap& parameters) {
  Log::Warning("--AF tracking: " + eventName);
  Map<std::string, std::string> texts;
  // The SDK is given texts only, so numbers and flags are turned into text first.
  for (const auto& [name, value] : parameters) texts.Set(name, value.Text());
  Service<AppsFlyerSdk>().SendEvent(eventName, texts);
}

}   // namespace AFramework::Analytics
