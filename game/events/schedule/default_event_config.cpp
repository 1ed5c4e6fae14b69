/*
 * Answers from a config record whether an event runs at a given time, which season it is in, and
 * when a season starts and ends. A season and its pause make one period, and the distance from the
 * event's start is divided by it: the quotient gives the season, the remainder tells season from
 * pause. Hours and days are counted in ticks, months by the calendar; whether SeasonTimeSpan has a
 * value selects the way, and Period and the distance must use the same one.
 */
#include "game/events/schedule/default_event_config.h"

#include "engine/base/log.h"
#include "engine/time/time.h"

namespace KVTGameEvent {

DESCRIBE(EventLoopConfig, FIELDS(type, value, delay))
DESCRIBE(DefaultEventConfig, FIELDS(SUPPORTED_FORMATS, enable, startDate, endDate, loop))

// ---------------------------------------------------------------- whether it can be used

bool EventLoopConfig::IsValid() const {
  const auto fault = [](const char* text) {
    Log::Error(text);
    return false;
  };
  if (type != EventLoopType::NONE && type != EventLoopType::HOUR && type != EventLoopType::DAY && type != EventLoopType::MONTH)
    return fault("EventLoopConfig: type not found.");
  if (type == EventLoopType::NONE) return true;
  if (value < 0) return fault("EventLoopConfig: value negative.");
  if (delay < 0) return fault("EventLoopConfig: delay negative.");
  return true;
}

std::optional<TimeSpan> EventLoopConfig::Span(int count) const {
  constexpr int64_t kCalendar = 10'000 * 366 * TimeSpan::kPerDay;   // more than there is of it, so that sums stay in range
  const int64_t unit = type == EventLoopType::HOUR ? TimeSpan::kPerHour : type == EventLoopType::DAY ? TimeSpan::kPerDay : 0;
  if (!unit) return {};
  // The count is capped before it is multiplied, so the product itself can't overflow either.
  return TimeSpan{std::min<int64_t>(count, kCalendar / unit) * unit};
}

// With "hh", an hour from 00 to 12: whoever means the afternoon finds out here and not on the day.
static bool IsExactly(const List<std::string>& formats, const std::string& text) {
  for (const std::string& format : formats) {
    // Read as a 24-hour time, so that 15:00:00 parses and can then be turned down for its hour,
    // while 12:30:00 passes as half past noon.
    const auto date = DateTime::Parse(text, ReplaceAll(format, "hh", "HH"));
    if (date && (!Contains(format, "hh") || date->Hour() <= 12)) return true;
  }
  return false;
}

bool DefaultEventConfig::IsValid() const {
  const auto fault = [&](const char* text) {
    Log::Warning("EventConfig " + _key + text);
    return false;
  };
  if (startDate.empty()) return fault(": startDate is required.");
  if (!IsExactly(SUPPORTED_FORMATS, startDate)) return fault(": startDate is invalid.");
  if (!loop) return fault(": loop is required.");
  if (!IsLoopForever() && endDate.empty()) return fault(": endDate is required.");
  if (!endDate.empty() && !IsExactly(SUPPORTED_FORMATS, endDate)) return fault(": endDate is invalid.");
  // The loop has logged its own fault by then; this second message adds the key of the event it
  // belongs to.
  return loop->IsValid() || fault(": EventLoopConfig is not valid.");
}

// ---------------------------------------------------------------- the event

static DateTime OrNow(const DefaultEventConfig::Date& date) { return date ? *date : Time::Now(); }

// A start that can't be read becomes the earliest date, whereas such an end becomes none.
DateTime DefaultEventConfig::StartDate() const { return DateTime::ParseAny(startDate).value_or(DateTime::kMin); }
DefaultEventConfig::Date DefaultEventConfig::EndDate() const { return endDate.empty() ? Date() : DateTime::ParseAny(endDate); }

bool DefaultEventConfig::IsInEvent(Date date) const {
  const DateTime at = OrNow(date);
  return at >= StartDate() && (IsLoopForever() || at < EndDate());   // without an end, never
}
bool DefaultEventConfig::IsPreEvent(Date date) const { return OrNow(date) < StartDate(); }
bool DefaultEventConfig::IsEndEvent(Date date) const {
  const Date end = EndDate();
  return !IsLoopForever() && end && OrNow(date) >= *end;
}

// ---------------------------------------------------------------- its seasons

int DefaultEventConfig::MonthsUntil(DateTime date) const {
  const DateTime start = StartDate();
  return std::abs(12 * (date.Year() - start.Year()) + date.Month() - start.Month());
}

static int64_t Period(const EventLoopConfig& loop) {   // in months, else in ticks
  if (const auto season = loop.SeasonTimeSpan()) return (*season + *loop.DelayTimeSpan()).ticks;
  return int64_t(loop.value) + loop.delay;
}

bool DefaultEventConfig::IsInSeason(Date date) const {
  const DateTime at = OrNow(date);
  if (!IsInEvent(at)) return false;
  if (!IsLoop()) return true;
  const int64_t period = Period(*loop);
  // A value and a delay of 0 pass IsValid, and the remainder below would then divide by zero.
  if (period <= 0) return false;
  const auto season = loop->SeasonTimeSpan();
  // With seasons of 3 days and pauses of 2, the period is 5. Day 7 after the start leaves 2, which
  // is below 3 and in season; day 8 leaves 3 and falls into the pause.
  return season ? (at - StartDate()).ticks % period < season->ticks : MonthsUntil(at) % period < loop->value;
}
bool DefaultEventConfig::IsInDelayTime(Date date) const {
  const DateTime at = OrNow(date);
  return IsInEvent(at) && !IsInSeason(at);
}

int DefaultEventConfig::GetSeason(Date date) const {
  const DateTime at = OrNow(date);
  if (!IsInEvent(at)) return -1;
  if (!IsLoop()) return 1;
  const int64_t period = Period(*loop);
  if (period <= 0) return 1;
  // With a period of 5 days, day 4 gives 0 + 1 = 1 and day 5 gives 1 + 1 = 2.
  return static_cast<int>((loop->SeasonTimeSpan() ? (at - StartDate()).ticks : MonthsUntil(at)) / period + 1);
}

// Midnight of the first of a month, counted from January of a year; none beyond the calendar.
static DefaultEventConfig::Date FirstOfMonth(int year, int64_t month) {
  const int64_t in = year + month / 12;
  return in <= DateTime::kMax.Year() ? DefaultEventConfig::Date(DateTime(static_cast<int>(in), static_cast<int>(month % 12) + 1, 1)) : std::nullopt;
}

DefaultEventConfig::Date DefaultEventConfig::GetSeasonStartDate(int season) const {
  const DateTime start = StartDate();
  if (season < 1 || (!IsLoop() && season > 1)) return {};
  if (!IsLoop()) return start;

  const int64_t period = Period(*loop), before = season - 1;
  Date date;
  if (!loop->SeasonTimeSpan()) {
    // For a start in November, with 2 months of season and 1 of pause, season 2 has the index 3 *
    // 1 + 11 - 1 = 13, February of the next year.
    date = FirstOfMonth(start.Year(), period * before + start.Month() - 1);
    if (date) date = std::max(*date, start);   // the first season may begin within its month
  } else if (period <= 0 || before <= (DateTime::kMax - start).ticks / period) {
    // The condition divides instead of multiplying, so a huge season number can't overflow; it
    // leaves the date empty. A period of 0 gives the start itself.
    date = start + TimeSpan{period * before};
  }
  const Date end = EndDate();
  // A season that would begin at or after the event's end doesn't exist.
  return date && end && *date >= *end ? Date() : date;
}

DefaultEventConfig::Date DefaultEventConfig::GetSeasonEndDate(int season) const {
  if (season < 1 || (!IsLoop() && season > 1)) return {};
  if (!IsLoop()) return EndDate();

  const Date start = GetSeasonStartDate(season);
  if (!start) return {};
  Date date;
  if (const auto length = loop->SeasonTimeSpan()) {
    // This end is the first moment after the season. The check comes before the sum, which could
    // otherwise pass the last date there is.
    if (*length <= DateTime::kMax - *start) date = *start + *length;
  } else if ((date = FirstOfMonth(start->Year(), start->Month() - 1 + int64_t(loop->value)))) {
    // Months end on their last second instead: a season of 2 months from November reaches 1
    // January, and one second less is 31 December, 23:59:59.
    date = date->AddSeconds(-1);
  }
  const Date end = EndDate();
  // The event's end cuts its last season short. A missing date counts as the latest possible, so
  // the other one wins, and with neither the result is kMax.
  return std::min(date.value_or(DateTime::kMax), end.value_or(DateTime::kMax));
}

}   // namespace KVTGameEvent
