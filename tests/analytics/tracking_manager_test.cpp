/*
 * Follows events through the hub to Firebase, AppsFlyer and Facebook, including what is added,
 * dropped or counted on the way. Sent() empties the record, so each expectation covers only what
 * happened since the one before. The base hub and the custom one share the stored ad counters,
 * which is why the later numbers build on the earlier ones.
 */
#include "game/analytics/tracking_manager.h"

#include "engine/device/store.h"
#include "game/analytics/custom_tracking_manager.h"
#include "game/online/backend/firebase_messaging.h"
#include "tests/analytics/analytics_rig.h"

namespace {
class TrackingManagerTest : public AnalyticsRig {};
}   // namespace

TEST_F(TrackingManagerTest, EventsAreLostUntilTheBackendIsReadyAndThenCarryTheirMarks) {
  const Ref<TrackingManager> hub = TrackingManager::I();
  hub->TrackEvent("early");
  EXPECT_EQ(Sent(), Events());
  ReportBackendReady();
  // Only the login event arrives: the early one was dropped, not queued.
  EXPECT_EQ(Sent(), Events{"Firebase login"});

  const ValueMap parameters = {{"on", true}, {"count", 7}, {"price", 0.5f}, {"name", "x"}};
  hub->TrackEvent("late", parameters);
  EXPECT_EQ(Sent(), Events{"Firebase late"});
  const ValueMap sent = ParametersOf("Firebase late");
  // Values are brought to a few types before sending: a bool becomes text, an int 64 bits wide and
  // a float a double. 0.5 is exact in both, so it can be compared directly.
  EXPECT_EQ(sent.Get("on"), Value("True"));
  EXPECT_EQ(sent.Get("count"), Value(int64_t(7)));
  EXPECT_EQ(sent.Get("price"), Value(0.5));
  EXPECT_EQ(sent.Get("appsflyer_id").Text(), hub->AppsflyerID());
  EXPECT_TRUE(parameters.Has("appsflyer_id")) << "the caller's own map";
}

TEST_F(TrackingManagerTest, ALimitedEventReachesAppsFlyerWithoutItsId) {
  const Ref<TrackingManager> hub = TrackingManager::I();
  StartBackend();
  TrackingManager::SetLimitedEventList({{"both", true}});
  hub->TrackEvent("both", "key", "value");
  EXPECT_EQ(Sent(), (Events{"AppsFlyer both", "Firebase both"}));
  // AppsFlyer gets just the caller's key; the id is added afterwards, for Firebase.
  EXPECT_EQ(ParametersOf("AppsFlyer both").Count(), 1);
}

TEST_F(TrackingManagerTest, WithoutADevKeyAppsFlyerNeverStarts) {
  WriteAsset("settings/AppsflyerSettings.xml", "<AppsflyerSettings/>");
  EXPECT_EQ(TrackingManager::I()->AppsflyerID(), "");
  for (const Services::Call& call : Services::TakeCalls()) EXPECT_NE(call.name, "AppsFlyer.StartSdk");
}

TEST_F(TrackingManagerTest, AdViewsAreCountedAndReportedAtMilestones) {
  const auto show = [this](const Ref<TrackingManager>& hub, AdsType type, int times) {
    while (times-- > 0) {
      // Drains before each show, so that only the events of the last view are returned.
      Sent();
      hub->TrackAdsShow(type);
    }
    return Sent();
  };
  const Ref<TrackingManager> base = TrackingManager::I();
  StartBackend();
  Run(0.1);   // Facebook is ready
  EXPECT_EQ(show(base, AdsType::Interstitial, 5), (Events{"Firebase ADS_INTERSTITIAL_SHOW", "Firebase ad_view_5", "AppsFlyer ad_views_5",
                                                          "Firebase ad_views_inters_5", "AppsFlyer ad_views_inters_5"}));
  EXPECT_EQ(show(base, AdsType::Banner, 1), Events{"Firebase ADS_BANNER_SHOW"});

  const Ref<TrackingManager> custom = Node::Make("hub")->Add<CustomTrackingManager>();
  // 5 interstitials and 5 rewarded ads make 10; the banner between them didn't count. This hub
  // sends its milestones to Facebook, where the base one used AppsFlyer.
  EXPECT_EQ(show(custom, AdsType::RewardedVideo, 5), (Events{"Firebase ADS_REWARD_SHOW", "Firebase ad_view_10", "Facebook ad_views_10",
                                                             "Firebase ad_views_reward_5", "Facebook ad_views_reward_5"}));
  EXPECT_EQ(show(custom, AdsType::RewardedVideo, 15), Events{"Firebase ADS_REWARD_SHOW"}) << "the 25th view is none of its milestones";
  EXPECT_EQ(show(custom, AdsType::Banner, 1), Events());
  EXPECT_EQ(Store::GetInt("RewardAdView"), 20);

  // The click sends no event here but is still counted in the store.
  custom->TrackAdsClick(AdsType::Banner);
  EXPECT_EQ(Sent(), Events());
  EXPECT_EQ(Store::GetInt("AdClicks"), 1);
}

TEST_F(TrackingManagerTest, AReceiptNeverReachesTheLog) {
  TrackingManager::I();
  StartBackend();
  TrackingManager::I()->TrackIAPPurchase("pack", "secret-token", true, "Home");
  EXPECT_EQ(Sent(), Events{"Firebase IAP_SUCCESS"});
  EXPECT_TRUE(ParametersOf("Firebase IAP_SUCCESS").Has("receipt"));
  // The parameter is there for the service, but turning the call into text must not reveal it, as
  // such text can end up in the log.
  EXPECT_FALSE(Contains(Services::ToText({"", ParametersOf("Firebase IAP_SUCCESS")}), "secret-token"));
  for (const std::string& line : Logged()) EXPECT_FALSE(Contains(line, "secret-token")) << line;
}
