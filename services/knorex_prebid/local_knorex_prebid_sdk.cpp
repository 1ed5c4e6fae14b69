/*
 * Answers every load with a made-up auction result and plays a practice film or a strip in place
 * of a real ad. Load fills one of three slots, and the matching show call reads it. The
 * full-screen formats empty their slot as they show, so each showing needs a load of its own,
 * while the banner keeps its result until it is destroyed or loaded anew.
 */
#include "services/knorex_prebid/knorex_prebid_sdk.h"
#include "services/screens/ad_screens.h"

// A prebid server that always has an ad. A script's values may name its "price" for one showing.
namespace {

const AdNetworkSample& Sample() { return SampleOf("Knorex"); }

class LocalKnorexPrebidSdk : public KnorexPrebidSdk {
  struct Ad {
    std::string unit;
    std::optional<KnorexAuctionResult> loaded;
  };

  void SetServerHost(const std::string& host) override { Services::Record("Knorex.SetServerHost", {{"host", host}}); }
  void SetAccountId(const std::string&) override {}
  void InitializeSdk() override {
    Answer("Knorex.InitializeSdk", {}, [] {}).Then([this](const Task<>& task) {
      // Only success is told; a failed answer raises no event here.
      if (task.Succeeded()) OnSdkInitializedEvent.Raise();
    });
  }
  void EnableFacebookNetwork() override {}
  void AddTestDevice(const std::string&) override { Services::Record("Knorex.AddTestDevice", {}); }
  void InitializeRenderers() override {}
  void PrepareAdRequest() override {}

  void Load(const std::string& call, Ad& ad, AdEvents& events, double revenue) {
    // Emptied before the request, so the ad isn't ready while a new one is under way, nor after a
    // failure.
    ad.loaded.reset();
    Answer<KnorexAuctionResult>(call, {{"unit", ad.unit}}, [=](const ValueMap& values) {
      const double price = values.Has("price") ? values.Get("price").Number() : revenue;
      // A price of 0.02 gives 0.02, 20 and 0.02 again.
      return KnorexAuctionResult{"practice", "bid", price, price * 1000, price};
    }).Then([this, &ad, &events](const Task<KnorexAuctionResult>& task) {
      // The task is copied into the delayed call, but ad and events stay references, so they must
      // be members of this object and not locals of a caller.
      Services::Later(Services::IsAttended() ? Sample().loadSeconds : 0, [=, this, &ad, &events] {
        if (!task.Succeeded()) return OnRequestFailedEvent.Raise(ad.unit, task.Error());
        // Stored before the events are raised, so that a listener that shows the ad right away
        // finds it ready.
        ad.loaded = task.Result();
        OnRequestSuccessEvent.Raise(ad.unit, *ad.loaded);
        events.OnAdLoadedEvent.Raise(*ad.loaded);
      });
    });
  }
  static void Show(const std::string& call, Ad& ad, AdEvents& events, bool hasReward) {
    if (!ad.loaded) return;
    // The exchange spends the ad: a second call without a new load stops at the check above. The
    // film's callbacks hold copies of the result, so they keep their data even if a listener loads
    // the next ad before the film closes.
    const KnorexAuctionResult shown = *std::exchange(ad.loaded, {});
    AdFilm film{.hasReward = hasReward};
    film.OnShown = [=, &events] { events.OnAdDisplayedEvent.Raise(shown); };
    film.OnClicked = [=, &events] { events.OnAdClickedEvent.Raise(shown); };
    film.OnClosed = [=, &events] { events.OnAdClosedEvent.Raise(shown); };
    film.OnRewarded = [&events] { events.OnAdReceivedRewardEvent.Raise(); };
    PlayAdFilm(call, film);
  }

  void CreateBannerAd(const std::string& unit, KnorexBannerSize) override { banner.unit = unit; }
  void LoadBannerAd(const std::string&) override { Load("Knorex.LoadBannerAd", banner, Banner, Sample().banner); }
  void ShowBannerAd(const std::string&) override {
    if (!banner.loaded || strip.IsShown()) return;
    strip.Show();
    Services::Later(0, [this] {
      // Looked at again, because the banner may have been destroyed since the call.
      if (banner.loaded) Banner.OnAdDisplayedEvent.Raise(*banner.loaded);
    });
  }
  void HideBannerAd(const std::string&) override { strip.Hide(); }
  void DestroyBannerAd(const std::string&) override { strip.Hide(), banner.loaded.reset(); }

  void CreateInterstitial(const std::string& unit) override { interstitial.unit = unit; }
  void LoadInterstitial() override { Load("Knorex.LoadInterstitial", interstitial, Interstitial, Sample().interstitial); }
  bool IsInterstitialReady() const override { return interstitial.loaded.has_value(); }
  void ShowInterstitial() override { Show("Knorex.ShowInterstitial", interstitial, Interstitial, false); }
  void CreateRewardedAd(const std::string& unit) override { rewarded.unit = unit; }
  void LoadRewardedAd() override { Load("Knorex.LoadRewardedAd", rewarded, Rewarded, Sample().rewarded); }
  bool IsRewardedAdReady() const override { return rewarded.loaded.has_value(); }
  void ShowRewardedAd() override { Show("Knorex.ShowRewardedAd", rewarded, Rewarded, true); }

  Ad banner, interstitial, rewarded;
  AdStrip strip{[this] {
    // A reload empties the slot while the strip may still be on screen; a tap then raises nothing.
    if (banner.loaded) Banner.OnAdClickedEvent.Raise(*banner.loaded);
  }};
};
SERVICE(KnorexPrebidSdk, LocalKnorexPrebidSdk, "local")

}   // namespace
