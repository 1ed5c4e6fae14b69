/*
 * Checks which address and country the game works with after a lookup, and what follows when the
 * messaging token arrives. Good addresses are kept in the store, so each lookup restarts the game
 * and builds on the ones before it.
 */
#include "game/app/ip_detector.h"

#include "engine/device/http.h"
#include "engine/device/store.h"
#include "game/analytics/tracking_manager.h"
#include "game/online/backend/firebase_messaging.h"
#include "game/player/game_data.h"
#include "tests/analytics/analytics_rig.h"

namespace {

class IpDetectorTest : public AnalyticsRig {
 public:
  std::string LookUp(const std::string& answer) {   // empty: nobody answers
    // The host must be there before the hub starts the lookup, and it lives until the result is
    // read. The body is used despite status 403.
    const HttpHost host("ip.quinberry.local", [&](const HttpMessage&) {
      return answer.empty() ? HttpAnswer{.error = "nobody"} : HttpAnswer{.status = 403, .body = answer};
    });
    Restart();
    TrackingManager::I();
    EXPECT_EQ(IPDetector::Instance()->GetIPAddress(), "");
    Run(0.1);
    return IPDetector::Instance()->GetIPAddress() + " " + IPDetector::Instance()->GetCountryCode();
  }
};

}   // namespace

TEST_F(IpDetectorTest, TheLastGoodAddressServesWhenTheAnswerIsNone) {
  EXPECT_EQ(LookUp(R"({"query":"nobody"})"), " ");
  EXPECT_EQ(LookUp(R"({"query":"1.2.3.4","countryCode":"VN"})"), "1.2.3.4 VN");
  // Only the address is checked for its form: the stored one replaces "wrong key", while the
  // country US is taken as it came.
  EXPECT_EQ(LookUp(R"({"query":"wrong key","countryCode":"US"})"), "1.2.3.4 US");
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
  ReportBackendReady();
  Run(0.1);
  int tokens = 0, requests = 0;
  for (const Services::Call& call : Services::TakeCalls()) {
    // Each comparison adds 1 when true.
    tokens += call.name == "AppsFlyer.UpdateServerUninstallToken";
    requests += call.name == "Permissions.Request";
  }
  EXPECT_EQ(tokens, 1);
  EXPECT_EQ(requests, 1);
}
