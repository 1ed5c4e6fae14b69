#include "game/online/social_firebase_manager.h"

#include "game/online/firebase_manager.h"
#include "services/firebase_app/firebase_app.h"

namespace SocialServices {

DESCRIBE(FirebaseManager, FIELDS(autoInit, RetryInitDelayTime))

void FirebaseManager::OnCreate() {
  instance = this;
  Scene::Keep(GetNode());
}

void FirebaseManager::OnStart() {
  if (autoInit) StartRoutine(InitFirebaseApp());
}

Routine FirebaseManager::InitFirebaseApp() {
  while (!IsInitialized) {
    const Task<> check = Service<FirebaseApp>().CheckAndFixDependenciesAsync();
    co_await check;
    if (!check.Succeeded()) {
      Log::Error("FirebaseManager: InitFirebaseApp failed.");
      Log::Error(check.Error());
    }
    OnFirebaseInitialized(check.Succeeded());
    if (!check.Succeeded()) co_await Seconds(RetryInitDelayTime);
  }
}

void FirebaseManager::OnFirebaseInitialized(bool success) {
  IsInitialized = success;
  if (success) FirebaseService::FirebaseManager::OnFirebaseInitialized();
}

}   // namespace SocialServices
