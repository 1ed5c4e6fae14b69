/*
 * Checks two things the game takes from the web: the time, read from the date header of server
 * answers, and whether there is a connection at all. HttpHost puts a scripted answer in place of a
 * server, Services shifts the servers' clock against the device's, and Run lets the checks and
 * repeated attempts take place. Listeners collect what they hear in a number or a text, so a call
 * too many shows as well as a missing one.
 */
#include "engine/device/device.h"
#include "engine/device/http.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/scene/frame.h"
#include "game/core/connectivity_manager.h"
#include "game/core/time_server/connectivity_time_server_manager.h"
#include "game/core/time_server/real_time_manager.h"
#include "game/core/time_server/time_server_manager.h"
#include "services/service.h"
#include "tests/rig/rig.h"

namespace {

using Manager = Quinberry::TimeServer::TimeServerManager;

class TimeServerTest : public Rig {
 public:
  Ref<Manager> Start() { return Node::Make("TimeServer")->Add<Manager>(); }
  // An answer with nothing but an error stands for a server that can't be reached.
  static HttpAnswer Silence(const HttpMessage&) { return {.error = "nobody"}; }
};

}   // namespace

TEST_F(TimeServerTest, TheDeviceClockDoesNotMoveTrustedTime) {
  Services::SetAhead(TimeSpan::FromHours(5));
  const Ref<Manager> manager = Start();
  // Before the first answer the time is the smallest date, so callers have to ask Initialized
  // first.
  EXPECT_EQ(manager->CurrentDateTime(), DateTime::kMin);
  Run(10);
  EXPECT_TRUE(manager->Initialized());
  // Five hours ahead of the device plus the ten seconds that ran. A date header has whole seconds,
  // so the result may be off by about one.
  EXPECT_NEAR((manager->CurrentDateTime() - DateTime(2026, 10, 20, 15, 0, 10)).TotalSeconds(), 0, 1.1);
  // The device jumps to 2030, but trusted time goes on from the server's answer and stays in 2026.
  Time::SetNow(DateTime(2030, 1, 1, 0, 0, 0, DateKind::Universal));
  EXPECT_EQ(manager->CurrentDateTime().Year(), 2026);
}

TEST_F(TimeServerTest, AnyAnswerWithADateServesAndOthersAreAskedAgain) {
  int asked = 0;
  const HttpHost first("search.quinberry.local", &Silence);
  // A date that can't be read counts as no answer, even with status 200.
  const HttpHost second("software.quinberry.local", [&](const HttpMessage&) { return HttpAnswer{200, {{"date", "yesterday"}}}; });
  const HttpHost third("shop.quinberry.local", [&](const HttpMessage&) {
    // Fails the first time and then sends a usable date. Neither the status 404 nor the capitals
    // in the header's name stand in the way.
    return ++asked < 2 ? HttpAnswer{.error = "nobody"} : HttpAnswer{404, {{"DATE", "Tue, 20 Oct 2026 12:00:00 GMT"}}};
  });
  const Ref<Manager> manager = Start();
  std::vector<bool> ready;
  // This one gives up after 2 seconds and hears false; the other waits long enough for the second
  // attempt and hears true.
  manager->WaitUntilInitialized([&](bool is) { ready.push_back(is); }, 2);
  manager->WaitUntilInitialized([&](bool is) { ready.push_back(is); }, 60);
  // The servers are asked again between 29 and 32 seconds after the start.
  Run(29);
  EXPECT_EQ(ready, std::vector<bool>{false});
  Run(3);
  EXPECT_EQ(ready, (std::vector<bool>{false, true}));
  EXPECT_EQ(manager->CurrentDateTime().Hour(), 12);
}

TEST_F(TimeServerTest, ItWaitsForANetwork) {
  Device::SetConnected(false);
  const Ref<Manager> manager = Start();
  Run(20);
  Device::SetConnected(true);
  // The returning network does not bring the next attempt forward: at 29 seconds there is still no
  // time, at 32 there is.
  Run(9);
  EXPECT_FALSE(manager->Initialized());
  Run(3);
  EXPECT_TRUE(manager->Initialized());
}

TEST_F(TimeServerTest, ListenersHearWhenTheNetworkComesOrGoes) {
  EXPECT_TRUE(TimeServer::TimeServerManager::CheckInternetConnection());
  // Asking for the connection must not create the manager.
  EXPECT_FALSE(Scene::FindFirst<TimeServer::TimeServerManager>());
  const Ref<Node> stays = Node::Make("stays"), goes = Node::Make("goes");
  int heard = 0;
  // Listeners belong to a node. One ends with its node, the other is removed by hand.
  TimeServer::TimeServerManager::AddListenerOnConnectivityChanged(stays, [&] { heard++; });
  // Adds 100, so a call after the node is destroyed would give 101 instead of 1.
  TimeServer::TimeServerManager::AddListenerOnConnectivityChanged(goes, [&] { heard += 100; });
  Run(3);
  DestroyNow(goes);
  Device::SetConnected(false);
  Run(1.1);
  EXPECT_EQ(heard, 1);
  TimeServer::TimeServerManager::RemoveListenerOnConnectivityChanged(stays);
  Device::SetConnected(true);
  Run(1.1);
  EXPECT_EQ(heard, 1);
}

// ---------------------------------------------------------------- the connection, and the clock that follows it

TEST_F(TimeServerTest, TheConnectionIsWhatAWebPageSays) {
  int status = 200;
  // Reads the status at every request, so the test can change the page's answer as it goes.
  const HttpHost page("page.quinberry.local", [&](const HttpMessage&) { return HttpAnswer{status}; });
  WriteAsset("Connection.xml", R"(<ConnectivityManager pingUrl="https://page.quinberry.local/"/>)");
  const auto manager = Clone(Assets::Load<Node>("Connection"))->Get<ConnectivityManager>();
  std::string heard;
  manager->AddConnectivityListener([&](bool connected, std::string why) { heard += (connected ? "on" : "off:" + why) + " "; });
  // Counts as offline until the first check has come back.
  EXPECT_FALSE(ConnectivityManager::IsConnected());
  Run(1);
  EXPECT_TRUE(ConnectivityManager::IsConnected());
  // Setting this makes IsConnected say no at once. It is not a change of the connection, and the
  // listener hears nothing of it.
  ConnectivityManager::CheatEnableInternet = true;
  EXPECT_FALSE(ConnectivityManager::IsConnected());
  ConnectivityManager::CheatEnableInternet = false;
  status = 503;
  // One bad stretch of 3 seconds is tolerated; after 6 the connection counts as lost, and the
  // listener gets the status as the reason.
  Run(3);
  EXPECT_TRUE(ConnectivityManager::IsConnected());
  Run(3);
  EXPECT_FALSE(ConnectivityManager::IsConnected());
  EXPECT_EQ(heard, "on off:HTTP status 503 ");
  manager->StopConnectionCheck();
  // The page is fine again, but with the checks stopped nobody notices.
  status = 200;
  Run(6);
  EXPECT_FALSE(ConnectivityManager::IsConnected());
  // A second manager does not take the place of the first.
  EXPECT_FALSE(Clone(Assets::Load<Node>("Connection"))->Get<ConnectivityManager>() == *ConnectivityManager::Instance);
}

TEST_F(TimeServerTest, WeeklyTimeFollowsTheWebAndElseTheDevice) {
  WriteAsset("Clocks.xml",
             R"(<Node><ConnectivityManager name="Connection" pingUrl="https://shop.quinberry.local/"/><RealTimeManager name="RealTime"/></Node>)");
  Device::SetConnected(false);
  Clone(Assets::Load<Node>("Clocks"));
  const auto clock = RealTimeManager::I();
  Run(6);
  const DateTime start = Time::Now();
  // Tells which clock is followed: the device is moved a day ahead, the servers are not.
  const auto aDayAhead = [&] { return (RealTimeManager::GetRealCurrentTime() - start).TotalHours() > 23; };
  // Offline the device's clock is all there is, so its jump of 86,400 seconds shows in the result.
  Time::SetNow(start.AddSeconds(86'400));
  EXPECT_TRUE(!RealTimeManager::IsRealTimeAvailable() && aDayAhead());
  Services::SetAhead(TimeSpan::FromHours(-24));   // the servers' clock stays
  Device::SetConnected(true);
  Run(6);   // the connection comes back, and the clock asks by itself
  EXPECT_TRUE(RealTimeManager::IsRealTimeAvailable() && !aDayAhead());

  std::string asked;
  // Notes which server was asked and sends a date that can't be read.
  const auto silent = [&](const char* letter) {
    return [&asked, letter](const HttpMessage&) { return asked += letter, HttpAnswer{200, {{"date", "soon"}}}; };
  };
  const HttpHost a("search.quinberry.local", silent("a")), b("software.quinberry.local", silent("b")), c("shop.quinberry.local", silent("c"));
  (*ConnectivityManager::Instance)->StopConnectionCheck();
  // The connection check had to end first: it asks the shop server as well and would add a "c" of
  // its own. Each return from a pause then asks one server, the next in turn.
  for (int i = 0; i < 4; i++) {
    Frame::Pause();
    Frame::Resume();
    Run(1);
  }
  EXPECT_EQ(asked, "bcab");   // the first one was asked in vain while offline
  // After answers without a usable date the web's time is given up, and the device's clock, a day
  // ahead, counts again.
  EXPECT_TRUE(!RealTimeManager::IsRealTimeAvailable() && aDayAhead());
}
