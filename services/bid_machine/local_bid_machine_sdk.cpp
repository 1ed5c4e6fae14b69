/*
 * Plays the exchange on this device for interstitials, rewarded ads and banners. Each Load goes
 * through Ask, which sets a price, holds it against the request's floor, answers the request and
 * then tells the ad or banner how it ended. Show plays a film or puts up a strip, and what happens
 * there is passed on as the signals that the game listens to.
 */
#include "services/bid_machine/bid_machine_sdk.h"
#include "services/screens/ad_screens.h"

// An exchange that sells whatever is asked for, as long as the floor isn't above its price. A script's values may name the "price" for a
// thousand showings; {"expired": true} lets the request expire.
namespace {

using Services::OnOwnThread;

const AdNetworkSample& Sample() { return SampleOf("BidMachine"); }

// Ends with whether there is an ad.
void Ask(const std::string& call, double revenue, const BidMachineRequest& request, std::function<void(bool)> then) {
  // Shared by the two steps below: the first one throws the same error for an expired request and
  // for a price that is too low, so the second needs this flag to choose the right callback.
  const auto isExpired = std::make_shared<bool>(false);
  Answer<double>(call, {{"floor", request.PriceFloor}}, [=](const ValueMap& values) {
    // The sample's revenue is for one showing, while floor and price are for a thousand. A revenue
    // of 0.02 gives a price of 20, which meets a floor of 20 but not one of 25.
    const double price = values.Has("price") ? values.Get("price").Number() : revenue * 1000;
    *isExpired = values.Get("expired").Get<bool>();
    if (price < request.PriceFloor || *isExpired) throw std::runtime_error("no bid");
    return price;
  }).Then([=](const Task<double>& task) {
    // The wait is only for someone who is watching; an unattended run goes on with a delay of 0.
    Services::Later(Services::IsAttended() ? Sample().loadSeconds : 0, [=] {
      const Action<>& refusal = *isExpired ? request.OnRequestExpired : request.OnRequestFailed;
      OnOwnThread([&] { task.Succeeded() ? request.OnRequestSuccess({"bid", "campaign", "made-up", "practice", task.Result()}) : refusal(); });
      then(task.Succeeded());
    });
  });
}

class LocalAd : public BidMachineAd, public std::enable_shared_from_this<LocalAd> {
 public:
  explicit LocalAd(bool hasReward) : hasReward(hasReward) {}
  void Load(const BidMachineRequest& request) override {
    Ask(hasReward ? "BidMachine.LoadRewardedAd" : "BidMachine.LoadInterstitialAd", hasReward ? Sample().rewarded : Sample().interstitial, request,
        [self = shared_from_this()](bool loaded) { self->isReady = loaded; });
  }
  bool CanShow() const override { return isReady; }
  void Destroy() override { isReady = false; }
  void Show() override {
    // One load is good for one showing: CanShow stays false from here until another Load succeeds,
    // even if the film fails.
    isReady = false;
    // Turns a pointer to one of the signals into an action that raises it. The action holds the
    // ad, so the ad lives as long as the film may still report something.
    const auto raise = [self = shared_from_this()](auto signal) { return Action<>([=] { OnOwnThread([&] { (self.get()->*signal).Raise(); }); }); };
    AdFilm film{.hasReward = hasReward};
    // One event of the film stands for two signals, and the impression comes after OnShown.
    film.OnShown = [shown = raise(&BidMachineAd::OnShown), impression = raise(&BidMachineAd::OnImpression)] { shown(), impression(); };
    film.OnClicked = raise(&BidMachineAd::OnClicked);
    film.OnRewarded = raise(&BidMachineAd::OnRewarded);
    film.OnClosed = raise(&BidMachineAd::OnClosed);
    film.OnFailed = [failed = raise(&BidMachineAd::OnShowFailed)](const std::string&) { failed(); };
    PlayAdFilm(hasReward ? "BidMachine.ShowRewardedAd" : "BidMachine.ShowInterstitialAd", film);
  }

 private:
  const bool hasReward;
  bool isReady = false;
};

class LocalBannerView : public BidMachineBannerView, public std::enable_shared_from_this<LocalBannerView> {
 public:
  void Load(const BidMachineRequest& request) override {
    Ask("BidMachine.LoadBannerAd", Sample().banner, request, [self = shared_from_this()](bool loaded) {
      if (loaded) OnOwnThread([&] { self->OnLoaded.Raise(); });
    });
  }
  void Show() override {
    // A second Show of a visible strip must not count as another impression. After a Hide the next
    // Show counts again.
    if (strip.IsShown()) return;
    strip.Show();
    OnOwnThread([this] { OnImpression.Raise(); });
  }
  void Hide() override { strip.Hide(); }
  void Destroy() override { Hide(); }

 private:
  AdStrip strip{nullptr};
};

class LocalBidMachineSdk : public BidMachineSdk {
  void SetTestMode(bool on) override { Services::Record("BidMachine.SetTestMode", {{"on", on}}); }
  void Initialize(const std::string& sellerId) override {
    Services::Record("BidMachine.Initialize", {});
    // An empty seller id leaves the SDK uninitialized, and takes the state back if it was
    // initialized before.
    isInitialized = !sellerId.empty();
  }
  bool IsInitialized() const override { return isInitialized; }
  Shared<BidMachineAd> CreateInterstitialAd() override { return New<LocalAd>(false); }
  Shared<BidMachineAd> CreateRewardedAd() override { return New<LocalAd>(true); }
  Shared<BidMachineBannerView> CreateBannerView() override { return New<LocalBannerView>(); }
  bool isInitialized = false;
};
SERVICE(BidMachineSdk, LocalBidMachineSdk, "local")

}   // namespace
