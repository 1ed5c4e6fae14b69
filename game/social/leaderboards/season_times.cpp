/*
 * Works out when a season ends, puts its span into words, and keeps the ranks of closed seasons as
 * JSON files. The time functions build on FindTimeZoneDiff and on the first of a month, and add a
 * little so that the result lies just past the turn. Save and Load find a file by the same two ids
 * and share one folder.
 */
#include "game/social/leaderboards/season_times.h"

#include "engine/device/files.h"
#include "engine/time/time.h"
#include "game/player/rewards/ss_gift_info.h"
#include "game/social/leaderboards/ss_leaderboard_setting.h"

namespace {

constexpr const char* kFolder = "SocialServices_SeasonalLeaderboard_History";
constexpr size_t kMostFiles = 4;   // before another is written

// An id with a slash, a backslash or ".." gives an empty path, so that no name leads out of the
// folder. Save then writes nothing and Load answers null.
std::string FileOf(const std::string& leaderboardId, const std::string& historyId) {
  const std::string name = leaderboardId + "_" + historyId;
  const bool isPlain = name.find_first_of("/\\") == std::string::npos && !Contains(name, "..");
  return isPlain ? std::string(kFolder) + "/" + name + ".bin" : "";
}

DateTime MonthOf(DateTime date) { return DateTime(date.Year(), date.Month(), 1, 0, 0, 0, date.Kind()); }

}   // namespace

int SeasonTimes::FindTimeZoneDiff() {
  // The clock is read twice, a moment apart, and 6:59:59.999 would count as 6 hours; the added
  // second makes it 7.
  const int here = (Time::Now().WithKind(DateKind::None) - Time::UtcNow().WithKind(DateKind::None) + TimeSpan::FromSeconds(1)).Hours();
  return std::abs(here - SSLeaderboardSetting::I()->TimezoneHours());
}
// With a difference of 7 hours, 1 May 03:00 is still 30 April 20:00 on the board, so the answer is
// 1 May 00:00:02.
DateTime SeasonTimes::FirstDayOfNextMonth(DateTime now) { return MonthOf(now.AddHours(-FindTimeZoneDiff()).AddMonths(1)).AddSeconds(2); }

DateTime SeasonTimes::EndOfMonth(DateTime now) {
  const int hours = FindTimeZoneDiff();
  // In the first hours of a month the last season is still running. With a difference of 7, 1 May
  // 03:00 gives 1 May 07:01, and from that minute on the answer is 1 June 07:01.
  const DateTime current = MonthOf(now).AddHours(hours).AddMinutes(1);
  if (now >= current) return MonthOf(now).AddMonths(1).AddHours(hours).AddMinutes(1);
  Log::Info("CurrentMonthEnd:" + current.ToText());
  return current;
}
DateTime SeasonTimes::FirstDayOfNextQuarter(DateTime now) {
  // January adds 3 months, February 2 and March 1, and all three arrive at April.
  return MonthOf(now).AddMonths(3 - (now.Month() - 1) % 3).AddHours(FindTimeZoneDiff()).AddMinutes(1);
}

std::string SeasonTimes::ConvertMonthToWord(int month) {
  static constexpr const char* kWords[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sept", "Oct", "Nov", "Dec"};
  return month >= 1 && month <= 12 ? kWords[month - 1] : "Unknown";
}
std::string SeasonTimes::CalculateTimeToDisplay(DateTime start, DateTime end) {
  const auto words = [](DateTime date) { return ConvertMonthToWord(date.Month()) + " " + ToText(date.Year()); };
  // One month stays below 32 days. Its end may lie 2 seconds into the next, as from
  // FirstDayOfNextMonth, so 3 are taken off: 1 April 00:00:02 reads "Mar".
  return (end - start).TotalDays() >= 32 ? words(start) + " - " + words(end) : words(end.AddSeconds(-3));
}

// ---------------------------------------------------------------- files

void SeasonFiles::Save(const std::string& leaderboardId, const std::string& historyId, const List<ValueMap>& entries) {
  const std::string file = FileOf(leaderboardId, historyId);
  if (file.empty()) return;
  std::vector<Files::Entry> kept = Files::List(kFolder);
  // One file goes at most, before the new one is written: five become four, then five again.
  if (kept.size() > kMostFiles) {
    const auto oldest = std::min_element(kept.begin(), kept.end(), [](const auto& a, const auto& b) { return a.changed < b.changed; });
    Files::Delete(std::string(kFolder) + "/" + oldest->name);
  }
  ValueList all;
  for (const ValueMap& entry : entries) {
    ValueMap plain;
    // Dates and gift lists stay out of the file, so whoever shows loaded entries must set them
    // again. The entries passed in aren't changed.
    for (const auto& [key, value] : entry)
      if (value && !value.Is<DateTime>() && !value.Is<List<SSGiftInfo>>()) plain.Set(key, value);
    all.Add(plain);
  }
  if (!Files::Write(file, Json::Write(all))) Log::Warning("The season's ranks can't be kept");
}

List<ValueMap> SeasonFiles::Load(const std::string& leaderboardId, const std::string& historyId) {
  const std::string file = FileOf(leaderboardId, historyId);
  const auto text = file.empty() ? std::nullopt : Files::Read(file);
  const auto all = text ? Json::Parse(*text).Get<ValueList>(nullptr) : nullptr;
  // Null means that nothing usable was kept, unlike an empty list, which is a season without
  // entries.
  if (!all) return nullptr;
  List<ValueMap> entries;
  for (const Value& entry : all)
    if (entry.Is<ValueMap>()) entries.Add(entry.Get<ValueMap>());
  return entries;
}
