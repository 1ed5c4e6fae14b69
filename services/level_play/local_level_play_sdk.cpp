/*
 * Plays the mediation with made-up ads, so that loads, showings and earnings can be followed
 * without real ones. Look makes the record of an ad for every format; after the load time it is
 * stored, announced and can be shown. A showing also raises the sdk's OnImpressionDataReady from
 * the same record, so the auction id and the revenue agree between the two. The lambdas given to
 * OnOwnThread take locals by reference, so they rely on having run before that call returns.
 */
#include "services/level_play/level_play_sdk.h"
#include "services/screens/ad_screens.h"

// Finds one of the made-up ads for every request, unless a script or a missing network says otherwise. A script's values may name
// "revenue" (null: unknown) and "network".
namespace {

using Services::OnOwnThread;

const AdNetworkSample& Sample() { return SampleOf("LevelPlay"); }
float LoadSeconds() { return Services::IsAttended() ? Sample().loadSeconds : 0; }

Task<LevelPlayAdInfo> Look(const std::string& call, const std::string& format, double revenue) {
  return Answer<LevelPlayAdInfo>(call, {}, [=](const ValueMap& values) {
    // One count for all formats: a rewarded ad and then a banner get the auctions "1" and "2".
    static int auctions = 0;
    LevelPlayAdInfo info = {format, "practice", "1", "made-up", ToText(++auctions), revenue};
    info.adNetwork = values.Get("network").Get<std::string>(info.adNetwork);
    // Has tells a null from a value that isn't there: without "revenue" the sample's amount stays,
    // while a null takes it away.
    if (values.Has("revenue")) info.revenue = values.Get("revenue") ? std::optional(values.Get("revenue").Number()) : std::nullopt;
    return info;
  });
}

// Fields that aren't set here, such as placement and lifetimeRevenue, stay empty, so a listener
// must cope without them.
LevelPlayImpressionData ImpressionOf(const LevelPlayAdInfo& info) {
  LevelPlayImpressionData seen;
  seen.adFormat = info.adFormat, seen.adNetwork = info.adNetwork, seen.instanceId = info.instanceId;
  seen.creativeId = info.creativeId, seen.auctionId = info.auctionId, seen.revenue = info.revenue;
  seen.country = Device::Facts().region, seen.instanceName = "Default";
  return seen;
}

// ---------------------------------------------------------------- an ad over the whole screen

class LocalAd : public LevelPlayAd, public std::enable_shared_from_this<LocalAd> {
 public:
  LocalAd(LevelPlaySdk* sdk, bool hasReward) : sdk(sdk), hasReward(hasReward) {}

  // The callbacks hold the ad by shared_from_this, so it must be owned by a Shared, as the sdk's
  // create methods make it. It then lives until the load has ended, even if the game lets go of
  // it.
  void LoadAd() override {
    Look(hasReward ? "LevelPlay.LoadRewardedAd" : "LevelPlay.LoadInterstitialAd", hasReward ? "rewarded_video" : "interstitial",
         hasReward ? Sample().rewarded : Sample().interstitial)
        .Then([self = shared_from_this()](const Task<LevelPlayAdInfo>& task) { Services::Later(LoadSeconds(), [=] { self->Loaded(task); }); });
  }
  bool IsAdReady() const override { return isReady; }
  void ShowAd() override {
    // Showing spends the ad, so a second call before another load ends here. The failure is told
    // by a later call, after ShowAd has returned.
    if (!std::exchange(isReady, false)) return Services::Later(0, [self = shared_from_this()] { self->Failed("no ad is ready"); });
    // Turns a pointer to one of the ad's signals into an action for the film. It reads info when
    // it runs, not when it is made, so a load that ends during the film changes what the later
    // signals carry.
    const auto raise = [self = shared_from_this()](auto signal) {
      return Action<>([=] { OnOwnThread([&] { (*self.*signal).Raise(self->info); }); });
    };
    AdFilm film{.hasReward = hasReward};
    // The action in displayed holds the ad, which also keeps this valid here. The ad's own signal
    // goes out before the impression.
    film.OnShown = [this, displayed = raise(&LevelPlayAd::OnAdDisplayed)] {
      displayed();
      OnOwnThread([&] { sdk->OnImpressionDataReady.Raise(ImpressionOf(info)); });
    };
    film.OnClicked = raise(&LevelPlayAd::OnAdClicked);
    film.OnClosed = raise(&LevelPlayAd::OnAdClosed);
    // Written out by itself, because OnAdRewarded carries no record and raise would pass one.
    film.OnRewarded = [self = shared_from_this()] { OnOwnThread([&] { self->OnAdRewarded.Raise(); }); };
    film.OnFailed = [self = shared_from_this()](const std::string& error) { self->Failed(error); };
    PlayAdFilm(hasReward ? "LevelPlay.ShowRewardedAd" : "LevelPlay.ShowInterstitialAd", film);
  }

 private:
  void Loaded(const Task<LevelPlayAdInfo>& task) {
    // A failed load leaves isReady as it was, so an ad that was loaded earlier can still be shown.
    if (!task.Succeeded()) return OnOwnThread([&] { OnAdLoadFailed.Raise(task.Error()); });
    info = task.Result();
    isReady = true;
    OnOwnThread([&] { OnAdLoaded.Raise(info); });
  }
  // Tells a failed showing twice: with its reason on the ad, then without one on the sdk's signal
  // for the format.
  void Failed(const std::string& error) {
    OnOwnThread([&] {
      OnAdDisplayFailed.Raise(error);
      (hasReward ? sdk->RewardedVideoShowFailed : sdk->InterstitialShowFailed).Raise();
    });
  }

  // Not owned: the sdk must outlive the ads that it makes.
  LevelPlaySdk* const sdk;
  const bool hasReward;
  LevelPlayAdInfo info;
  bool isReady = false;
};

// ---------------------------------------------------------------- a banner of the game's own

class LocalBannerAd : public LevelPlayBannerAd, public std::enable_shared_from_this<LocalBannerAd> {
 public:
  // With displayOnLoad false the banner stays hidden after its load until ShowAd is called.
  LocalBannerAd(LevelPlaySdk* sdk, bool displayOnLoad) : sdk(sdk), isWanted(displayOnLoad) {}

  void LoadAd() override {
    Look("LevelPlay.LoadBannerAd", "banner", Sample().banner).Then([self = shared_from_this()](const Task<LevelPlayAdInfo>& task) {
      Services::Later(LoadSeconds(), [=] { self->Loaded(task); });
    });
  }
  void ShowAd() override {
    // A banner that isn't loaded yet only remembers the wish, and Loaded calls ShowAd again.
    isWanted = true;
    // isLoaded is tested first, so a banner without an ad isn't marked as shown. One that is on
    // screen already raises no second display or impression.
    if (!isLoaded || std::exchange(isShown, true)) return;
    strip.Show();
    Services::Later(0, [self = shared_from_this()] {
      self->OnAdDisplayed.Raise(self->info);
      OnOwnThread([&] { self->sdk->OnImpressionDataReady.Raise(ImpressionOf(self->info)); });
    });
  }
  void HideAd() override {
    isWanted = isShown = false;
    strip.Hide();
  }
  void DestroyAd() override {
    HideAd();
    isDestroyed = true;
  }
  void PauseAutoRefresh() override {}   // it never begins by itself

 private:
  void Loaded(const Task<LevelPlayAdInfo>& task) {
    // A load that ends after DestroyAd is dropped without a signal, or it would bring the banner
    // back.
    if (isDestroyed) return;
    if (!task.Succeeded()) return OnAdLoadFailed.Raise(task.Error());
    info = task.Result();
    isLoaded = true;
    OnAdLoaded.Raise(info);
    // Read after OnAdLoaded, so a HideAd from a listener still counts. A reload of a banner on
    // screen changes info, but ShowAd returns early and no new impression is raised.
    if (isWanted) ShowAd();
  }

  LevelPlaySdk* const sdk;
  AdStrip strip{[this] { OnAdClicked.Raise(info); }};
  LevelPlayAdInfo info;
  bool isWanted, isLoaded = false, isShown = false, isDestroyed = false;
};

// ---------------------------------------------------------------- the mediation

class LocalLevelPlaySdk : public LevelPlaySdk {
  void SetManualLoadRewardedVideo(bool manual) override { Services::Record("LevelPlay.SetManualLoadRewardedVideo", {{"manual", manual}}); }
  void Init(const std::string& appKey, const std::vector<LevelPlayFormat>& formats) override {
    std::vector<std::string> names;
    for (const LevelPlayFormat format : formats) names.push_back(ToText(format));
    Answer("LevelPlay.Init", {{"formats", Join(names, ",")}}, [=] {
      if (appKey.empty()) throw std::runtime_error("no app key");
    }).Then([this](const Task<>& task) {
      if (!task.Succeeded()) return OnInitFailed.Raise(task.Error());
      if (!std::exchange(isInitialized, true)) OnInitSuccess.Raise();   // more kinds of ads may be named later
    });
  }
  void ShouldTrackNetworkState(bool track) override { Services::Record("LevelPlay.ShouldTrackNetworkState", {{"track", track}}); }
  void SetUserId(const std::string& id) override { Services::Record("LevelPlay.SetUserId", {{"id", id}}); }
  void SetSegment(const std::string& name) override { Services::Record("LevelPlay.SetSegment", {{"name", name}}); }
  void SetNetworkData(const std::string& key, const ValueMap&) override { Services::Record("LevelPlay.SetNetworkData", {{"network", key}}); }
  void OnApplicationPause(bool) override {}

  // The unit's id plays no part; the flag alone picks the format, the price and the names of the
  // calls.
  Shared<LevelPlayAd> CreateRewardedAd(const std::string&) override { return New<LocalAd>(this, true); }
  Shared<LevelPlayAd> CreateInterstitialAd(const std::string&) override { return New<LocalAd>(this, false); }
  Shared<LevelPlayBannerAd> CreateBannerAd(const LevelPlayBannerOptions& options) override { return New<LocalBannerAd>(this, options.displayOnLoad); }

  void LoadBanner(LevelPlayBannerSize, LevelPlayBannerPosition) override {
    Look("LevelPlay.LoadBanner", "banner", Sample().banner).Then([this](const Task<LevelPlayAdInfo>& task) {
      Services::Later(LoadSeconds(), [=, this] {
        // info stays as it was, so a banner that was loaded earlier can still be displayed.
        if (!task.Succeeded()) return OnOwnThread([&] { BannerLoadFailed.Raise(); });
        info = task.Result();
        OnOwnThread([&] { BannerLoaded.Raise(); });
      });
    });
  }
  void DisplayBanner() override {
    // Unlike LocalBannerAd, a call before the load isn't remembered: the game has to call again
    // after BannerLoaded.
    if (!info || std::exchange(isShown, true)) return;
    strip.Show();
    OnOwnThread([&] { OnImpressionDataReady.Raise(ImpressionOf(*info)); });
  }
  void HideBanner() override {
    isShown = false;
    strip.Hide();
  }
  void DestroyBanner() override {
    HideBanner();
    // Without info, DisplayBanner does nothing until another load succeeds.
    info.reset();
  }

  std::optional<LevelPlayAdInfo> info;   // of the banner that it keeps itself
  AdStrip strip{[this] { OnOwnThread([&] { BannerClicked.Raise(); }); }};
  bool isShown = false, isInitialized = false;
};
SERVICE(LevelPlaySdk, LocalLevelPlaySdk, "local")

}   // namespace
