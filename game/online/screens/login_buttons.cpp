/*
 * Buttons that sign a player in with a provider, log him out of it in the game, or open the
 * profile and deletion popups. A click on a provider's button that is not linked goes to the
 * SocialLoginButtonManager, which asks the provider and then calls back into the same button:
 * GetProviderId first, later OnLoginSuccess, OnLinkSuccess or OnInterrupted. Logging out here only
 * sets a stored flag for the sign-in type, and the account keeps its link. The manager calls
 * UpdateUI on the buttons it has collected whenever the account's state may have changed.
 */
#include "game/online/screens/login_buttons.h"

#include "engine/scene/follow.h"
#include "game/app/buttons/g_button.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/state_manager.h"
#include "game/app/state_setting.h"
#include "game/online/cloud_save/qbx_social_account_data.h"
#include "game/online/screens/social_login_button_manager.h"
#include "game/online/screens/state_facebook_login.h"
#include "game/online/sign_in/facebook_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/sign_in/sign_in_const.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"
#include "game/social/kit/popups/social_pop_up_manager.h"
#include "game/social/profiles/social_account_data.h"
#include "game/store/restore_panel.h"

DESCRIBE(SSLoginButton)
DESCRIBE(SocialBasicLoginButton,
         FIELDS(LoginButton, LoginButton_Text, LoginButton_SignInString, LoginButton_SignOutString, linkedSign) OPERATIONS(OnSignInButtonClicked))
DESCRIBE(SocialFacebookLoginButton)
DESCRIBE(MySocialFacebookLoginButton)
DESCRIBE(AvatarFacebookLogin)
DESCRIBE(SocialAppleLoginButton)
DESCRIBE(MySocialAppleLoginButton)
DESCRIBE(SocialGameCenterLoginButton)
DESCRIBE(SocialGoogleLoginButton)
DESCRIBE(MySocialGoogleLoginButton)
DESCRIBE(RemindFacebookLoginButton)
DESCRIBE(SocialDeleteButton, FIELDS(button) OPERATIONS(OnClickDelete))
DESCRIBE(SocialProfileButton, FIELDS(button, txtInfor, disableText, linkedText) OPERATIONS(OnClickSetUpProfile, OnClickShowProfile))

using Manager = SocialLoginButtonManager;
using SocialServices::Logger;

// ---------------------------------------------------------------- what all have

void SSLoginButton::OnStart() {   // popups bring theirs late
  // The manager calls only the buttons it found in its last search, so one that starts later would
  // stay out of its list without a new search.
  if (const auto manager = *Manager::Instance) manager->RefreshLoginButtons();
}

// The flag is stored by sign-in type and not by button, so all buttons of one provider share it.
bool SocialBasicLoginButton::DidLogoutProvider() const { return Manager::GetDidLogoutProvider(MySignInType()); }
void SocialBasicLoginButton::DidLogoutProvider(bool didLogout) { Manager::SetDidLogoutProvider(MySignInType(), didLogout); }
// A new subclass needs its type in SignInUserKeys, because the result of Find is dereferenced.
bool SocialBasicLoginButton::IsLinked() const {
  return *UserManager::CurrentUser && UserManager::CurrentUser->Has(*SignInConst::Find(SignInConst::SignInUserKeys, MySignInType())) &&
         !DidLogoutProvider();
}

void SocialBasicLoginButton::UpdateUI() {
  // EnableButton is virtual, so the variants that also drive the GButton get their turn here.
  EnableButton(static_cast<bool>(*UserManager::CurrentUser));
  UpdateLoginButtonText(IsLinked() ? LoginButton_SignOutString : LoginButton_SignInString);
  if (linkedSign) linkedSign->SetActive(IsLinked());
}
void SocialBasicLoginButton::UpdateLoginButtonText(const std::string& text) {
  if (LoginButton_Text) LoginButton_Text->SetText(text);
}
void SocialBasicLoginButton::EnableButton(bool enable) {
  if (LoginButton) LoginButton->SetInteractable(enable);
}
void SocialBasicLoginButton::EnableFeedback(bool enable) {
  const auto feedback = LoginButton ? LoginButton->GetNode()->TryGet<GButton>() : nullptr;
  if (feedback && feedback->IsRunning()) feedback->SetInteractableUntilInitialized(enable);
}

void SocialBasicLoginButton::Succeed(const char* how) {
  Logger::Log(ToText(MySignInType()) + " " + how);
  // The flag goes first: while it is set, IsLinked stays false whatever the account holds. The
  // manager updates the buttons after this, which changes the text.
  DidLogoutProvider(false);
  TakeName();
}

void SocialBasicLoginButton::OnSignInButtonClicked() {
  const auto manager = *Manager::Instance;
  if (!manager) return;
  // With the provider's key in the account and the flag at 0, a click sets the flag to 1 and the
  // text turns to signing in. The next click finds IsLinked false and goes to the manager.
  if (!IsLinked()) return manager->OnSignInClicked(this);
  DidLogoutProvider(true);
  manager->UpdateAccountStatus();
}

// ---------------------------------------------------------------- Facebook

std::string SocialFacebookLoginButton::GetProviderId(const ValueMap& login) { return login.Get("data").Get<FacebookAccessToken>().UserId; }
void SocialFacebookLoginButton::OnLoginSuccess() {
  DidLogoutProvider(false);
  TakeName();
}
void SocialFacebookLoginButton::OnLinkSuccess() {
  Logger::Log("OnLinkSuccess");
  // The call is virtual: in RemindFacebookLoginButton a link therefore tells the popup as a login
  // does.
  OnLoginSuccess();
}
// Asks Facebook for the profile only when there is a token and the account has no name. The answer
// comes through FacebookListener::OnFetchUserProfile. Otherwise the empty name makes the manager
// report at once that no name was taken.
void SocialFacebookLoginButton::TakeName() {
  const auto facebook = FacebookManager::I();
  const bool needsName = *UserManager::CurrentUser && !UserManager::CurrentUser->Has("displayName");
  if (facebook && facebook->accessToken && needsName) return facebook->FetchUserProfile();
  Manager::UpdatePlayerNameFromProviderToken("");
}
void SocialFacebookLoginButton::OnSignInButtonClicked() {
  // The session with Facebook ends on either kind of click, before a new sign-in as well as for a
  // logout.
  if (const auto facebook = FacebookManager::I()) facebook->LogOut();
  SocialBasicLoginButton::OnSignInButtonClicked();
  if (DidLogoutProvider()) UserManager::UpdateProfile(ValueMap());   // writes nothing, but tells everybody
}
void SocialFacebookLoginButton::LogoutProvider() {
  if (const auto facebook = FacebookManager::I()) facebook->LogOut();
  Logger::Log("LogoutProvider");
}
void SocialFacebookLoginButton::OnEnable() { Follow(FacebookListener::OnFetchUserProfile, this, &SocialFacebookLoginButton::OnFetchUserProfile); }
void SocialFacebookLoginButton::OnFetchUserProfile(bool, ValueMap profile) {
  // Without a profile the name is empty, which the manager reports as a failure to those who wait
  // for a name.
  Manager::UpdatePlayerNameFromProviderToken(profile ? profile.Get("name").Text() : "");
}

// ---------------------------------------------------------------- Apple, Google

std::string SocialAppleLoginButton::GetProviderId(const ValueMap& login) {
  // Kept for TakeName, which runs only after the account was checked and signed in or linked, when
  // the login data is no longer at hand.
  _lastAppleSigninCredential = login.Get("data").Get<AppleCredential>();
  Logger::LogFormat("Apple GetProviderId {0}", _lastAppleSigninCredential->UserId);
  return _lastAppleSigninCredential->UserId;
}
void SocialAppleLoginButton::TakeName() {
  Manager::UpdatePlayerNameFromProviderToken(_lastAppleSigninCredential ? _lastAppleSigninCredential->GetFullName() : "");
}

std::string SocialGoogleLoginButton::GetProviderId(const ValueMap& login) {
  _lastGoogleSigninCredential = login.Get("data").Get<GoogleCredential>();
  // The id is the "sub" of the user info, and empty when Google gave no user info.
  return _lastGoogleSigninCredential->UserInfo ? _lastGoogleSigninCredential->UserInfo.Get("sub").Text() : "";
}
void SocialGoogleLoginButton::TakeName() {
  const auto& last = _lastGoogleSigninCredential;
  const std::string name = last && last->UserInfo ? last->UserInfo.Get("name").Text() : "";
  Logger::Log("Google OnLoginSuccess: name-" + name);
  Manager::UpdatePlayerNameFromProviderToken(name);
}
void SocialGoogleLoginButton::OnSignInButtonClicked() {
  // Must come before the base's click, which sets the flag and so makes IsLinked false. A click
  // that signs in leaves Google's session alone.
  if (IsLinked()) LogoutProvider();
  SocialBasicLoginButton::OnSignInButtonClicked();
}
// The manager calls this too, when the player declines to switch to the account he chose.
void SocialGoogleLoginButton::LogoutProvider() {
  if (const auto google = GoogleManager::I()) google->SignOut(true);
}

// The base sets the Button, and EnableFeedback passes the same state to a running GButton on its
// node. The Apple and Google variants below do likewise.
void MySocialFacebookLoginButton::EnableButton(bool enable) {
  SocialFacebookLoginButton::EnableButton(enable);
  EnableFeedback(enable);
}
void MySocialAppleLoginButton::EnableButton(bool enable) {
  SocialAppleLoginButton::EnableButton(enable);
  EnableFeedback(enable);
}
void MySocialGoogleLoginButton::EnableButton(bool enable) {
  SocialGoogleLoginButton::EnableButton(enable);
  EnableFeedback(enable);
}

// ---------------------------------------------------------------- the reminder's

bool RemindFacebookLoginButton::IsLoggedIn() {
  const ValueMap last = *LoginManager::LastLoginInfo;
  if (!LoginManager::IsLoggedIn() || !last) return false;
  const auto type = static_cast<SignInType>(last.Get("signInType").Whole());
  Log::Info("IsLoggedIn - loginType: " + ToText(type));
  // Only for a type among the provider keys can the logout flag turn the answer to false. For the
  // others HaveAnyProvider alone decides.
  const bool isProvider = SignInConst::Find(SignInConst::SignInProviderKeys, type) != nullptr;
  return QBX_SocialAccountData::HaveAnyProvider() && !(isProvider && Manager::GetDidLogoutProvider(type));
}
void RemindFacebookLoginButton::OnLoginSuccess() {
  // The base clears the logout flag before the listener is told, so that IsLoggedIn does not
  // answer with the old logout.
  SocialFacebookLoginButton::OnLoginSuccess();
  if (const Action<> tell = *StateFacebookLogin::OnLoggedIn) tell();
}
void RemindFacebookLoginButton::OnSignInButtonClicked() {
  // Returns before the Facebook button's click, which would end the session with Facebook even
  // without a network.
  if (!NoInternetController::HasInternet()) return VormelLibs::RestorePanel::ShowNoInternet();
  SocialFacebookLoginButton::OnSignInButtonClicked();
  if (const auto popup = GetNode()->TryGetAbove<StateFacebookLogin>()) popup->SetActiveShield(true);
  if (const auto navigator = StateManager::I(); navigator && navigator->StateSetting) navigator->StateSetting->OnLoggedOut();
}
// A logout or a cancelled window at Facebook counts as a failed login here, just as OnInterrupted
// does when the manager gives up.
void RemindFacebookLoginButton::OnEnable() {
  Follow(FacebookListener::OnLoggedOut, this, &RemindFacebookLoginButton::OnLogInFail);
  Follow(FacebookListener::OnLoggedInCancel, this, &RemindFacebookLoginButton::OnLogInFail);
}
void RemindFacebookLoginButton::OnLogInFail() {
  if (const Action<> tell = *StateFacebookLogin::OnLogInFail) tell();
}

// ---------------------------------------------------------------- deletion, profile

void SocialDeleteButton::UpdateUI() { button->SetInteractable(static_cast<bool>(*UserManager::CurrentUser)); }
// Only opens the popup. The manager closes it again in OnDeleteAccount once the account is gone.
void SocialDeleteButton::OnClickDelete() {
  if (const auto popups = *SocialPopUpManager::Instance) popups->ShowPopUp(SocialPopUpType::DeleteAccount);
}

void SocialProfileButton::UpdateUI() {
  const std::string name = SocialAccountData::UserName();
  const bool isSaved = !linkedText.empty() && SocialAccountData::HaveAnyProvider();
  // The player's name wins, then linkedText for an account with a provider, then disableText. With
  // no name and an empty linkedText, disableText shows even if there is a provider.
  txtInfor->SetText(!name.empty() ? name : isSaved ? linkedText : disableText);
  if (button) button->SetInteractable(static_cast<bool>(*UserManager::CurrentUser));
}
void SocialProfileButton::OnClickShowProfile() {
  if (const auto popups = *SocialPopUpManager::Instance) popups->ShowPopUp(SocialPopUpType::UserProfile);
}
void SocialProfileButton::OnClickSetUpProfile() {
  if (const auto popups = *SocialPopUpManager::Instance) popups->ShowPopUp(SocialPopUpType::SetUpProfile);
}
