/*
 * Starts Firebase, retrying until its dependency check succeeds, and then announces it through
 * SocialListener. Until IsInitialized is set, LoginManager refuses to sign anyone in.
 */
#include "game/online/social_firebase_manager.h"

#include "game/online/firebase_manager.h"
#include "game/online/login_manager.h"
#include "game/online/placeholder_services.h"
#include "game/online/social_listener.h"
#include "game/online/social_settings.h"
#include "services/firebase_app/firebase_app.h"

namespace SocialServices {

DESCRIBE(FirebaseManager, FIELDS(autoInit, RetryInitDelayTime) OPERATIONS(OnAddShareManager, OnAddFriendManager))

void FirebaseManager::OnCreate() {
  instance = this;
  Scene::Keep(GetNode());
}

void FirebaseManager::OnStart() {
  if (autoInit) StartRoutine(InitFirebaseApp());
}

void FirebaseManager::OnAddShareManager() {
  // A second manager of the same kind is refused, so the object carries at most one from here.
  if (GetNode()->TryGet<ShareManager>()) return Logger::LogError("ShareManager has already added.");
  GetNode()->Add<ShareManager>();
}
void FirebaseManager::OnAddFriendManager() {
  if (GetNode()->TryGet<FriendManager>()) return Logger::LogError("FriendManager has already added.");
  GetNode()->Add<FriendManager>();
}

Routine FirebaseManager::InitFirebaseApp() {
  // Does nothing if Firebase is already up. A failed check is logged and repeated after
  // RetryInitDelayTime, with no limit on the number of tries.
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
  // Set before the event is raised, so a listener can sign in straight away.
  IsInitialized = success;
  if (!success) return;
  // The backend's own manager is told first, so it has been notified by the time listeners react.
  FirebaseService::FirebaseManager::OnFirebaseInitialized();
  SocialListener::OnFirebaseInitialized->Raise();
}

void FirebaseManager::ChangeDisplayName(const std::string& newName, const Action<bool>& callback) {
  if (!LoginManager::IsLoggedIn()) return Logger::LogError("User not logged in.");
  Service<FirebaseAuthSdk>().UpdateDisplayName(newName).Then(this, [=](const Task<>& changed) {
    if (!changed.Succeeded()) Logger::LogError("OnChangeDisplayName failed.");
    // The callback is optional, and hears false when the change fails.
    if (callback) callback(changed.Succeeded());
  });
}

}   // namespace SocialServices
