/*
 * Plays the auction that follows the mediation's ad: partners bid against its revenue, AdMob is
 * asked last with the best bid as its floor, and the best ad is shown. Services are scripted to
 * bid, fail or stay silent, and the recorded calls show what was asked of them. Scripts for the
 * first loads must be set before Start, since starting already loads ads.
 */
#include "engine/device/store.h"
#include "game/ads/post_bid/admob_dynamic_floor.h"
#include "game/ads/post_bid/post_bid_manager.h"
#include "game/core/update_manager.h"
#include "game/store/restore_panel.h"
#include "tests/ads/ads_rig.h"

using namespace KvtSDK::PostBidSDK;
using VormelLibs::RestorePanel;

namespace {

constexpr const char* kAll =
    R"({"rv":{"enable":true,"use_partners":true,"partners":["Admob","BidMachine","Knorex"]},)"
    R"("inter":{"enable":true,"use_partners":true,"multiply_value":1.5,"add_value":0.5,"rotate_step":2,"partners":["Admob","BidMachine","Knorex"]},)"
    R"("ban":{"enable":true,"use_partners":true,"partners":["BidMachine","Knorex"]},"enable_admob_dynamic_floor":true})";

class PostBidTest : public AdsRig {
 protected:
  void SetUp() override {
    AdsRig::SetUp();
    Refuse({"LevelPlay.LoadInterstitialAd", "LevelPlay.LoadRewardedAd"}, 1);   // no auction before a test wants one
  }
  // A silent call gets no answer at all, neither an ad nor a failure, so nothing follows from it;
  // after the given number of calls the script no longer applies.
  void Refuse(const std::vector<std::string>& calls, int times) {
    for (const std::string& call : calls) Services::SetScript(call, {.silent = true, .calls = times});
  }
  static Ref<PostBidManager> Auction() { return PostBidManager::I(); }
  static void AddOverlay() {
    Node::Make("RestorePanel")->Add<RestorePanel>();
    UpdateManager::I()->RegisterUpdateInterval(ScreenEnum::Global, UpdateInterval(0.5f));
    UpdateManager::I()->Run(ScreenEnum::Global);
  }
  // Asks for an interstitial against what the mediation pays.
  void Ask(double revenue, double bidMachine, double knorex) {
    // The two services quote differently: BidMachine for a thousand showings, Knorex for one. A
    // bid of 0.0045 is thus 4.5 for the first and 0.0045 for the second.
    Services::SetScript("BidMachine.LoadInterstitialAd", {.calls = 1, .values = {{"price", bidMachine * 1000}}});
    Services::SetScript("Knorex.LoadInterstitial", {.calls = 1, .values = {{"price", knorex}}});
    // The mediation's ad is put in by hand, because its own load was silenced; its revenue is what
    // a partner's ad must beat later.
    Auction()->postBidAdInfoInt = LevelPlayAdInfo{.revenue = revenue};
    Auction()->RequestInterstitialAds(revenue);
    Run(0.3);
  }
};

}   // namespace

TEST_F(PostBidTest, WithoutTheRemoteValueNothingHappens) {
  Start("{}");
  // Even without a remote value there is a configuration object to print, so callers need no null
  // check here.
  EXPECT_EQ(Auction()->RemoteConfig().ToString().substr(0, 11), "- Segment: ");
  Auction()->RequestInterstitialAds(0.002);
  Run(0.3);
  EXPECT_FALSE(Auction()->IsInterstitialAvailable());
  EXPECT_FALSE(Auction()->RequestBannerAds(nullptr, 0.001));
  EXPECT_EQ(Count("BidMachine.Load") + Count("Knorex.Load") + Count("AdMob.Load"), 0);
}

TEST_F(PostBidTest, PartnersBidAndAdMobGetsTheBestBidAsItsFloor) {
  struct Case {
    double revenue, bidMachine, knorex;
    std::string floor;   // in cents for a thousand showings
  };
  // The floor is 0.002 * 1.5 + 0.5 / 1000 = 0.0035, or 350 cents for a thousand. Bids of 0.0045
  // and 0.004 pass it and the higher one gives 450; 0.003 twice stays below and leaves 350; in the
  // last case Knorex wins with 500.
  for (const Case& c : {Case{0.002, 0.0045, 0.004, "450"},   // both beat 0.002 * 1.5 + 0.0005
                        Case{0.002, 0.0030, 0.003, "350"},   // nobody does: the mediation's own floor
                        Case{0.002, 0.0036, 0.005, "500"}}) {
    SCOPED_TRACE(c.floor);
    Restart();
    Connect();
    // Set anew for each restart and before Start, or the mediation's load would begin an auction
    // of its own.
    Refuse({"LevelPlay.LoadInterstitialAd", "LevelPlay.LoadRewardedAd"}, 1);
    Start(kAll);
    Ask(c.revenue, c.bidMachine, c.knorex);
    EXPECT_EQ(Calls("BidMachine.LoadInterstitialAd").at(0).arguments.Get("floor").Number(), 3.5);
    const auto asked = Calls("AdMob.LoadInterstitialAd");
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(asked[0].arguments.Get("rusd").Text(), c.floor);
  }
}

TEST_F(PostBidTest, TheBetterAdIsShownAndAlwaysEnds) {
  Start(kAll);
  Services::SetScript("AdMob.LoadInterstitialAd", {.failure = "no fill"});
  Ask(0.002, 0.0045, 0);
  EXPECT_TRUE(Auction()->IsInterstitialAvailable());
  // The partner's ad has to pay more than the mediation's; a tie is not enough.
  Auction()->postBidAdInfoInt->revenue = static_cast<float>(0.0045);
  EXPECT_FALSE(Auction()->IsInterstitialAvailable()) << "at the same price the mediation's is shown";

  Services::SetScript("AdMob.LoadRewardedAd", {.failure = "no fill"});
  for (const bool isRewarded : {true, false}) {
    // The partner itself tells whether the reward was earned, and the caller must hear exactly
    // that. The revenue is reported in both rounds, as the ad was shown either way.
    Services::SetScript("BidMachine.ShowRewardedAd", {.calls = 1, .values = {{"reward", isRewarded}}});
    Auction()->RequestRewardedAds(0.002);
    Run(0.3);
    ASSERT_TRUE(AdsManager::I()->IsRewardAvailable());
    Reward(0.5);
    Run(2.5);
    EXPECT_EQ(heard, isRewarded ? "true" : "false");
    const auto earned = Calls("AppsFlyer.LogAdRevenue");
    ASSERT_EQ(earned.size(), 1u);
    EXPECT_EQ(Json::Write(earned[0].arguments), R"({"monetizationNetwork":"bm_pdb","mediationNetwork":"Custom","currency":"USD","revenue":0.016,)"
                                                R"("ad_type":"rewarded_video","af_quantity":"1"})");
    EXPECT_FALSE(AudioListener::IsPaused());
  }
  EXPECT_EQ(AdsManager::I()->GetRewardAdsViewNumber(), 0) << "only the mediation's count";
}

TEST_F(PostBidTest, AnAdThatNeverBeginsHoldsNobody) {
  for (const std::string partner : {"AdMob", "BidMachine", "Knorex"}) {
    SCOPED_TRACE(partner);
    Restart();
    Connect();
    Refuse({"LevelPlay.LoadInterstitialAd", "LevelPlay.LoadRewardedAd"}, 1);
    Start(kAll);
    AddOverlay();
    // AdMob comes last and would take the place of the partner's ad, so it fails once when another
    // partner is to be the one that hangs.
    if (partner != "AdMob") Services::SetScript("AdMob.LoadInterstitialAd", {.failure = "no fill", .calls = 1});
    partner == "Knorex" ? Ask(0.002, 0, 0.0045) : Ask(0.002, 0.0045, 0);
    Services::SetScript("Ads.Show", {.silent = true, .calls = 1});
    EXPECT_EQ(Interstitial(5), "nothing");
    EXPECT_TRUE(RestorePanel::IsUp()) << "else the player could tap something meanwhile";
    // The show call is never answered, so only a time limit can end the wait. It must report
    // false, take the panel away and let the sound go on.
    Run(7);
    EXPECT_FALSE(RestorePanel::IsUp());
    EXPECT_EQ(heard, "false");
    EXPECT_EQ(Count(partner + ".Show"), 1);
    EXPECT_FALSE(AudioListener::IsPaused()) << "the game would stand still";
  }
}

TEST_F(PostBidTest, NothingLiesOverAnAdThatHasBegun) {
  Start(kAll);
  AddOverlay();
  Services::SetScript("AdMob.LoadInterstitialAd", {.failure = "no fill"});
  Ask(0.002, 0.0045, 0);
  Services::SetAttended(true);   // it stays until somebody closes it
  EXPECT_EQ(Interstitial(6), "nothing");
  EXPECT_FALSE(RestorePanel::IsUp());
}

TEST_F(PostBidTest, WithoutAMediationsAdTheLastOnesPriceIsNothingToBeat) {
  Services::SetScript("AdMob.LoadRewardedAd", {.failure = "no fill"});
  Services::SetScript("LevelPlay.LoadRewardedAd", {.calls = 1, .values = {{"revenue", 1}}});
  Start(kAll);
  // The first ad paid 1, far above any partner's bid here. Once it is shown and no new one comes,
  // that price must be forgotten, or each bid would lose against an ad that is gone.
  Services::SetScript("LevelPlay.LoadRewardedAd", {.failure = "no fill"});
  EXPECT_EQ(Reward(), "true");
  EXPECT_EQ(Count("LevelPlay.ShowRewardedAd"), 1);
  ASSERT_TRUE(AdsManager::I()->IsRewardAvailable());
  EXPECT_EQ(Reward(), "true") << "a button that shows nothing";
}

TEST_F(PostBidTest, FloorsAreWholeCentsForAThousandShowings) {
  Start(R"({"inter":{"enable":true,"use_partners":true,"multiply_value":1.2,"add_value":0.5,"partners":["Admob"]}})");
  // With modify, 0.0125 * 1.2 + 0.0005 = 0.0155 gives 1550. Halves go to the even number: 12.5
  // becomes 12 and 13.5 becomes 14. A positive bid that rounds to 0 gets no floor at all, while a
  // bid of exactly 0 stays "0" and is not raised by add_value.
  const auto floor = [](double bid, bool modify) {
    const auto extras = AdmobDynamicFloor::FloorOf(AdType::Interstitial, bid, modify);
    return extras ? extras->Get("rusd") : "none";
  };
  EXPECT_EQ(floor(0.0125, true), "1550");
  EXPECT_EQ(floor(0.003, false), "300");
  EXPECT_EQ(floor(0.000125, false), "12");
  EXPECT_EQ(floor(0.000135, false), "14");
  EXPECT_EQ(floor(0.000004, false), "none");
  EXPECT_EQ(floor(0, true), "0");
}

TEST_F(PostBidTest, AdMobsInterstitialsTakeTurns) {
  Start(kAll);
  std::string units, stored;
  // With rotate_step 2 each unit serves two loads. The stored index moves on with the second: the
  // first load uses unit 1 and leaves 0, the second uses unit 1 and leaves 1, the third uses unit
  // 2. After the third unit it returns to 0.
  for (int i = 0; i < 7; i++) {
    Ask(0.002, 0, 0);
    for (const Services::Call& call : Calls("AdMob.LoadInterstitialAd")) units += call.arguments.Get("unit").Text().back();
    stored += ToText(Store::GetInt("df_current_int_idx"));
    bool over = false;
    Auction()->ShowInterstitialAds([&](bool) { over = true; }, "WinHome");
    Run(0.3);
    EXPECT_TRUE(over);
  }
  EXPECT_EQ(units, "1122331");
  EXPECT_EQ(stored, "0112200");
}

TEST_F(PostBidTest, ABannerAuctionEndsAlsoWhenAPartnerFails) {
  Start(kAll);
  // Keeps AdMob's floor out of it, so that the partners alone decide.
  Auction()->Config().AdmobDynamicFloorSetting.UseAdmobDynamicFloor = false;
  std::string winner = "nobody yet";
  const PartnerAction answer = [&](const Ref<PostBidPartner>& partner) { winner = partner ? partner->GetTrackingName() : "none"; };
  // An expired bid counts as none, and the auction goes on to Knorex.
  Services::SetScript("BidMachine.LoadBannerAd", {.calls = 1, .values = {{"expired", true}}});
  EXPECT_TRUE(Auction()->RequestBannerAds(answer, 0.0001));
  Run(0.3);
  EXPECT_EQ(winner, "pb_knx_prebid");
  Services::SetScript("BidMachine.LoadBannerAd", {.failure = "no fill", .calls = 1});
  Services::SetScript("Knorex.LoadBannerAd", {.failure = "no fill", .calls = 1});
  // The answer must come even without a winner, as a null partner; a caller that heard nothing
  // would wait forever.
  Auction()->RequestBannerAds(answer, 0.0001);
  Run(0.3);
  EXPECT_EQ(winner, "none");
}
