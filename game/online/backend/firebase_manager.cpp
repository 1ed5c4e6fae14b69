/*
 * Holds callbacks back until the backend's client has started. Readiness is the flag in
 * SocialServices::FirebaseManager; the SocialListener signal, raised right after that flag is set,
 * releases those who wait.
 */
#include "game/online/backend/firebase_manager.h"

#include "game/core/remote_config/remote_config_keys.h"
#include "game/online/backend/firebase_messaging.h"
#include "game/online/backend/social_firebase_manager.h"
#include "game/online/sign_in/firebase_auth.h"
#include "game/online/social_listener.h"

namespace {
const Registry<RemoteConfigPart>::Entry kBackend("backend", {.WhenBackendReady = &FirebaseService::FirebaseManager::CheckAndTryInit});
}   // namespace

namespace FirebaseService {

DESCRIBE(FirebaseManager, OPERATIONS(AddAuthentication, AddCloudMessaging))

bool FirebaseManager::HasInstance() { return SocialServices::FirebaseManager::IsInitialized; }

void FirebaseManager::CheckAndTryInit(Action<> callback) {
  if (HasInstance())
    callback();
  else
    EventOnInitSuccess->Add(std::move(callback));
}

void FirebaseManager::OnCreate() {
  SocialListener::OnFirebaseInitialized->Add(this, &FirebaseManager::OnBackendReady);
  // The signal may have been raised before this component existed, and those already in the static
  // list would then wait on.
  if (HasInstance()) OnBackendReady();
}

// The list is swapped for an empty one before the raise, so a waiter is called once even if the
// backend reports ready again.
void FirebaseManager::OnBackendReady() { std::exchange(EventOnInitSuccess.Get(), {}).Raise(); }

void FirebaseManager::AddAuthentication() {
  if (GetNode()->TryGet<FirebaseAuth>()) return Log::Info("FirebaseAuth has already added.");
  GetNode()->Add<FirebaseAuth>();
}
void FirebaseManager::AddCloudMessaging() {
  if (GetNode()->TryGet<FirebaseMessaging>()) return Log::Info("FirebaseMessaging has already added.");
  GetNode()->Add<FirebaseMessaging>();
}

}   // namespace FirebaseService
