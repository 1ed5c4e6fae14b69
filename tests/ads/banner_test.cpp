/*
 * Measures the seconds between banner loads, for the mediation's own banner and for those the game
 * renews by hand. UntilNextLoad steps frame by frame until the service records a load; scripts
 * keep single loads unanswered to show that the wait ends and another load follows.
 */
#include "engine/scene/assets.h"
#include "game/ads/ads_listener.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "tests/ads/ads_rig.h"

namespace {

class BannerTest : public AdsRig {
 protected:
  // Seconds until the next load, or -1.
  double UntilNextLoad(const std::string& call, double atMost = 60) {
    // Drops the loads recorded so far, so that only one from now on ends the wait.
    Calls(call);
    for (const double start = Time::Real(); Time::Real() < start + atMost; Frames())
      if (Count(call)) return Time::Real() - start;
    return -1;
  }
};

}   // namespace

TEST_F(BannerTest, TheMediationsOwnBannerIsRenewed) {
  int loaded = 0;
  AdsListener::AdBanner::OnAdLoaded->Add([&] { loaded++; });
  Start();
  EXPECT_NEAR(UntilNextLoad("LevelPlay.LoadBanner"), 10, 0.5);
  Run(0.2);
  EXPECT_EQ(loaded, 1);
  EXPECT_NEAR(UntilNextLoad("LevelPlay.LoadBanner"), 24, 1) << "looked at every 8 s, renewed after 15";
  Services::SetScript("LevelPlay.LoadBanner", {.silent = true, .calls = 1});
  // Ends at the load that the script leaves unanswered; the next line measures from there.
  UntilNextLoad("LevelPlay.LoadBanner");
  EXPECT_NEAR(UntilNextLoad("LevelPlay.LoadBanner"), 48, 1) << "no answer: given up after five looks";
  AdsManager::I()->PurchaseRemoveAds();
  EXPECT_EQ(UntilNextLoad("LevelPlay.LoadBanner"), -1);
}

TEST_F(BannerTest, ManualBannersFollowEachOtherAndNeverGetStuck) {
  FirebaseRemoteConfigMgr::bannerManualEnable = true;
  Services::SetScript("LevelPlay.LoadBannerAd", {.silent = true, .calls = 1});
  Start();
  EXPECT_NEAR(UntilNextLoad("LevelPlay.LoadBannerAd"), 30, 1) << "given up after 15 s, asked again 15 s later";
  Run(0.1);
  EXPECT_NEAR(UntilNextLoad("LevelPlay.LoadBannerAd"), 15, 0.5);
  AdsManager::I()->HideBanner();
  // Hidden banners aren't loaded: a whole minute passes without one. Showing them again starts a
  // full 15 seconds.
  EXPECT_EQ(UntilNextLoad("LevelPlay.LoadBannerAd"), -1);
  AdsManager::I()->ShowBanner();
  EXPECT_NEAR(UntilNextLoad("LevelPlay.LoadBannerAd"), 15, 0.5);
}
