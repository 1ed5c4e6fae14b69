#include "game/app/ip_detector.h"

#include "engine/device/store.h"
#include "game/analytics/tracking_manager.h"
#include "game/core/game_data.h"
#include "game/online/firebase_messaging.h"
#include "services/ip_geolocation/ip_geolocation.h"
#include "tests/analytics/analytics_rig.h"

namespace {

Static<std::string> nextAnswer{};

class ScriptedIpGeolocation : public IpGeolocation {
  Task<std::string> Locate(const std::string&, const std::string&) override {
    return Answer<std::string>("IpGeolocation.Locate", {}, [] { return nextAnswer.Get(); });
  }
};
SERVICE(IpGeolocation, ScriptedIpGeolocation, "scripted")

class IpDetectorTest : public AnalyticsRig {
 public:
  std::string LookUp(const std::string& answer) {
    Restart();
    nextAnswer = answer;
    TrackingManager::I();
    EXPECT_EQ(IPDetector::Instance()->GetIPAddress(), "");
    Run(0.1);
    return IPDetector::Instance()->GetIPAddress() + " " + IPDetector::Instance()->GetCountryCode();
  }
};

}   // namespace

TEST_F(IpDetectorTest, TheLastGoodAddressServesWhenTheAnswerIsNone) {
  WriteAsset("settings/services.xml", R"(<ServiceChoice><answerers service="IpGeolocation" answerer="scripted"/></ServiceChoice>)");
  EXPECT_EQ(LookUp(R"({"query":"nobody"})"), " ");
  EXPECT_EQ(LookUp(R"({"query":"1.2.3.4","countryCode":"VN"})"), "1.2.3.4 VN");
  EXPECT_EQ(LookUp(R"({"query":"wrong key","countryCode":"US"})"), "1.2.3.4 US");
  Services::SetScript("IpGeolocation.Locate", {.failure = "offline", .calls = 1});
  EXPECT_EQ(LookUp(""), "1.2.3.4 ");
  EXPECT_EQ(LookUp("<html>"), " ");
  ExpectLogged("no JSON object");
  EXPECT_EQ(Store::GetText("current_ip"), "1.2.3.4");
}

TEST_F(IpDetectorTest, TheMessagingTokenReachesAttributionAndThePlayerIsAskedOnce) {
  Services::TakeCalls();
  TrackingManager::I();
  Node::Make("Messaging")->Add<FirebaseService::FirebaseMessaging>();
  Run(0.1);
  EXPECT_EQ(*FirebaseService::FirebaseMessaging::FirebaseMessagingToken, "");
  FirebaseService::FirebaseManager::OnFirebaseInitialized();
  Run(0.1);
  int tokens = 0, requests = 0;
  for (const Services::Call& call : Services::TakeCalls()) {
    tokens += call.name == "AppsFlyer.UpdateServerUninstallToken";
    requests += call.name == "Permissions.Request";
  }
  EXPECT_EQ(tokens, 1);
  EXPECT_EQ(requests, 1);
}
