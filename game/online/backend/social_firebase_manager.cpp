/*
 * Brings up the Firebase client and tells the rest of the game when it is usable. OnStart runs a
 * routine that checks the dependencies until they are available; the outcome goes through
 * OnFirebaseInitialized, which sets the shared flag and raises the SocialListener signal. The
 * other methods add managers to this object or rename the account that is signed in.
 */
#include "game/online/backend/social_firebase_manager.h"

#include "game/online/backend/placeholder_services.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/social_listener.h"
#include "game/online/social_settings.h"
#include "game/social/leaderboards/leaderboard_manager.h"
#include "game/social/mail/mail_manager.h"
#include "game/social/teams/guild_manager.h"
#include "services/firebase_app/firebase_app.h"

namespace SocialServices {

DESCRIBE(FirebaseManager, FIELDS(autoInit, RetryInitDelayTime)
                              OPERATIONS(OnAddLeaderboardManager, OnAddGuildManager, OnAddShareManager, OnAddMailManager, OnAddFriendManager))

Shared<FirebaseUser> FirebaseManager::CurrentUser() { return *LoginManager::CurrentUser; }

void FirebaseManager::OnCreate() {
  instance = this;
  Scene::Keep(GetNode());
}

void FirebaseManager::OnStart() {
  if (autoInit) StartRoutine(InitFirebaseApp());
}

template <class T>
void FirebaseManager::AddOnce(const char* name) {
  if (GetNode()->TryGet<T>()) return Logger::LogError(std::string(name) + " has already added.");
  GetNode()->Add<T>();
}
void FirebaseManager::OnAddLeaderboardManager() { AddOnce<LeaderboardManager>("LeaderboardManager"); }
void FirebaseManager::OnAddGuildManager() { AddOnce<GuildManager>("GuildManager"); }
void FirebaseManager::OnAddShareManager() { AddOnce<ShareManager>("ShareManager"); }
void FirebaseManager::OnAddMailManager() { AddOnce<MailManager>("MailManager"); }
void FirebaseManager::OnAddFriendManager() { AddOnce<FriendManager>("FriendManager"); }

// If the first check fails and the second works, the flag stays false, the routine waits
// RetryInitDelayTime, 60 seconds by default, and then the signal is raised once. The flag is
// static, so when it is already true the loop doesn't run at all.
Routine FirebaseManager::InitFirebaseApp() {
  while (!IsInitialized) {
    const Task<std::string> check = Service<FirebaseApp>().CheckAndFixDependenciesAsync();
    co_await check;
    // The result is read only if the task succeeded; a task can also succeed and report another
    // status, which counts as a failure here.
    const bool available = check.Succeeded() && check.Result() == FirebaseApp::kAvailable;
    if (!check.Succeeded()) {
      Logger::LogError("FirebaseManager: InitFirebaseApp failed.");
      Logger::LogError(check.Error());
    } else if (!available) {
      Logger::LogError(Format("Could not resolve all Firebase dependencies: {0}", check.Result()));
    }
    OnFirebaseInitialized(available);
    if (!available) co_await Seconds(RetryInitDelayTime);
  }
}

void FirebaseManager::OnFirebaseInitialized(bool success) {
  // The flag must be set before the raise, since listeners and the callbacks they release check it
  // at once.
  IsInitialized = success;
  if (success) SocialListener::OnFirebaseInitialized->Raise();
}

void FirebaseManager::ChangeDisplayName(const std::string& newName, const Action<bool>& callback) {
  // Without a user the call ends here and the callback isn't run; it hears only of requests that
  // were sent.
  if (!IsLoggedIn()) return Logger::LogError("User not logged in.");
  Service<FirebaseAuthSdk>().UpdateDisplayName(newName).Then(this, [=](const Task<>& changed) {
    if (!changed.Succeeded()) Logger::LogError("OnChangeDisplayName failed.");
    if (callback) callback(changed.Succeeded());
  });
}

}   // namespace SocialServices
