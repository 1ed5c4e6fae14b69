/*
 * Shows rewarded videos and interstitials under scripted trouble and checks that the callback gets
 * its answer, that the sound comes back and that the next ad is loaded. Further tests cover
 * retries, pre-bids, the offer made when offline, the stored record and the pacing. Many depend on
 * when they look: `heard` is read once while an ad is still open and again after more time.
 */
#include "engine/device/device.h"
#include "engine/scene/assets.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_listener.h"
#include "game/ads/mediation/aps_remote_config.h"
#include "game/player/game_data.h"
#include "tests/ads/ads_rig.h"

namespace {
class FullScreenAdsTest : public AdsRig {};
}   // namespace

TEST_F(FullScreenAdsTest, AVideoEndsWithWhatItEarnedWhateverHappens) {
  // `before` is what the callback has heard after `seconds`, `after` what it has heard 2.5 seconds
  // later. The late reward comes after 1.5 seconds: nothing at 1.2, "true" at 3.7.
  struct Case {
    std::string what;
    Services::Script script;
    double seconds;
    std::string before, after;
  };
  const Case cases[] = {
      {"watched", {}, 0.5, "true", "true"},
      {"the reward comes late", {.values = {{"late", 1.5}}}, 1.2, "nothing", "true"},
      {"skipped", {.values = {{"reward", false}}}, 1.5, "nothing", "false"},
      {"can't be shown", {.failure = "broken"}, 0.5, "false", "false"},
      {"never begins", {.silent = true}, 9, "nothing", "false"},
  };
  Start();
  for (const Case& c : cases) {
    SCOPED_TRACE(c.what);
    Services::Script script = c.script;
    script.calls = 1;
    Services::SetScript("LevelPlay.ShowRewardedAd", script);
    ASSERT_TRUE(AdsManager::I()->IsRewardAvailable());
    // Clears the earlier loads, so the count below holds only those since this video.
    Calls("LevelPlay");
    EXPECT_EQ(Reward(c.seconds), c.before);
    Run(2.5);
    EXPECT_EQ(heard, c.after);
    EXPECT_FALSE(AudioListener::IsPaused()) << "the level's clock would stand still";
    EXPECT_FALSE(AdsManager::I()->IsRewardShowing());
    EXPECT_GE(Count("LevelPlay.LoadRewardedAd"), 1) << "the next one is looked for";
  }
  // Only the watched video and the one with the late reward count as viewed.
  EXPECT_EQ(AdsManager::I()->GetRewardAdsViewNumber(), 2);
}

TEST_F(FullScreenAdsTest, FailedLoadsAreTriedAgainAfterGrowingPauses) {
  Services::SetScript("LevelPlay.LoadRewardedAd", {.failure = "no fill", .calls = 7});
  Start();
  double last = Time::Real();
  Calls("LevelPlay.LoadRewardedAd");
  // Seven failures make seven pauses, doubling from 2 seconds up to 64 and then staying there. The
  // last pause ends with the eighth load, the first that the script lets through.
  for (const double pause : {2, 4, 8, 16, 32, 64, 64}) {
    while (Count("LevelPlay.LoadRewardedAd") == 0 && Time::Real() < last + 100) Frames();
    EXPECT_NEAR(Time::Real() - last, pause, 0.5);
    last = Time::Real();
  }
  Run(0.2);
  EXPECT_TRUE(AdsManager::I()->IsRewardAvailable());
}

TEST_F(FullScreenAdsTest, AMediationThatDidNotStartIsAskedAgainFromHome) {
  Services::SetScript("LevelPlay.Init", {.failure = "no server", .calls = 1});
  Start();
  EXPECT_FALSE(AdsManager::I()->IsRewardAvailable());
  AdsListener::AdSDK::OnSDKRetryInit->Raise();
  Run(0.3);
  EXPECT_TRUE(AdsManager::I()->IsRewardAvailable());
  AdsListener::AdSDK::OnSDKRetryInit->Raise();
  // One from Start and one from the first retry; the second retry finds the mediation running and
  // asks nothing.
  EXPECT_EQ(Count("LevelPlay.Init"), 2) << "only after a failure";
}

TEST_F(FullScreenAdsTest, APreBidNeverHoldsUpALoad) {
  APSRemoteConfig::UseAPS = APSRemoteConfig::UseAPSRv = true;
  Services::SetScript("AmazonPublisher.RequestAd", {.failure = "no bid", .calls = 1});
  Start();
  EXPECT_TRUE(AdsManager::I()->IsRewardAvailable());
  // The ad was loaded without a bid. The load after the video asks again, gets one and passes it
  // on, hence 1 further down.
  EXPECT_EQ(Count("LevelPlay.SetNetworkData"), 0);
  Reward();
  EXPECT_TRUE(AdsManager::I()->IsRewardAvailable());
  EXPECT_EQ(Count("LevelPlay.SetNetworkData"), 1);
  EXPECT_EQ(Count("AmazonPublisher.RequestAd"), 2) << "interstitials go without";
}

TEST_F(FullScreenAdsTest, AnInterstitialComesWhenItMayAndAlwaysAnswers) {
  Start();
  EXPECT_EQ(Interstitial(0.7), "nothing") << "LOADING... first";
  Run(0.5);
  EXPECT_EQ(heard, "true");
  EXPECT_EQ(AdsManager::LastLocationShowAds(), "WinHome");
  EXPECT_FALSE(AdsLimiter::CanShowInter(AdsLimitType::Normal));

  Services::SetScript("LevelPlay.ShowInterstitialAd", {.silent = true, .calls = 1});
  // It reaches the mediation although CanShowInter has just said no: ShowInterstitial leaves the
  // pacing to its caller.
  EXPECT_EQ(Interstitial(2), "nothing");
  Run(10);
  EXPECT_EQ(heard, "false");
  EXPECT_FALSE(AudioListener::IsPaused());

  GameData::SetCurrentLevel(0);
  EXPECT_EQ(Interstitial(0), "false") << "the first level has none";
  GameData::SetCurrentLevel(20);
  GameData::OnRemoveAds();
  EXPECT_EQ(Interstitial(0), "false");
  // The first and the unanswered one; the two refused ones never got as far as the mediation.
  EXPECT_EQ(Count("LevelPlay.ShowInterstitialAd"), 2);
}

TEST_F(FullScreenAdsTest, OfflineTheOfferToRemoveAdsTakesOver) {
  Device::SetConnected(false);
  Start();
  AdsManager::HandleNoInternet = true;
  Action<bool> kept;
  AdsManager::OnShowStateNoAd = Action<Action<bool>>([&](const Action<bool>& callback) { kept = callback; });
  EXPECT_EQ(Interstitial(), "false") << "nobody asked for the offer";
  AdsManager::I()->ShowInterstitial([this](bool) { heard = "offer closed"; }, "WinHome", true, true);
  // The offer has taken over the callback, and nothing is heard until it calls it.
  ASSERT_TRUE(kept);
  kept(false);
  EXPECT_EQ(heard, "offer closed");
}

TEST_F(FullScreenAdsTest, TheRecordKeepsWhatWasBoughtAndWatched) {
  Start();
  EXPECT_EQ(Json::Write(AdsManager::I()->GetData()), R"({"RemoveAdsWithDuration":false,"RemoveAds":false,"RewardAdsViewed":0})");
  AdsManager::I()->PurchaseRemoveAds();
  EXPECT_TRUE(GameData::IsRemoveAds());
  // Only the game's own flag goes. The manager's record still knows of the purchase, and SetData
  // brings the flag back from it.
  GameData::DeleteRemoveAds();
  AdsManager::I()->SetData(Json::Write(AdsManager::I()->GetData()));
  EXPECT_TRUE(GameData::IsRemoveAds()) << "each start writes it again";
  EXPECT_EQ(Reward(), "true") << "videos stay";
}

TEST_F(FullScreenAdsTest, PacingCountsPlayAndNotAds) {
  Start();
  AdsLimiter::ResumeAdBreakTimer();
  Run(29);
  EXPECT_FALSE(AdsLimiter::CanShowInter(AdsLimitType::Normal));
  AudioListener::SetPause(true);
  Run(5);
  EXPECT_FALSE(AdsLimiter::CanShowInter(AdsLimitType::Normal)) << "an ad covers the game";
  AudioListener::SetPause(false);
  AdsLimiter::PauseAdBreakTimer();
  // 29 seconds and these 2 bring the interstitial past its limit; the 5 under the ad didn't count.
  Run(2);
  EXPECT_TRUE(AdsLimiter::CanShowInter(AdsLimitType::Normal));
  // The ad break has its own timer, paused during the last 2 seconds: 100 less 29 leaves 71.
  EXPECT_NEAR(AdsLimiter::GetRemainingTimeToShowAdBreak(), 71, 0.6);
  AdsLimiter::ResetLimitInter(AdsLimitType::AdBreak);
  EXPECT_TRUE(AdsLimiter::CanShowInter(AdsLimitType::Normal));
  EXPECT_EQ(AdsLimiter::GetRemainingTimeToShowAdBreak(), 100);
}
