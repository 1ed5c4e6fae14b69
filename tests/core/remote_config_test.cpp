/*
 * Checks how remote settings become the game's static fields: limits and defaults, the wait for
 * the backend, values kept for offline use, and a campaign's values. Publish writes the JSON that
 * the fetch will find, so it has to come before Start. Start makes the manager and meets both
 * conditions that it waits for, the backend and an answer about the campaign. Tests that loop over
 * cases restart the game before each one.
 */
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/store.h"
#include "game/ads/ads_limiter.h"
#include "game/analytics/attribution/appsflyer_conversion_data_handler.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "services/service.h"
#include "tests/rig/backend.h"
#include "tests/rig/rig.h"

namespace {

using Mgr = FirebaseRemoteConfigMgr;

class RemoteConfigTest : public Rig {
 public:
  void SetUp() override {
    Rig::SetUp();
    // An empty object sets no key, so a test starts from defaults unless it publishes something
    // itself.
    Publish("{}");
  }
  static void Publish(const std::string& json) { ASSERT_TRUE(Files::Write("remote_config.json", json)); }

  Ref<Mgr> Start() {   // as the boot scene does, with the backend there and no campaign known
    const Ref<Mgr> made = Node::Make("RemoteConfig")->Add<Mgr>();
    ReportBackendReady();
    // A failed lookup is an answer too. Without any answer the manager would go on waiting.
    AppsflyerConversionDataHandler::Instance()->SetGetConversionDataFailed();
    Run(0.5);
    return made;
  }
};

}   // namespace

TEST_F(RemoteConfigTest, ValuesAreCheckedBeforeTheyCount) {
  struct Case {
    const char* json;
    std::function<std::string()> read;
    const char* expected;
    const char* logged = "";
  };
  // The readers keep a reference and read when they are called, after Start. Reading here would
  // give the value from before the fetch.
  const auto number = [](Static<int>& field) { return [&field] { return ToText(field.Get()); }; };
  const auto text = [](Static<std::string>& field) { return [&field] { return field.Get(); }; };
  // A refused number isn't moved to the nearest limit: ObjectReturnOOB becomes 8 for 9 and for 0.
  // Numbers may come as text, with blanks around them, as " 250 " shows, but a plain text such as
  // EventOffer keeps its blanks and line breaks.
  for (const Case& c : std::initializer_list<Case>{
           {R"({"LevelShowUFO":12})", number(Mgr::levelShowUFO), "30", "Level show UFO is lower than 30."},
           {R"({"ObjectReturnOOB":9})", number(Mgr::ObjectReturnOOB), "8"},
           {R"({"ObjectReturnOOB":0})", number(Mgr::ObjectReturnOOB), "8"},
           {R"({"LeaderboardEnable":3})", number(Mgr::LeaderboardEnable), "5"},
           {R"({"LeaderboardEnable":9})", number(Mgr::LeaderboardEnable), "9"},
           {R"({"ForceUpdate":3})", number(Mgr::ForceUpdate), "0"},
           {R"({"ForceUpdate":"2"})", number(Mgr::ForceUpdate), "2"},
           {R"({"OptionLevelFail":"0|15|1"})", text(Mgr::optionLevelFail), "3|15|1", "level fail option: 0|15|1 is incorrect format"},
           {R"({"OptionLevelFail":"003|20|0"})", number(Mgr::minLevelFailCount), "3"},
           {R"({"ButterflyLevel":"6"})", text(Mgr::ButterflyLevelData), "6,3", "butterfly level data: 6 is incorrect format"},
           {R"({"ConfigLevelSetting":""})", text(Mgr::ConfigLevelSetting), RemoteConfigDefaults::kConfigLevelSetting},
           {R"({"AudioAdSettings":{"enable":true,"start_level":0}})", number(Mgr::audioAdStartLevel), "12"},
           {R"({"CoinToContinue":" 250 "})", [] { return ToText(FirebaseRemoteConfigMgr::GetIntValue("CoinToContinue", 1)); }, "250"},
           {R"({"EventOffer":"as  it\n stands"})", text(Mgr::eventOffer), "as  it\n stands"},
           {R"(no json at all)", number(Mgr::LeaderboardEnable), "5", "remote_config.json is no JSON object"},
       }) {
    Restart();
    Publish(c.json);
    Start();
    EXPECT_EQ(c.read(), c.expected) << c.json;
    // An empty text means that the case has no log entry to look for.
    if (*c.logged) ExpectLogged(c.logged);
  }
}

TEST_F(RemoteConfigTest, ANumberThatIsNoneKeepsTheDefault) {
  Publish(R"({"TimeBetween2IntersGameplay":"1,5","CoinToContinue":"much"})");
  Start();
  EXPECT_EQ(AdsLimiter::AdBreakTime, 1.5f);
  ExpectLogged("Get Key TimeBetween2IntersGameplay error. Please check data again. Reason");
  // The text "much" can't be read, so the caller gets back the 100 that it passed in.
  EXPECT_EQ(FirebaseRemoteConfigMgr::GetIntValue("CoinToContinue", 100), 100);
  // The entry is looked for four times, as the bad text is reported anew when the key is read
  // again.
  for (int i = 0; i < 4; i++) ExpectLogged("Get Key CoinToContinue error. Please check data again");
}

TEST_F(RemoteConfigTest, OnlyAClearNoSwitchesAFeatureOff) {
  struct Case {
    const char* json;
    bool expected, isReported;
  };
  // Empty and null are no clear answer: the feature stays on and the key is reported. Blanks and
  // capitals don't matter, so " Off" counts as a proper no.
  for (const Case& c : std::initializer_list<Case>{{R"({"ShowTimer":""})", true, true},
                                                   {R"({"ShowTimer":null})", true, true},
                                                   {R"({"ShowTimer":" true "})", true, false},
                                                   {R"({"ShowTimer":" Off"})", false, false},
                                                   {R"({"ShowTimer":false})", false, false}}) {
    Restart();
    Publish(c.json);
    Start();
    EXPECT_EQ(Mgr::showTime.Get(), c.expected) << c.json;
    if (c.isReported) ExpectLogged("Get Key ShowTimer error");
  }
}

TEST_F(RemoteConfigTest, WhoWaitsRunsAfterEveryFetch) {
  // Start isn't used, because it would meet both conditions at once and they are tested one after
  // the other here.
  const Ref<Mgr> made = Node::Make("RemoteConfig")->Add<Mgr>();
  int early = 0, late = 0;
  made->WaitForLoaded([&] { early++; });
  Run(30);
  EXPECT_EQ(early, 0) << "the backend is not there yet";
  ReportBackendReady();
  Run(30);
  EXPECT_EQ(early, 0) << "whether a campaign brought the player is not known yet";
  AppsflyerConversionDataHandler::Instance()->SetGetConversionDataFailed();
  Run(0.1);
  EXPECT_EQ(early, 1);
  // The values are there by now, so the callback runs within the call.
  made->WaitForLoaded([&] { late++; });
  EXPECT_EQ(late, 1);
  Publish(R"({"AutoShowLimit":3})");
  // Two requests in a row lead to one more round for the early callback. The late one ran at once
  // and isn't kept, so it stays at 1.
  made->CheckToFetchData();
  made->CheckToFetchData();
  Run(0.5);
  EXPECT_EQ(early, 2);
  EXPECT_EQ(late, 1);
  EXPECT_EQ(Mgr::AutoShowLimit, 3);
}

TEST_F(RemoteConfigTest, ActivatedValuesCountOfflineToo) {
  Publish(R"({"AutoShowLimit":3})");
  Start();
  Restart();
  Device::SetConnected(false);
  Services::Forget();
  // Without a connection this 4 can't be fetched, so the 3 from the first run has to come back
  // from the device.
  Publish(R"({"AutoShowLimit":4})");
  Start();
  EXPECT_EQ(Mgr::AutoShowLimit, 3);
  // Loading counts as finished even though the fetch didn't succeed, so waiting for isFinish
  // doesn't hang offline. TaskStatus tells the two apart.
  EXPECT_TRUE(Mgr::isFinish);
  EXPECT_NE(Mgr::TaskStatus, TaskStatus::RanToCompletion);
}

TEST_F(RemoteConfigTest, ACampaignsValuesGoFirst) {
  ASSERT_TRUE(Files::Write("campaign_config.json", R"({"AutoShowLimit":"7","ForceUpdate":"x"})"));
  Publish(R"({"AutoShowLimit":3,"BonusTimeContinueVideo":45})");
  // Start isn't used, as it would report the lookup as failed. A successful one makes the
  // campaign's file count.
  AppsflyerConversionDataHandler::Instance()->SetGetConversionDataSuccess(ValueMap{{"media_source", "x"}});
  const Ref<Mgr> made = Node::Make("RemoteConfig")->Add<Mgr>();
  ReportBackendReady();
  Run(0.5);
  EXPECT_EQ(Mgr::AutoShowLimit, 7);
  // The campaign has no such key, so the published value stands, while its 7 above wins over the
  // published 3.
  EXPECT_EQ(Mgr::BonusTimeContinueVideo, 45);
  ExpectLogged("Get Key ForceUpdate error");
}
