/*
 * Decides from stored values which special offer applies, if any. Neither shows before a time-up
 * has been counted; after that, purchases and a stored refresh counter choose between them.
 */
#include "game/offers/special_offer/special_offer_controller.h"

#include "engine/device/store.h"
#include "game/ads/ads_manager.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/shop/state_shop.h"
#include "game/player/player_data_manager.h"

DESCRIBE(SpecialOfferController)

namespace {

constexpr float totoalWaitingHour = 48;
bool DidLose() { return PlayerDataManager::GetValue<int>(PlayerDataEnum::TimeUpCount) > 0; }

}   // namespace

bool SpecialOfferController::DidBuySpecialBeginner() { return Store::GetInt(StateShop::BEGINNER_KEY) == 1; }
bool SpecialOfferController::CanShowSpecialBeginner() { return !DidBuySpecialBeginner() && DidLose(); }
// One of the two still unbought is enough to keep the offer.
bool SpecialOfferController::CanShowSpecial() const { return !(DidBuySpecialBeginner() && AdsManager::I()->IsAdsRemoved()) && DidLose(); }

bool SpecialOfferController::ShouldShowRemoveAd() const {
  if (AdsManager::I()->IsAdsRemoved() || !DidLose()) return false;
  // While both can be sold, an odd counter picks no ads. The unset value does not count as odd,
  // since -1 % 2 is -1 in C++.
  return RefreshTime() % 2 == 1 || !CanShowSpecialBeginner();
}

int SpecialOfferController::RefreshTime() const { return Store::GetInt(refreshTime, -1); }

void SpecialOfferController::Init() {
  if (TimeFromEventHelper::MeetConditionToExecuteNextEvent(keyEvent, totoalWaitingHour)) ResetSpecialOffer();
}

void SpecialOfferController::ResetSpecialOffer() {
  TimeFromEventHelper::OnEventExecute(keyEvent);
  // The counter stands still while the starter pack is on offer.
  if (!CanShowSpecialBeginner()) Store::SetInt(refreshTime, RefreshTime() + 1);
  DelegateButtonManager::CheckAvailable("special_offer");
}
