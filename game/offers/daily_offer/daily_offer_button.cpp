/*
 * Shows the daily offer on the home screen as running with a timer, as locked, or not at all. The
 * choice rests on DailyOfferAvailableReason, which Utilities::IsAvailable writes, so that has to
 * be asked before the methods here that read the reason. UpdateUI counts down and takes the button
 * away when the time is up or the package is bought.
 */
#include "game/offers/daily_offer/daily_offer_button.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/app/buttons/g_button.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/daily_offer/daily_offer_utilities.h"
#include "game/offers/daily_offer/state_daily_offer.h"
#include "game/offers/special_offer/special_offer_controller.h"

namespace NewFeature::DailyOffer {

DESCRIBE(DailyOfferButton, FIELDS(button, gButton, textTimer, lockIcon))

using Constant = DailyOfferConstant;
using Reason = NewFeature::DailyOffer::DailyOfferAvailableReason;
using Utilities = DailyOfferUtilities;

DailyOfferButton::DailyOfferButton()
    : HomeButton({.id = "daily_offer", .side = Side::Right, .popup = "DailyOffer", .dayKey = Constant::KeyUserDataAutoShowDailyOffer}) {}

void DailyOfferButton::OnCreate() {
  isWrongConfig = !button || !textTimer;
  if (isWrongConfig) Log::Error("The button of the daily offer is incomplete");
  // Today's window is settled before the base sets up, because IsAvailable reads OfferDuration,
  // which holds its initial value until then.
  Utilities::Init();
  HomeButton::OnCreate();
}

void DailyOfferButton::SetActiveButton(bool isActive) {
  if (isWrongConfig) return;
  // IsAvailable tests the level last, so this reason means that an offer is running and just the
  // level is missing. Such a button stays visible with a lock; one that is bought or out of time
  // disappears.
  const bool isLocked = !isActive && Utilities::DailyOfferAvailableReason == Reason::NotEnoughLevel;
  ForceSetActiveButton(isActive || isLocked);   // first: what is switched off runs no routine
  if (isActive || isLocked) ShowLock(isLocked, gButton, lockIcon, textTimer);
}

void DailyOfferButton::ForceSetActiveButton(bool isActive) {
  HomeButton::ForceSetActiveButton(isActive);
  Utilities::Log("LayoutElement.ignoreLayout = " + ToText(!isActive));
  lockIcon->SetActive(isActive && Utilities::DailyOfferAvailableReason == Reason::NotEnoughLevel);
}

bool DailyOfferButton::IsButtonInteractable() { return gButton && gButton->Interactable(); }

bool DailyOfferButton::IsAvailable() { return Utilities::IsAvailable(); }

void DailyOfferButton::UpdateUI() {
  // A locked button shows no countdown, so there is nothing to refresh. The return also means that
  // the call at the end hides the button instead of locking it.
  if (!IsButtonActive() || Utilities::DailyOfferAvailableReason == Reason::NotEnoughLevel) return;
  const TimeSpan left = Utilities::GetTimeSpanRemaining();
  if (left.TotalSeconds() > 0) {
    textTimer->SetText(CountdownText(left));
    // With time left and nothing bought the button stays. A purchase falls through and hides it
    // like a window that has run out.
    if (!Utilities::DidBuyToday()) return;
  }
  SetActiveButton(false);
}

bool DailyOfferButton::IsDue() { return HomeButton::IsDue() && Utilities::IsUnlocked(); }
void DailyOfferButton::OpenByItself(bool hasAnim) {
  // Set just for this call and cleared after it, so that an opening that never reached the popup
  // cannot take the fade from a later one.
  StateDailyOffer::ShouldShowWithoutAnim = !hasAnim;
  HomeButton::OpenByItself(hasAnim);
  StateDailyOffer::ShouldShowWithoutAnim = false;
}

void DailyOfferButton::OnPurchased() {
  // The starter pack can lift the level lock, so availability is judged anew before the button is
  // placed.
  CheckAvailable();
  TakeItsPlace();
}

int DailyOfferButton::GetLevelRequired() {
  const Reason reason = Utilities::DailyOfferAvailableReason;
  // -1 stands for reasons that no level would cure, such as a bought package or a window that is
  // over.
  if (reason != Reason::None && reason != Reason::NotEnoughLevel) return -1;
  return SpecialOfferController::DidBuySpecialBeginner() ? 1 : Constant::LevelToShow;
}

}   // namespace NewFeature::DailyOffer
