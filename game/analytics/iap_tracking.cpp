/*
 * Stamps a purchase record with the platform, the signed-in player's id and an expiry time, then
 * writes it to the backend, whose result goes to the callback.
 */
#include "game/analytics/iap_tracking.h"

#include "engine/time/time.h"
#include "game/online/backend/firestore_manager.h"
#include "game/online/sign_in/login_manager.h"

namespace Quinberry::Tracking {

namespace {
// 30 days of 86,400 seconds, counted from the moment of the call.
constexpr double kSecondsToKeep = 2'592'000;
}

void IAPTracking::TrackUserIAP(UserIAP userIAP, Action<std::optional<FirestoreQueryResult>> callback) {
  if (!LoginManager::IsLoggedIn()) return callback({});
  userIAP.platform = "android";
  userIAP.uid = LoginManager::CurrentUser.Get()->UserId;
  userIAP.ttl = Time::UtcNow().AddSeconds(kSecondsToKeep);
  if (const auto documents = FirestoreManager::I())
    documents->CreateData("UserIAP", userIAP.ToDocument(), [callback](FirestoreQueryResult result) { callback(result); });
}

}   // namespace Quinberry::Tracking
