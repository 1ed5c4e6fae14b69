#pragma once

#include "engine/base/base.h"

namespace KVTGameEvent {

// In what a repeating event counts its seasons. NONE: it is one season from start to end.
struct EventLoopType {
  static constexpr std::string_view NONE = "none", HOUR = "hour", DAY = "day", MONTH = "month";
};

struct EventLoopConfig {
  std::string type;   // a word of EventLoopType
  int value = -1;     // how long a season is
  int delay = -1;     // and the pause after it
  RECORD(EventLoopConfig)

  bool IsValid() const;                                                    // logs the first fault
  std::optional<TimeSpan> SeasonTimeSpan() const { return Span(value); }   // none for months, which differ
  std::optional<TimeSpan> DelayTimeSpan() const { return Span(delay); }

 private:
  std::optional<TimeSpan> Span(int count) const;
};

// When an event runs, and in which seasons it returns. The records of all timed features derive from it; they come from remote
// values by FetchEvents. Its dates are read off the player's wall, and without a date each question is about now.
// Ask IsValid first: the other answers are for valid records.
struct DefaultEventConfig {
  using Date = std::optional<DateTime>;

  List<std::string> SUPPORTED_FORMATS = {"yyyy-MM-dd", "yyyy-MM-dd hh:mm:ss"};
  bool enable = false;   // for the feature to ask
  std::string startDate, endDate;
  Shared<EventLoopConfig> loop;
  RECORD(DefaultEventConfig)

  const std::string& Key() const { return _key; }   // of the remote value that it came from
  void SetKey(std::string key) { _key = std::move(key); }

  bool IsValid() const;   // logs the first fault; hours after 12 are one
  DateTime StartDate() const;
  Date EndDate() const;
  bool IsLoop() const { return loop && loop->type != EventLoopType::NONE; }
  bool IsLoopForever() const { return IsLoop() && endDate.empty(); }

  bool IsInEvent(Date date = {}) const;   // the start belongs to it, the end doesn't
  bool IsPreEvent(Date date = {}) const;
  bool IsEndEvent(Date date = {}) const;
  bool IsInSeason(Date date = {}) const;
  bool IsInDelayTime(Date date = {}) const;   // between two seasons

  int GetSeason(Date date = {}) const;   // from 1 on; -1 outside of the event; a pause belongs to the season before
  Date GetSeasonStartDate(int season) const;
  Date GetSeasonEndDate(int season) const;

 private:
  int MonthsUntil(DateTime date) const;

  std::string _key;
};

struct GameEventUtils {
  static bool DateTimeInRange(DateTime date, DateTime fromDate, DateTime toDate) { return fromDate <= date && date < toDate; }
};

}   // namespace KVTGameEvent
