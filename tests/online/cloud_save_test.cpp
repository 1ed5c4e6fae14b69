/*
 * Checks how the save on the device and the one in the player's cloud document are merged, and how
 * purchases are carried through that merge. The tests set the device's state through GameData, put
 * a save into the gameData field of the user's profile, let SocialAccountData sync or push, and
 * then compare the two sides. Answers come in while Run lets time pass, so a Run stands between a
 * request and the check of its result. Syncing needs a signed-in provider, which the fixture's
 * SetUp arranges.
 */
#include "game/online/cloud_save/bought_goods.h"
#include "game/online/screens/social_login_button_manager.h"
#include "game/online/user_manager.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/social/profiles/social_account_data.h"
#include "services/documents/documents.h"
#include "tests/social/accounts_rig.h"

namespace {

class CloudSaveTest : public Rig {
 public:
  void SetUp() override {
    Rig::SetUp();
    Clone(Assets::Load<Node>("scenes/boot/Services"))->SetName("Services");
    game = Node::Make("Game")->Add<GameSeam>();
    // The seam collects the events that a sync tracks, and the tests read them back from
    // game->tracked.
    ISocialServicesData::Delegate = Ref<ISocialServicesConstant>(game.Get());
    Frames(5);
    LoginManager::SignIn(SignInType::Google);
    Run(0.5);
    // A fatal failure here skips the test body, which would otherwise fail for want of a provider
    // and not for its own reason.
    ASSERT_TRUE(QBX_SocialAccountData::HaveAnyProvider());
  }
  // What the cloud holds after a sync with this in it.
  Value Sync(const Value& cloud, int localLevel) {
    GameData::ForceUpdateLevel(localLevel);
    // The field is taken out before the new save goes in, so that no key from an earlier Sync in
    // the same test mixes with this one.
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
  // A save that is no map counts as no save, so the device's level 3 ends up in the cloud.
  EXPECT_EQ(Sync("damaged", 3)["level"].Number(), 3);
  EXPECT_EQ(Sync(ValueMap{{"level", 11}, {"newCoin", 5}}, 15)["newCoin"].Number(), 70) << "the device is ahead";
  Sync(ValueMap{{"level", 15}, {"newCoin", 5}}, 15);
  EXPECT_EQ(GameData::GetCoin(), 70) << "equal levels change nothing";
  // Level 12 beats 11, so the device takes over the cloud's coins and boosters as well. The
  // negative magnet count and the odd object text must not keep the other fields from arriving.
  Sync(ValueMap{{"level", 12}, {"newCoin", 5}, {"hint", 9}, {"magnet", -4}, {"specialObjectDataCompressed", "###"}}, 11);
  EXPECT_EQ(GameData::GetCurrentLevel(), 12);
  EXPECT_EQ(PlayerDataManager::GetValue<int>(PlayerDataEnum::LevelChestValue), 13);
  EXPECT_EQ(GameData::GetCoin(), 5);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Hint), 9);
  EXPECT_GE(BoosterTypeExtensions::GetTotal(BoosterType::Magnet), 0);
  // One event for each of the four syncs, including those that left the device as it was.
  EXPECT_EQ(game->tracked, "social_sync_data social_sync_data social_sync_data social_sync_data ");
}

TEST_F(CloudSaveTest, OldCoinsAreWorthTen) {
  QBX_SocialAccountData::PullPlayerDataFromServer({{"coin", 50}});
  EXPECT_EQ(GameData::GetCoin(), 500);
  // Ten times this amount does not fit an int, so the result stops at the largest int and does not
  // wrap round.
  QBX_SocialAccountData::PullPlayerDataFromServer({{"coin", 2'000'000'000}});
  EXPECT_EQ(GameData::GetCoin(), std::numeric_limits<int>::max());
}

TEST_F(CloudSaveTest, WhoLoggedOutOfTheProviderSyncsNoMore) {
  // The document keeps its googleUserId. The logout flag alone must be enough to stop both the
  // sync and the data for a push.
  SocialLoginButtonManager::SetDidLogoutProvider(SignInType::Google, true);
  EXPECT_FALSE(QBX_SocialAccountData::HaveAnyProvider());
  EXPECT_TRUE(UserManager::CurrentUser->Has("googleUserId"));
  SocialAccountData::SyncDataWithServerData();
  EXPECT_EQ(game->tracked, "");
  EXPECT_FALSE(QBX_SocialAccountData::PlayerDataToPushToServer());
}

// Two devices with one account, each with purchases that the other one doesn't know.
TEST_F(CloudSaveTest, WhatAnotherDeviceBoughtIsAddedOnce) {
  const auto buy = [](const char* transaction, int coins) {
    BoughtGoods::Keep(transaction, [&] { GameData::SetCoin(GameData::GetCoin() + coins); });
  };
  // The tablet's purchase record is made on this device, taken as text and deleted again, so that
  // the phone starts without it.
  buy("tablet", 60'000);
  const std::string tablet = BoughtGoods::Data();
  Store::Delete("BoughtGoods");
  struct Case {
    const char* name;
    int cloudLevel, coins;   // a phone at level 12 with 100 coins, which has bought 500 of them; the tablet has 61,000
  };
  // The side that is further, or the phone on a tie, gives the balance, and the purchases it lacks
  // are added: 100 + 60'000 = 60'100 for the phone, 61'000 + 500 = 61'500 for the tablet.
  for (const Case& c : {Case{"the phone is further", 11, 60'100}, Case{"both are as far", 12, 60'100}, Case{"the tablet is further", 13, 61'500}}) {
    SCOPED_TRACE(c.name);
    Store::Delete("BoughtGoods");
    GameData::SetCoin(0);
    buy("phone", 500);
    GameData::SetCoin(100);
    Sync(ValueMap{{"level", c.cloudLevel}, {"newCoin", 61'000}, {"boughtGoods", tablet}}, 12);
    EXPECT_EQ(GameData::GetCoin(), c.coins);
    // After a push and another sync both sides know both purchases, so nothing may be added a
    // second time.
    SocialAccountData::PushPlayerDataToServer();
    Run(0.2);
    SocialAccountData::SyncDataWithServerData();
    Run(0.2);
    EXPECT_EQ(GameData::GetCoin(), c.coins) << "once";
    EXPECT_EQ(UserManager::CurrentUser->Get("gameData")["newCoin"].Number(), c.coins);
  }
}

TEST_F(CloudSaveTest, WhatIsBoughtWhileTheSignInIsOnItsWayIsKept) {
  LoginManager::CurrentUser = Shared<FirebaseUser>();   // as after a start
  BoughtGoods::Keep("early", [] { GameData::SetCoin(60'000); });
  LoginManager::SignIn(SignInType::Google);
  Run(0.5);
  // The cloud is ahead and brings 70 coins, to which the 60'000 bought without a user are added.
  Sync(ValueMap{{"level", 13}, {"newCoin", 70}}, 12);
  EXPECT_EQ(GameData::GetCoin(), 60'070);
}

TEST_F(CloudSaveTest, ALostAnswerStopsNoLaterUpload) {
  const auto push = [] {
    GameData::SetCoin(GameData::GetCoin() + 500);
    SocialAccountData::PushPlayerDataToServer();
  };
  push();
  Run(0.2);
  // The failure is scripted for one call, so it hits the second push and leaves the third alone.
  // The third upload then carries the coins of all three: 3 * 500 = 1500.
  Services::SetScript("Documents.Get User", {.failure = "UNAVAILABLE", .calls = 1});
  push();
  Run(0.2);
  ExpectLogged("OnGetData encountered an error: UNAVAILABLE");
  push();
  Run(0.2);
  EXPECT_EQ(UserManager::CurrentUser->Get("gameData")["newCoin"].Number(), 1500);
}

TEST_F(CloudSaveTest, AnOldGameDoesNotReplaceAFurtherOne) {
  GameData::ForceUpdateLevel(5);
  const ValueMap further = {{"level", 30}, {"newCoin", 9000}};
  // Written straight to the service, past UserManager. The push from level 5 must then notice the
  // save at level 30 and take it over instead of replacing it.
  Service<CloudDocuments>().Write({{DocumentWrite::Kind::Merge, "User", LoginManager::UserId(), {{"gameData", further}}}});   // by the other device
  Run(0.2);
  SocialAccountData::PushPlayerDataToServer();
  Run(0.2);
  EXPECT_EQ(GameData::GetCurrentLevel(), 30);
  EXPECT_EQ(GameData::GetCoin(), 9000);
}
