/*
 * Loads and shows practice ads on the device. Each load settles through Earned what a showing
 * pays, or fails with "no fill" when that is under the floor in the request; the ad keeps the
 * amount and reports it through OnAdPaid once shown. A full-screen ad holds back its events,
 * except clicks and failures, until its film closes. A banner keeps apart whether it is loaded and
 * whether it is wanted, and appears when both are true.
 */
#include "services/google_mobile_ads/google_mobile_ads.h"
#include "services/screens/ad_screens.h"

// Fills every request that asks for no more than it pays. A script's values may name what it pays as "revenue".
namespace {

using Extras = Map<std::string, std::string>;

const AdNetworkSample& Sample() { return SampleOf("AdMob"); }
// Without anybody attending, ads load with no delay.
float LoadSeconds() { return Services::IsAttended() ? Sample().loadSeconds : 0; }

// The floor stands in cents for a thousand showings.
double Earned(const Extras& extras, const ValueMap& values, double usual) {
  const double revenue = values.Has("revenue") ? values.Get("revenue").Number() : usual;
  // Dividing by 100 gives dollars and by 1000 a single showing: "250" is a floor of 0.0025
  // dollars. A text that is no number counts as 0. Revenue equal to the floor still fills.
  const double floor = extras && extras.Has("rusd") ? ParseDouble(extras.Get("rusd")).value_or(0) / 100'000 : 0;
  if (revenue < floor) throw std::runtime_error("no fill");
  return revenue;
}
// 0.0025 dollars become 2500 millionths. Rounding matters because the product of doubles can fall
// just short of the whole number.
AdMobValue ValueOf(double revenue) { return {std::llround(revenue * 1e6), "Precise", "USD"}; }

class LocalAd : public AdMobFullScreenAd, public std::enable_shared_from_this<LocalAd> {
 public:
  LocalAd(bool hasReward, double revenue) : hasReward(hasReward), revenue(revenue) {}
  bool CanShowAd() const override { return isReady; }
  void Destroy() override { isReady = false; }
  std::string GetMediationAdapterClassName() const override { return "practice.Adapter"; }
  void Show(Action<bool> onReward) override {
    // An ad is good for one showing, so it stops being ready before the film starts.
    isReady = false;
    // The film's callbacks hold this pointer, which keeps the ad alive until they are gone, even
    // if the game drops its own. It needs an ad owned by a shared pointer, as Load makes it.
    const auto self = shared_from_this();
    AdFilm film{.hasReward = hasReward};
    // The game stands still while an ad covers it: it hears of everything when it comes back.
    const auto isEarned = std::make_shared<bool>(false), isOver = std::make_shared<bool>(false);
    film.OnClicked = [self] { self->OnAdClicked.Raise(); };
    // The reward may be earned before or after the film closes, and whichever callback comes
    // second hands it out. When it was earned first, onReward is called here, ahead of the closed
    // event, so a listener to that event already knows of the reward.
    film.OnClosed = [=] {
      *isOver = true;
      self->OnAdFullScreenContentOpened.Raise();
      self->OnAdPaid.Raise(ValueOf(self->revenue));
      self->OnAdImpressionRecorded.Raise();
      if (*isEarned && onReward) onReward(true);
      self->OnAdFullScreenContentClosed.Raise();
    };
    // Before the film is over this only notes the reward for OnClosed. Afterwards nobody would
    // look at the note again, so onReward is called at once.
    film.OnRewarded = [=] {
      *isEarned = true;
      if (*isOver && onReward) onReward(true);
    };
    film.OnFailed = [self](const std::string& error) { self->OnAdFullScreenContentFailed.Raise(error); };
    PlayAdFilm(hasReward ? "AdMob.ShowRewardedAd" : "AdMob.ShowInterstitialAd", film);
  }

 private:
  const bool hasReward;
  const double revenue;
  bool isReady = true;
};

class LocalBannerView : public AdMobBannerView, public std::enable_shared_from_this<LocalBannerView> {
 public:
  void LoadAd(const Extras& extras) override {
    // Until the new load succeeds, Show only notes the wish. A strip that is already on the screen
    // stays there.
    isLoaded = false;
    Answer<double>("AdMob.LoadBannerAd", {}, [=](const ValueMap& values) {
      return Earned(extras, values, Sample().banner);
    }).Then([self = shared_from_this()](const Task<double>& task) {
      if (!task.Succeeded()) return self->OnBannerAdLoadFailed.Raise(task.Error());
      self->isLoaded = true;
      self->revenue = task.Result();
      self->OnBannerAdLoaded.Raise();
      // isWanted starts as true, so a banner appears by itself when it has loaded, unless Hide
      // came first. isLoaded and revenue have to be set before this, as Show returns early without
      // the one and reports the other.
      if (self->isWanted) self->Show();
    });
  }
  void Show() override {
    isWanted = true;
    // A strip that is already shown ends here too, so loading again under a visible banner reports
    // no further payment or impression.
    if (!isLoaded || strip.IsShown()) return;
    strip.Show();
    Services::Later(0, [self = shared_from_this()] {
      self->OnAdPaid.Raise(ValueOf(self->revenue));
      self->OnAdImpressionRecorded.Raise();
    });
  }
  void Hide() override {
    isWanted = false;
    strip.Hide();
  }
  void Destroy() override { Hide(); }
  std::string GetMediationAdapterClassName() const override { return "practice.Adapter"; }

 private:
  // Capturing `this` is enough here, because the strip is a member and goes with the view.
  AdStrip strip{[this] { OnAdClicked.Raise(); }};
  double revenue = 0;
  bool isLoaded = false, isWanted = true;
};

class LocalGoogleMobileAds : public GoogleMobileAds {
  void SetiOSAppPauseOnBackground(bool) override {}
  void RaiseAdEventsOnMainThread(bool) override {}   // it has no other
  Task<> Initialize() override {
    return Answer("AdMob.Initialize", {}, [] {});
  }
  void SetRequestConfiguration(const std::vector<std::string>& testDeviceIds) override {
    Services::Record("AdMob.SetRequestConfiguration", {{"testDevices", static_cast<int>(testDeviceIds.size())}});
  }
  Task<Shared<AdMobFullScreenAd>> LoadInterstitialAd(const std::string& unit, const Extras& extras) override {
    return Load("AdMob.LoadInterstitialAd", unit, extras, false);
  }
  Task<Shared<AdMobFullScreenAd>> LoadRewardedAd(const std::string& unit, const Extras& extras) override {
    return Load("AdMob.LoadRewardedAd", unit, extras, true);
  }
  Shared<AdMobBannerView> CreateBannerView(const std::string&, AdMobBannerSize size) override {
    Services::Record("AdMob.CreateBannerView", {{"size", ToText(size)}});
    return New<LocalBannerView>();
  }

  // Both kinds of full-screen ad load here. The amount, or the lack of one, is settled first, and
  // the outcome is then held back for LoadSeconds, so a failure takes as long as a success. The
  // unit is only recorded and does not affect what the ad pays.
  static Task<Shared<AdMobFullScreenAd>> Load(const std::string& call, const std::string& unit, const Extras& extras, bool hasReward) {
    const TaskSource<Shared<AdMobFullScreenAd>> source;
    const std::string floor = extras && extras.Has("rusd") ? extras.Get("rusd") : "";
    Answer<double>(call, {{"unit", unit}, {"rusd", floor}}, [=](const ValueMap& values) {
      return Earned(extras, values, hasReward ? Sample().rewarded : Sample().interstitial);
    }).Then([=](const Task<double>& task) {
      Services::Later(LoadSeconds(), [=] { task.Succeeded() ? source.Succeed(New<LocalAd>(hasReward, task.Result())) : source.Fail(task.Error()); });
    });
    return source.GetTask();
  }
};
SERVICE(GoogleMobileAds, LocalGoogleMobileAds, "local")

}   // namespace
