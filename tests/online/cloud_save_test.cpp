#include "engine/device/files.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "game/flow/save_load_manager.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/login_manager.h"
#include "game/online/qbx_social_account_data.h"
#include "game/online/state_facebook_login.h"
#include "game/online/user_manager.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/social/account_pop_ups.h"
#include "game/social/login_buttons.h"
#include "game/social/social_account_data.h"
#include "game/social/social_login_button_manager.h"
#include "services/backend/backend.h"
#include "services/documents/documents.h"
#include "tests/rig/rig.h"

namespace {

// The settings screen's part, without the screen.
class GameSeam : public Component, public ISocialServicesConstant {
  COMPONENT(GameSeam, Component)

 public:
  int UserLevel() override { return 1; }
  int UserGold() override { return 0; }
  void SetUserGold(int) override {}
  int MaxDonate() override { return 0; }
  int LeaderboardScore(const std::string&) override { return 0; }
  void TrackEvent(const std::string& name, const ValueMap&) override { tracked += name + " "; }
  void DeleteDeviceData() override {}
  void DeleteDeviceDataForAccountDeletion() override {}
  void PullPlayerDataFromServer(const ValueMap& data) override { QBX_SocialAccountData::PullPlayerDataFromServer(data); }
  ValueMap PlayerDataToPushToServer() override { return QBX_SocialAccountData::PlayerDataToPushToServer(); }
  void SyncDataWithServerData(const ValueMap& data) override { QBX_SocialAccountData::SyncDataWithServerData(data); }
  bool CanClaimMail(const Value&) override { return false; }
  std::string tracked;
};
DESCRIBE(GameSeam)

class CloudSaveTest : public Rig {
 public:
  void SetUp() override {
    Rig::SetUp();
    Clone(Assets::Load<Node>("scenes/boot/Services"))->SetName("Services");
    game = Node::Make("Game")->Add<GameSeam>();
    ISocialServicesData::Delegate = Ref<ISocialServicesConstant>(game.Get());
    Frames(5);
    LoginManager::SignIn(SignInType::Google);
    Run(0.5);
    ASSERT_TRUE(QBX_SocialAccountData::HaveAnyProvider());
  }
  // What the cloud holds after a sync with this in it.
  Value Sync(const Value& cloud, int localLevel) {
    GameData::ForceUpdateLevel(localLevel);
    UserManager::UpdateProfile({{"gameData", NoField()}});
    Run(0.2);
    UserManager::UpdateProfile({{"gameData", cloud}});
    Run(0.2);
    SocialAccountData::SyncDataWithServerData();
    Run(0.2);
    return UserManager::CurrentUser->Get("gameData");
  }
  Ref<GameSeam> game;
};

}   // namespace

TEST_F(CloudSaveTest, TheHigherLevelWinsWhole) {
  GameData::SetCoin(70);
  EXPECT_EQ(Sync("damaged", 3)["level"].Number(), 3);
  EXPECT_EQ(Sync(ValueMap{{"level", 11}, {"newCoin", 5}}, 15)["newCoin"].Number(), 70) << "the device is ahead";
  Sync(ValueMap{{"level", 15}, {"newCoin", 5}}, 15);
  EXPECT_EQ(GameData::GetCoin(), 70) << "equal levels change nothing";
  Sync(ValueMap{{"level", 12}, {"newCoin", 5}, {"hint", 9}, {"magnet", -4}, {"specialObjectDataCompressed", "###"}}, 11);
  EXPECT_EQ(GameData::GetCurrentLevel(), 12);
  EXPECT_EQ(PlayerDataManager::GetValue<int>(PlayerDataEnum::LevelChestValue), 13);
  EXPECT_EQ(GameData::GetCoin(), 5);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Hint), 9);
  EXPECT_GE(BoosterTypeExtensions::GetTotal(BoosterType::Magnet), 0);
  EXPECT_EQ(game->tracked, "social_sync_data social_sync_data social_sync_data social_sync_data ");
}

TEST_F(CloudSaveTest, OldCoinsAreWorthTen) {
  QBX_SocialAccountData::PullPlayerDataFromServer({{"coin", 50}});
  EXPECT_EQ(GameData::GetCoin(), 500);
  QBX_SocialAccountData::PullPlayerDataFromServer({{"coin", 2'000'000'000}});
  EXPECT_EQ(GameData::GetCoin(), std::numeric_limits<int>::max());
}

TEST_F(CloudSaveTest, WhoLoggedOutOfTheProviderSyncsNoMore) {
  SocialLoginButtonManager::SetDidLogoutProvider(SignInType::Google, true);
  EXPECT_FALSE(QBX_SocialAccountData::HaveAnyProvider());
  EXPECT_TRUE(UserManager::CurrentUser->Has("googleUserId"));
  SocialAccountData::SyncDataWithServerData();
  EXPECT_EQ(game->tracked, "");
  EXPECT_FALSE(QBX_SocialAccountData::PlayerDataToPushToServer());
}

// ---------------------------------------------------------------- the account screens, in the whole game
namespace {

class CloudAccountsTest : public Rig {
 public:
  void SetUp() override {
    Rig::SetUp();
    Store::SetInt("level", 12);
    Begin();
  }
  virtual void Begin() {
    for (const char* part : {"scenes/boot/Services", "scenes/main/Accounts"})
      Clone(Assets::Load<Node>(part))->SetName(part + std::string(part).rfind('/') + 1);
    Run(1);
  }
  void Press(const Ref<SocialBasicLoginButton>& button) {
    button->OnSignInButtonClicked();
    Run(3);
  }
  static std::string Uid() { return LoginManager::IsLoggedIn() ? (*LoginManager::CurrentUser)->UserId : ""; }
  static bool Shows(SocialPopUpType type) { return SocialPopUpManager::IsPopUpShowing(type); }
  static int Calls(const std::string& name) {
    int calls = 0;
    for (const auto& call : Services::TakeCalls()) calls += call.name == name;
    return calls;
  }
};

}   // namespace

TEST_F(CloudAccountsTest, AFreshDeviceSignsInOneGuest) {
  EXPECT_EQ(Calls("Functions.Call generateAccessToken"), 1);
  EXPECT_EQ(Uid(), Backend::DeviceId());
  EXPECT_EQ(SocialAccountData::UserCountry(), "US");
  EXPECT_FALSE(SocialAccountData::HaveAnyProvider());
}

TEST_F(CloudAccountsTest, OfflineItWaitsForTheNetwork) {
  LoginManager::SignOut();
  Device::SetConnected(false);
  Restart();
  Device::SetConnected(false);
  Begin();
  ExpectLogged("Consent information: offline");
  Services::TakeCalls();
  Run(25);
  EXPECT_EQ(Calls("Functions.Call generateAccessToken"), 0);
  EXPECT_EQ(Uid(), "");
  Device::SetConnected(true);
  Run(11);
  EXPECT_EQ(Uid(), Backend::DeviceId());
}

TEST_F(CloudAccountsTest, AProviderIsLinkedOrOffersItsOwner) {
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
  Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickClose();
  Run(1);
  EXPECT_TRUE(Shows(SocialPopUpType::LoginFailedFB));
  Press(button);
  Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
  EXPECT_TRUE(SocialLoginButtonManager::IsSwitchingAccount());
  Run(2);
  EXPECT_EQ(Uid(), first);
  EXPECT_FALSE(SocialLoginButtonManager::IsSwitchingAccount());
}

TEST_F(CloudAccountsTest, DeletionWantsTheWordTyped) {
  (*SocialPopUpManager::Instance)->ShowPopUp(SocialPopUpType::DeleteAccount);
  const auto popup = Find<SocialPopUpDeleteAccount>("Accounts/PopUps/Canvas/Area/DeleteAccount");
  popup->OnClickYes();
  const auto word = Find<InputField>("Accounts/PopUps/Canvas/Area/DeleteAccount/Panel/Second/Word");
  const auto button = Find<Button>("Accounts/PopUps/Canvas/Area/DeleteAccount/Panel/Second/Delete");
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

TEST_F(CloudAccountsTest, TheReminderComesByLevelsWithinADay) {
  ASSERT_TRUE(Files::Write("remote_config.json", R"({"ShowRemindFacebook":3})"));
  Restart();
  Begin();
  const auto remindsAt = [](int level) {
    GameData::ForceUpdateLevel(level);
    return StateFacebookLogin::CanShowRemind();
  };
  EXPECT_FALSE(remindsAt(20)) << "counting begins here";
  EXPECT_FALSE(remindsAt(22));
  EXPECT_TRUE(remindsAt(23));
  EXPECT_FALSE(remindsAt(40)) << "once a day";
  Run(1);
  Time::Simulate(Time::UtcNow().AddDays(1));
  StateFacebookLogin::ResetStartLevel();
  EXPECT_FALSE(remindsAt(42));
  const auto button = Node::Make("Facebook")->Add<SocialFacebookLoginButton>();
  EXPECT_TRUE(remindsAt(43));
  Press(button);
  Time::Simulate(Time::UtcNow().AddDays(1));
  EXPECT_FALSE(remindsAt(60)) << "signed in";

  const Ref<Node> reminder = Clone(Assets::Load<Node>("States/FacebookLogin"));
  const int before = GameData::GetCoin();
  for (int i = 0; i < 2; i++) reminder->Get<StateFacebookLogin>()->AddCoin();
  Frames();
  Restart();   // before the coins have flown
  EXPECT_EQ(GameData::GetCoin(), before + 1500);
}

// ---------------------------------------------------------------- another account takes over
namespace {

class AccountSwitchTest : public CloudAccountsTest {
 public:
  // Facebook's account is at level 5. Here another one plays, which is at 12.
  void SetUp() override {
    CloudAccountsTest::SetUp();
    Press(Node::Make("Facebook")->Add<SocialFacebookLoginButton>());
    facebooks = Uid();
    GoOnWithGoogle();
  }
  void Begin() override {
    ISocialServicesData::Delegate = Ref<ISocialServicesConstant>(Node::Make("Game")->Add<GameSeam>().Get());
    CloudAccountsTest::Begin();
  }
  void GoOnWithGoogle() {
    Service<CloudDocuments>().Write(
        {{DocumentWrite::Kind::Merge, "User", facebooks, {{"gameData", ValueMap{{"level", 5}, {"newCoin", 77}}}}}});
    LoginManager::SignOut();
    LoginManager::SignIn(SignInType::Google);
    Run(1);
    GameData::ForceUpdateLevel(12);
    SocialAccountData::SyncDataWithServerData();
    Run(0.2);
    ASSERT_NE(Uid(), facebooks);
  }
  void AgreeToFacebooks() {
    Press(Node::Make("Again")->Add<SocialFacebookLoginButton>());
    Find<SocialPopUp>("Accounts/PopUps/Canvas/Area/SwitchAccount")->OnClickYes();
  }
  int LevelInCloud(const std::string& uid) {
    double level = -1;
    UserManager::GetUser(uid, [&](bool, Document document) { level = document.fields.Get("gameData")["level"].Number(); });
    Run(0.2);
    return static_cast<int>(level);
  }
  std::string facebooks;
};

}   // namespace

TEST_F(AccountSwitchTest, ItsProgressReplacesTheOldOneWheneverTheGameEnds) {
  for (const int frames : {0, 1, 2, 3, 4, 5, 6, 8, 30}) {
    SCOPED_TRACE(frames);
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

TEST_F(AccountSwitchTest, ItIsRepeatedWhenTheDocumentCannotBeRead) {
  Services::SetScript("Documents.Get User", {.failure = "busy", .calls = 1});
  AgreeToFacebooks();
  Run(2);
  ExpectLogged("busy");
  EXPECT_EQ(Uid(), facebooks);
  EXPECT_EQ(LevelInCloud(facebooks), 5);
  EXPECT_EQ(GameData::GetCurrentLevel(), 5);
}
