/*
 * Runs a small login screen for Facebook and Game Center. On start it makes sure the sign-in
 * service is there and activates the Facebook SDK, initializing it first if needed. A click on
 * Facebook fetches a token from the SDK and signs in with it; the answer arrives in
 * OnFacebookSignedIn, which refreshes the buttons from the last login record.
 */
#include "game/online/screens/demo_login.h"

#include "engine/scene/assets.h"
#include "game/online/sign_in/firebase_auth.h"
#include "services/facebook/facebook_sdk.h"

using FirebaseService::FirebaseAuth;

DESCRIBE(DemoLogin, FIELDS(facebookLogin, facebookLogout, gameCenterLogin, gameCenterLogout)
                        OPERATIONS(OnFacebookLoginClicked, OnGameCenterLoginClicked, OnLogoutClicked))

void DemoLogin::OnStart() {
  if (!FirebaseAuth::I()) Clone(Assets::Load<Node>("scenes/boot/Services"));   // shown alone
  Refresh();
  auto& sdk = Service<FacebookSdk>();
  if (sdk.IsInitialized()) return sdk.ActivateApp();
  sdk.Init().Then(this, [](const Task<>& started) {
    if (started.Succeeded()) Service<FacebookSdk>().ActivateApp();
  });
}

void DemoLogin::Refresh() {
  const ValueMap& last = *FirebaseAuth::LastLoginInfo;
  // Without a login record this is false, so login is open and logout closed.
  const bool byFacebook = last && last.Get("signInType") == Value(static_cast<int>(FirebaseService::SignInType::Facebook));
  facebookLogin->SetInteractable(!byFacebook);
  facebookLogout->SetInteractable(byFacebook);
  // Both Game Center buttons stay disabled, whatever the login is.
  gameCenterLogin->SetInteractable(false);
  gameCenterLogout->SetInteractable(false);
}

void DemoLogin::OnFacebookLoginClicked() {
  Service<FacebookSdk>().LogInWithReadPermissions({"public_profile", "email"}).Then(this, [this](const Task<FacebookAccessToken>&) {
    const auto token = Service<FacebookSdk>().CurrentAccessToken();
    // The token decides, not the task's result: without one the attempt ends silently.
    if (!token) return;
    const Action<bool> callback(this, &DemoLogin::OnFacebookSignedIn);
    FirebaseAuth::I()->SignIn(FirebaseService::SignInType::Facebook, {{"accessToken", token->TokenString}, {"callback", callback}});
  });
}

void DemoLogin::OnFacebookSignedIn(bool success) {
  if (!success) return Log::Info("Signin failed");
  // Relies on CurrentUser being set before success is reported.
  const FirebaseUser& user = **FirebaseAuth::CurrentUser;
  Log::Info("Login Facebook success " + user.DisplayName + " " + user.UserId);
  Refresh();
}

void DemoLogin::OnGameCenterLoginClicked() {
  FirebaseAuth::I()->SignIn(FirebaseService::SignInType::GameCenter, {{"callback", Action<bool>(this, &DemoLogin::OnFacebookSignedIn)}});
}

void DemoLogin::OnLogoutClicked() {
  FirebaseAuth::I()->SignOut();
  Refresh();
}
