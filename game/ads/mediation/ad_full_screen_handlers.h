#pragma once

#include "game/ads/mediation/iron_source_adapter.h"

namespace AFramework::Ads {

// What interstitials and rewarded videos have in common: the mediation's ad is loaded again and again, after failures with growing
// pauses; at show time the better one of it and the auction's is taken. Whoever shows an ad hears of its end, whatever happens.
class AdFullScreenHandler {
 public:
  AdFullScreenHandler(Ref<BaseAdsAdapter> adapter, Shared<APSAdapter> apsAdapter) : _adapter(adapter), _apsAdapter(std::move(apsAdapter)) {}
  virtual ~AdFullScreenHandler() = default;

  void RequestManual();   // looks for an ad, now
  void Load();            // once the pre-bid source has answered
  bool IsAvailable();
  bool ShowAds(Action<bool> callback, const std::string& placement);   // false: nothing to show, and nobody is called

 protected:
  virtual Shared<LevelPlayAd> Create() = 0;
  virtual bool UsesPreBid() const = 0;
  virtual void RequestPreBid() = 0;
  virtual void RequestPostBid(double price) = 0;
  virtual bool IsPostBidAvailable() const = 0;
  virtual std::optional<LevelPlayAdInfo>* PostBidAdInfo() const = 0;   // what the auction must beat; none without an auction
  virtual void ShowPostBid(Action<bool> callback, const std::string& placement) = 0;
  virtual void Record(Action<bool> callback, const std::string& placement) = 0;
  virtual void OnPostBidEnded() = 0;

  virtual void OnLoaded() {}
  virtual void OnDisplayed() = 0;
  virtual void OnDisplayFailed() = 0;
  virtual void OnClosed() = 0;
  virtual void OnClicked() = 0;

  // The SDK calls on its own thread: the work is done on the main one, in its order.
  Action<> OnMain(std::function<void()> work) const;

  const Ref<BaseAdsAdapter> _adapter;
  const Shared<APSAdapter> _apsAdapter;
  Shared<LevelPlayAd> ad;

 private:
  void Subscribe();
  void OnAdLoaded(const LevelPlayAdInfo& info);
  void OnAdLoadFailed();
  void StartRoutineRequestAd();
  Routine RoutineRequestAd();
  void WatchStart(std::function<void()> giveUp);
  bool Uncover();   // false when it was done before

  std::optional<LevelPlayAdInfo> adInfo;   // of the last load
  bool _didUpdateAdInfo = false;           // it changed since; the auction's price then says nothing
  int retryAttempt = 0, shows = 0;
  bool hasStarted = true;   // the last ad that was asked for, or it was given up
  RoutineHandle _routineRequestAd;
};

class AdRewardedHandler : public AdFullScreenHandler {
 public:
  static constexpr const char* RewardedAdUnitID = "sebxqxq8wa85nsqn";
  using AdFullScreenHandler::AdFullScreenHandler;

 private:
  Shared<LevelPlayAd> Create() override;
  bool UsesPreBid() const override;
  void RequestPreBid() override;
  void RequestPostBid(double price) override;
  bool IsPostBidAvailable() const override;
  std::optional<LevelPlayAdInfo>* PostBidAdInfo() const override;
  void ShowPostBid(Action<bool> callback, const std::string& placement) override;
  void Record(Action<bool> callback, const std::string& placement) override { _adapter->RecordReward(std::move(callback), placement); }
  void OnPostBidEnded() override;
  void OnLoaded() override;
  void OnDisplayed() override;
  void OnDisplayFailed() override;
  void OnClosed() override;
  void OnClicked() override;
  Routine WaitForReward();   // it may come after the end
  void AwardRewardToUser();

  bool mHaveRewarded = false;
};

class AdInterstitialHandler : public AdFullScreenHandler {
 public:
  static constexpr const char* InterstitialAdUnitID = "kez3edypf7r5es49";
  using AdFullScreenHandler::AdFullScreenHandler;
  void OnTimeOutShowInter();   // the system says that an ad never answered

 private:
  Shared<LevelPlayAd> Create() override;
  bool UsesPreBid() const override;
  void RequestPreBid() override;
  void RequestPostBid(double price) override;
  bool IsPostBidAvailable() const override;
  std::optional<LevelPlayAdInfo>* PostBidAdInfo() const override;
  void ShowPostBid(Action<bool> callback, const std::string& placement) override;
  void Record(Action<bool> callback, const std::string& placement) override;
  void OnPostBidEnded() override;
  void OnDisplayed() override;
  void OnDisplayFailed() override;
  void OnClosed() override;
  void OnClicked() override;
  void End(bool shown, std::function<void()> before = nullptr);   // the callback at once, the rest a moment later
};

}   // namespace AFramework::Ads
