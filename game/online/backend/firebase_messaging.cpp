/*
 * Connects to the push service once the backend is ready, then asks for the notification
 * permission where the system demands it. Tokens and messages from the SDK pass through the
 * handlers here to the static signals.
 */
#include "game/online/backend/firebase_messaging.h"

#include "game/analytics/events/game_event_log.h"
#include "game/online/backend/firebase_manager.h"
#include "game/player/game_data.h"
#include "services/firebase_messaging/firebase_messaging_sdk.h"
#include "services/permissions/permissions.h"

DESCRIBE(FirebaseService::FirebaseMessaging)

namespace FirebaseService {

namespace {
constexpr int kFirstLevelThatAsks = 33;   // older systems allow notifications unasked
}

void FirebaseMessaging::OnStart() { FirebaseManager::CheckAndTryInit({this, &FirebaseMessaging::Init}); }

void FirebaseMessaging::Init() {
  Log::Info("FirebaseMessaging - Init");
  auto& sdk = Service<FirebaseMessagingSdk>();
  // Both handlers are attached before Listen, so that whatever listening brings at once finds
  // them.
  sdk.TokenReceived.Add(this, &FirebaseMessaging::OnTokenReceived);
  sdk.MessageReceived.Add(this, &FirebaseMessaging::OnMessageReceived);
  sdk.Listen();

  const std::string& system = Device::Facts().system;   // "Android OS 13 / API-33 (...)"
  const size_t dash = system.find('-');
  // Without a dash or a readable number the level is 0, which is below 33, so nobody is asked.
  const int level = dash == std::string::npos ? 0 : ParseInt(system.substr(dash + 1, 3)).value_or(0);
  Log::Info("Android SDK:" + ToText(level));
  if (level >= kFirstLevelThatAsks) AskForNotifications();
}

void FirebaseMessaging::AskForNotifications() {
  auto& permissions = Service<Permissions>();
  if (permissions.IsGranted(Permissions::kNotifications)) return Log::Info("Notification permission already granted.");
  // Only the tracking waits for the migration; the request below doesn't.
  StartRoutine([]() -> Routine {
    co_await Until([] { return GameData::FinishMigration.Get(); });   // before it nobody knows since which version the player is here
    GameEventLog::TrackAskNotification();
  });
  permissions.Request(Permissions::kNotifications);
}

void FirebaseMessaging::OnTokenReceived(std::string token) {
  // Stored before the raise, so listeners that read the static field already see the new token.
  FirebaseMessagingToken = token;
  EventOnTokenReceived->Raise(token);
}

void FirebaseMessaging::OnMessageReceived(std::string sender) {
  Log::Info("Received a new message from: " + sender);
  EventOnMessageReceived->Raise(sender);
}

}   // namespace FirebaseService
