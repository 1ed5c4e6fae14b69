/*
 * Adds elixirs to the player's record, for a watched film or a purchase, and then shows them on
 * the cauldron. A purchase comes in through ElixirSale, which checks that the elixirs can still be
 * used, goes through the open popup if there is one, and saves at the end. The film's single
 * elixir takes its own shorter way past the popup's counters.
 */
#include "game/events/magic_cauldron/popups/magic_cauldron_elixirs_purchase.h"

#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/home_buttons/reward_animation_parameter.h"
#include "game/app/state_manager.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/magic_cauldron/puzzle/popup_event_magic_cauldron.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(MagicCauldronElixirsPurchase, OPERATIONS(OnClickCloseButton, OnClickFreeReward, OnBought10Elixirs, OnBought50Elixirs))
DESCRIBE(ElixirSale, OPERATIONS(OnBought))

void MagicCauldronElixirsPurchase::OnShow() {
  CauldronPopup::OnShow();
  cachedElixirs = 0;
  GameEventLog::TrackMCElixirsPurchaseShow();
}

void MagicCauldronElixirsPurchase::OnClickCloseButton() { Close(); }

void MagicCauldronElixirsPurchase::IncreaseElixirs(int elixirs) {
  MagicCauldronGameEvent::Instance()->AddCurrencyData(elixirs);
  // Overwritten, not summed: after packs of 10 and 50 it holds 50, the amount of the latest one.
  cachedElixirs = elixirs;
}

void MagicCauldronElixirsPurchase::OnBought(int elixirs) {
  IncreaseElixirs(elixirs);
  // The amount is copied into the callback because this popup closes right below, and its next
  // OnShow sets cachedElixirs back to 0.
  StateManager::I()->LoadPopup("StateShopNotifyPurchase", RewardAnimationParameter{.Purchased = true, .Callback = [elixirs = cachedElixirs] {
                                                                                     MagicCauldronGameEvent::Instance()->UpdateElixirsCount(elixirs);
                                                                                   }});
  OnClickCloseButton();
}

void MagicCauldronElixirsPurchase::OnClickFreeReward() {
  AdsManager::I()->ShowRewardVideo(
      [self = Ref<MagicCauldronElixirsPurchase>(this)](bool isEarned) {
        // A film that earned nothing changes nothing, and the popup stays open for another try.
        if (!isEarned) return;
        const auto cauldron = MagicCauldronGameEvent::Instance();
        cauldron->AddCurrencyData(1);   // also when the popup was closed over the film
        cauldron->UpdateElixirsCount(1);
        if (self && self->IsPresenting()) self->OnClickCloseButton();
      },
      "get_free_elixirs");
}

void ElixirSale::OnBought(int elixirs) {
  const auto popup = Scene::FindFirst<MagicCauldronElixirsPurchase>();
  const auto cauldron = MagicCauldronGameEvent::Instance();
  const bool isLastChance = cauldron->PopupMain() && cauldron->PopupMain()->IsPresenting();   // the board sells them also after its season
  // Checked before anything is added, so a refused grant leaves the record untouched.
  if (cauldron->Data()->ClaimGrandReward || (!cauldron->HasEvent() && !isLastChance))
    throw std::logic_error("There is no season that the elixirs could be used in");   // they stay claimable
  // With the popup open the buyer gets the purchase notice and the popup closes; otherwise the
  // elixirs are added quietly and only the counter is refreshed.
  if (popup && popup->IsPresenting()) {
    popup->OnBought(elixirs);
  } else {
    cauldron->AddCurrencyData(elixirs);
    cauldron->RefreshMainCurrencyUI();
  }
  cauldron->SaveNow();   // before the shop hears that they were given
}

}   // namespace KVTGameEvent::MagicCauldron
