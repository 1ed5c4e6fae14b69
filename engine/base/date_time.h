#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A length of time in ticks of 100 ns.
struct TimeSpan {
  int64_t ticks = 0;

  static constexpr int64_t kPerSecond = 10'000'000, kPerMinute = 60 * kPerSecond, kPerHour = 60 * kPerMinute, kPerDay = 24 * kPerHour;
  static TimeSpan FromSeconds(double seconds) { return {static_cast<int64_t>(seconds * double(kPerSecond))}; }
  static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
  static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
  static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

  // Whole components, cut toward zero: 25.5 hours are 1 day, 1 hour, 30 minutes.
  int Days() const { return static_cast<int>(ticks / kPerDay); }
  int Hours() const { return static_cast<int>(ticks / kPerHour % 24); }
  int Minutes() const { return static_cast<int>(ticks / kPerMinute % 60); }
  int Seconds() const { return static_cast<int>(ticks / kPerSecond % 60); }
  int Milliseconds() const { return static_cast<int>(ticks / (kPerSecond / 1000) % 1000); }

  double TotalDays() const { return double(ticks) / double(kPerDay); }
  double TotalHours() const { return double(ticks) / double(kPerHour); }
  double TotalMinutes() const { return double(ticks) / double(kPerMinute); }
  double TotalSeconds() const { return double(ticks) / double(kPerSecond); }
  double TotalMilliseconds() const { return TotalSeconds() * 1000; }

  friend TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.ticks + b.ticks}; }
  friend TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.ticks - b.ticks}; }
  friend TimeSpan operator-(TimeSpan a) { return {-a.ticks}; }
  auto operator<=>(const TimeSpan&) const = default;
};

enum class DateKind { None, Universal, Local };
enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

// A date and time from year 1 to 9999, as read off a wall: two compare by what they show, whatever their kinds.
// The minimum date, which is also the default, stands for "not known yet". Leaving the years 1 to 9999 throws std::out_of_range.
class DateTime {
 public:
  constexpr DateTime() = default;
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, DateKind kind = DateKind::None);
  static DateTime FromTicks(int64_t ticks, DateKind kind = DateKind::None);   // 100 ns since 0001-01-01
  static DateTime FromUnix(int64_t seconds);                                  // universal
  static const DateTime kMin, kMax;

  // The form in which the game stores dates: decimal text of one 64-bit number. A local date keeps its instant
  // when the device's zone changes.
  int64_t ToBinary() const;
  static DateTime FromBinary(int64_t number);
  std::string ToBinaryText() const;
  static std::optional<DateTime> FromBinaryText(std::string_view text);

  int64_t Ticks() const { return ticks; }
  DateKind Kind() const { return kind; }
  DateTime WithKind(DateKind other) const { return FromTicks(ticks, other); }
  DateTime ToUniversal() const;   // a date without kind counts as local here,
  DateTime ToLocal() const;       // and as universal here
  int64_t UnixSeconds() const;

  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const { return TimeOfDay().Hours(); }
  int Minute() const { return TimeOfDay().Minutes(); }
  int Second() const { return TimeOfDay().Seconds(); }
  int Millisecond() const { return TimeOfDay().Milliseconds(); }
  int DayOfYear() const;
  ::DayOfWeek DayOfWeek() const;
  TimeSpan TimeOfDay() const { return {ticks % TimeSpan::kPerDay}; }
  DateTime Date() const { return FromTicks(ticks - ticks % TimeSpan::kPerDay, kind); }   // its midnight

  DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
  DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
  DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
  DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
  DateTime AddMonths(int months) const;   // 31 March + 1 is 30 April
  DateTime AddYears(int years) const { return AddMonths(years * 12); }
  friend DateTime operator+(DateTime a, TimeSpan b) { return FromTicks(a.ticks + b.ticks, a.kind); }
  friend DateTime operator-(DateTime a, TimeSpan b) { return FromTicks(a.ticks - b.ticks, a.kind); }
  friend TimeSpan operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }
  friend std::strong_ordering operator<=>(DateTime a, DateTime b) { return a.ticks <=> b.ticks; }
  friend bool operator==(DateTime a, DateTime b) { return a.ticks == b.ticks; }

  // Patterns of yyyy M MM MMM d dd ddd H HH h hh m mm s ss fff tt, with 'quoted' texts; English names.
  // Reading is exact: every letter must fit.
  std::string ToText(std::string_view pattern = "M/d/yyyy h:mm:ss tt") const;
  static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern);
  std::string ToIso() const;                                         // "2024-01-31T08:05:00", with a fraction only if there is one
  static std::optional<DateTime> ParseIso(std::string_view text);    // also with a zone, which gives a universal date
  static std::optional<DateTime> ParseAny(std::string_view text);    // any of the forms above, as people write them in settings
  static std::optional<DateTime> ParseHttp(std::string_view text);   // "Tue, 20 Oct 2026 10:00:00 GMT", universal

 private:
  int64_t ticks = 0;
  DateKind kind = DateKind::None;
};

int DaysInMonth(int year, int month);

// The device's time zone, by name ("Europe/Berlin") or rule ("CET-1CEST,M3.5.0,M10.5.0/3"). Empty: the system's own.
void SetTimeZone(const std::string& zone);
