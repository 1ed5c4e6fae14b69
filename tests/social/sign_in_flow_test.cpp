/*
 * Plays the sign-in of a guest, the linking of a provider and the change to another account
 * against scripted services. A press on a login button asks the provider who the player is; the
 * game then links that identity to the present account, offers to switch to its owner or offers a
 * new account, and a pop-up carries the choice. Services::SetScript makes a named call slow,
 * failing or silent, so it has to come before the step that makes the call. The later fixture adds
 * progress to the accounts and checks that each keeps its own, both on the device and in the
 * cloud.
 */
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/http.h"
#include "engine/scene/frame.h"
#include "game/app/screen_cover.h"
#include "game/online/cloud_save/bought_goods.h"
#include "game/online/screens/social_login_button_manager.h"
#include "game/online/screens/state_facebook_login.h"
#include "game/online/social_listener.h"
#include "game/online/user_manager.h"
#include "game/player/game_data.h"
#include "game/social/profiles/social_account_data.h"
#include "game/store/iap_manager.h"
#include "services/backend/backend.h"
#include "services/documents/documents.h"
#include "tests/social/accounts_rig.h"

class SocialSignInTest : public AccountsRig {};

// A game account that was linked to one Google user meets a second one, 777. Refusing the offer
// counts as a failed login and keeps the account; accepting it creates a new one under the new
// name.
TEST_F(SocialSignInTest, AnotherAccountOfALinkedProviderOffersANewOne) {
  const auto button = Node::Make("Google")->Add<SocialGoogleLoginButton>();
  Press(button);
  const std::string first = Uid();
  ASSERT_TRUE(SocialAccountData::HaveAnyProvider());
  Press(button);   // logs out in the game
  // No number of calls is given, because the press after the refusal must meet the same user 777
  // again.
  Services::SetScript("GoogleSignIn.SignIn", {.values = {{"userId", "777"}, {"name", "Bo"}, {"email", "bo@example.com"}}});
  Press(button);
  ASSERT_TRUE(Shows(SocialPopUpType::NewAccountGoogle));
  Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/NewAccountGoogle")->OnClickClose();
  EXPECT_TRUE(!Shows(SocialPopUpType::NewAccountGoogle) && Shows(SocialPopUpType::LoginFailedGoogle));
  EXPECT_EQ(Uid(), first);
  Press(button);
  Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/NewAccountGoogle")->OnClickYes();
  Run(2);
  EXPECT_NE(Uid(), first);
  EXPECT_EQ(SocialAccountData::UserName(), "Bo");
  EXPECT_TRUE(SocialAccountData::HaveAnyProvider());
}

// A user document that can't be read says nothing about the account itself. After both reads have
// failed, the game has to try again within the 25 seconds instead of leaving the player as a guest
// without his provider.
TEST_F(SocialSignInTest, AnAccountWhoseDocumentIsLateIsAskedForAgain) {
  Press(Node::Make("Google")->Add<SocialGoogleLoginButton>());
  ASSERT_TRUE(SocialAccountData::HaveAnyProvider());
  Restart();
  Services::SetScript("Documents.Get User", {.failure = "UNAVAILABLE", .calls = 2});   // by the provider, and as a guest
  Begin();
  Run(25);
  for (int i = 0; i < 2; i++) ExpectLogged("OnGetData encountered an error: UNAVAILABLE");
  EXPECT_TRUE(SocialAccountData::HaveAnyProvider());
}

TEST_F(SocialSignInTest, WhoseAccountWasDeletedElsewhereIsANewGuest) {
  LoginManager::SignOut();
  LoginManager::SignIn(SignInType::Google);
  Run(1);
  const std::string before = Uid();
  // Deleted at the backend only, so the game still believes in this account when it starts again.
  Service<Backend>().DeleteAccount(before);
  Restart();
  // With the stored proof expired as well, the provider can't bring the player back silently. The
  // failed attempt is logged and a guest with another id takes over.
  Services::SetAhead(TimeSpan::FromDays(100));   // Google's proof is over, too
  Begin();
  ExpectLogged("SignInWithOtherProvider encountered an error");
  EXPECT_TRUE(LoginManager::IsLoggedIn());
  EXPECT_NE(Uid(), before);
}

TEST_F(SocialSignInTest, WhoseAccountIsDeletedElsewhereMeanwhileSignsInAnew) {
  const auto button = Node::Make("Google")->Add<SocialGoogleLoginButton>();
  Press(button);
  const std::string before = Uid();
  Service<Backend>().DeleteAccount(before);
  // Deleting has signed out the backend that this test shares with the game. Putting the id back
  // restores the state of a device on which the account still looks signed in.
  Service<Backend>().User = before;   // this device hasn't heard of it
  // Coming back from the background is what makes the game look at its account again. The 12
  // seconds leave time to notice the loss and to sign in as somebody without a provider.
  Frame::Pause();
  Frame::Resume();
  Run(12);
  EXPECT_FALSE(SocialAccountData::HaveAnyProvider());
  Press(button);
  EXPECT_TRUE(SocialAccountData::HaveAnyProvider());
}

// Linking has two steps, the link at the authentication service and the note in the user document,
// and each of them fails once here. After the second failure the link exists without its note, and
// that half-finished state is what the rest of the test starts from.
TEST_F(SocialSignInTest, ALinkThatFailsSaysSoAndCanBeTriedAgain) {
  const auto button = Node::Make("Facebook")->Add<SocialFacebookLoginButton>();
  for (const char* call : {"FirebaseAuth.LinkWithCredential", "Documents.Write"}) {   // the second time it is done, but not noted
    Services::SetScript(call, {.failure = "no", .calls = 1});
    Press(button);
    ExpectLogged("encountered an error: no");
    EXPECT_TRUE(Shows(SocialPopUpType::LoginFailedFB));
    // Closed before the next round, whose check would otherwise be met by this old pop-up.
    SocialPopUpManager::Instance->Get()->HideAllPopUp();
  }
  ExpectLogged("OnLinked UpdateProfile failed");
  // A different Facebook user is refused, because the account already has a Facebook link even
  // though its document doesn't say so. The user from before is accepted by the last press, which
  // completes the missing note.
  Services::SetScript("Facebook.LogIn", {.calls = 1, .values = {{"userId", "8"}}});
  Press(button);
  ExpectLogged("already been linked");
  EXPECT_FALSE(SocialAccountData::HaveAnyProvider()) << "another one there";
  SocialPopUpManager::Instance->Get()->HideAllPopUp();
  Press(button);
  EXPECT_TRUE(SocialAccountData::HaveAnyProvider());
}

// User 8 is linked to a first account whose document doesn't mention it, and user 7 to a second
// one. When 8 turns up in the second account, the documents can't tell that he has an owner. The
// answer must still be the offer to switch, not the offer of a new account.
TEST_F(SocialSignInTest, AnothersAccountWhoseNoteGotLostIsNotTakenForOnesOwn) {
  const auto button = Node::Make("Google")->Add<SocialGoogleLoginButton>();
  const auto choose = [&](const char* userId) {
    Services::SetScript("GoogleSignIn.SignIn", {.calls = 1, .values = {{"userId", userId}}});
    Press(button);
  };
  Services::SetScript("Documents.Write", {.failure = "no", .calls = 1});
  choose("8");
  for (const char* problem : {"encountered an error: no", "OnLinked UpdateProfile failed"}) ExpectLogged(problem);
  LoginManager::SignOut();
  LoginManager::SignIn(SignInType::Anonymous);
  Run(1);
  choose("7");
  Press(button);   // logs out in the game
  choose("8");
  EXPECT_TRUE(Shows(SocialPopUpType::SwitchAccount));
}

// A switch that fails must leave the guest where he was, show the failure and not report a login.
// The failing round comes first, so the shared counter has to read 0 after it and 1 after the
// round that succeeds.
TEST_F(SocialSignInTest, AChangeThatFailsIsNoSignIn) {
  Press(Node::Make("Facebook")->Add<SocialFacebookLoginButton>());
  const std::string linked = Uid();
  int thanked = 0;
  StateFacebookLogin::OnLoggedIn = Action<>([&] { thanked++; });
  const auto button = Node::Make("Reminder")->Add<RemindFacebookLoginButton>();
  for (const bool fails : {true, false}) {
    // Each round starts from a new guest, because a successful switch would leave the linked
    // account signed in.
    LoginManager::SignOut();
    LoginManager::SignIn(SignInType::Anonymous);
    Run(1);
    const std::string before = Uid();
    ASSERT_NE(before, linked);
    Press(button);
    ASSERT_TRUE(Shows(SocialPopUpType::SwitchAccount));
    if (fails) Services::SetScript("FirebaseAuth.SignInWithCredential", {.failure = "no", .calls = 1});
    Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
    Run(2);
    if (fails) ExpectLogged("SignInWithOtherProvider encountered an error: no");
    EXPECT_EQ(thanked, fails ? 0 : 1);
    EXPECT_EQ(Uid(), fails ? before : linked);
    EXPECT_EQ(Shows(SocialPopUpType::LoginFailedFB), fails);
    SocialPopUpManager::Instance->Get()->HideAllPopUp();
  }
}

TEST_F(SocialSignInTest, ApplesPhonesOfferApplesWaysWhichNobodyElseHas) {
  // Builds the account screen anew on each call, since the rows on offer depend on the platform at
  // that time. The screen is returned with the names so that its buttons can be used afterwards.
  const auto Rows = [&] {
    const Ref<Node> popup = Clone(Assets::Load<Node>("States/Account"));
    Frames(2);
    std::string rows;
    for (const auto& row : popup->AllBelow<SocialBasicLoginButton>()) rows += row->Name() + " ";
    return std::pair(popup, rows);
  };
  const auto [android, its] = Rows();
  EXPECT_EQ(its, "Facebook Google ");
  DestroyNow(android);
  Device::Facts().platform = Platform::iOS;
  const auto [iOS, theirs] = Rows();
  EXPECT_EQ(theirs, "Facebook Apple GameCenter ");
  Shot("account-ios");
  // Hides the fixture's Press on purpose: it only clicks and lets no time pass, so the test can
  // see the waiting sign before the answer arrives.
  const auto Press = [&](const char* row) { iOS->Find(row)->Get<SocialBasicLoginButton>()->OnSignInButtonClicked(); };
  Press("Panel/iOS/Apple");
  Run(0.5);
  // Apple's sign-in gets no usable answer here and ends in its own failure pop-up. Game Center
  // puts up the waiting sign first and has to take it down again by itself.
  EXPECT_TRUE(Shows(SocialPopUpType::LoginFailedApple));
  Press("Panel/iOS/GameCenter");
  const Ref<Node> waiting = Scene::TryFind("Accounts/PopUps/Loading");
  EXPECT_TRUE(waiting->IsActive());
  Run(1.2);
  EXPECT_FALSE(waiting->IsActive());
}

// The button is destroyed while the provider is still being asked. The answer then arrives for a
// screen that no longer exists: it has to end as a failure, and no link may be made in the
// background.
TEST_F(SocialSignInTest, AFlowWhoseScreenWasClosedLinksNothing) {
  const auto button = Node::Make("Google")->Add<SocialGoogleLoginButton>();
  button->OnSignInButtonClicked();
  Destroy(button->GetNode());
  Run(3);
  EXPECT_TRUE(Shows(SocialPopUpType::LoginFailedGoogle));
  EXPECT_FALSE(SocialAccountData::HaveAnyProvider());
}

// The back key ends the wait, not the call, which still answers after 30 seconds. That answer must
// be dropped, so the test runs on for 40 seconds before it looks for a link. The script covers one
// call, so the next press is answered normally.
TEST_F(SocialSignInTest, TheBackKeyGivesUpOnAProviderThatDoesNotAnswer) {
  Services::SetScript("GoogleSignIn.SignIn", {.delay = 30, .calls = 1});
  const auto button = Node::Make("Google")->Add<SocialGoogleLoginButton>();
  const Ref<Node> waiting = Scene::TryFind("Accounts/PopUps/Loading");
  Press(button);
  EXPECT_TRUE(waiting->IsActive());
  EXPECT_TRUE(ScreenCover::TakeBackKey());
  EXPECT_FALSE(waiting->IsActive());
  EXPECT_FALSE(ScreenCover::TakeBackKey()) << "the next one is for the screen below";
  Run(40);
  EXPECT_FALSE(SocialAccountData::HaveAnyProvider()) << "an answer that comes too late";
  Press(button);
  EXPECT_TRUE(SocialAccountData::HaveAnyProvider());
}

TEST_F(SocialSignInTest, TheCountryIsOneThatPlayersCanHave) {
  WriteAsset("settings/ip_lookup.xml", R"(<IPLookupSettings host="where.quinberry.local" key="k"/>)");
  std::string body;
  // The handler holds a reference to body, so each round changes the answer without setting up the
  // host again.
  const HttpHost host("where.quinberry.local", [&](const HttpMessage&) { return HttpAnswer{200, {}, body}; });
  // AQ is a valid country code, Antarctica's, but not one that players can have. It falls back to
  // US just as an unreadable or an empty answer does.
  for (const auto& [answer, country] : std::vector<std::pair<std::string, std::string>>{
           {R"({"countryCode":"NG"})", "NG"}, {R"({"countryCode":"AQ"})", "US"}, {"no JSON", "US"}, {"", "US"}}) {
    body = answer;
    // Emptied before every lookup. Otherwise the US of one round would still stand in the next and
    // hide a lookup that did nothing.
    UserManager::UpdateProfile({{"country", ""}});
    Run(0.5);
    (*SocialLoginButtonManager::Instance)->DetectCountry();
    Run(0.5);
    EXPECT_EQ(SocialAccountData::UserCountry(), country) << answer;
  }
}

// Shows what a first start leaves behind: a single request for a token, an account named after the
// device, and US as the country. Two sign-ins running side by side would show up as a second
// request.
TEST_F(SocialSignInTest, AFreshDeviceSignsInOneGuest) {
  EXPECT_EQ(Calls("Functions.Call generateAccessToken"), 1);
  EXPECT_EQ(Uid(), Backend::DeviceId());
  EXPECT_EQ(SocialAccountData::UserCountry(), "US");
  EXPECT_FALSE(SocialAccountData::HaveAnyProvider());
}

TEST_F(SocialSignInTest, OfflineItWaitsForTheNetwork) {
  LoginManager::SignOut();
  Device::SetConnected(false);
  Restart();
  // Cut again after the restart, so that Begin is sure to find no network.
  Device::SetConnected(false);
  Begin();
  ExpectLogged("Consent information: offline");
  // Empties the record of calls, so the count below covers only the 25 seconds offline.
  Services::TakeCalls();
  Run(25);
  EXPECT_EQ(Calls("Functions.Call generateAccessToken"), 0);
  EXPECT_EQ(Uid(), "");
  Device::SetConnected(true);
  // The game has to find the network by itself: nothing but time passes between the connection and
  // the check for a signed-in guest.
  Run(11);
  EXPECT_EQ(Uid(), Backend::DeviceId());
}

// Follows one Facebook user through both outcomes. In the account he is linked to, logging out is
// only a mark within the game: the id stays, his Facebook id is still known, and the next press
// takes him back without a question. In a new guest's account the same user belongs to somebody
// else, so the game asks whether to switch.
TEST_F(SocialSignInTest, AProviderIsLinkedOrOffersItsOwner) {
  const auto button = Node::Make("Facebook")->Add<SocialFacebookLoginButton>();
  Press(button);
  EXPECT_TRUE(SocialAccountData::HaveAnyProvider());
  EXPECT_EQ(SocialAccountData::UserName(), "Lina Sommerfeld");
  const std::string first = Uid();
  Press(button);   // logs out in the game
  EXPECT_TRUE(!SocialAccountData::HaveAnyProvider() && SocialLoginButtonManager::GetDidLogoutProvider(SignInType::Facebook));
  EXPECT_EQ(SocialAccountData::FacebookUserId(), "100200300");
  Press(button);
  EXPECT_TRUE(SocialAccountData::HaveAnyProvider()) << "the same account again";

  LoginManager::SignOut();
  LoginManager::SignIn(SignInType::Anonymous);
  Run(1);
  ASSERT_NE(Uid(), first);
  Press(button);
  ASSERT_TRUE(Shows(SocialPopUpType::SwitchAccount));
  // Closing the question refuses the switch, which counts as a failed login. The following press
  // has to ask afresh.
  Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickClose();
  Run(1);
  EXPECT_TRUE(Shows(SocialPopUpType::LoginFailedFB));
  Press(button);
  Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
  // The switch is marked as soon as the player agrees, before any service has answered, and the
  // mark is gone once the other account has been taken over.
  EXPECT_TRUE(SocialLoginButtonManager::IsSwitchingAccount());
  Run(2);
  EXPECT_EQ(Uid(), first);
  EXPECT_FALSE(SocialLoginButtonManager::IsSwitchingAccount());
}

TEST_F(SocialSignInTest, DeletionWantsTheWordTyped) {
  (*SocialPopUpManager::Instance)->ShowPopUp(SocialPopUpType::DeleteAccount);
  const auto popup = Find<SocialPopUpDeleteAccount>("Accounts/PopUps/Canvas/Area/DeleteAccount");
  popup->OnClickYes();
  const auto word = Find<InputField>("Accounts/PopUps/Canvas/Area/DeleteAccount/Panel/Second/Word");
  const auto button = Find<Button>("Accounts/PopUps/Canvas/Area/DeleteAccount/Panel/Second/Delete");
  // The blank at the end is enough to spoil the word. OnClickConfirm is called even though the
  // button is disabled, to prove that the handler checks the word itself.
  word->SetText("CONFIRM ");
  EXPECT_FALSE(button->Interactable());
  popup->OnClickConfirm();
  EXPECT_EQ(Calls("Functions.Call deleteAccount"), 0);
  word->SetText("confirm");
  EXPECT_TRUE(button->Interactable());
  popup->OnClickConfirm();
  Run(3);
  EXPECT_EQ(Calls("Functions.Call deleteAccount"), 1);
  EXPECT_FALSE(Shows(SocialPopUpType::DeleteAccount));
  EXPECT_EQ(Uid(), Backend::DeviceId()) << "a new guest";
}

// A deletion without an answer must not be taken up again once the player has chosen to stay. The
// first part leaves the request unanswered, closes the pop-up and restarts; the second keeps the
// account while an answer is still on its way.
TEST_F(SocialSignInTest, WhoStaysAfterAnUnansweredDeletionKeepsHisGame) {
  (*SocialPopUpManager::Instance)->ShowPopUp(SocialPopUpType::DeleteAccount);
  const auto popup = Find<SocialPopUpDeleteAccount>("Accounts/PopUps/Canvas/Area/DeleteAccount");
  popup->OnClickYes();
  Find<InputField>("Accounts/PopUps/Canvas/Area/DeleteAccount/Panel/Second/Word")->SetText("confirm");
  Services::SetScript("Functions.Call deleteAccount", {.silent = true, .calls = 1});
  popup->OnClickConfirm();
  // Long enough for the game to stop waiting for the silent call.
  Run(36);
  popup->OnClickClose();
  Restart();
  Begin();
  EXPECT_EQ(Calls("Functions.Call deleteAccount"), 1) << "it isn't finished behind his back";

  // Static, because the listener captures nothing and may be called at any time while it is
  // registered.
  static Static<int> told;
  SocialListener::OnDeletedAccount->Add(Action<bool>([](bool) { told.Get()++; }));
  for (const char* failure : {"INTERNAL", ""}) {   // the answer comes late
    Services::SetScript("Functions.Call deleteAccount", {.delay = 5, .failure = failure, .calls = 1});
    UserManager::DeleteAccount();
    Run(1);
    // Called after 1 second, while the answer takes 5. Whether that answer is an error or, with
    // the empty text, a success, no listener may hear of a deletion, and the player is signed in
    // at the end.
    UserManager::KeepAccount();
    Run(20);
    EXPECT_EQ(told.Get(), 0);
    EXPECT_TRUE(LoginManager::IsLoggedIn());
  }
}

TEST_F(SocialSignInTest, TheReminderComesByLevelsWithinADay) {
  // Written before the restart, because the game reads its settings when it starts. The 3 is the
  // number of levels between reminders.
  ASSERT_TRUE(Files::Write("remote_config.json", R"({"ShowRemindFacebook":3})"));
  Restart();
  Begin();
  const auto remindsAt = [](int level) {
    GameData::ForceUpdateLevel(level);
    return StateFacebookLogin::CanShowRemind();
  };
  // The first question only notes level 20 as the start. Level 22 is two levels on and too early,
  // 23 is three and due; at 40 the levels would suffice, but the day's reminder has been used.
  EXPECT_FALSE(remindsAt(20)) << "counting begins here";
  EXPECT_FALSE(remindsAt(22));
  EXPECT_TRUE(remindsAt(23));
  EXPECT_FALSE(remindsAt(40)) << "once a day";
  Run(1);
  Time::Simulate(Time::UtcNow().AddDays(1));
  // Counting starts afresh from the level of the moment, 40. So 42 is still too early, while 43 is
  // due on the new day.
  StateFacebookLogin::ResetStartLevel();
  EXPECT_FALSE(remindsAt(42));
  const auto button = Node::Make("Facebook")->Add<SocialFacebookLoginButton>();
  EXPECT_TRUE(remindsAt(43));
  Press(button);
  Time::Simulate(Time::UtcNow().AddDays(1));
  EXPECT_FALSE(remindsAt(60)) << "signed in";

  const Ref<Node> reminder = Clone(Assets::Load<Node>("States/FacebookLogin"));
  const int before = GameData::GetCoin();
  // Two calls stand for two taps, yet the reward of 1500 is paid once. It has to be stored right
  // away, not when the coins' flight ends, or the restart would lose it.
  for (int i = 0; i < 2; i++) reminder->Get<StateFacebookLogin>()->AddCoin();
  Frames();
  Restart();   // before the coins have flown
  EXPECT_EQ(GameData::GetCoin(), before + 1500);
}

// ---------------------------------------------------------------- another account takes over
namespace {

class AccountSwitchTest : public AccountsRig {
 public:
  // Facebook's account is at level 5. Here another one plays, which is at 12.
  void SetUp() override {
    AccountsRig::SetUp();
    Press(Node::Make("Facebook")->Add<SocialFacebookLoginButton>());
    facebooks = Uid();
    GoOnWithGoogle();
  }
  // Restores the starting position, so tests can call it again after each round. Facebook's
  // document is set back to level 5 and 77 coins by a merge, which leaves its profile alone. Then
  // the Google account signs in, reaches level 12 and uploads it.
  void GoOnWithGoogle() {
    Service<CloudDocuments>().Write({{DocumentWrite::Kind::Merge, "User", facebooks, {{"gameData", ValueMap{{"level", 5}, {"newCoin", 77}}}}}});
    LoginManager::SignOut();
    LoginManager::SignIn(SignInType::Google);
    Run(1);
    GameData::ForceUpdateLevel(12);
    SocialAccountData::SyncDataWithServerData();
    Run(0.2);
    ASSERT_NE(Uid(), facebooks);
  }
  // Clicks Yes without letting time pass, so callers can break in on the switch at any moment.
  void AgreeToFacebooks() {
    Press(Node::Make("Again")->Add<SocialFacebookLoginButton>());
    Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
  }
  // Reads the stored document, not the game's own copy. The answer arrives through a callback, so
  // time has to run before the number is returned; without an answer it stays -1.
  int InCloud(const std::string& uid, const char* field) {
    double number = -1;
    UserManager::GetUser(uid, [&](bool, Document document) { number = document.fields.Get("gameData")[field].Number(); });
    Run(0.2);
    return static_cast<int>(number);
  }
  int LevelInCloud(const std::string& uid) { return InCloud(uid, "level"); }
  std::string facebooks;
};

}   // namespace

// The game is killed a certain number of frames after the player agreed. Afterwards either account
// may be signed in, but the device must show that account's own level, and neither document may
// have received the other's. If it is Facebook's, the switch must also be finished.
TEST_F(AccountSwitchTest, ItsProgressReplacesTheOldOneWheneverTheGameEnds) {
  for (const int frames : {0, 1, 2, 3, 4, 5, 6, 8, 30}) {
    SCOPED_TRACE(frames);
    // Read before the switch, since Uid() may name either account after the restart.
    const std::string googles = Uid();
    AgreeToFacebooks();
    Frames(frames);
    Store::Kill();
    Restart();
    Begin();
    Run(1);
    EXPECT_EQ(LevelInCloud(facebooks), 5);
    EXPECT_EQ(LevelInCloud(googles), 12);
    EXPECT_EQ(GameData::GetCurrentLevel(), Uid() == facebooks ? 5 : 12);
    EXPECT_FALSE(SocialLoginButtonManager::IsSwitchingAccount() && Uid() == facebooks);
    GoOnWithGoogle();
  }
}

// Two purchases have to survive a trip to the other account and back. The first takes the coins
// from 100 to 600; the second starts from those 600 and ends at 1100. In the second round the
// reads of the user document stay silent, so the purchase has to last without having been
// uploaded.
TEST_F(AccountSwitchTest, WhoComesBackFindsAllThatHeLeft) {
  GameData::SetCoin(100);
  for (const bool isUploaded : {true, false}) {
    BoughtGoods::Keep(isUploaded ? "first" : "second", [] { GameData::SetCoin(GameData::GetCoin() + 500); });
    if (!isUploaded) Services::SetScript("Documents.Get User", {.silent = true, .calls = 2});
    AgreeToFacebooks();
    Run(2);
    // Exactly 77, so nothing of Google's has leaked into Facebook's account.
    ASSERT_EQ(GameData::GetCoin(), 77);
    Press(Node::Make("Google")->Add<SocialGoogleLoginButton>());
    Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
    Run(2);
    EXPECT_EQ(GameData::GetCoin(), isUploaded ? 600 : 1100);
  }
}

TEST_F(AccountSwitchTest, SoDoesWhoseNetworkIsSlowOrFailsOnce) {
  int coins = 600;
  for (const Services::Script& network : {Services::Script{.delay = 2, .calls = 1}, Services::Script{.failure = "busy", .calls = 1}}) {
    // Set directly and not kept as a purchase, so only the saved progress can bring it back. Each
    // round uses another amount, 601 and then 602, so the value of the round before can't pass for
    // the right one.
    GameData::SetCoin(++coins);                                        // a gift at home
    Services::SetScript("Facebook.LogIn", {.delay = 3, .calls = 1});   // he types his password
    Services::SetScript("Documents.Get User", network);
    Node::Make("Again")->Add<SocialFacebookLoginButton>()->OnSignInButtonClicked();
    // Longer than the 3 seconds of the provider's login, so the question is on screen when it is
    // answered.
    Run(4);
    Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
    Run(2);
    ASSERT_EQ(GameData::GetCoin(), 77);
    Press(Node::Make("Google")->Add<SocialGoogleLoginButton>());
    Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
    Run(2);
    EXPECT_EQ(GameData::GetCoin(), coins);
  }
  ExpectLogged("busy");
}

// Logging out in the game leaves the Google account signed in underneath. The 600 coins therefore
// still belong to it and must be saved before the switch, although no provider is shown at that
// moment.
TEST_F(AccountSwitchTest, SoDoesWhoLogsOutFirst) {
  const auto google = Node::Make("Google")->Add<SocialGoogleLoginButton>();
  GameData::SetCoin(600);   // a gift at home
  Clone(Assets::Load<Node>("States/Account"));
  Run(1);
  Press(google);
  AgreeToFacebooks();
  Run(2);
  ASSERT_EQ(GameData::GetCoin(), 77);
  Press(google);
  Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
  Run(2);
  EXPECT_EQ(GameData::GetCoin(), 600);
}

// Only what the guest himself paid for moves on with him: 77 + 500. The 1000 remain with Google's
// account, where they are found again at the end, and the 200 of the welcome mail are dropped, or
// every new guest could carry another gift over.
TEST_F(AccountSwitchTest, WhatAGuestPaidForGoesAlong) {
  const auto get = [](const char* transaction, int coins) {
    BoughtGoods::Keep(transaction, [&] { GameData::SetCoin(GameData::GetCoin() + coins); });
  };
  get("of Google's", 1000);
  LoginManager::SignOut();
  LoginManager::SignIn(SignInType::Anonymous);
  Run(1);
  get("a guest's", 500);
  get("Mail_welcome", 200);   // each new guest gets one
  AgreeToFacebooks();
  Run(2);
  EXPECT_EQ(GameData::GetCoin(), 77 + 500);
  EXPECT_EQ(InCloud(facebooks, "newCoin"), 77 + 500) << "his other phone finds it, too";
  Press(Node::Make("Google")->Add<SocialGoogleLoginButton>());
  Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
  Run(2);
  EXPECT_EQ(GameData::GetCoin(), 1000);
}

// The reward is due after the switch has replaced the progress. Paid earlier, the 1500 would
// vanish with the old coins; here they come on top of Facebook's 77.
TEST_F(AccountSwitchTest, TheReminderPaysInTheNewOne) {
  const Ref<Node> reminder = Clone(Assets::Load<Node>("States/FacebookLogin"));
  Press(reminder->AllBelow<RemindFacebookLoginButton>().at(0));
  Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
  Run(2);
  EXPECT_EQ(GameData::GetCoin(), 77 + 1500);
}

// Between the sign-in and the first successful read, the device holds level 12 under Facebook's
// id. An upload at that time would ruin the document, so the read has to be repeated first, and
// the level there must still be 5.
TEST_F(AccountSwitchTest, ItIsRepeatedWhenTheDocumentCannotBeRead) {
  Services::SetScript("Documents.Get User", {.failure = "busy", .calls = 1});
  AgreeToFacebooks();
  Run(2);
  ExpectLogged("busy");
  EXPECT_EQ(Uid(), facebooks);
  EXPECT_EQ(LevelInCloud(facebooks), 5);
  EXPECT_EQ(GameData::GetCurrentLevel(), 5);
}

TEST_F(AccountSwitchTest, OneThatIsAnsweredTooLateChangesNothing) {
  const std::string googles = Uid();
  AgreeToFacebooks();
  Run(2);
  ASSERT_EQ(Uid(), facebooks);
  Press(Node::Make("Google")->Add<SocialGoogleLoginButton>());
  Services::SetScript("FirebaseAuth.SignInWithCredential", {.delay = 90, .calls = 1});
  Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
  // The first look, after 80 seconds, comes before the delayed answer and the second, after 120,
  // well behind its 90. By then the game has given up, so the late answer must not move the player
  // to Google's account.
  for (const int seconds : {80, 40}) {
    Run(seconds);
    EXPECT_EQ(Uid(), facebooks);
    EXPECT_EQ(GameData::GetCurrentLevel(), 5);
    EXPECT_EQ(LevelInCloud(googles), 12);
  }
  ExpectLogged("SignIn: no answer");
}

// Money is spent while the switch is under way, and the coins of the old account are then replaced
// by 77. The transaction must remain claimable, so the 500 can be added to the new account: 77 +
// 500 = 577.
TEST_F(AccountSwitchTest, WhatIsPaidMeanwhileCanBeClaimedInTheNewOne) {
  const auto shop = Node::Make("Shop")->Add<VormelLibs::IAPManager>();
  shop->SetIAPAction("Pack 1", [] { GameData::IncreaseCoin(500, ""); });
  Press(Node::Make("Again")->Add<SocialFacebookLoginButton>());
  Services::SetScript("FirebaseAuth.SignInWithCredential", {.delay = 2, .calls = 1});
  Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
  shop->BuyProduct("Pack 1");
  Run(5);
  ASSERT_EQ(GameData::GetCoin(), 77);
  EXPECT_TRUE(shop->ClaimTransaction(shop->GetAllTransactions().at(0).transactionId));
  EXPECT_EQ(GameData::GetCoin(), 577);
}

// A silent sign-in is caught halfway, at a different service call in each round, and the switch
// starts on top of it. Whatever the older flow still delivers must not bring back its account or
// write its level into Facebook's document.
TEST_F(AccountSwitchTest, ASilentSignInThatWasOnItsWayDoesNotDisturbIt) {
  for (const char* slow : {"Functions.Call generateAccessToken", "FirebaseAuth.SignInWithCustomToken", "Documents.Get User", "Documents.Write"}) {
    SCOPED_TRACE(slow);
    // The question is brought up before the delay is set, so that the button's own calls don't use
    // it up.
    Press(Node::Make("Again")->Add<SocialFacebookLoginButton>());
    Services::SetScript(slow, {.delay = 1, .calls = 1});
    LoginManager::SignIn(SignInType::Guest, {{"guestId", Uid()}});
    Run(0.5);
    Services::SetScript("FirebaseAuth.SignInWithCredential", {.delay = 2, .calls = 1});
    Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
    Run(0.2);
    SocialListener::OnLinked->Raise(true, SignInType::Google);   // a link that was as slow
    Run(15);
    EXPECT_EQ(Uid(), facebooks);
    EXPECT_EQ(GameData::GetCurrentLevel(), 5);
    EXPECT_EQ(LevelInCloud(facebooks), 5);
    GoOnWithGoogle();
  }
}

// Unlike a switch, a new account starts with the progress at hand, so level 12 must be found under
// the new id. If creating it fails, the id stays the same, and so does the level in the cloud and
// on the device.
TEST_F(AccountSwitchTest, ANewOneTakesTheProgressAlongAndOneThatFailsChangesNothing) {
  const auto button = Node::Make("Google")->Add<SocialGoogleLoginButton>();
  for (const bool fails : {false, true}) {
    Press(button);   // logs out in the game
    // The first round leaves the player in the account of user 7, so the failing one needs yet
    // another user to be offered a new account again.
    Services::SetScript("GoogleSignIn.SignIn", {.calls = 1, .values = {{"userId", fails ? "8" : "7"}}});
    Press(button);
    if (fails) Services::SetScript("FirebaseAuth.SignInWithCredential", {.failure = "no", .calls = 1});
    const std::string before = Uid();
    Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/NewAccountGoogle")->OnClickYes();
    Run(12);
    if (fails) ExpectLogged("SignInWithOtherProvider encountered an error: no");
    EXPECT_EQ(Uid() == before, fails);
    EXPECT_EQ(LevelInCloud(Uid()), 12);
    EXPECT_EQ(GameData::GetCurrentLevel(), 12);
  }
}

TEST_F(AccountSwitchTest, WhoTurnsBackHalfwayPutsHisGameOverNobodyElses) {
  const std::string googles = Uid();
  Press(Node::Make("Again")->Add<SocialFacebookLoginButton>());
  Services::SetScript("Documents.Get User", {.failure = "busy", .calls = 4});   // twice by the provider, and as a guest
  Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
  Run(1);
  // The dangerous moment: the id is already Facebook's, but its document hasn't been read and the
  // switch is still open. Level 12 on the device belongs to Google's account and must not be saved
  // here.
  ASSERT_TRUE(Uid() == facebooks && SocialLoginButtonManager::IsSwitchingAccount());
  Press(Node::Make("Google")->Add<SocialGoogleLoginButton>());
  // The first attempt to go back fails too, so the game has to recover within the 12 seconds. It
  // must end in Google's account at level 12, with Facebook's document untouched at 5.
  Services::SetScript("FirebaseAuth.SignInWithCredential", {.failure = "no", .calls = 1});
  Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
  Run(12);
  for (const char* problem : {"busy", "busy", "busy", "busy", "no"}) ExpectLogged("encountered an error: " + std::string(problem));
  EXPECT_EQ(LevelInCloud(facebooks), 5);
  EXPECT_EQ(Uid(), googles);
  EXPECT_EQ(GameData::GetCurrentLevel(), 12);
}
