#include "engine/device/device.h"
#include "engine/device/http.h"
#include "engine/scene/assets.h"
#include "game/online/login_manager.h"
#include "game/online/state_facebook_login.h"
#include "game/online/user_manager.h"
#include "game/social/account_pop_ups.h"
#include "game/social/login_buttons.h"
#include "game/social/social_account_data.h"
#include "game/social/social_login_button_manager.h"
#include "tests/rig/rig.h"

namespace {

class SocialSignInTest : public Rig {
 public:
  void Begin() {
    for (const char* part : {"scenes/boot/Services", "scenes/main/Accounts"})
      Clone(Assets::Load<Node>(part))->SetName(part + std::string(part).rfind('/') + 1);
    Run(1);
  }
  void Press(const Ref<SocialBasicLoginButton>& button) {
    button->OnSignInButtonClicked();
    Run(3);
  }
  static bool Shows(SocialPopUpType type) { return SocialPopUpManager::IsPopUpShowing(type); }
  static std::string Uid() { return LoginManager::IsLoggedIn() ? (*LoginManager::CurrentUser)->UserId : ""; }
};

}   // namespace

TEST_F(SocialSignInTest, AnotherAccountOfALinkedProviderOffersANewOne) {
  Begin();
  const auto button = Node::Make("Google")->Add<SocialGoogleLoginButton>();
  Press(button);
  const std::string first = Uid();
  ASSERT_TRUE(SocialAccountData::HaveAnyProvider());
  Press(button);   // logs out in the game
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

TEST_F(SocialSignInTest, AChangeThatFailsIsNoSignIn) {
  Begin();
  Press(Node::Make("Facebook")->Add<SocialFacebookLoginButton>());
  const std::string linked = Uid();
  int thanked = 0;
  StateFacebookLogin::OnLoggedIn = Action<>([&] { thanked++; });
  const auto button = Node::Make("Reminder")->Add<RemindFacebookLoginButton>();
  for (const bool fails : {true, false}) {
    LoginManager::SignOut();
    LoginManager::SignIn(SignInType::Anonymous);
    Run(1);
    ASSERT_NE(Uid(), linked);
    Press(button);
    ASSERT_TRUE(Shows(SocialPopUpType::SwitchAccount));
    if (fails) Services::SetScript("FirebaseAuth.SignInWithCredential", {.failure = "no", .calls = 1});
    Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
    Run(2);
    if (fails) ExpectLogged("SignInWithOtherProvider encountered an error: no");
    EXPECT_EQ(thanked, fails ? 0 : 1);
    EXPECT_EQ(Uid(), linked);   // by Facebook, or as the guest of this device
  }
}

TEST_F(SocialSignInTest, ApplesPhonesOfferApplesWaysWhichNobodyElseHas) {
  const auto Rows = [&] {
    const Ref<Node> popup = Clone(Assets::Load<Node>("States/Account"));
    Frames(2);
    ExpectLogged("the scene has no 'StateManager/StateManager'");   // who closes it
    std::string rows;
    for (const auto& row : popup->AllBelow<SocialBasicLoginButton>()) rows += row->Name() + " ";
    return std::pair(popup, rows);
  };
  Begin();
  const auto [android, its] = Rows();
  EXPECT_EQ(its, "Facebook Google ");
  DestroyNow(android);
  Device::Facts().platform = Platform::iOS;
  const auto [iOS, theirs] = Rows();
  EXPECT_EQ(theirs, "Facebook Apple GameCenter ");
  Shot("account-ios");
  const auto Press = [&](const char* row) { iOS->Find(row)->Get<SocialBasicLoginButton>()->OnSignInButtonClicked(); };
  Press("Panel/iOS/Apple");
  Run(0.5);
  EXPECT_TRUE(Shows(SocialPopUpType::LoginFailedApple));
  Press("Panel/iOS/GameCenter");
  const Ref<Node> waiting = Scene::TryFind("Accounts/PopUps/Loading");
  EXPECT_TRUE(waiting->IsActive());
  Run(1.2);
  EXPECT_FALSE(waiting->IsActive());
}

TEST_F(SocialSignInTest, AFlowWhoseScreenWasClosedLinksNothing) {
  Begin();
  const auto button = Node::Make("Google")->Add<SocialGoogleLoginButton>();
  button->OnSignInButtonClicked();
  Destroy(button->GetNode());
  Run(3);
  EXPECT_TRUE(Shows(SocialPopUpType::LoginFailedGoogle));
  EXPECT_FALSE(SocialAccountData::HaveAnyProvider());
}

TEST_F(SocialSignInTest, TheCountryIsOneThatPlayersCanHave) {
  WriteAsset("settings/ip_lookup.xml", R"(<IPLookupSettings host="where.quinberry.local" key="k"/>)");
  std::string body;
  const HttpHost host("where.quinberry.local", [&](const HttpMessage&) { return HttpAnswer{200, {}, body}; });
  Begin();
  for (const auto& [answer, country] : std::vector<std::pair<std::string, std::string>>{
           {R"({"countryCode":"NG"})", "NG"}, {R"({"countryCode":"AQ"})", "US"}, {"no JSON", "US"}, {"", "US"}}) {
    body = answer;
    UserManager::UpdateProfile({{"country", ""}});
    Run(0.5);
    (*SocialLoginButtonManager::Instance)->DetectCountry();
    Run(0.5);
    EXPECT_EQ(SocialAccountData::UserCountry(), country) << answer;
  }
}
