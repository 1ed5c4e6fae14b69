/*
 * Keeps the dates of the endless offer's season, tells what is left of it and closes the offer
 * when it ends. Time comes from EndlessOfferManager::GetGameTime, which the game has to set first.
 * The countdown on the home button asks every second and, once the time is negative, calls
 * CheckResetEventAtEndTime, which deletes the saved data and starts the offer again.
 */
#include "game/offers/endless_offer/date_time_manager.h"

#include "engine/ui/graphics/text.h"
#include "game/events/schedule/event_season.h"
#include "game/offers/endless_offer/endless_offer_data.h"
#include "game/offers/endless_offer/endless_offer_manager.h"

DESCRIBE(EndlessOfferPlugin::DateTimeManager)
DESCRIBE(EndlessOfferHomeTimeCount, FIELDS(timeCountTMP, textTitle, _isActiveAtEndTime))

namespace EndlessOfferPlugin {

std::optional<DateTime> DateTimeManager::GameTime() {
  if (*EndlessOfferManager::GetGameTime) return EndlessOfferManager::GetGameTime.Get()();
  Log::Error("Null Time. Need input game time(DateTime) into Func EndlessOffer.GetGameTime");
  return {};
}

void DateTimeManager::Init(std::optional<DateTime> start, std::optional<DateTime> end, int season, const std::string& key) {
  _startDateTime = start.value_or(_startDateTime);
  _endDateTime = end.value_or(_endDateTime);
  CheckResetSavedDataAfterEndEvent(season, key);
  const DateTime now = GameTime().value_or(DateTime::kMin);
  // Both dates have to come with this call: one kept from before still serves the countdown but
  // does not put the offer in season. The two bounds count as inside.
  IsInDuration = start && end && _startDateTime <= now && now <= _endDateTime;
}

void DateTimeManager::CheckResetSavedDataAfterEndEvent(int season, const std::string& key) {
  // SeenSeason compares the season and key with those it has stored, and DeleteSavedData is handed
  // over to run when they differ.
  KVTGameEvent::SeenSeason(ConstHandler::kSeason, ConstHandler::kKey).BeginAnewIfChanged(season, key, &DataManager::DeleteSavedData);
}

TimeSpan DateTimeManager::GetEventRemainingTimeSpan() const {
  // Without an end date or a clock the answer is exactly zero. The home countdown reacts to less
  // than zero, so an unknown time does not end the season.
  const auto now = _endDateTime == DateTime::kMin ? std::nullopt : GameTime();
  return now ? _endDateTime - *now : TimeSpan();
}

std::string DateTimeManager::GetEventRemainingTimeString() const {
  const TimeSpan left = GetEventRemainingTimeSpan();
  // One day is still told in hours: 1 day 03:04:05 gives 24 + 3 = 27 and reads "27:04:05", while 2
  // days and 5 hours read "2 DAYS".
  if (left.Days() > 1) return Format("{0} DAYS", left.Days());
  return Format("{0:00}:{1:00}:{2:00}", left.Hours() + 24 * left.Days(), left.Minutes(), left.Seconds());
}

std::string DateTimeManager::ConvertMinToHourMin(int minutes) { return KVTGameEvent::MinutesText(minutes); }

// The touches wait for the closing, so that nobody buys from a season that is over.
void DateTimeManager::CheckResetEventAtEndTime() {
  // The countdown calls again each second while the time is negative, and the flag keeps a second
  // closing from starting during the wait.
  if (isEnding) return;
  isEnding = true;
  EndlessOfferManager::I()->SetBlockTouch(true);
  StartRoutine([this]() -> Routine {
    co_await Seconds(1);
    isEnding = false;
    // Deleted before ReInitAfterEndTime, so that the new start finds nothing of the old season.
    DataManager::DeleteSavedData();
    EndlessOfferManager::I()->OnExitBtnClick(false);
    EndlessOfferManager::I()->ReInitAfterEndTime();
  });
}

}   // namespace EndlessOfferPlugin

Routine EndlessOfferHomeTimeCount::SetEventCountdownTime() {
  const auto clock = EndlessOfferPlugin::DateTimeManager::I();
  while (true) {
    timeCountTMP->SetText(clock->GetEventRemainingTimeString());
    if (clock->GetEventRemainingTimeSpan() < TimeSpan()) {
      // Replaces the negative time that was written just above.
      timeCountTMP->SetText("00:00:00");
      clock->CheckResetEventAtEndTime();
      timeCountTMP->SetActive(_isActiveAtEndTime);
    }
    co_await Seconds(1);
  }
}
