/*
 * Keeps dates as ticks of 100 ns since year 1 and works out calendar fields, texts and the stored
 * 64-bit number from them on demand. FromTicks is the range check that arithmetic and conversions
 * pass through; it throws, and the text readers turn that into an empty optional. Local time comes
 * from the process's time zone, which SetTimeZone changes, by way of two offset helpers. ToText
 * and Parse share EachPiece, so a pattern is split alike in both directions, and the ISO, HTTP and
 * free-form readers are built on Parse.
 */
#include "engine/base/date_time.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cstdlib>
#include <ctime>
#include <stdexcept>

#include "engine/base/text.h"

namespace {

using std::chrono::days, std::chrono::sys_days, std::chrono::year_month_day;

// The last tick of the year 9999. It fits in 62 bits, which leaves the top two free for the kind
// in the stored number.
constexpr int64_t kMaxTicks = 3'155'378'975'999'999'999;
constexpr int64_t kUnixEpoch = 621'355'968'000'000'000;   // ticks of 1970-01-01
constexpr uint64_t kTickBits = (uint64_t(1) << 62) - 1, kUniversalBit = uint64_t(1) << 62, kLocalBit = uint64_t(1) << 63;
constexpr std::array kMonths = {"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
constexpr std::array kWeek = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};

int64_t TicksOf(sys_days day) { return kUnixEpoch + int64_t(day.time_since_epoch().count()) * TimeSpan::kPerDay; }
// Dividing drops the time of day; ticks of a valid date aren't negative, so this rounds down to
// its midnight.
year_month_day CalendarOf(int64_t ticks) { return sys_days(days((ticks / TimeSpan::kPerDay) - kUnixEpoch / TimeSpan::kPerDay)); }

// Rounds down where plain division cuts toward zero: -15 by 10 gives -2, not -1. Needs a positive
// `b`. Instants before 1970 depend on it.
int64_t FloorDivide(int64_t a, int64_t b) { return a / b - (a % b < 0 ? 1 : 0); }

// What the device's clocks show beyond universal time at that instant.
int64_t ZoneOffsetAtUniversal(int64_t universalTicks) {
  const std::time_t seconds = FloorDivide(universalTicks - kUnixEpoch, TimeSpan::kPerSecond);
  std::tm local{};
  localtime_r(&seconds, &local);
  return int64_t(local.tm_gmtoff) * TimeSpan::kPerSecond;
}

int64_t UniversalOfLocal(int64_t localTicks) {
  // A first guess that takes the local time for universal. With CET, on the day summer time starts
  // at 01:00 universal, 01:30 local first gives 23:30 the day before; the offset at that instant
  // then gives the correct 00:30.
  int64_t universal = localTicks - ZoneOffsetAtUniversal(localTicks);
  return localTicks - ZoneOffsetAtUniversal(universal);   // the second look is right also on the day the clocks change
}

// Reads a pattern piece by piece; the same letters repeated are one piece.
template <class Letters, class Literal>
void EachPiece(std::string_view pattern, Letters letters, Literal literal) {
  // "yyyy-MM" arrives as letters y four times, literal "-", letters M twice.
  for (size_t i = 0; i < pattern.size();) {
    const char c = pattern[i];
    if (c == '\'') {
      // Without a closing quote the rest of the pattern is literal.
      const size_t close = std::min(pattern.find('\'', i + 1), pattern.size());
      literal(pattern.substr(i + 1, close - i - 1));
      i = close + 1;
    } else if (Contains("yMdHhmsft", std::string_view(&c, 1))) {
      const size_t end = std::min(pattern.find_first_not_of(c, i), pattern.size());
      letters(c, end - i);
      i = end;
    } else {
      literal(pattern.substr(i, 1));
      i++;
    }
  }
}

std::string Padded(int64_t number, size_t width) {
  // Pads but never cuts: a number longer than `width` keeps its digits.
  std::string digits = std::to_string(number);
  return digits.size() < width ? std::string(width - digits.size(), '0') + digits : digits;
}

}   // namespace

const DateTime DateTime::kMin;
const DateTime DateTime::kMax = FromTicks(kMaxTicks);

int DaysInMonth(int year, int month) {
  // The month must be 1 to 12; February 2024 gives 29.
  return static_cast<int>(unsigned((std::chrono::year(year) / std::chrono::month(unsigned(month)) / std::chrono::last).day()));
}

void SetTimeZone(const std::string& zone) {
  if (zone.empty())
    unsetenv("TZ");
  else
    setenv("TZ", zone.c_str(), 1);
  // localtime_r need not look at TZ again by itself, so the change is announced here. It holds for
  // the whole process.
  tzset();
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateKind kind) : kind(kind) {
  const year_month_day date{std::chrono::year(year), std::chrono::month(unsigned(month)), std::chrono::day(unsigned(day))};
  // date.ok() knows the lengths of months and leap years, so 29 February 2023 is refused. There is
  // no second 60.
  if (year < 1 || year > 9999 || !date.ok() || hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59)
    throw std::out_of_range("there is no such date and time");
  ticks = TicksOf(date) + hour * TimeSpan::kPerHour + minute * TimeSpan::kPerMinute + second * TimeSpan::kPerSecond;
}

DateTime DateTime::FromTicks(int64_t ticks, DateKind kind) {
  if (ticks < 0 || ticks > kMaxTicks) throw std::out_of_range("a date outside the years 1 to 9999");
  DateTime date;
  date.ticks = ticks;
  date.kind = kind;
  return date;
}

DateTime DateTime::FromUnix(int64_t seconds) {
  // Keeps the multiplication below from overflowing. The upper limit is wider than the year 9999;
  // FromTicks makes the exact check.
  if (seconds < -kUnixEpoch / TimeSpan::kPerSecond || seconds > kMaxTicks / TimeSpan::kPerSecond)
    throw std::out_of_range("a date outside the years 1 to 9999");
  return FromTicks(kUnixEpoch + seconds * TimeSpan::kPerSecond, DateKind::Universal);
}

// The top two bits tell the kind: none set for no kind, bit 62 for universal, bit 63 for local. A
// local date is stored as its universal instant, and its number is negative because bit 63 is the
// sign.
int64_t DateTime::ToBinary() const {
  if (kind == DateKind::None) return ticks;
  if (kind == DateKind::Universal) return static_cast<int64_t>(uint64_t(ticks) | kUniversalBit);
  return static_cast<int64_t>((uint64_t(UniversalOfLocal(ticks)) & kTickBits) | kLocalBit);   // a negative instant wraps within its 62 bits
}

DateTime DateTime::FromBinary(int64_t number) {
  const auto bits = static_cast<uint64_t>(number);
  auto stored = static_cast<int64_t>(bits & kTickBits);
  if (!(bits & kLocalBit)) return FromTicks(stored, bits & kUniversalBit ? DateKind::Universal : DateKind::None);
  // Undoes the wrap of a local date whose instant lies before year 1: an hour before was stored as
  // 2^62 minus an hour and becomes minus an hour again.
  if (stored > int64_t(kTickBits) - TimeSpan::kPerDay) stored -= int64_t(kTickBits) + 1;
  // A day of slack at both ends, because the zone's offset can push the instant of a valid local
  // date past them.
  if (stored < -TimeSpan::kPerDay || stored > kMaxTicks + TimeSpan::kPerDay) throw std::out_of_range("a date outside the years 1 to 9999");
  return FromTicks(std::clamp<int64_t>(stored + ZoneOffsetAtUniversal(stored), 0, kMaxTicks), DateKind::Local);
}

std::string DateTime::ToBinaryText() const { return std::to_string(ToBinary()); }

std::optional<DateTime> DateTime::FromBinaryText(std::string_view text) {
  const auto number = ParseLong(text);
  if (!number) return {};
  // A number that stands for no date gives an empty result, just like text that is no number.
  try {
    return FromBinary(*number);
  } catch (const std::out_of_range&) {
    return {};
  }
}

DateTime DateTime::ToUniversal() const {
  if (kind == DateKind::Universal) return *this;
  // Clamped, not thrown: the minimum date in a zone east of Greenwich would otherwise fall before
  // year 1.
  return FromTicks(std::clamp<int64_t>(UniversalOfLocal(ticks), 0, kMaxTicks), DateKind::Universal);
}

DateTime DateTime::ToLocal() const {
  if (kind == DateKind::Local) return *this;
  return FromTicks(std::clamp<int64_t>(ticks + ZoneOffsetAtUniversal(ticks), 0, kMaxTicks), DateKind::Local);
}

// Half a second before 1970 gives -1, not 0.
int64_t DateTime::UnixSeconds() const { return FloorDivide(ToUniversal().ticks - kUnixEpoch, TimeSpan::kPerSecond); }

int DateTime::Year() const { return int(CalendarOf(ticks).year()); }
int DateTime::Month() const { return static_cast<int>(unsigned(CalendarOf(ticks).month())); }
int DateTime::Day() const { return static_cast<int>(unsigned(CalendarOf(ticks).day())); }
int DateTime::DayOfYear() const { return static_cast<int>((ticks - DateTime(Year(), 1, 1).ticks) / TimeSpan::kPerDay) + 1; }
::DayOfWeek DateTime::DayOfWeek() const { return static_cast<::DayOfWeek>((ticks / TimeSpan::kPerDay + 1) % 7); }

DateTime DateTime::AddMonths(int months) const {
  // Months counted from year 0, with January as 0: 31 March 2024 plus 1 is 24291, which splits
  // into 2024 and 3, so April, and the day is cut to 30. 64 bits keep a large `months` from
  // overflowing.
  const int64_t month = int64_t(Year()) * 12 + Month() - 1 + months;
  const auto year = month / 12;
  // Also stops negative counts before the remainder is used as a month.
  if (year < 1 || year > 9999) throw std::out_of_range("a date outside the years 1 to 9999");
  const int inYear = static_cast<int>(month % 12) + 1;
  // The time of day is added back separately, since the constructor takes only whole seconds and
  // would lose the fraction.
  return DateTime(int(year), inYear, std::min(Day(), DaysInMonth(int(year), inYear)), 0, 0, 0, kind) + TimeOfDay();
}

std::string DateTime::ToText(std::string_view pattern) const {
  std::string out;
  EachPiece(
      pattern,
      [&](char c, size_t n) {
        switch (c) {
          case 'y': out += Padded(n > 2 ? Year() : Year() % 100, n); break;
          case 'M': out += n > 2 ? kMonths[size_t(Month() - 1)] : Padded(Month(), n); break;
          case 'd': out += n > 2 ? kWeek[size_t(DayOfWeek())] : Padded(Day(), n); break;
          case 'H': out += Padded(Hour(), n); break;
          // Hours 0 and 12 both show as 12, 13 as 1.
          case 'h': out += Padded((Hour() + 11) % 12 + 1, n); break;
          case 'm': out += Padded(Minute(), n); break;
          case 's': out += Padded(Second(), n); break;
          // Cut, not rounded: 0.9996 seconds with fff is "999".
          case 'f': out += Padded(ticks % TimeSpan::kPerSecond, 7).substr(0, n); break;
          case 't': out += Hour() < 12 ? "AM" : "PM"; break;
        }
      },
      [&](std::string_view text) { out += text; });
  return out;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern) {
  // What the pattern doesn't mention keeps these values, so "HH:mm" alone gives a time on 1
  // January of year 1. ParseIso reads zone offsets that way.
  int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
  int64_t fraction = 0;
  bool fits = true, afternoon = false, twelve = false;
  std::optional<int> weekday;

  // Takes digits off the front of `text`, at most `most`; fewer than `least` spoil the whole
  // reading. So "d" accepts one or two digits and "dd" exactly two.
  const auto number = [&](size_t least, size_t most) {
    size_t digits = 0;
    int value = 0;
    while (digits < most && digits < text.size() && text[digits] >= '0' && text[digits] <= '9') value = value * 10 + (text[digits++] - '0');
    if (digits < least || digits == 0) fits = false;
    text.remove_prefix(digits);
    return value;
  };
  const auto name = [&](const auto& names) {
    for (size_t i = 0; i < names.size(); i++)
      if (EqualsIgnoringCase(text.substr(0, 3), names[i])) {
        text.remove_prefix(3);
        return static_cast<int>(i);
      }
    fits = false;
    return 0;
  };

  EachPiece(
      pattern,
      [&](char c, size_t n) {
        // After the first misfit nothing more is read; the result is dropped at the end anyway.
        if (!fits) return;
        switch (c) {
          case 'y': year = number(n, n); break;
          case 'M': month = n > 2 ? name(kMonths) + 1 : number(n, 2); break;
          case 'd':
            // A weekday can't determine the date, so it is kept and checked against the finished
            // one.
            if (n > 2)
              weekday = name(kWeek);
            else
              day = number(n, 2);
            break;
          case 'h': twelve = true; [[fallthrough]];
          case 'H': hour = number(n, 2); break;
          case 'm': minute = number(n, 2); break;
          case 's': second = number(n, 2); break;
          case 'f':
            fraction = number(n, n);
            // Scales to ticks: "125" read with fff becomes 1250000.
            for (size_t i = n; i < 7; i++) fraction *= 10;
            break;
          case 't':
            afternoon = EqualsIgnoringCase(text.substr(0, 2), "pm");
            if (!afternoon && !EqualsIgnoringCase(text.substr(0, 2), "am"))
              fits = false;
            else
              text.remove_prefix(2);
            break;
        }
      },
      [&](std::string_view literal) {
        if (text.starts_with(literal))
          text.remove_prefix(literal.size());
        else
          fits = false;
      });

  // Text left over after the pattern is a misfit too.
  if (!fits || !text.empty() || (twelve && (hour < 1 || hour > 12))) return {};
  // 12 AM becomes 0, 12 PM stays 12, 1 PM becomes 13. Without tt the hour counts as morning.
  if (twelve) hour = hour % 12 + (afternoon ? 12 : 0);
  try {
    // The constructor refuses days such as 31 April, and the catch turns that into an empty
    // result.
    const DateTime date = DateTime(year, month, day, hour, minute, second) + TimeSpan{fraction};
    if (weekday && *weekday != int(date.DayOfWeek())) return {};
    return date;
  } catch (const std::out_of_range&) {
    return {};
  }
}

std::string DateTime::ToIso() const {
  std::string text = ToText("yyyy-MM-dd'T'HH:mm:ss");
  // Half a second is padded to "5000000" and stripped to ".5". The fraction isn't zero, so
  // stripping stops at a digit. The kind isn't written.
  if (ticks % TimeSpan::kPerSecond) {
    text += "." + Padded(ticks % TimeSpan::kPerSecond, 7);
    while (text.back() == '0') text.pop_back();
  }
  return text;
}

std::optional<DateTime> DateTime::ParseIso(std::string_view text) {
  text = Trim(text);
  // The date and time down to seconds take 19 characters; a fraction and a zone may follow.
  std::string_view rest = text.substr(std::min<size_t>(19, text.size()));
  auto date = Parse(text.substr(0, 19), "yyyy-MM-dd'T'HH:mm:ss");
  // The shorter forms must fit the whole text, so they take no zone.
  if (!date) return Parse(text, "yyyy-MM-dd'T'HH:mm").has_value() ? Parse(text, "yyyy-MM-dd'T'HH:mm") : Parse(text, "yyyy-MM-dd");
  try {
    if (rest.starts_with('.')) {
      const size_t end = std::min(rest.find_first_not_of("0123456789", 1), rest.size());
      std::string digits(rest.substr(1, end - 1));
      if (digits.empty()) return {};
      // Pads or cuts to seven digits, which makes them ticks: "5" becomes 5000000.
      digits.resize(7, '0');
      *date = *date + TimeSpan{ParseLong(digits).value_or(0)};
      rest.remove_prefix(end);
    }
    if (rest.empty()) return date;
    if (rest == "Z") return date->WithKind(DateKind::Universal);
    const auto offset = Parse(rest.substr(1), "HH:mm");
    if (!offset || (rest[0] != '+' && rest[0] != '-')) return {};
    // A zone ahead of universal time is subtracted: 10:00+02:00 is 08:00 universal.
    return (rest[0] == '+' ? *date - offset->TimeOfDay() : *date + offset->TimeOfDay()).WithKind(DateKind::Universal);
  } catch (const std::out_of_range&) {
    return {};
  }
}

std::optional<DateTime> DateTime::ParseAny(std::string_view text) {
  text = Trim(text);
  if (const auto iso = ParseIso(text)) return iso;
  // Parse must use up the whole text, so a date alone never hides a time behind it. With slashes
  // and the year last, the month comes first: 3/4/2024 is 4 March.
  for (const char* pattern : {"M/d/yyyy", "M/d/yyyy H:mm", "M/d/yyyy H:mm:ss", "M/d/yyyy h:mm tt", "M/d/yyyy h:mm:ss tt", "yyyy-MM-dd HH:mm:ss",
                              "yyyy-MM-dd HH:mm", "yyyy-MM-dd HH:mm:ss,fff", "yyyy/MM/dd", "yyyy/MM/dd HH:mm:ss"})
    if (const auto date = Parse(text, pattern)) return date;
  return ParseHttp(text);
}

std::optional<DateTime> DateTime::ParseHttp(std::string_view text) {
  // The weekday must be the true one for the date, and the zone must read GMT.
  const auto date = Parse(Trim(text), "ddd, dd MMM yyyy HH:mm:ss 'GMT'");
  return date ? std::optional(date->WithKind(DateKind::Universal)) : std::nullopt;
}
