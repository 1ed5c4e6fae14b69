/*
 * Follows the remote value DayNoAd from the config asset to a stored expiry date, and a bought
 * removal through the cloud part noAds. The first two tests fetch the value, let Init apply it and
 * read the rest of the time from the store. The third switches the signed-in player between pushes
 * to see who is credited with the purchase.
 */
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "game/ads/no_ads/remove_ad_with_duration_manager.h"
#include "game/core/time_server/time_server_manager.h"
#include "game/online/cloud_save/cloud_part.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/user_manager.h"
#include "services/remote_config/remote_config.h"
#include "tests/ads/ads_rig.h"

namespace {

class DaysWithoutAdsTest : public AdsRig {
 protected:
  // The fetch is asynchronous, so Init has to wait for the short run, or it would still see the
  // previous value.
  void SetRemote(const std::string& value) {
    WriteAsset("settings/remote_config.json", Json::Write(ValueMap{{"DayNoAd", value}}));
    Service<RemoteConfig>().FetchAndActivateAsync();
    Run(0.1);
    RemoveAdWithDurationManager::I()->Init();
  }
  static void TellTime() { Scene::Keep(Node::Make("Clock")->Add<Quinberry::TimeServer::TimeServerManager>()->GetNode()); }
  static double DaysLeft() {
    // A missing or unreadable date counts as now and gives about 0 days.
    return (DateTime::FromBinaryText(Store::GetText("RemoveAdExpirationDay")).value_or(Time::Now()) - Time::Now()).TotalDays();
  }
};

}   // namespace

TEST_F(DaysWithoutAdsTest, SomeComeWithTheFirstOpeningAndMoreWithPurchases) {
  Start();
  TellTime();
  Run(1);
  // Zero days grant nothing and leave the first-opening mark unset, so 3|2 can still grant
  // afterwards.
  SetRemote("0|2");
  EXPECT_FALSE(AdsManager::I()->IsAdsRemoved());
  EXPECT_FALSE(Store::Has("RemoveAdFewDayFirstOpen"));
  SetRemote("3|2");
  EXPECT_TRUE(AdsManager::I()->IsRemoveAdWithDuration());
  EXPECT_NEAR(DaysLeft(), 3, 0.01);
  SetRemote("3|2");
  EXPECT_NEAR(DaysLeft(), 3, 0.01) << "only once";
  // A purchase adds the second number: 3 + 2 = 5 days.
  RemoveAdWithDurationManager::I()->AddDuration("DailyOffer");   // 4.99
  EXPECT_NEAR(DaysLeft(), 5, 0.01);
  for (const char* broken : {"03|2", "3|0", "3|-1", "3|.5"}) {
    SetRemote(broken);
    ExpectLogged(std::string("DayNoAd config ") + broken + " is incorrect format");
  }

  Store::SetText("RemoveAdExpirationDay", Time::Now().AddDays(-1).ToBinaryText());
  RemoveAdWithDurationManager::I()->CheckExpirationDate();
  Run(0.1);
  EXPECT_FALSE(AdsManager::I()->IsAdsRemoved());
}

TEST_F(DaysWithoutAdsTest, TheyWaitForTheNetworksTime) {
  Start();
  // Without a clock the ads go at once but no date is stored; the 3 days are counted only after
  // the restart, when the time is known.
  SetRemote("3|2");
  EXPECT_TRUE(AdsManager::I()->IsAdsRemoved());
  EXPECT_FALSE(Store::Has("RemoveAdExpirationDay"));
  Restart();
  Connect();
  Start();
  TellTime();
  Run(1);
  RemoveAdWithDurationManager::I()->CheckExpirationDate();
  Run(0.1);
  EXPECT_TRUE(AdsManager::I()->IsAdsRemoved());
  EXPECT_NEAR(DaysLeft(), 3, 0.01);
}

TEST_F(DaysWithoutAdsTest, WhoPaidForNoneHasNoneOnHisOtherDevicesAndNobodyElse) {
  Start();
  const CloudPart* cloud = Registry<CloudPart>::Find("noAds");
  const auto push = [&](const char* player, bool hasGame = true) {
    LoginManager::CurrentUser = New<FirebaseUser>(player);
    UserManager::CurrentUser = hasGame ? ValueMap{{"gameData", ValueMap()}} : ValueMap();
    return cloud->Push();
  };
  EXPECT_EQ(push("buyer"), "");
  cloud->Pull("bought");
  EXPECT_TRUE(AdsManager::I()->IsAdsRemoved());
  EXPECT_EQ(push("sister"), "");
  EXPECT_EQ(push("newcomer", false), "bought") << "his account gets this phone's whole game";
  EXPECT_EQ(push("brother"), "");
  // This second pull happens under the brother's name, which adds him beside the buyer.
  cloud->Pull("bought");
  EXPECT_EQ(push("buyer") + push("sister") + push("brother"), "boughtbought") << "the brother has it on his own phone";
  Store::Delete("NoAdsBuyer");   // bought when nobody noted who
  EXPECT_EQ(push("buyer") + push("sister"), "boughtbought");
}
