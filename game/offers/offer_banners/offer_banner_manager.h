#pragma once

#include "engine/scene/component.h"

namespace OfferBanner {

ENUM(OfferBannerList, PiggyBanner, CoinBanner)

// The offers below the ways to go on after a loss.
class OfferBannerManager : public Component {
  COMPONENT(OfferBannerManager, Component)

 public:
  void LoadOfferBanners() {}   // each time they show
  void SetActiveBanner(OfferBannerList /*name*/, bool /*isActive*/) {}
  bool IsBannerActive(OfferBannerList) const { return false; }
  bool AnyActiveBanner() const { return false; }
  void Exit() {}
};

// Turns their pages.
class SlideOfferBannerHelper : public Component {
  COMPONENT(SlideOfferBannerHelper, Component)

 public:
  void InitContainer(Ref<OfferBannerManager>) {}
  void OnPageExit() {}
};

}   // namespace OfferBanner
