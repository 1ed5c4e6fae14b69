/*
 * Sign-in buttons go to LoginManager, and OnSignedIn, subscribed to the listener's OnLoggedIn,
 * decides what follows. Normally it swaps the sign-in window for the tabs and fills in the
 * profile. While _autoCreateTesting is set it starts GoOnCreating instead, which names the new
 * guest, pushes a score and goes through NextAccount to the next sign-in, so the loop passes
 * through the same listener again. The profile, sharing and enumeration samples are separate
 * components that log what comes of their calls or show it in their fields.
 */
#include "game/devtools/social_samples/social_ui_demo.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "game/devtools/social_samples/sample_rows.h"
#include "game/online/backend/placeholder_services.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/social_listener.h"
#include "game/online/social_settings.h"
#include "game/online/user_manager.h"
#include "game/social/leaderboards/leaderboard_manager.h"

DESCRIBE(SocialUIDemo, FIELDS(tab, window, signInWindow, profileUI, testLeaderboardId, _autoCreateMax, _autoCreateCountry)
                           OPERATIONS(SignInWithGuest, SignInWithFacebook, SignInWithApple, SignInWithGameCenter, SignInWithGoogle, SignInWithLast,
                                      AutoCreateAndPushLeaderboard, OnSignedOut, ChangeTab))
DESCRIBE(SocialProfileDemo, FIELDS(nameField, countryDropdown) OPERATIONS(Save, DeleteAccount))
DESCRIBE(SocialShareDemo, OPERATIONS(ShareLink))
DESCRIBE(SocialFriendDemo)
DESCRIBE(TestEnumStringMono, FIELDS(enumTest))

using SocialServices::Logger;

namespace {}   // namespace

// ---------------------------------------------------------------- the menu

void SocialUIDemo::OnStart() {
  tab->SetActive(false);
  // _currentTab is still -1 here, so this hides the windows and leaves their tabs clickable.
  Redraw();
  signInWindow->SetActive(true);
  if (const auto settings = SocialServicesScriptable::I()) settings->EnableInfoLog = true;   // many buttons do nothing else to be seen
  SocialListener::OnFirebaseInitialized->Add(Action<>([] { Logger::Log("Firebase Initialized."); }).With(this));
  SocialListener::OnLoggedIn->Add(this, &SocialUIDemo::OnSignedIn);
}

void SocialUIDemo::Redraw() {
  // Tabs and windows are paired by their order as children. With _currentTab at 1, window 1 is
  // shown and tab 1 can't be clicked, while the others are hidden and clickable. A window without
  // a tab is still switched.
  const auto tabs = tab->Children(), windows = window->Children();
  for (int i = 0; i < static_cast<int>(windows.size()); i++) {
    windows[static_cast<size_t>(i)]->SetActive(i == _currentTab);
    if (i < static_cast<int>(tabs.size())) tabs[static_cast<size_t>(i)]->Get<Button>()->SetInteractable(i != _currentTab);
  }
}

// The index isn't checked: one that matches no window, such as the -1 from OnSignedOut, closes
// them all.
void SocialUIDemo::ChangeTab(int newTab) {
  _currentTab = newTab;
  Redraw();
}

void SocialUIDemo::SignInWithGuest() { LoginManager::SignIn(SignInType::Guest); }
void SocialUIDemo::SignInWithFacebook() { LoginManager::SignIn(SignInType::Facebook); }
void SocialUIDemo::SignInWithApple() { LoginManager::SignIn(SignInType::Apple); }
void SocialUIDemo::SignInWithGameCenter() { LoginManager::SignIn(SignInType::GameCenter); }
void SocialUIDemo::SignInWithGoogle() { LoginManager::SignIn(SignInType::Google); }

void SocialUIDemo::SignInWithLast() {
  const ValueMap last = LoginManager::LastLoginInfo;
  for (const char* key : {"signInType", "firebaseUserId"})   // nothing else: tokens stand there, too
    if (last && last.Has(key)) Logger::LogFormat("{0}: {1}", key, last.Get(key).Text());
  // The stored number is cast straight back to SignInType, so renumbering that enumeration would
  // change what saved logins mean.
  if (last && last.Has("signInType")) return LoginManager::SignIn(static_cast<SignInType>(last.Get("signInType").Get<int>()));
  Logger::Log("Dont have login info");
}

void SocialUIDemo::OnSignedIn(bool success) {
  if (!success) return Logger::Log("Login failed.");
  // The cast to void drops the routine's handle, so that a void method can return the call. The
  // windows stay as they are during a test run.
  if (_autoCreateTesting) return void(StartRoutine(GoOnCreating()));
  tab->SetActive(true);
  Redraw();
  signInWindow->SetActive(false);
  profileUI->UpdateInfo();
}

void SocialUIDemo::OnSignedOut() {
  // NextAccount signs out between two test accounts; without this return, a sign-out reported here
  // would reset the windows in the middle of the run.
  if (_autoCreateTesting) return;
  tab->SetActive(false);
  ChangeTab(-1);
  signInWindow->SetActive(true);
}

// ---------------------------------------------------------------- accounts for testing

void SocialUIDemo::AutoCreateAndPushLeaderboard() {
  // Counts before it compares: with a maximum of 15, calls 1 to 15 sign in and the 16th ends the
  // run.
  if (++_autoCreateCurrent > _autoCreateMax) {
    _autoCreateTesting = false;
    return Logger::Log("All Done.");
  }
  // Must be set before the sign-in, because OnSignedIn reads it to choose between the tabs and the
  // next step of the run.
  _autoCreateTesting = true;
  LoginManager::SignIn(SignInType::Guest, {{"guestId", "Test_" + ToText(GameRandom().Range(1, 100000))}});
}

// The flag stays set across the sign-out, so the run goes on with the next guest.
void SocialUIDemo::NextAccount() {
  LoginManager::SignOut();
  AutoCreateAndPushLeaderboard();
}

Routine SocialUIDemo::GoOnCreating() {
  co_await Seconds(1);
  // The replies may come after this component is gone, so the callbacks hold a Ref and test it
  // before they touch a member.
  const Ref<SocialUIDemo> self(this);
  UserManager::UpdateProfile({{"displayName", SampleRows::OfPlayer("firebaseUserId")}, {"country", _autoCreateCountry}}, [self](bool isNamed) {
    if (!self) return;
    // An account that couldn't be named gets no score, but it still counts towards the maximum.
    if (!isNamed) return self->NextAccount();
    const int score = GameRandom().Range(5, 501);
    (*LeaderboardManager::instance)->PushToLeaderboard(self->testLeaderboardId, score, nullptr, "", [self, score](bool isPushed) {
      if (!self || !isPushed) return;
      Logger::LogFormat("Done: {0}", score);
      self->NextAccount();
    });
  });
}

// ---------------------------------------------------------------- the profile

void SocialProfileDemo::UpdateInfo() {
  nameField->SetText(SampleRows::OfPlayer("displayName"));
  // A country that the dropdown doesn't list gives a negative index, and the selection stays as it
  // was.
  if (const int country = countryDropdown->Options().IndexOf(SampleRows::OfPlayer("country")); country >= 0) countryDropdown->SetValue(country);
}

void SocialProfileDemo::Save() {
  // The country is sent as the option's text, which is what UpdateInfo looks up again later. The
  // avatar is a fixed value here and isn't read from a field.
  UserManager::UpdateProfile(
      {{"displayName", nameField->GetText()}, {"country", countryDropdown->Options()[countryDropdown->Value()]}, {"avatar", "facebook"}},
      [](bool success) { Logger::Log(success ? "Update info success" : "Update info failed"); });
}

void SocialProfileDemo::DeleteAccount() { UserManager::DeleteAccount(); }

// ---------------------------------------------------------------- the rest

void SocialShareDemo::ShareLink() {
  // An empty link is how GenerateLink reports failure. Without a share manager, the button does
  // nothing.
  if (const auto share = ShareManager::I())
    share->GenerateLink([](const std::string& link) { link.empty() ? Logger::LogError("Share link failed.") : Logger::Log("Share link: " + link); });
}

void TestEnumStringMono::OnStart() {
  using Texts = KVTGameEvent::EnumString<TestEnumString>;
  // Built from a text, not from a member: the default "vip-pro" is the one that kTexts pairs with
  // VipPro. The lines below go from member to text, from text to member, and then through this
  // held value.
  const Texts held{enumTest};
  Logger::Log(KVTGameEvent::EnumStringExtension::GetStringValue(TestEnumString::Something).value_or(""));
  Logger::Log(ToText(Texts::GetEnumValue("foo")));
  Logger::Log(held.StringValue);
  Logger::Log(ToText(held.EnumValue()));
}
