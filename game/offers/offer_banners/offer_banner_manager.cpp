#include "game/offers/offer_banners/offer_banner_manager.h"

namespace OfferBanner {

DESCRIBE(OfferBannerManager, INTERFACE)
DESCRIBE(SlideOfferBannerHelper, INTERFACE)

}   // namespace OfferBanner
