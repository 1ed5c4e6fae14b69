/*
 * Runs the whole sign-in: silently at the start, and with a provider when a button is clicked. The
 * silent way tries the last provider, then a guest, and a periodic check starts it anew when both
 * failed. A click leads through the provider's window and two questions to the server into Decide,
 * which links, confirms, or offers another account. Changing accounts leaves marks in Store, and
 * SyncProgress reads them after the next sign-in to tell whose progress counts. The answers of
 * LoginManager and UserManager arrive through SocialListener, and each change ends with UpdateUI
 * on the collected buttons.
 */
#include "game/online/screens/social_login_button_manager.h"

#include "engine/device/http.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/scene/follow.h"
#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "game/app/ip_detector.h"
#include "game/app/screen_cover.h"
#include "game/app/state_manager.h"
#include "game/online/backend/social_firebase_manager.h"
#include "game/online/cloud_save/bought_goods.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/screens/login_buttons.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/sign_in/sign_in_const.h"
#include "game/online/social_listener.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/profiles/account_pop_ups.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/profiles/ss_login_setting.h"

DESCRIBE(SocialLoginButtonManager, OPERATIONS(OnSetUpProfileClicked, OnAccountClicked))

using Advance::Constant;
using SocialServices::Logger;

namespace {

constexpr float kSecondsBetweenChecks = 10;
constexpr const char* kSwitchedFrom = "SocialSwitchedFrom";       // the account whose progress is still on this device
constexpr const char* kIsToANewOne = "SocialSwitchIsToANewOne";   // which takes that progress along

// The text of the type is part of the key, so changing that text would lose the logouts already
// stored.
std::string KeyOf(SignInType type) { return "SocialDidLogout" + ToText(type); }
void Track(const std::string& event, const ValueMap& parameters = nullptr) {
  if (*ISocialServicesData::Delegate) (*ISocialServicesData::Delegate)->TrackEvent(event, parameters);
}
SocialPopUpType NewAccountPopUp(SignInType type) {
  switch (type) {
    case SignInType::Facebook: return SocialPopUpType::NewAccountFB;
    case SignInType::Apple: return SocialPopUpType::NewAccountApple;
    case SignInType::Google: return SocialPopUpType::NewAccountGoogle;
    default: return SocialPopUpType::None_;
  }
}
// None_ tells ShowFailure that there is no popup for this type and that it has to end the loading
// overlay itself.
SocialPopUpType FailurePopUp(SignInType type) {
  switch (type) {
    case SignInType::Facebook: return SocialPopUpType::LoginFailedFB;
    case SignInType::Apple: return SocialPopUpType::LoginFailedApple;
    case SignInType::Google: return SocialPopUpType::LoginFailedGoogle;
    default: return SocialPopUpType::None_;
  }
}
SignInType LastType() {
  const ValueMap last = *LoginManager::LastLoginInfo;
  return last ? static_cast<SignInType>(last.Get("signInType").Whole()) : SignInType::Anonymous;
}
const Ref<SocialPopUpManager>& PopUps() { return *SocialPopUpManager::Instance; }

}   // namespace

// ---------------------------------------------------------------- what is remembered

bool SocialLoginButtonManager::GetDidLogoutProvider(SignInType type) { return Store::GetInt(KeyOf(type)) != 0; }
void SocialLoginButtonManager::SetDidLogoutProvider(SignInType type, bool didLogout) {
  Store::SetInt(KeyOf(type), didLogout ? 1 : 0);
  // Done for a logout from any provider, but not when the flag is cleared.
  if (didLogout) SSAvatar::CleanFacebookIconCache();
}
void SocialLoginButtonManager::ResetAllLogoutProviderStatus() {
  for (const auto& [type, key] : SignInConst::SignInUserKeys) SetDidLogoutProvider(type, false);
}
bool SocialLoginButtonManager::HasInternet() { return Device::IsConnected(); }
// The key's presence alone means that a change is under way. It stays until SyncProgress has
// settled whose progress counts.
bool SocialLoginButtonManager::IsSwitchingAccount() { return Store::Has(kSwitchedFrom); }
std::string SocialLoginButtonManager::GetCountryByPlugin() { return Device::Facts().region; }

// ---------------------------------------------------------------- silently

void SocialLoginButtonManager::OnCreate() {
  if (!*Instance) Instance = Ref<SocialLoginButtonManager>(this);
}
void SocialLoginButtonManager::OnEnable() {
  Follow(SocialListener::OnLoggedIn, this, &SocialLoginButtonManager::OnLoggedIn);
  Follow(SocialListener::OnLinked, this, &SocialLoginButtonManager::OnLinked);
  Follow(SocialListener::OnLoggedOut, this, &SocialLoginButtonManager::OnLogout);
  Follow(SocialListener::OnDeletedAccount, this, &SocialLoginButtonManager::OnDeleteAccount);
  Follow(SocialListener::OnUpdatedProfile, this, &SocialLoginButtonManager::OnUpdateProfile);
}
void SocialLoginButtonManager::OnStart() {
  RefreshLoginButtons();
  StartRoutine([this]() -> Routine {
    // The buttons are refreshed at once, but signing in has to wait until Firebase is initialized.
    co_await Until([] { return SocialServices::FirebaseManager::IsInitialized.Get(); });
    AutoLogin();
  });
}

void SocialLoginButtonManager::OnFixedUpdate() {
  // Each fixed step adds 0.02, so the check comes after about 500 steps.
  currentTime += 0.02f;
  if (currentTime < kSecondsBetweenChecks) return;
  currentTime = 0;
  const bool isDone = LoginManager::IsLoggedIn() && !_hasFailed;   // not when the player's document could not be read
  // AutoLogin itself sets _needToCheckInternetConnection, so this check does not get ahead of the
  // first attempt, which waits for Firebase.
  if (!_needToCheckInternetConnection || isDone || LoginManager::IsLoggingIn || !HasInternet()) return;
  // Back to the first step, or AutoLogin would return at once after a guest sign-in that failed.
  AutoLoginStep = 0;
  AutoLogin();
}

// The player may have gone on with another device meanwhile: what this one knows of the account is old.
void SocialLoginButtonManager::OnPause(bool isPaused) {
  // Works only on coming back from a pause. During a change of accounts the progress on the device
  // still belongs to the former one and must not be synced with the new.
  if (isPaused || !SocialAccountData::HaveAnyProvider() || IsSwitchingAccount()) return;
  UserManager::LoadUser(Action<bool, bool>([this](bool loaded, bool hasUser) {
                          if (loaded && hasUser) return SocialAccountData::SyncDataWithServerData();
                          _hasFailed |= loaded;   // it was deleted there: the next check signs in anew
                        }).With(this));
}

// The step says what was tried: 0 nothing, 1 the last provider, 2 a guest. If a stored Facebook
// token is refused, OnLoggedIn calls this again with step 1, which leads to the guest. If that
// fails too, step 2 ends the chain until the periodic check sets it to 0.
void SocialLoginButtonManager::AutoLogin() {
  _needToCheckInternetConnection = true;
  if (AutoLoginStep > 1 || !HasInternet()) return;   // the next check finds the network again
  const ValueMap last = AutoLoginStep == 0 ? *LoginManager::LastLoginInfo : ValueMap(nullptr);
  if (!last) return LoginWithGuest();
  const SignInType type = LastType();
  if (type == SignInType::Anonymous || type == SignInType::Guest) return LoginWithGuest();
  Logger::Log("LoginManager signin with " + ToText(type));
  const auto has = [&](const char* key) { return !last.Get(key).Text().empty(); };
  Value data;
  // Signs in silently only if all that the provider needs was stored: one token for Facebook,
  // token and nonce for Apple, two tokens for Google. Facebook gets its token alone, the other two
  // the whole record. If something is missing, it becomes a guest sign-in. Game Center goes on
  // without data.
  if (type == SignInType::Facebook && has("FacebookAccessToken"))
    data = last.Get("FacebookAccessToken");
  else if ((type == SignInType::Apple && has("AppleIdToken") && has("AppleRawNonce")) ||
           (type == SignInType::Google && has("GoogleIdToken") && has("GoogleAccessToken")))
    data = last;
  else if (type != SignInType::GameCenter)
    return LoginWithGuest();
  AutoLoginStep = 1;
  LoginManager::SignIn(type, data ? ValueMap{{"success", true}, {"data", data}} : ValueMap(nullptr));
}

void SocialLoginButtonManager::LoginWithGuest() {
  AutoLoginStep = 2;
  const ValueMap last = *LoginManager::LastLoginInfo;
  // The id is handed over as guestId, so the sign-in can ask for the account that was there
  // before. With neither a last login nor a change under way, SignIn gets no data.
  const std::string before = last ? last.Get("firebaseUserId").Text() : Store::GetText(kSwitchedFrom);   // a change that fails ends where it began
  if (before.empty()) Logger::Log("LoginWithGuest : null");
  LoginManager::SignIn(SignInType::Guest, before.empty() ? ValueMap(nullptr) : ValueMap{{"guestId", before}});
}

// ---------------------------------------------------------------- what became of it

void SocialLoginButtonManager::OnLoggedIn(bool success) {
  _hasFailed = !success;
  // Set only by ChangeAccount. Taking the value out makes sure that the overlay of that change is
  // ended once, and that later silent sign-ins leave the popups alone.
  if (const auto type = std::exchange(_waitedFor, {})) {
    PopUps()->HideLoadingInstant();
    if (!success && !*LoginManager::LastLoginInfo) ShowFailure(*type);   // else it signs in there once more
  }
  // A deletion that was begun but not finished is taken up again instead of playing on. Its result
  // comes to OnDeleteAccount.
  if (success && UserManager::IsBeingDeleted()) {
    if (PopUps()) PopUps()->ShowLoading("Deleting your account...");   // the old game still shows behind it
    UserManager::DeleteAccount();
  } else if (success) {
    if (!SocialAccountData::NeedToSetProfile()) TrackLogin();
    OnLoginSuccess();
  } else {
    // The next step of the chain: from the provider to the guest, or nothing after the guest.
    AutoLogin();
  }
  UpdateAccountStatus();
}

void SocialLoginButtonManager::TrackLogin() const {
  const ValueMap parameters;
  // Names the providers but not the addresses: "google.com" becomes the parameter "emailgoogle"
  // with the value true.
  if (*LoginManager::LastLoginInfo) {
    parameters.Set("type", ToText(LastType()));
    for (const auto& [provider, email] : LoginManager::ProviderEmails())
      parameters.Set("email" + ReplaceAll(ReplaceAll(provider, ".com", ""), ".", ""), true);
  }
  if (SocialAccountData::HasGuild()) parameters.Set("hasGuild", true);
  Track(Constant::TrackingKey::SOCIAL_LOGIN, parameters);
}

void SocialLoginButtonManager::OnLoginSuccess() {
  DetectCountry();
  SyncProgress();   // first: what the reminder pays belongs to the game that goes on
  // Not when a guest signed in because the provider's sign-in failed: the reminder pays for it.
  const auto button = std::exchange(RecentLoginButton, {});
  // The button is forgotten in either case. If Facebook failed and a guest came instead, the types
  // differ and the button hears of no success.
  if (button && LastType() == button->MySignInType()) button->OnLoginSuccess();
}

// Settles whose progress goes on after a sign-in or a link, and clears the marks of a change.
void SocialLoginButtonManager::SyncProgress() {
  if (LoginManager::IsLoggingIn) return;   // a link was answered late; the sign-in under way decides whose progress counts
  // Back at the old account, or with a guest, the change has failed.
  const bool isAnother = IsSwitchingAccount() && Store::GetText(kSwitchedFrom) != LoginManager::UserId() && UserManager::HaveAnyProviders();
  const bool wantsNew = Store::Has(kIsToANewOne);
  // Hands over what ChangeAccount put under the empty id when a guest left. It belongs to whoever
  // is signed in now.
  BoughtGoods::PassOn("", LoginManager::UserId());
  // Both marks were read above and must go whatever the result, or the next sign-in would be taken
  // for the end of this change.
  Store::Delete(kSwitchedFrom);
  Store::Delete(kIsToANewOne);
  if (!isAnother) return SocialAccountData::SyncDataWithServerData();
  // The logouts were those of the former account, and its data must leave the device before the
  // other's is pulled.
  ResetAllLogoutProviderStatus();
  SocialAccountData::DeleteDeviceData();
  if (wantsNew && !UserManager::CurrentUser->Has("gameData")) return SocialAccountData::SyncDataWithServerData();   // else it is an old one after all
  SocialAccountData::PullPlayerDataFromServer();
  Track(Constant::TrackingKey::SOCIAL_SWITCH_ACCOUNT);
}

void SocialLoginButtonManager::OnLinked(bool success, SignInType type) {
  if (success) {
    // Taken out, so that a later login does not report success to the same button again.
    if (const auto button = std::exchange(RecentLoginButton, {})) button->OnLinkSuccess();
    SyncProgress();
  } else if (RecentLoginButton) {   // else he is elsewhere by now
    ShowFailure(type);
  }
  UpdateAccountStatus();
}

void SocialLoginButtonManager::OnDeleteAccount(bool success) {
  // Whatever the result, a sign-in that was asked for before the deletion must not report to its
  // button any more.
  RecentLoginButton = nullptr;
  if (!success) return PopUps() ? PopUps()->HideLoading("Failed!") : void();
  ResetAllLogoutProviderStatus();
  // Before the guest signs in: a successful sign-in syncs what is on the device, which must not be
  // the deleted account's.
  SocialAccountData::DeleteDeviceDataForAccountDeletion();
  LoginWithGuest();
  if (PopUps()) {
    tween::Call(1, [] { PopUps()->HidePopUp(SocialPopUpType::DeleteAccount); }).Target(PopUps().Get());
    PopUps()->HideLoading(Constant::Message::SUCCESS);
  }
  Track(Constant::TrackingKey::SOCIAL_DELETE_ACCOUNT);
}

void SocialLoginButtonManager::OnUpdateProfile(bool success) {
  if (success) UpdateAccountStatus();
}

void SocialLoginButtonManager::RefreshLoginButtons() {
  // Hidden nodes count too, since popups keep their buttons there until they open.
  // SSLoginButton::OnStart comes here as well for buttons made later.
  LoginButtons = Scene::FindAll<SSLoginButton>(Node::Hidden::Included);
  UpdateAccountStatus();
}
void SocialLoginButtonManager::UpdateAccountStatus() {
  // A button may have gone with its screen since the last search, so each is checked before the
  // call.
  for (const auto& button : LoginButtons)
    if (button) button->UpdateUI();
}
void SocialLoginButtonManager::OnSetUpProfileClicked() {
  if (PopUps()) PopUps()->ShowPopUp(SocialPopUpType::SetUpProfile);
}
void SocialLoginButtonManager::OnAccountClicked() { StateManager::I()->LoadPopup("Account"); }

// ---------------------------------------------------------------- with a provider

void SocialLoginButtonManager::Interrupt() {
  if (const auto button = RecentLoginButton) button->OnInterrupted();
}

// A provider may never answer: the back key gives up. An answer to a sign-in that was given up changes nothing.
template <class T, class F>
Action<T> SocialLoginButtonManager::IfStillAsked(F call) {
  // The number is taken when the question is put. If it was 7 and the back key raised it to 8, the
  // answer still carries 7 and is dropped.
  return Action<T>([this, call = std::move(call), number = signInNumber](T answer) {
           if (number == signInNumber) call(answer);
         })
      .With(this);
}
void SocialLoginButtonManager::GiveUp() {
  StopAsking();
  Time::SetScale(1);   // Facebook's window stops it
  PopUps()->HideLoadingInstant();
  Interrupt();
}
// Raising the number makes every answer still under way stale, and without the cover the back key
// no longer calls GiveUp.
void SocialLoginButtonManager::StopAsking() {
  signInNumber++;
  ScreenCover::Hide(this);
}

void SocialLoginButtonManager::ShowFailure(SignInType type) {
  // First of all, so that no late answer goes on with a sign-in whose failure is already shown.
  StopAsking();
  Interrupt();
  if (FailurePopUp(type) == SocialPopUpType::None_) return PopUps()->HideLoading("Failed!");   // nothing else would end the overlay
  PopUps()->ShowPopUp(FailurePopUp(type));
}

// First step of a sign-in by click. The button is remembered because the later steps need its
// GetProviderId and tell it how things end.
void SocialLoginButtonManager::OnSignInClicked(Ref<SocialBasicLoginButton> loginButton) {
  RecentLoginButton = loginButton;
  const SignInType type = loginButton->MySignInType();
  SocialAccountData::PushPlayerDataToServer();   // if he goes to another account, he finds all that when he comes back
  PopUps()->ShowLoading("Loading...", 999);
  ScreenCover::Show(this, {this, &SocialLoginButtonManager::GiveUp});
  // Must be raised before IfStillAsked takes it: answers to an earlier click then no longer count,
  // and the ones to this click do.
  signInNumber++;
  LoginManager::AuthToProvider(type, IfStillAsked<ValueMap>([=, this](const ValueMap& login) {
                                 if (!login.Get("success").Get<bool>() || !login.Get("data")) return ShowFailure(type);
                                 CheckProvider(type, login);
                               }));
}

// Asks two things in turn: whether the provider's account is known to the server, and whose it is.
// Both answers are bound to the current number, so giving up in between stops the chain.
void SocialLoginButtonManager::CheckProvider(SignInType type, const ValueMap& login) {
  if (!RecentLoginButton) return ShowFailure(type);   // its screen was closed meanwhile: nobody knows the account's id
  // Has to be called even if the id were known: the Apple and Google buttons keep their credential
  // here and take the player's name from it later.
  const std::string id = RecentLoginButton->GetProviderId(login);
  UserManager::CheckUserProvider(type, id, IfStillAsked<ValueMap>([=, this](const ValueMap& check) {
                                   if (!check.Get("success").Get<bool>()) return ShowFailure(type);
                                   UserManager::GetUserInfo(type, id, IfStillAsked<ValueMap>([=, this](const ValueMap& found) {
                                                              if (!found.Get("success").Get<bool>()) return ShowFailure(type);
                                                              Decide(type, login, check.Get("exist").Get<bool>(),
                                                                     found.Get("data").Get<ValueMap>(nullptr));
                                                            }));
                                 }));
}

void SocialLoginButtonManager::Decide(SignInType type, const ValueMap& login, bool exists, const ValueMap& owner) {
  // The questions are answered, so the back key has nothing left to give up.
  StopAsking();
  SocialAccountData::PushPlayerDataToServer();   // again: the first may have failed, or something was gained meanwhile
  // Whether the current account already has an account of this provider noted. It decides between
  // linking and offering a new account below.
  const bool hasOne = *UserManager::CurrentUser && UserManager::CurrentUser->Has(*SignInConst::Find(SignInConst::SignInUserKeys, type));
  if (exists && !owner && !hasOne && LoginManager::IsLinkedToProvider(type)) {
    LoginManager::NoteLink(type);   // it is his own, whose note got lost
  } else if (exists && (owner ? owner.Get("firebaseUserId").Text() : "") != LoginManager::UserId()) {
    // Also taken when no owner was found, as the empty id differs from the player's. The popup
    // takes over from here, so the lines at the end are left out.
    return OfferSwitch(type, login, owner);
  } else if (exists) {
    // The provider's account is already the player's own, as after a logout in the game. Nothing
    // has to be signed in or linked: the button only clears its flag.
    if (const auto button = RecentLoginButton) button->OnLoginSuccess();
  } else if (LoginManager::IsLoggedIn() && *UserManager::CurrentUser) {
    // Nobody has this provider's account yet. It is linked if the player has none of that kind,
    // but one who already has a different one is offered a new account.
    hasOne ? OfferNewAccount(type, login) : LoginManager::LinkToProvider(type, login);
  }
  UpdateAccountStatus();
  PopUps()->HideLoading("Loading...", 2);
}

// Signs out and in again with the provider's data. The result comes to OnLoggedIn, and
// SyncProgress then decides about the progress.
void SocialLoginButtonManager::ChangeAccount(SignInType type, const ValueMap& login) {
  PopUps()->ShowLoading("Loading...", 65);   // the sign-in gives up before
  _waitedFor = type;
  // If the sign-in fails, AutoLogin can go through its steps from the beginning.
  AutoLoginStep = 0;
  if (!IsSwitchingAccount()) {   // else the account in between has no game here yet
    // Read before SignOut, while the id is still that of the account being left. On a second
    // change before the first is settled the old mark stays: from A to B and on to C, it still
    // names A.
    Store::SetText(kSwitchedFrom, LoginManager::UserId());
    const bool isGuest = *UserManager::UserSnapshot && !UserManager::HaveAnyProviders();
    if (isGuest) BoughtGoods::PassOn(LoginManager::UserId(), "");   // to where he goes: nobody comes back to a guest
  }
  LoginManager::SignOut();
  LoginManager::SignIn(type, login);
}

void SocialLoginButtonManager::OfferNewAccount(SignInType type, const ValueMap& login) {
  Interrupt();
  PopUps()->ShowPopUp(NewAccountPopUp(type), nullptr, [=, this](Value) {
    // Set before the change begins, because SyncProgress reads it when the sign-in succeeds.
    Store::SetInt(kIsToANewOne, 1);
    ChangeAccount(type, login);
    ResetAllLogoutProviderStatus();
  });
}

void SocialLoginButtonManager::OfferSwitch(SignInType type, const ValueMap& login, const ValueMap& owner) {
  Interrupt();
  // Shown when the owner is unknown or lacks these values. A level that is no number also becomes
  // 0.
  SwitchAccountData data{"NoName", 0};
  if (owner) {
    if (owner.Has("displayName")) data.Name = owner.Get("displayName").Text();
    data.Level = ParseInt(owner.Get("gameData")["level"].Text()).value_or(0);
    data.Profile = owner.Get("profile").Get<ValueMap>(nullptr);
  }
  const auto yes = Action<Value>([=, this](Value) {
    // An earlier offer of a new account may have left this mark, and this change goes to an
    // account that exists.
    Store::Delete(kIsToANewOne);
    ChangeAccount(type, login);
  });
  const auto no = Action<>([=, this] {
    // Logs out at the provider, so that the account he declined does not stay signed in there.
    if (const auto button = RecentLoginButton) button->LogoutProvider();
    ShowFailure(type);
  });
  PopUps()->ShowPopUp(SocialPopUpType::SwitchAccount, data, yes.With(this), no.With(this));
}

// Gives an account without a name the one from the provider. Each way through tells
// OnUpdateProviderName: at once with false if there is no user, a name already or nothing to take,
// otherwise when the update is answered. Callers therefore pass an empty name to report that there
// was none.
void SocialLoginButtonManager::UpdatePlayerNameFromProviderToken(const std::string& providerName) {
  const auto tell = [](bool success, const std::string& name) { SocialAdvanceListener::LogIn::OnUpdateProviderName->Raise(success, name); };
  if (!*UserManager::CurrentUser || UserManager::CurrentUser->Has("displayName") || providerName.empty()) return tell(false, providerName);
  const std::string name = CutToUtf16(providerName, SSLoginSetting::I()->DisplayNameLimit);
  UserManager::UpdateProfile({{"displayName", name}}, [=](bool success) { tell(success, name); });
}

// ---------------------------------------------------------------- the country

bool SocialLoginButtonManager::NeedsCountry() { return *UserManager::CurrentUser && SocialAccountData::UserCountry().empty(); }

// Looks the country up only for a user who has none yet. Missing settings or a failed request give
// an empty code, and OnDetectedCountry then falls back on the device.
void SocialLoginButtonManager::DetectCountry() {
  if (!NeedsCountry()) return;
  const auto settings = Assets::Load<IPLookupSettings>("settings/ip_lookup");
  if (!settings) return OnDetectedCountry("");
  HttpRequest::Get(settings->Address()).Then(Action<const HttpAnswer&>([this](const HttpAnswer& answer) {
                                               if (!answer.Succeeded()) Logger::Log("Couldn't finish opening request!");
                                               OnDetectedCountry(answer.Succeeded() ? Json::Parse(answer.body)["countryCode"].Text() : "");
                                             }).With(this));
}

void SocialLoginButtonManager::OnDetectedCountry(const std::string& code) {
  if (!NeedsCountry()) return;   // another account plays by now
  const std::string region = GetCountryByPlugin();
  const bool isKnown = SSCountry::IsContainsCode(code);
  // The looked-up code comes first, then the device's region, then "OTH". An empty code with the
  // region "DE" gives "DE", provided SSCountry knows it.
  UserManager::UpdateProfile({{"country", isKnown ? code : SSCountry::IsContainsCode(region) ? region : "OTH"}});
}
