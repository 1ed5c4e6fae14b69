#include "game/online/firebase_manager.h"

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
  std::exchange(EventOnInitSuccess.Get(), {}).Raise();
}

}   // namespace FirebaseService
