/*
 * Draws once a day how long the daily offer runs, keeps that in Store and answers whether the
 * offer can be had now. Init has to run first, since it records the start of the window and loads
 * its length into OfferDuration. The window opens at the first Init of the day, not at a fixed
 * hour. IsAvailable leaves its verdict in DailyOfferAvailableReason, from which the home button
 * takes its look.
 */
#include "game/offers/daily_offer/daily_offer_utilities.h"

#include "engine/base/random.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/special_offer/special_offer_controller.h"
#include "game/player/game_data.h"

namespace NewFeature::DailyOffer {

using Constant = DailyOfferConstant;
using Reason = NewFeature::DailyOffer::DailyOfferAvailableReason;

void DailyOfferUtilities::Init() {
  if (IsFirstTimeInDay()) {
    // Yesterday's purchase is forgotten here, or the new day's offer would count as bought.
    ResetBuyToday();
    SetFistTimeInDay();
    if (GameRandom().Unit() <= 0.2f) {   // on one day in five there is none
      SetAvailableTime(0);
      // The popup's own showing is marked as done for today, as there is nothing to show. The
      // stored 0 makes IsAvailable answer OfferDurationWrongValue.
      TimeFromEventHelper::OnEventExecute(Constant::KeyUserDataAutoShowDailyOffer);
    } else {
      SetAvailableTime(GameRandom().Range(30, 180));
    }
  }
  // Outside the branch, because a later start on the same day draws nothing and has to read the
  // stored length back.
  Constant::OfferDuration = GetAvailableTime();
}

bool DailyOfferUtilities::IsUnlocked() {
  // With LevelToShow at 20, a GetCurrentLevel() of 19 is enough: 19 + 1 >= 20.
  return GameData::GetCurrentLevel() + 1 >= Constant::LevelToShow || SpecialOfferController::DidBuySpecialBeginner();
}

bool DailyOfferUtilities::IsAvailable() {
  // The first test that fails gives the reason. The level has to stay last: the home button shows
  // a lock for NotEnoughLevel and would otherwise do so for an offer that is already bought or
  // over.
  DailyOfferAvailableReason = !FirebaseRemoteConfigMgr::DailyOffer ? Reason::ConfigDisabled
                              : DidBuyToday()                      ? Reason::Bought
                              : Constant::OfferDuration < 1        ? Reason::OfferDurationWrongValue
                              : GetTimeRemaining() <= 0            ? Reason::TimeUp
                              : !IsUnlocked()                      ? Reason::NotEnoughLevel
                                                                   : Reason::None;
  return DailyOfferAvailableReason == Reason::None;
}

bool DailyOfferUtilities::IsFirstTimeInDay() { return TimeFromEventHelper::MeetConditionToExecuteNextEvent(Constant::KeyUserDataLastTimeSetOffer); }
void DailyOfferUtilities::SetFistTimeInDay() { TimeFromEventHelper::OnEventExecute(Constant::KeyUserDataLastTimeSetOffer); }

TimeSpan DailyOfferUtilities::GetTimeSpanRemaining() {
  const DateTime start = TimeFromEventHelper::GetDateTimeExecuteEvent(Constant::KeyUserDataLastTimeSetOffer);
  // A start at 10:00 with 90 minutes leaves 60 at 10:30 and -15 at 11:45, so callers must expect
  // negative spans. Without a recorded start the span is zero, which IsAvailable takes for time
  // up.
  return start == DateTime::kMin ? TimeSpan() : start.AddMinutes(*Constant::OfferDuration) - TimeFromEventHelper::Now();
}

void DailyOfferUtilities::SetBuyToday() { Store::SetInt(Constant::KeyUserDataDailyOfferBuyIAP, 1); }
void DailyOfferUtilities::ResetBuyToday() { Store::SetInt(Constant::KeyUserDataDailyOfferBuyIAP, 0); }
bool DailyOfferUtilities::DidBuyToday() { return Store::GetInt(Constant::KeyUserDataDailyOfferBuyIAP) == 1; }
// 180 minutes hold until a first draw has been stored.
int DailyOfferUtilities::GetAvailableTime() { return Store::GetInt(Constant::KeyUserDataAvailableTime, 180); }
void DailyOfferUtilities::SetAvailableTime(int value) { Store::SetInt(Constant::KeyUserDataAvailableTime, value); }
void DailyOfferUtilities::Log(const std::string& message) { ExtensionMethods::LogCustom(message, "Daily Offer", "pink"); }

}   // namespace NewFeature::DailyOffer
