/*
 * Runs a seasonal offer of a single pack, from opening to closing. OnOpening shows the decorations
 * and the reference price, and once the window has faded in the sale label starts to wobble. A
 * purchase ends in OnBoughtPack01, which gives the goods and lets CloseWith store the progress and
 * close the window.
 */
#include "game/offers/seasons/black_friday_offer.h"

#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/offers/event_offer/state_event_offer.h"
#include "game/store/iap_manager.h"
#include "game/store/restore_panel.h"

namespace Features::EventOfferBlackFriday2022 {

DESCRIBE(StateEventOffer, FIELDS(_TransformLabelSale, _soundObject, decors) OPERATIONS(OnBoughtPack01, OnBoughtPack02, OnBoughtPack03))

int StateEventOffer::EventOfferIndex() {
  Log::Info("EventOfferIndex");
  return Progress(-1);
}

// It may open before the store has told its prices.
void StateEventOffer::OnCreate() {
  SeasonalOffer::OnCreate();
  // OnOpening writes the price as well; this repeats it once the store is ready, for a window that
  // was opened earlier.
  VormelLibs::IAPManager::OnInitializeSuccess->Add(this, &StateEventOffer::UpdateDiscountText);
}

void StateEventOffer::OnOpening(bool isAnim) {
  SetActiveDecors(true);
  UpdateDiscountText();
  if (isAnim) DelayCloseButton();
  Log::Info("EventOfferIndex: " + ToText(EventOfferIndex()));
}

void StateEventOffer::SetActiveDecors(bool on) {
  for (const auto& part : decors) part->SetActive(on);
}

void StateEventOffer::PlayAnimationLabelSale() {
  // The wobble loops without end, so the old one is killed before its handle is overwritten.
  // Resetting the angle then keeps a half-finished swing from becoming the new rest position.
  StopAnimationLabelSale();
  _TransformLabelSale->SetLocalAngles({});
  Sequence wobble;
  // One round takes 3.5 s: a punch of 2 s and a rest of 1.5 s.
  wobble.Append(tween::PunchTurn(_TransformLabelSale, {0, 0, 10}, 2, 4, 0.7f)).Pause(1.5f);
  _sequenceLabelSale = wobble.Play().Loops(-1);
}

void StateEventOffer::OnBoughtPack(int index) {
  Log::Info("FirebaseRemoteConfigMgr.eventOffer:" + *FirebaseRemoteConfigMgr::eventOffer);
  StoreProgress(index);
}

void StateEventOffer::OnBoughtPack(const std::string& eventData) { ::EventOffer::StateEventOffer::OnBoughtPack(eventData); }

void StateEventOffer::OnBoughtPack01() {
  IncreaseUserItem(CoinPack, BoosterPack);
  CloseWith(1);
}

void StateEventOffer::CloseWith(int bought) {
  // Progress is stored before the delayed close begins, so the purchase counts even if the window
  // goes away sooner.
  OnBoughtPack(bought);
  VormelLibs::RestorePanel::InstantHide();
  StateManager::I()->EnableShield();
  ExitPopUp();
}

}   // namespace Features::EventOfferBlackFriday2022
