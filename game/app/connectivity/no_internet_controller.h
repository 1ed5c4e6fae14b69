#pragma once

#include "game/core/singletons.h"

class CanvasGroup;
class Image;

// The strip behind the banner ad, the house banners that fill it while no ad has come, and the notice that the device is offline.
class NoInternetController : public SingletonComponent<NoInternetController> {
  COMPONENT(NoInternetController, Component)

 public:
  inline static Static<bool> IS_BANNER_LOADED{false};   // an ad came in this run

  static bool HasInternet();

  void HideBannerBackground();
  void ShowBannerBackgroud();   // unless ads are removed
  bool IsBannerActive() const { return BannerBackground->IsActive(); }
  float RoomForBanner() const;   // at the lower edge, in interface units: also while popups hide the strip; none once ads are removed
  void SetActiveBanner(bool on);

  void ShowNoInternetBanner();   // the next one in turn
  void HideNoInternetBanner();
  static void OnBannerLoaded();

  void CheckAndShowTop();
  void ShowTop();
  void HideTop();

  // How often the offer to remove ads was shown; it comes again after a quarter of an hour.
  static void OnShowStateRemoveAds();
  static bool CanShowStateNoAds();
  static int GetTodayShowStateRemoveAdsCount();
  static void ResetShowStateRemoveAds();

  Ref<Node> BannerBackground;

 protected:
  void OnStart() override;
  void OnUpdate() override { SizeStrip(); }   // the screen may change

 private:
  Routine WatchConnection();
  void SizeStrip();

  Ref<Node> _canvasRect, BannerParent;
  Ref<CanvasGroup> Top;
  std::vector<Ref<Node>> Banners;
  Ref<Image> ImageBanner;
  int bannerCount = 0;
};
