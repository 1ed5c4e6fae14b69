#include "game/flow/remove_ads_offer.h"

#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/game_event_log.h"
#include "game/app/effects/coin_part.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/offers/shop/state_shop.h"
#include "game/store/iap_manager.h"
#include "game/store/restore_panel.h"

DESCRIBE(RemoveAdsOffer, FIELDS(CoinPart, transformNoAd) INTERFACE)

void RemoveAdsOffer::UpdateUI() {
  const bool isOffered =
      FirebaseRemoteConfigMgr::optionNoAds == 1 && !AdsManager::I()->IsAdsRemoved() && AdsLimiter::CanShowInter(AdsLimitType::Level);
  SetActive(isOffered);
  CoinPart->SetActive(isOffered);
  if (!isOffered) return;
  CoinPart->UpdateCoinText();
  if (const auto store = VormelLibs::IAPManager::I()) {
    store->UpdateListPriceText();
    store->UpdateLocalizePrice();
  }
}

void RemoveAdsOffer::OnBought(const std::string& location) {
  AdsManager::I()->PurchaseRemoveAds();
  GameEventLog::TrackBuyRemoveAds(location);
  VormelLibs::RestorePanel::InstantHide();
  StateShop::PlayAnimationBuy("RemoveAdsOffer", transformNoAd->Position());
  CoinPart->UpdateCoinText();
  SetActive(!AdsManager::I()->IsAdsRemoved());
}
