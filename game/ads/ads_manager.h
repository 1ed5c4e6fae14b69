#pragma once

#include "game/core/saves/i_save_data.h"
#include "game/core/singletons.h"

class IronSourceAdapter;
struct IronSourceAdapterConfig;

ENUM(BannerPosition, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight, Center)

// All advertising goes through here: rewarded videos, interstitials, the banner, and whether the player has bought them off.
class AdsManager : public SingletonComponent<AdsManager>, public ISaveData {
  COMPONENT(AdsManager, Component)

 public:
  struct SaveData {
    bool RemoveAdsWithDuration = false;   // for a while
    bool RemoveAds = false;               // for good
    int RewardAdsViewed = 0;
    RECORD(SaveData)
  };

  // ---------------------------------------------------------------- hooks, filled by the game root
  inline static Static<Action<>> EventPauseGameOnBackground, EventResumeGame, OnShowBanner, OnHideBanner, OnShowAds, OnBannerLoaded;
  inline static Static<Action<Action<bool>>> OnShowStateNoAd;   // the offer to remove ads takes over an interstitial's callback
  inline static Static<Action<bool>> EventOnBannerAdsChanged;
  inline static Static<bool> IsBannerReady{false}, HandleNoInternet{false};

  // ---------------------------------------------------------------- full-screen ads
  // The callback tells whether an ad was shown; it always comes.
  void ShowInterstitial(Action<bool> callback, const std::string& reason, bool showLoading = true, bool showStateNoAds = false);
  bool IsInterstitialAvailabie();
  // The callback tells whether the player earned the reward. Ask IsRewardAvailable first: without an ad it never comes.
  void ShowRewardVideo(Action<bool> callback, const std::string& reason);
  bool IsRewardAvailable();
  bool IsRewardShowing();
  int GetRewardAdsViewNumber() const { return mSaveData ? mSaveData->RewardAdsViewed : 0; }
  void OnTimeOutShowInter();                                                 // the system reports that an ad never answered
  static const std::string& LastLocationShowAds() { return lastLocation; }   // the placement of the last full-screen ad
  static void SetLastLocationShowAds(const std::string& placement);

  // ---------------------------------------------------------------- the banner
  void ShowBanner();
  void HideBanner();
  void SetBannerPosition(BannerPosition position);
  Routine C_ShowBanner();   // as soon as one is ready

  // ---------------------------------------------------------------- life without ads
  virtual bool IsAdsRemoved();   // for good or for a while
  bool IsRemoveAdWithDuration() const { return mSaveData && mSaveData->RemoveAdsWithDuration; }
  static constexpr const char* KeyNoAdsBuyers = "NoAdsBuyer";   // accounts; none when it was bought before they were noted
  void PurchaseRemoveAds();
  void PurchaseRemoveAdsWithDuration();
  void SubscriptionExpired();   // ends what a subscription or a duration removed
  void DeleteRemoveAd();        // for developers

  static void PauseGameAtBackground();   // sound and combo stand still
  static void ResumeGame();
  static bool HasInternet();
  void UpdateCustomSegment(const std::string& segmentName);

  // ---------------------------------------------------------------- its record
  Value GetData() override;
  void SetData(const std::string& data) override;
  void RegisterSaveData() override;
  bool DataChanged() const override { return changed; }
  void SetDataChanged(bool next) override { changed = next; }

 protected:
  void OnCreate() override;
  void OnUpdate() override;

 private:
  void Init();
  void UpdateSegment();
  void RestartLoops();   // of the kinds of ads that are still wanted
  void SaveChange();
  void ShowInterstitial01(const Action<bool>& callback, const std::string& reason);
  static void Refuse(const Action<bool>& callback, const std::string& why);
  void OnRewardAdsViewed(bool rewarded);
  void OnRewardedAvailabilityChanged(bool isAvailable) { isRewardedVideoAvailable = isAvailable; }

  inline static Static<std::string> lastLocation;
  Shared<IronSourceAdapterConfig> Config;
  BannerPosition DefaultBannerPosition = BannerPosition::Bottom;
  Ref<IronSourceAdapter> Adapter;
  Shared<SaveData> mSaveData;
  bool mInited = false, changed = false, isRewardedVideoAvailable = false;
};
