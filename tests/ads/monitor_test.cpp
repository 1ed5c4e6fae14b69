/*
 * Checks two ways in which advertising reports to the outside: the monitor's board, which puts the
 * states told to its listener into text, and the bridge that answers the tracking library's
 * requests by name.
 */
#include "engine/ui/graphics/text.h"
#include "game/ads/ads_monitor.h"
#include "game/ads/mediation/native_event_tracking.h"
#include "tests/ads/ads_rig.h"

using namespace KvtSDK::PostBidSDK;

namespace {
class AdsMonitorTest : public AdsRig {};
}   // namespace

TEST_F(AdsMonitorTest, ShowsWhatTheAdServicesReport) {
  // The board is found below the PostBid node, which Start makes only when it is given a value for
  // the auction.
  Start(R"({"inter":{"enable":true}})");
  AdsMonitor::Init();
  AdsMonitor::Show();
  AdsMonitorListener::GetMediationName = [] { return std::string("IronSource"); };
  AdsMonitorListener::Tell(AdsMonitorListener::OnUpdateBiddingStrategyStatus, BiddingStrategy::Mediation, Status::Loaded, Partner::None);
  AdsMonitorListener::Tell(AdsMonitorListener::OnUpdateBiddingStrategyStatus, BiddingStrategy::PostBid, Status::Error, Partner::None);
  // Partner and ad type choose the row, here PostBid/Knorex/Rewarded, and the last argument is the
  // value it shows.
  AdsMonitorListener::Tell(AdsMonitorListener::OnUpdateAdFormatStatus, BiddingStrategy::PostBid, Partner::Knorex, AdType::Rewarded, Status::Paid,
                           "practice", "0.014");
  Run(0.1);
  const auto text = [&](const std::string& path) { return Find<Text>("PostBid(Clone)/AdsMonitor(Clone)/Board/" + path)->GetText(); };
  EXPECT_EQ(text("Time"), "Current Time: 10:00:00");
  EXPECT_EQ(text("Mediation/Info"), "Mediation: IronSource - Status: Loaded");
  EXPECT_EQ(text("PostBid/Info"), "PostBid: Post Bid - Status: Error");
  EXPECT_EQ(text("PostBid/Knorex/Rewarded/Value"), "Ad value: 0.014");
  EXPECT_EQ(text("Banner"), "BannerManualEnable: False\nBannerRefreshRate: 15s\n");
}

TEST_F(AdsMonitorTest, ThePhonesTrackingLibraryGetsOnlyWhatItMayAskFor) {
  Start();
  // Leaves "Adbreak" as the last place of an ad, which the bridge is asked for below.
  Interstitial(1.5, "Adbreak");
  KvtSDK::NativeEventTracking::NativeEventTracking::Init();
  const Ref<Node> bridge = Scene::TryFind("NativeEventTrackingAndroidBridge");
  for (const char* request : {"AdsManager|LastLocationShowAds", "Store|coins", "nonsense"})
    bridge->Call("GetStaticValueForJava", {std::string(request)});
  std::string told;
  for (const Services::Call& call : Calls("NativeTracking.ReceiveValueFromGame")) told += call.arguments.Get("message").Text() + ";";
  // The place is told twice though asked for once, so one message comes unasked. "Store|coins"
  // gets its name back with an empty value, and "nonsense", which has no bar, gets no message.
  EXPECT_EQ(told, "LastLocationShowAds|Adbreak;LastLocationShowAds|Adbreak;coins|;");
}
