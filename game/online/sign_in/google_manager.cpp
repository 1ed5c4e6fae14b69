/*
 * Signs in with Google in two steps: SignIn gets the profile, then GetAccessToken fetches the
 * tokens and joins both into one GoogleCredential. A failure in either step gives the callback an
 * empty result. Every call to the service first needs the settings asset.
 */
#include "game/online/sign_in/google_manager.h"

#include "game/online/social_settings.h"
#include "services/google_sign_in/google_sign_in.h"

DESCRIBE(GoogleSignInSettings, FIELDS(ClientId))
DESCRIBE(GoogleManager)

using SocialServices::Logger;

bool GoogleManager::HasSettings() const {
  if (EditorAssets::LoadSetting<GoogleSignInSettings>("SocialServices/Login", "GoogleSignIn")) return true;
  Logger::LogError("Google sign-in settings not found in SocialServices/Login: install the Google provider.");
  return false;
}

// Nothing depends on the answer; this only logs missing settings at the start and not first at a
// sign-in.
void GoogleManager::OnStart() { (void)HasSettings(); }

void GoogleManager::SignIn(Callback callback) {
  if (!HasSettings()) return callback ? callback({}) : void();
  Service<GoogleSignIn>().SignIn().Then(this, [=, this](const Task<ValueMap>& login) {
    Logger::Log("GoogleManager SignIn: " + (login.Succeeded() ? "success" : login.Error()));
    // The profile travels along as an argument, as the token response is read only for the two
    // tokens.
    if (login.Succeeded()) return GetAccessToken(callback, login.Result());
    if (callback) callback({});
  });
}

void GoogleManager::GetAccessToken(Callback callback, const ValueMap& profile) {
  if (!HasSettings()) return callback ? callback({}) : void();
  Service<GoogleSignIn>().GetTokenResponse().Then(this, [=](const Task<GoogleSignIn::Tokens>& tokens) {
    Logger::Log("GoogleManager OnGetTokenResponse: " + (tokens.Succeeded() ? "success" : tokens.Error()));
    // Without a callback the tokens are dropped, for nothing here stores them.
    if (!callback) return;
    if (!tokens.Succeeded()) return callback({});
    callback(GoogleCredential{tokens.Result().idToken, tokens.Result().accessToken, profile});
  });
}

void GoogleManager::SignOut(bool revokeAccessToken) {
  if (HasSettings()) Service<GoogleSignIn>().SignOut(revokeAccessToken);
}
