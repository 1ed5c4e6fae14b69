/*
 * Checks how the attribution answer reaches its listeners: from the SDK, from the text stored by
 * an earlier start, or as a failure when the wait runs out. Silencing StartSdk lets a test hand in
 * the answers itself.
 */
#include "engine/device/store.h"
#include "game/analytics/attribution/appsflyer_conversion_data_handler.h"
#include "game/analytics/attribution/appsflyer_object.h"
#include "game/analytics/tracking_manager.h"
#include "tests/analytics/analytics_rig.h"

namespace {

constexpr const char* kKey = "QBX_AppsflyerConversionData";

class ConversionDataTest : public AnalyticsRig {
 public:
  void Start() {
    // The counters outlive a restart, so they begin at 0 here. The listeners are added before the
    // hub exists, because a stored answer is reported while it starts.
    good = bad = 0;
    const auto handler = AppsflyerConversionDataHandler::Instance();
    handler->OnGetConversionSuccess.Add([this] { good++; });
    handler->OnGetConversionFailed.Add([this] { bad++; });
    TrackingManager::I();
  }
  void EnterMainScene() {
    WriteAsset("settings/scenes.xml", "<SceneList><scenes number=\"2\"/></SceneList>");
    Scene::Load(2);
  }
  int good = 0, bad = 0;
};

}   // namespace

TEST_F(ConversionDataTest, TheTextIsKeptAsItCameAndReportedAtOnceOnTheNextStart) {
  const std::string text = "{\"media_source\":\" tapjoy_int \"}";
  Services::SetScript("AppsFlyer.StartSdk", {.silent = true});
  Start();
  AppsflyerObject::I()->onConversionDataSuccess(text);
  EXPECT_EQ(Store::GetText(kKey), text);
  EXPECT_TRUE(AppsflyerObject::IsTapjoyUser);
  EXPECT_EQ(good, 1);

  Restart();
  Start();
  EXPECT_EQ(good, 1);
  EXPECT_TRUE(AppsflyerConversionDataHandler::Instance()->ResultReported()) << "for who comes later";
  EXPECT_FALSE(AppsflyerObject::IsTapjoyUser);
  // The stored answer has already settled the result, so a late failure is ignored.
  AppsflyerObject::I()->onConversionDataFail("late");
  EXPECT_EQ(bad, 0);
}

TEST_F(ConversionDataTest, WithoutAUsableAnswerTheWaitEndsInAFailure) {
  Services::SetScript("AppsFlyer.StartSdk", {.silent = true});
  Store::SetText(kKey, "{}");   // counts as absent
  Start();
  for (const char* text : {"", "{}", "{\"media_source\":", "[1]", "null"}) AppsflyerObject::I()->onConversionDataSuccess(text);
  // The time limit of about ten seconds begins with the main scene: these 20 seconds don't count,
  // 9.5 after it are too few and 10.5 are enough.
  Run(20);
  EXPECT_EQ(good + bad, 0) << "the main scene is not there yet";
  EnterMainScene();
  Run(9.5);
  EXPECT_EQ(bad, 0);
  Run(1);
  EXPECT_EQ(bad, 1);
  EXPECT_EQ(good, 0);
  EXPECT_EQ(Store::GetText(kKey), "{}") << "nothing of it is stored";
}

TEST_F(ConversionDataTest, TheServiceAnswersByItself) {
  Start();
  EXPECT_EQ(good, 0);
  Run(0.1);
  EXPECT_EQ(good, 1);
  Restart();
  Device::SetConnected(false);
  // With the text of the first start still stored, being offline would not lead to a failure.
  Store::Delete(kKey);
  Start();
  Run(0.1);
  EXPECT_EQ(bad, 1);
}
