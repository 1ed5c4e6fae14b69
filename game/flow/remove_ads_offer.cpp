/*
 * Shows the offer while it applies, and hands over the goods once bought. OnClicked only puts up
 * the loading panel; the result comes back through RemoveAdsSale to the static OnBought, which
 * looks for the offer again.
 */
#include "game/flow/remove_ads_offer.h"

#include "engine/device/screen.h"
#include "engine/scene/scene.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/effects/coin_part.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/offers/shop/state_shop.h"
#include "game/store/base_item.h"
#include "game/store/iap_manager.h"
#include "game/store/package_values.h"
#include "game/store/restore_panel.h"

DESCRIBE(RemoveAdsOffer, FIELDS(CoinPart, transformNoAd, itemList) OPERATIONS(OnClicked) INTERFACE)
DESCRIBE(RemoveAdsSale, OPERATIONS(OnBought))

constexpr const char* kPackage = "RemoveAdsOffer";

void RemoveAdsOffer::UpdateUI() {
  const bool isOffered =
      FirebaseRemoteConfigMgr::optionNoAds == 1 && !AdsManager::I()->IsAdsRemoved() && AdsLimiter::CanShowInter(AdsLimitType::Level);
  SetActive(isOffered);
  CoinPart->SetActive(isOffered);
  if (!isOffered) return;
  InAppPurchaseConfig::InAppPurchaseValueManager::SetTextValues(kPackage, itemList);
  CoinPart->UpdateCoinText();
  // Without a store the prices are left as they are.
  if (const auto store = VormelLibs::IAPManager::I()) {
    store->UpdateListPriceText();
    store->UpdateLocalizePrice();
  }
}

void RemoveAdsOffer::OnClicked() { VormelLibs::RestorePanel::ShowLoading(); }

void RemoveAdsOffer::OnBought(const std::string& location) {
  // Comes first, because the visibility at the end is read from IsAdsRemoved.
  AdsManager::I()->PurchaseRemoveAds();
  GameEventLog::TrackBuyRemoveAds(location);
  VormelLibs::RestorePanel::InstantHide();
  // The screen may have changed since the click. Without an offer the goods fly from the middle of
  // the screen: 1080 by 1920 gives 540, 960.
  const Ref<RemoveAdsOffer> offer = Scene::FindFirst<RemoveAdsOffer>();
  const Vec3 middle(static_cast<float>(Screen::Width()) / 2, static_cast<float>(Screen::Height()) / 2, 0);
  StateShop::PlayAnimationBuy(kPackage, offer ? offer->transformNoAd->Position() : middle);
  if (!offer) return;
  offer->CoinPart->UpdateCoinText();
  offer->SetActive(!AdsManager::I()->IsAdsRemoved());
}
