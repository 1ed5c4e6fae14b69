/*
 * Runs the app from its first scene until the state manager says it is initialized, then looks at
 * what the start has left in the store, the remote values and the calls to services. The past of a
 * player is prepared before Start, either written directly to the store and files or left by an
 * earlier start that Restart ends. The last tests use the running app to check spending, the
 * actions of the home screen and the pools across a change of scene.
 */
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/store.h"
#include "game/app/state_manager.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/time_server/time_server_manager.h"
#include "game/core/update_manager.h"
#include "game/player/game_data.h"
#include "services/service.h"
#include "tests/rig/rig.h"

namespace {

// The whole app, from its icon on.
class StartTest : public Rig {
 protected:
  // Anything the start should find has to be stored before this call. The check at the end makes a
  // start that gets stuck fail in whichever test it happens.
  void Start(double seconds = 6) {
    Scene::Load(0);
    Run(seconds);
    EXPECT_TRUE(*StateManager::Initialized);
  }
};

}   // namespace

TEST_F(StartTest, ANewPlayerIsMarkedAndNothingElseIsStored) {
  Start();
  EXPECT_EQ(Store::GetText("QBX_App_Version"), "4.2.1");
  EXPECT_EQ(Store::GetText("PlayerDataNewUserByVersion"), "4.2.1");
  EXPECT_EQ(Store::GetInt("CHANGE_COIN_VALUE"), 1);
  EXPECT_EQ(Store::GetInt("PlayerDataOpenGameCount"), 1);
  // Defaults are not written: these keys stay absent as long as nothing has set them.
  for (const char* key : {"coin", "sound", "vibrate"}) EXPECT_FALSE(Store::Has(key)) << key;
}

TEST_F(StartTest, AnOldCurrencyBecomesCoins) {
  // An older version in the store sets off the conversion, which pays ten coins for one of the old
  // currency: 120 become 1200.
  GameData::SetVersion("3.9.0");
  GameData::SetOldCoin(120);
  GameData::SetCurrentLevel(20);
  Start();
  EXPECT_EQ(GameData::GetCoin(), 1200);
  EXPECT_EQ(Store::GetText("QBX_App_Version"), "4.2.1");
  EXPECT_EQ(Store::GetInt("PlayerDataOpenGameCount"), 2) << "the start itself, and the new version";
}

TEST_F(StartTest, RemoteValuesAreCheckedBeforeHomeShows) {
  // All but the last of these values are out of bounds and get replaced: 12 becomes 30, 9 becomes
  // 8, the first 3 becomes 5, the second 0, and the option's leading 0 a 3. AutoShowLimit is
  // acceptable and keeps its 3.
  ASSERT_TRUE(Files::Write("remote_config.json", R"({"LevelShowUFO":12,"ObjectReturnOOB":9,"LeaderboardEnable":3,"ForceUpdate":3,)"
                                                 R"("OptionLevelFail":"0|15|1","AutoShowLimit":3})"));
  Start();
  using Remote = FirebaseRemoteConfigMgr;
  EXPECT_EQ(Remote::levelShowUFO, 30);
  EXPECT_EQ(Remote::ObjectReturnOOB, 8);
  EXPECT_EQ(Remote::LeaderboardEnable, 5);
  EXPECT_EQ(Remote::ForceUpdate, 0);
  EXPECT_EQ(*Remote::optionLevelFail, "3|15|1");
  EXPECT_EQ(Remote::AutoShowLimit, 3);
  for (int fetch = 0; fetch < 2; fetch++) {   // at the start, and once the player is signed in
    ExpectLogged("Level show UFO is lower than 30.");
    ExpectLogged("level fail option: 0|15|1 is incorrect format");
  }
}

TEST_F(StartTest, ASecondStartNeedsNoNetwork) {
  ASSERT_TRUE(Files::Write("remote_config.json", R"({"AutoShowLimit":3})"));
  Start();
  EXPECT_TRUE(Store::Has("QBX_AppsflyerConversionData"));
  Restart();
  // Cut off before the scene loads, so the start has to make do with what the first one stored.
  Device::SetConnected(false);
  Scene::Load(0);
  int told = 0;
  // Registered while nothing is loaded yet. It is told once although the fetch can't succeed, and
  // the limit of 3 comes from the earlier start.
  FirebaseRemoteConfigMgr::I()->WaitForLoaded([&] { told++; });
  Run(6);
  ExpectLogged("Consent information: offline");
  EXPECT_TRUE(*StateManager::Initialized);
  EXPECT_EQ(told, 1);
  EXPECT_EQ(FirebaseRemoteConfigMgr::AutoShowLimit, 3);

  Device::SetConnected(true);
  // The waiting function stays registered and hears of this fetch too, hence the second call.
  FirebaseRemoteConfigMgr::I()->CheckToFetchData();   // as after a sign-in
  Run(1);
  EXPECT_EQ(told, 2);
}

TEST_F(StartTest, DamagedDataStopsNothingAndTakesNothingElseAlong) {
  ASSERT_TRUE(Files::Write("remote_config.json", R"({"AutoShowLimit":3})"));
  Start();
  GameData::SetCoin(70);
  // Commits the coins; without a frame they could be lost in the restart.
  Frames();
  Restart();
  // Files and stored texts that all break off in the middle. Start itself checks that the app
  // still gets through, and the coins and the limit show that intact data survives.
  for (const char* file : {"remote_config.json", "campaign_config.json", "permissions.json"}) ASSERT_TRUE(Files::Write(file, "{\"half"));
  for (const char* key : {"QBX_AppsflyerConversionData", "gameData", "purchasedSpendHistory", "QBX_App_Version"}) Store::SetText(key, "{\"half");
  Start();
  EXPECT_EQ(GameData::GetCoin(), 70);
  EXPECT_EQ(FirebaseRemoteConfigMgr::AutoShowLimit, 3) << "as it was before";
  ExpectLogged("the history of purchases can't be read");
}

TEST_F(StartTest, TrustedTimeIsThereWithoutTheInternet) {
  Start();
  const auto server = Quinberry::TimeServer::TimeServerManager::I();
  // Allows two seconds either way between trusted time and the device's clock.
  EXPECT_LT(std::abs((server->CurrentDateTime() - Time::Now()).TotalSeconds()), 2);
}

TEST_F(StartTest, CoinsThatAreSpentAreReported) {
  Start();
  GameData::SetCoin(30);
  // Throws away what the start has reported, so that the text below holds just the calls made by
  // the spending.
  Services::TakeCalls();
  GameData::IncreaseCoin(-50, "X");
  // Spending more than there is goes below zero: 30 less 50 is stored as -20.
  EXPECT_EQ(Store::GetInt("coin"), -20);
  std::string reported;
  for (const Services::Call& call : Services::TakeCalls()) reported += Services::ToText(call) + "\n";
  EXPECT_TRUE(Contains(reported, "spend_virtual_currency") && Contains(reported, "50") && Contains(reported, "X")) << reported;
}

TEST_F(StartTest, HomesActionsRunTwiceASecondOfGameTime) {
  Start();
  int ticks = 0;
  const auto updates = UpdateManager::I();
  // Home already runs after the start, and running it again would change nothing. Stopping it
  // first gives a round at once and a fresh interval.
  updates->Stop(ScreenEnum::Home);
  updates->RegisterAction(ScreenEnum::Home, [] { throw std::runtime_error("broken feature"); });
  updates->RegisterAction(ScreenEnum::Home, [&] { ticks++; });
  updates->Run(ScreenEnum::Home);
  EXPECT_EQ(ticks, 1);
  // Rounds at 0.5 and 1.0 seconds make 3 ticks with the first. The failing action runs before the
  // counter in all three, hence three log entries.
  Run(1.1);
  EXPECT_EQ(ticks, 3);
  Time::SetScale(0);
  Run(2);
  EXPECT_EQ(ticks, 3);
  for (int i = 0; i < 3; i++) ExpectLogged("broken feature");
}

TEST_F(StartTest, PooledObjectsEndWithTheirScene) {
  Start();
  const Ref<Node> original = Node::Make("apple");
  // The original has to outlive the change of scene, or there would be nothing to spawn from
  // afterwards.
  Scene::Keep(original);
  const Ref<Node> first = GPoolManager::I()->Spawn(original);
  GPoolManager::I()->Despawn(first);
  EXPECT_EQ(GPoolManager::I()->Spawn(original), first);
  // Parked when the scene ends, and destroyed with it. The pool must not hand out this dead copy
  // in the next scene.
  GPoolManager::I()->Despawn(first);
  Scene::Load(2);
  const Ref<Node> next = GPoolManager::I()->Spawn(original);
  EXPECT_TRUE(next && next != first && !next->Parent());
}
