/*
 * Holds a start date, two lengths and the dates derived from them. The setters keep the lengths in
 * range but leave the dates alone, so UpdateStartAndEndDate has to follow a change of length. The
 * full constructor does both.
 */
#pragma once

#include "engine/base/base.h"

// A challenge counted in days, with a pause after it.
class WeeklyDataDayProgress {
 public:
  // Computes no dates; FromText uses it as the blank to read into.
  WeeklyDataDayProgress() = default;
  WeeklyDataDayProgress(int objOrder, int challengeDuration, int intervalDuration, DateTime challengeStartDate)
      : WeeklyDataDayProgress(false, objOrder, challengeDuration, intervalDuration, challengeStartDate) {}
  WeeklyDataDayProgress(bool started, int objOrder, int challengeDuration, int intervalDuration, DateTime challengeStartDate);
  static std::optional<WeeklyDataDayProgress> FromText(const std::string& json);   // with the dates that follow

  void UpdateObjIndex(int index) { objOrder = std::max(0, index); }
  // At least one day, so the end always falls after the start.
  void UpdateChallengeDuration(int days) { challengeDuration = std::max(1, days); }   // the dates stay until they are updated, too
  // Zero means no pause: its start and end are then the same date.
  void UpdateIntervalDuration(int days) { intervalDuration = std::max(0, days); }
  void UpdateStartAndEndDate();
  void UpdateStartStatus(bool isStarted) { started = isStarted; }

  bool Started() const { return started; }
  int ObjOrder() const { return objOrder; }
  int ChallengeDuration() const { return challengeDuration; }
  int IntervalDuration() const { return intervalDuration; }
  DateTime ChallengeStartDate() const { return challengeStartDate; }
  DateTime ChallengeEndDate() const { return challengeEndDate; }
  DateTime IntervalStartDate() const { return intervalStartDate; }
  DateTime IntervalEndDate() const { return intervalEndDate; }
  RECORD(WeeklyDataDayProgress)

 private:
  bool started = false;
  int objOrder = 0, challengeDuration = 1, intervalDuration = 0;
  // The last three are derived and are not among the described fields.
  DateTime challengeStartDate, challengeEndDate, intervalStartDate, intervalEndDate;
};
