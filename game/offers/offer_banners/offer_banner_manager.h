#pragma once

#include "game/offers/offer_banners/base_offer_banner.h"

namespace OfferBanner {

ENUM(OfferBannerList, PiggyBanner, CoinBanner)

// The offers below the ways to go on after a loss.
class OfferBannerManager : public Component {
  COMPONENT(OfferBannerManager, Component)

 public:
  using Banners = std::vector<std::pair<OfferBannerList, Ref<BaseOfferBanner>>>;   // in the order of loading

  void LoadOfferBanners();   // each time they show
  Ref<BaseOfferBanner> GetOfferBanner(OfferBannerList name) const;
  void SetActiveBanner(OfferBannerList name, bool isActive);
  bool IsBannerActive(OfferBannerList name) const;
  bool AnyActiveBanner() const;
  void Exit();
  const Banners& OfferBanners() const { return _offerBanners; }

 protected:
  void OnCreate() override;

 private:
  Banners _offerBanners;
  bool expandWithScreenWidth = false;
};

}   // namespace OfferBanner
