/*
 * Holds the season's dates and acts when they change or run out. Init takes them over and has
 * SpaceMissionManager begin a season that is new. SpaceMissionHomeTimeCount shows the remaining
 * time every second while enabled and, once it is negative, has DateTimeManager end the season and
 * set the race up again.
 */
#include "game/meta/space_mission/season/date_time_manager.h"

#include "engine/time/time.h"
#include "engine/ui/graphics/text.h"
#include "game/events/schedule/event_season.h"
#include "game/meta/space_mission/season/data_manager.h"
#include "game/meta/space_mission/space_mission_manager.h"

DESCRIBE(DateTimeManager)
DESCRIBE(SpaceMissionHomeTimeCount, FIELDS(timeCountTMP, _isActiveAtEndTime))

static const KVTGameEvent::SeenSeason kSeen(ConstHandler::CurrentSeason, ConstHandler::CurrentEventKey);

void DateTimeManager::Init(std::optional<DateTime> start, std::optional<DateTime> end, int currentSeason, const std::string& eventKey) {
  // A missing date leaves the earlier one in place, yet makes IsInDuration false below.
  _startDateTime = start.value_or(_startDateTime);
  _endDateTime = end.value_or(_endDateTime);
  // The action refers to Init's own parameters, so it must run before Init returns.
  kSeen.BeginAnewIfChanged(currentSeason, eventKey, Action<>([&] { SpaceMissionManager::I()->BeginSeason(currentSeason, eventKey); }));
  const DateTime now = Time::Now();
  IsInDuration = start && end && *start <= now && now <= *end;
}

TimeSpan DateTimeManager::GetEventRemainingTimeSpan() const { return _endDateTime == DateTime::kMin ? TimeSpan() : _endDateTime - Time::Now(); }

std::string DateTimeManager::GetEventRemainingTimeString() const { return KVTGameEvent::SeasonTimeText(GetEventRemainingTimeSpan()); }

double DateTimeManager::GetTotalMinuteOfEventTime() const { return (_endDateTime - _startDateTime).TotalMinutes(); }

void DateTimeManager::CheckResetEventAtEndTime() { StartRoutine(ResetAtEndTime()); }

Routine DateTimeManager::ResetAtEndTime() {
  const TimeSpan left = GetEventRemainingTimeSpan();
  co_await Seconds(1);
  // `left` was measured before the wait: with half a second left the season is over by now, while
  // a full second or more cancels the reset.
  if (left >= TimeSpan::FromSeconds(1)) co_return;
  const auto manager = SpaceMissionManager::I();
  manager->EndSeason();
  manager->OnExitBtnClick();
  manager->ResetAllParametersOrSaving();   // closing may have counted the stage as lost
  manager->ReInitAfterEndTime();
}

std::string DateTimeManager::ConvertMinToHourMin(int min) { return KVTGameEvent::MinutesText(min); }

void SpaceMissionHomeTimeCount::OnEnable() { StartRoutine(Count()); }   // it ends with being hidden

Routine SpaceMissionHomeTimeCount::Count() {
  while (true) {
    const auto clock = DateTimeManager::I();
    timeCountTMP->SetText(clock->GetEventRemainingTimeString());
    // An unknown end gives zero, which isn't below zero, so it starts no reset here.
    if (clock->GetEventRemainingTimeSpan() < TimeSpan()) {
      clock->CheckResetEventAtEndTime();
      // The reset runs as a routine of DateTimeManager, so hiding this node doesn't stop it.
      SetActive(_isActiveAtEndTime);
    }
    co_await Seconds(1);
  }
}
