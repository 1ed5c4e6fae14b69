/*
 * Loads the offer banners from their prefabs and answers for them by name. LoadOfferBanners runs
 * at each showing: banners it already has are entered again, the others are loaded, entered and
 * added. Their order in the list matters beyond this class, as SlideOfferBannerHelper matches its
 * pages to it by index.
 */
#include "game/offers/offer_banners/offer_banner_manager.h"

#include "engine/device/screen.h"
#include "engine/scene/assets.h"

namespace OfferBanner {

DESCRIBE(OfferBannerManager, FIELDS(expandWithScreenWidth))

void OfferBannerManager::OnCreate() {
  if (expandWithScreenWidth) GetNode()->SetSize({static_cast<float>(Screen::Width()), GetNode()->Size().y});
}

void OfferBannerManager::LoadOfferBanners() {
  for (const auto& [name, banner] : _offerBanners) {
    // SlideOfferBannerHelper puts a banner inside a page and switches that page off when the
    // banner is inactive. All nodes between the banner and this one are switched on again, so that
    // Enter doesn't work under a page that is off.
    for (Ref<Node> page = banner->GetNode()->Parent(); page && page != GetNode(); page = page->Parent()) page->SetActive(true);   // off with it
    banner->Enter();
  }
  for (const OfferBannerList name : {OfferBannerList::PiggyBanner, OfferBannerList::CoinBanner}) {
    // Loaded at an earlier showing and entered above. A prefab that wasn't found has no entry, so
    // it is tried again next time.
    if (GetOfferBanner(name)) continue;
    const Ref<Node> original = Assets::Load<Node>("OfferBanner/Prefabs/" + ToText(name));
    if (!original || !original->TryGet<BaseOfferBanner>()) {
      Log::Warning("There is no offer banner " + ToText(name));
      continue;
    }
    const Ref<BaseOfferBanner> banner = Clone(original, GetNode())->Get<BaseOfferBanner>();
    banner->Enter();
    _offerBanners.emplace_back(name, banner);
    Log::Info("Loaded PiggyBankOffer with active state is " + ToText(banner->IsActive()));
  }
}

Ref<BaseOfferBanner> OfferBannerManager::GetOfferBanner(OfferBannerList name) const {
  for (const auto& [known, banner] : _offerBanners)
    if (known == name) return banner;
  return nullptr;
}

void OfferBannerManager::SetActiveBanner(OfferBannerList name, bool isActive) {
  if (const auto banner = GetOfferBanner(name)) banner->SetActive(isActive);
}

bool OfferBannerManager::IsBannerActive(OfferBannerList name) const {
  const auto banner = GetOfferBanner(name);
  // A banner that was never loaded counts as inactive.
  return banner && banner->IsActive();
}

bool OfferBannerManager::AnyActiveBanner() const {
  for (const auto& [name, banner] : _offerBanners)
    if (banner->IsActive()) return true;
  return false;
}

void OfferBannerManager::Exit() {
  for (const auto& [name, banner] : _offerBanners) banner->Exit();
}

}   // namespace OfferBanner
