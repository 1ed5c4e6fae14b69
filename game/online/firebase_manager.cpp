/*
 * Holds back work until the backend reports ready: earlier callbacks are collected in a signal,
 * later ones run at once.
 */
#include "game/online/firebase_manager.h"
#include "game/core/remote_config/remote_config_keys.h"

namespace {
const Registry<RemoteConfigPart>::Entry kBackend("backend", {.WhenBackendReady = &FirebaseService::FirebaseManager::CheckAndTryInit});
}   // namespace

namespace FirebaseService {

namespace {
Static<bool> isInitialized{false};
Static<Signal<>> EventOnInitSuccess{};
}   // namespace

bool FirebaseManager::HasInstance() { return isInitialized; }

void FirebaseManager::CheckAndTryInit(Action<> callback) {
  if (isInitialized)
    callback();
  else
    EventOnInitSuccess->Add(std::move(callback));
}

void FirebaseManager::OnFirebaseInitialized() {
  isInitialized = true;
  // The flag is set and the list emptied before the callbacks run, so one that asks again is
  // served directly.
  std::exchange(EventOnInitSuccess.Get(), {}).Raise();
}

}   // namespace FirebaseService
