#pragma once

#include "services/service.h"

struct BidMachineAuctionResult {
  std::string BidID, CID, CreativeID, DemandSource;
  double Price = 0;   // dollars for a thousand showings
};

ENUM(BidMachineBannerSize, Size_320x50, Size_728x90)

// Asks the exchange for one ad. Its answers come from a thread of the exchange's own, like all signals below.
struct BidMachineRequest {
  std::string PlacementId;
  double PriceFloor = 0;   // dollars for a thousand showings
  Map<std::string, std::string> CustomParams;
  int LoadingTimeOut = 0;   // milliseconds
  BidMachineBannerSize BannerSize = BidMachineBannerSize::Size_320x50;
  Action<BidMachineAuctionResult> OnRequestSuccess;
  Action<> OnRequestFailed, OnRequestExpired;
};

class BidMachineAd {
 public:
  virtual ~BidMachineAd() = default;
  virtual void Load(const BidMachineRequest& request) = 0;
  virtual bool CanShow() const = 0;
  virtual void Show() = 0;
  virtual void Destroy() = 0;
  Signal<> OnShown, OnShowFailed, OnImpression, OnClicked, OnRewarded, OnClosed;
};

class BidMachineBannerView {
 public:
  virtual ~BidMachineBannerView() = default;
  virtual void Load(const BidMachineRequest& request) = 0;
  virtual void Show() = 0;   // at the bottom, in the middle
  virtual void Hide() = 0;
  virtual void Destroy() = 0;
  Signal<> OnLoaded, OnLoadFailed, OnExpired, OnImpression;
};

class BidMachineSdk {
 public:
  virtual ~BidMachineSdk() = default;
  virtual void SetTestMode(bool on) = 0;
  virtual void Initialize(const std::string& sellerId) = 0;
  virtual bool IsInitialized() const = 0;
  virtual Shared<BidMachineAd> CreateInterstitialAd() = 0;
  virtual Shared<BidMachineAd> CreateRewardedAd() = 0;
  virtual Shared<BidMachineBannerView> CreateBannerView() = 0;
};
