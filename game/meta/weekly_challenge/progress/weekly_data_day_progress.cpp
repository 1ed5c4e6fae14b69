/*
 * Works out the dates of a challenge and its pause from the start date and two lengths in days,
 * and rebuilds them when a stored one is read.
 */
#include "game/meta/weekly_challenge/progress/weekly_data_day_progress.h"

DESCRIBE(WeeklyDataDayProgress, FIELDS(started, objOrder, challengeDuration, intervalDuration, challengeStartDate))

WeeklyDataDayProgress::WeeklyDataDayProgress(bool started, int objOrder, int challengeDuration, int intervalDuration, DateTime challengeStartDate)
    : started(started), challengeStartDate(challengeStartDate) {
  // The lengths are brought into range first, since the dates are computed from them.
  UpdateObjIndex(objOrder);
  UpdateChallengeDuration(challengeDuration);
  UpdateIntervalDuration(intervalDuration);
  UpdateStartAndEndDate();
}

std::optional<WeeklyDataDayProgress> WeeklyDataDayProgress::FromText(const std::string& json) {
  WeeklyDataDayProgress read;
  if (!FromJson(json, read)) return {};
  // Built anew because the stored fields lack the three later dates; this also corrects lengths
  // out of range.
  return WeeklyDataDayProgress(read.started, read.objOrder, read.challengeDuration, read.intervalDuration, read.challengeStartDate);
}

void WeeklyDataDayProgress::UpdateStartAndEndDate() {
  // A start on 1 March with 7 days and a pause of 2 ends on 8 March, when the pause begins, and
  // the pause ends on 10 March.
  challengeEndDate = intervalStartDate = challengeStartDate.AddDays(challengeDuration);
  intervalEndDate = intervalStartDate.AddDays(intervalDuration);
}
