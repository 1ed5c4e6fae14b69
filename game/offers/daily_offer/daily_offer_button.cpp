#include "game/offers/daily_offer/daily_offer_button.h"

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_button_extensions.h"
#include "game/app/home_buttons/home_button_hierarchy_organizer.h"
#include "game/app/state_manager.h"
#include "game/core/time_from_event_helper.h"
#include "game/home/state_home.h"
#include "game/offers/daily_offer/daily_offer_utilities.h"
#include "game/offers/daily_offer/state_daily_offer.h"
#include "game/offers/special_offer/special_offer_controller.h"

namespace NewFeature::DailyOffer {

DESCRIBE(DailyOfferButton, FIELDS(button, gButton, textTimer, lockIcon) OPERATIONS(OnClick))

using Constant = DailyOfferConstant;
using Reason = NewFeature::DailyOffer::DailyOfferAvailableReason;
using Utilities = DailyOfferUtilities;

void DailyOfferButton::OnCreate() {
  isWrongConfig = !button || !textTimer;
  if (isWrongConfig) Log::Error("The button of the daily offer is incomplete");
  Utilities::Init();
  DelegateButtonManager::SetDelegate("daily_offer", this);
}

void DailyOfferButton::SetActiveButton(bool isActive) {
  if (isWrongConfig) return;
  const bool isLocked = !isActive && Utilities::DailyOfferAvailableReason == Reason::NotEnoughLevel;
  ForceSetActiveButton(isActive || isLocked);   // first: what is switched off runs no routine
  if (isActive || isLocked) gButton->SetInteractableUntilInitialized(isActive);
  if (isLocked) textTimer->SetText(Format("LEVEL {0}", Constant::LevelToShow));
}

void DailyOfferButton::ForceSetActiveButton(bool isActive) {
  HomeButton::ForceSetActiveButton(isActive);
  Utilities::Log("LayoutElement.ignoreLayout = " + ToText(!isActive));
  lockIcon->SetActive(isActive && Utilities::DailyOfferAvailableReason == Reason::NotEnoughLevel);
}

bool DailyOfferButton::IsButtonInteractable() { return gButton && gButton->Interactable(); }

void DailyOfferButton::CheckAvailable() {
  if (!HomeButtonExtensions::CanCheckAvailable(this)) return;
  HomeButtonExtensions::UpdateCheckAvailableCount(this);
  SetActiveButton(Utilities::IsAvailable());
  HomeButtonHierarchyOrganizer::Instance().RegisterRightSideButton("daily_offer", this);
}

void DailyOfferButton::UpdateUI() {
  if (!IsButtonActive() || Utilities::DailyOfferAvailableReason == Reason::NotEnoughLevel) return;
  const TimeSpan left = Utilities::GetTimeSpanRemaining();
  if (left.TotalSeconds() > 0) {
    textTimer->SetText(CountdownText(left));
    if (!Utilities::DidBuyToday()) return;
  }
  SetActiveButton(false);
}

bool DailyOfferButton::CheckAutoShow(bool hasAnim) {
  if (!HomeButtonExtensions::CanCheckAutoShow(this)) return false;
  HomeButtonExtensions::UpdateCheckAutoShowCount(this);
  if (!Utilities::IsUnlocked() || !TimeFromEventHelper::MeetConditionToExecuteNextEvent(Constant::KeyUserDataAutoShowDailyOffer) || !IsButtonActive())
    return false;
  StateDailyOffer::ShouldShowWithoutAnim = !hasAnim;
  StateManager::I()->LoadPopup("DailyOffer");
  StateDailyOffer::ShouldShowWithoutAnim = false;
  return true;
}

void DailyOfferButton::OnPurchased() {
  CheckAvailable();
  HomeButtonHierarchyOrganizer::Instance().RegisterRightSideButton("daily_offer", this);
}

int DailyOfferButton::GetLevelRequired() {
  const Reason reason = Utilities::DailyOfferAvailableReason;
  if (reason != Reason::None && reason != Reason::NotEnoughLevel) return -1;
  return SpecialOfferController::DidBuySpecialBeginner() ? 1 : Constant::LevelToShow;
}

void DailyOfferButton::OnClick() {
  StateHome::ShouldCheckAutoShow = false;
  StateManager::I()->LoadPopup("DailyOffer");
}

}   // namespace NewFeature::DailyOffer
