/*
 * Runs the special offer popup, which sells either the starter pack or the removal of ads with
 * gifts. Entry asks the controller which one applies and sets parts and texts to match. Both
 * purchase handlers keep one order: stop selling, record the purchase, hide the loading panel,
 * refresh the offer and its home button, and then give the package, which also closes this popup
 * later.
 */
#include "game/offers/special_offer/state_special_offer.h"

#include "engine/device/store.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/state_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/shop/close_button_reveal.h"
#include "game/offers/shop/state_shop.h"
#include "game/offers/shop/state_shop_notify_purchase.h"
#include "game/offers/special_offer/special_offer_controller.h"
#include "game/store/iap_button.h"
#include "game/store/iap_manager.h"
#include "game/store/restore_panel.h"

DESCRIBE(StateSpecialOffer, FIELDS(PanelFullScreen, RemoveAdparts, MicsParts, buttonClose, ItemListStarterPack, ItemListSpecialOffer)
                                OPERATIONS(OnCloseClick, OnClicked, OnClickRemove, OnPurchaseFail, OnBoughtMics, OnBoughtRemoveAdSpecial))

using InAppPurchaseConfig::InAppPurchaseValueManager;
using VormelLibs::RestorePanel;

void StateSpecialOffer::OnEnter(bool) {
  // Reading the flag also clears it, so it counts for one opening. The argument is not used.
  const bool isAnim = !std::exchange(ShouldShowWithoutAnim.Get(), false);
  UpdateUI(isAnim);
  if (const auto shop = StateManager::I()->StateShop) shop->FetchAndUpdateQuantityText(false);
  AudioSystem::playEffect("Tropical Reward", 0.8f);
  GameState::OnEnter(isAnim);
}

void StateSpecialOffer::UpdateUI(bool isAnim) {
  RevealCloseButton(buttonClose);
  PanelFullScreen->SetActive(true);
  // Stamped at every opening, also when the player tapped the button.
  TimeFromEventHelper::OnEventExecute(AutoShowSpecialOffer);
  if (_canvasGroup) {
    // A fade left from the last exit would otherwise pull the popup back to invisible.
    tween::Of(_canvasGroup).Kill();
    _canvasGroup->SetAlpha(isAnim ? 0 : 1);
    if (isAnim) tween::Fade(_canvasGroup, 1, durationIn);
  }
  // Asked once, so that parts and texts cannot show different offers.
  const bool isNoAds = SpecialOfferController::I()->ShouldShowRemoveAd();
  for (const auto& part : RemoveAdparts) part->SetActive(isNoAds);
  for (const auto& part : MicsParts) part->SetActive(!isNoAds);
  if (isNoAds)   // both may show the same lines
    InAppPurchaseValueManager::SetTextValues("RemoveAdsOffer", ItemListSpecialOffer.BaseItems);
  else
    InAppPurchaseValueManager::SetTextValues("Beginner", ItemListStarterPack.BaseItems);
  if (const auto store = VormelLibs::IAPManager::I()) {
    store->UpdateListPriceText();
    store->UpdateLocalizePrice();
  }
}

void StateSpecialOffer::OnExit(bool isAnim) {
  if (_canvasGroup) tween::Fade(_canvasGroup, 0, durationOut);
  GameState::OnExit(isAnim);
}

void StateSpecialOffer::OnCloseClick() { Close(); }

// The loading panel stays until an outcome takes it away: the purchase handlers hide it at once, a
// failure hides it with a message.
void StateSpecialOffer::OnClicked() { RestorePanel::ShowLoading(); }
void StateSpecialOffer::OnPurchaseFail() { RestorePanel::Hide("PURCHASE FAILED"); }

// The popup leaves a moment after the thanks: nobody should buy the same again meanwhile.
void StateSpecialOffer::StopSelling(const std::vector<Ref<Node>>& parts) {
  // Hides just the parts that are buy buttons themselves; the rest stays in view behind the
  // thanks. UpdateUI switches the parts on again at the next opening.
  for (const auto& part : parts)
    if (part->TryGet<VormelLibs::IAPButton>()) part->SetActive(false);
}

void StateSpecialOffer::OnBoughtMics() {
  StopSelling(MicsParts);
  // Must be stored before the reset and the home buttons below, which read it to tell whether the
  // starter pack is still for sale.
  Store::SetInt(StateShop::BEGINNER_KEY, 1);
  RestorePanel::InstantHide();
  SpecialOfferController::I()->ResetSpecialOffer();
  DelegateButtonManager::OnPurchased("special_offer");
  DelegateButtonManager::OnPurchased("daily_offer");
  // The second part, if there is one, tells where the rewards come from; otherwise the popup's own
  // node does. Either way GivePackage looks upwards from it for the popup to close.
  StateShopNotifyPurchase::GivePackage("Beginner", "starter_pack", MicsParts.size() > 1 ? MicsParts[1] : GetNode());
}

void StateSpecialOffer::OnBoughtRemoveAdSpecial() {
  StopSelling(RemoveAdparts);
  // Comes before the reset for the same reason: the controller asks IsAdsRemoved. The starter
  // pack's key is left alone, so that offer can still show afterwards.
  AdsManager::I()->PurchaseRemoveAds();
  GameEventLog::TrackBuyRemoveAds("Home_special");
  RestorePanel::InstantHide();
  SpecialOfferController::I()->ResetSpecialOffer();
  DelegateButtonManager::OnPurchased("special_offer");
  StateShopNotifyPurchase::GivePackage("RemoveAdsOffer", "special_offer", RemoveAdparts.size() > 1 ? RemoveAdparts[1] : GetNode());
}
