/*
 * Shows the home button of the running season and opens its popup. The season is looked up afresh
 * from the remote text each time, and the questions about it go to the popup's template, so no
 * popup has to be open. UpdateUI refreshes the countdown and takes the button away once nothing is
 * for sale.
 */
#include "game/offers/seasons/seasonal_offer_button.h"

#include "engine/ui/graphics/icon.h"
#include "engine/ui/graphics/text.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/event_offer/button_event_offer.h"
#include "game/offers/seasons/seasonal_offer.h"

DESCRIBE(SeasonalOfferButton, FIELDS(icon, textTimer) OPERATIONS(OnClicked))

static Ref<SeasonalOffer> Season() { return SeasonalOffer::Of(FirebaseRemoteConfigMgr::eventOffer); }
static bool IsForSale() {
  const auto season = Season();
  return season && season->HasPackLeft() && EventOffer::EventOfferUtilities::MeetLevelRequirement();
}

// The day key is the one that SeasonalOffer::OnEnter records at each opening, so button and popup
// share it.
SeasonalOfferButton::SeasonalOfferButton() : HomeButton({.id = "seasonal_offer", .side = Side::Right, .dayKey = SeasonalOffer::AutoShowEventOffer}) {}

void SeasonalOfferButton::OnCreate() {
  HomeButton::OnCreate();
  SetActive(false);   // until a season runs
}

int SeasonalOfferButton::GetLevelRequired() { return EventOffer::EventOfferUtilities::LEVEL_TO_SHOW; }
std::string SeasonalOfferButton::GetText() { return textTimer->GetText(); }

bool SeasonalOfferButton::IsAvailable() { return IsForSale(); }
void SeasonalOfferButton::SetActiveButton(bool isActive) {
  ForceSetActiveButton(isActive);
  if (!isActive) return;
  // Expects a season to exist whenever isActive is true, as IsAvailable makes sure.
  icon->SetModel(Season()->Icon());
  UpdateUI();
}

void SeasonalOfferButton::UpdateUI() {
  if (!IsButtonActive()) return;
  textTimer->SetText(EventOffer::ButtonEventOfferComponent::GetTimeFormat(SeasonalOffer::EndDate() - TimeFromEventHelper::Now()));
  // This calls back into SetActiveButton, but with false, which returns before it gets to UpdateUI
  // again.
  if (!IsForSale()) SetActiveButton(false);
}

bool SeasonalOfferButton::IsDue() { return HomeButton::IsDue() && IsForSale(); }
void SeasonalOfferButton::OpenByItself(bool hasAnim) {
  // OnEnter reads this flag and resets it, so it must be set before the popup loads.
  SeasonalOffer::ShouldShowWithoutAnim = !hasAnim;
  Open();
}

void SeasonalOfferButton::OnOpenDeepLink() {
  // A link can come when the offer is over or sold out; then nothing opens.
  if (IsForSale()) Open();
}

void SeasonalOfferButton::OnClicked() {
  HomeVisit::ShouldCheckAutoShow = false;
  Open();
}

void SeasonalOfferButton::Open() {
  if (const auto season = Season()) StateManager::I()->LoadPopup(season->GetNode()->Name());
}
