/*
 * Lets each attempt to sign in, link or unlink fail by raising the matching SocialListener signal
 * with false; sign-out clears the stored login.
 */
#include "game/online/login_manager.h"

#include "game/online/social_listener.h"
#include "game/online/user_manager.h"

void LoginManager::SignIn(SignInType, const ValueMap&) {
  Log::Warning("SignIn: there are no accounts");
  SocialListener::OnLoggedIn->Raise(false);
}
void LoginManager::SignOut() {
  // The state is cleared before OnLoggedOut is raised, so its listeners already find nobody signed
  // in.
  CurrentUser = Shared<FirebaseUser>();
  LastLoginInfo = ValueMap(nullptr);
  IsLoggingIn = false;
  UserManager::SignOut();
  SocialListener::OnLoggedOut->Raise();
}
void LoginManager::LinkToProvider(SignInType type, const ValueMap&) { SocialListener::OnLinked->Raise(false, type); }
void LoginManager::UnlinkProvider(SignInType type) { SocialListener::OnUnlinked->Raise(false, type); }
void LoginManager::AuthToProvider(SignInType, const Action<ValueMap>& callback) { callback({{"success", false}}); }
void LoginManager::GetIdToken(const Action<std::string>& callback) {
  if (callback) callback("");
}
