#include "game/offers/seasons/seasonal_offer_button.h"

#include "engine/ui/icon.h"
#include "engine/ui/text.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_button_extensions.h"
#include "game/app/home_buttons/home_button_hierarchy_organizer.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/time_from_event_helper.h"
#include "game/home/state_home.h"
#include "game/offers/event_offer/button_event_offer.h"
#include "game/offers/seasons/seasonal_offer.h"

DESCRIBE(SeasonalOfferButton, FIELDS(icon, textTimer) OPERATIONS(OnClicked))

static Ref<SeasonalOffer> Season() { return SeasonalOffer::Of(FirebaseRemoteConfigMgr::eventOffer); }
static bool IsForSale() {
  const auto season = Season();
  return season && season->HasPackLeft() && EventOffer::EventOfferUtilities::MeetLevelRequirement();
}

void SeasonalOfferButton::OnCreate() {
  DelegateButtonManager::SetDelegate("seasonal_offer", this);
  SetActive(false);   // until a season runs
}

int SeasonalOfferButton::GetLevelRequired() { return EventOffer::EventOfferUtilities::LEVEL_TO_SHOW; }
std::string SeasonalOfferButton::GetText() { return textTimer->GetText(); }

void SeasonalOfferButton::CheckAvailable() {
  if (!HomeButtonExtensions::CanCheckAvailable(this)) return;
  HomeButtonExtensions::UpdateCheckAvailableCount(this);
  const bool isForSale = IsForSale();
  if (isForSale) icon->SetModel(Season()->Icon());
  SetActiveButton(isForSale);
  UpdateUI();
  HomeButtonHierarchyOrganizer::Instance().RegisterRightSideButton("seasonal_offer", this);
}

void SeasonalOfferButton::UpdateUI() {
  if (!IsButtonActive()) return;
  textTimer->SetText(EventOffer::ButtonEventOfferComponent::GetTimeFormat(SeasonalOffer::EndDate() - TimeFromEventHelper::Now()));
  if (!IsForSale()) SetActiveButton(false);
}

bool SeasonalOfferButton::CheckAutoShow(bool hasAnim) {
  if (!HomeButtonExtensions::CanCheckAutoShow(this)) return false;
  HomeButtonExtensions::UpdateCheckAutoShowCount(this);
  if (!IsButtonActive() || !IsForSale() || !TimeFromEventHelper::MeetConditionToExecuteNextEvent(SeasonalOffer::AutoShowEventOffer)) return false;
  SeasonalOffer::ShouldShowWithoutAnim = !hasAnim;
  Open();
  return true;
}

void SeasonalOfferButton::OnOpenDeepLink() {
  if (IsForSale()) Open();
}

void SeasonalOfferButton::OnClicked() {
  StateHome::ShouldCheckAutoShow = false;
  Open();
}

void SeasonalOfferButton::Open() {
  if (const auto season = Season()) StateManager::I()->LoadPopup(season->GetNode()->Name());
}
