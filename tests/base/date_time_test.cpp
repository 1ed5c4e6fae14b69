/*
 * Checks dates in their stored number form, in text patterns and in arithmetic. The stored form
 * carries the kind of a date along with its time, and local dates are kept as an instant, so
 * several tests switch the time zone between writing and reading. The zone outlives a test, which
 * is why it is set back after each one.
 */
#include "engine/base/date_time.h"

#include <gtest/gtest.h>

class DateTimeTest : public testing::Test {
  void TearDown() override { SetTimeZone("UTC0"); }
};

TEST_F(DateTimeTest, StoredFormIsTheSignedNumber) {
  SetTimeZone("UTC0");
  const DateTime date(2024, 1, 1, 0, 0, 0, DateKind::Universal);
  // The top two bits hold the kind and the rest the ticks, 638396640000000000 here. A universal
  // date adds 2^62, which gives 5250082658427387904. A local one sets the highest bit, so the
  // signed number turns negative.
  EXPECT_EQ(date.ToBinaryText(), "5250082658427387904");
  EXPECT_EQ(date.ToLocal().ToBinaryText(), "-8584975396854775808");
  EXPECT_EQ(date.WithKind(DateKind::None).ToBinaryText(), "638396640000000000");
}

TEST_F(DateTimeTest, LocalDatesKeepTheirInstantWhenTheZoneChanges) {
  // In this notation the sign is turned round: CET-1 lies one hour ahead of UTC. Summer time lasts
  // from the last Sunday of March to the last Sunday of October.
  SetTimeZone("CET-1CEST,M3.5.0,M10.5.0/3");
  const DateTime winter(2026, 1, 10, 12, 0, 0, DateKind::Local), summer(2026, 7, 10, 12, 0, 0, DateKind::Local);
  const std::string storedWinter = winter.ToBinaryText(), storedSummer = summer.ToBinaryText();
  EXPECT_EQ(DateTime::FromBinaryText(storedSummer), summer);
  SetTimeZone("JST-9");
  // Noon in winter is 11:00 UTC and so 20:00 nine hours ahead. Noon in summer is 10:00 UTC and
  // gives 19:00.
  EXPECT_EQ(DateTime::FromBinaryText(storedWinter)->ToText("HH:mm"), "20:00");
  EXPECT_EQ(DateTime::FromBinaryText(storedSummer)->ToText("HH:mm"), "19:00");
}

TEST_F(DateTimeTest, EveryStoredDateComesBack) {
  for (const char* zone : {"JST-9", "PST8PDT", "UTC0"}) {
    SetTimeZone(zone);
    for (const DateTime date : {DateTime(), DateTime(1, 1, 1, 3), DateTime(1969, 12, 31, 23, 59, 59), DateTime(9999, 12, 31), DateTime::kMax})
      for (const DateKind kind : {DateKind::None, DateKind::Universal, DateKind::Local}) {
        const auto back = DateTime::FromBinaryText(date.WithKind(kind).ToBinaryText());
        ASSERT_TRUE(back);
        EXPECT_EQ(back->Kind(), kind);
        // At both ends of the calendar a local date may have no instant within the range. Midnight
        // of the first day at nine hours ahead would lie before year 1. There only the kind has to
        // survive, except in UTC, where nothing is shifted.
        if (kind != DateKind::Local || (date.Year() > 1 && date.Year() < 9999) || std::string(zone) == "UTC0")
          EXPECT_EQ(*back, date) << zone << " " << date.ToIso();
      }
  }
  // The last number has no kind bits set, but more ticks than the year 9999 reaches.
  for (const char* broken : {"", "x", "99999999999999999999999", "4611686018427387903"}) EXPECT_FALSE(DateTime::FromBinaryText(broken)) << broken;
}

TEST_F(DateTimeTest, ReadsAndWritesPatterns) {
  struct Case {
    const char *text, *pattern, *iso;
  };
  // Every pattern is used in both directions. Twelve o'clock AM is hour 0, and a pattern without a
  // day gives the first of the month.
  for (const Case& c : std::initializer_list<Case>{
           {"Tue, 20 Oct 2026 10:00:00 GMT", "ddd, dd MMM yyyy HH:mm:ss 'GMT'", "2026-10-20T10:00:00"},
           {"3/7/2026", "M/d/yyyy", "2026-03-07T00:00:00"},
           {"12/31/2025 23:59:58", "MM/dd/yyyy HH:mm:ss", "2025-12-31T23:59:58"},
           {"2026-01-02 03:04:05,678", "yyyy-MM-dd HH:mm:ss,fff", "2026-01-02T03:04:05.678"},
           {"10/20/2026 12:05:00 AM", "M/d/yyyy h:mm:ss tt", "2026-10-20T00:05:00"},
           {"10/2026", "MM/yyyy", "2026-10-01T00:00:00"},
       }) {
    const auto date = DateTime::Parse(c.text, c.pattern);
    ASSERT_TRUE(date) << c.text;
    EXPECT_EQ(date->ToIso(), c.iso);
    EXPECT_EQ(DateTime::ParseIso(c.iso), *date);
    EXPECT_EQ(date->ToText(c.pattern), c.text);
  }
  for (const char* wrong : {"13/1/2026", "2/30/2026", "1/1/2026x", " 1/1/2026", "1-1-2026"})
    EXPECT_FALSE(DateTime::Parse(wrong, "M/d/yyyy")) << wrong;
  EXPECT_FALSE(DateTime::ParseHttp("Wed, 20 Oct 2026 10:00:00 GMT")) << "it is a Tuesday";
}

TEST_F(DateTimeTest, ArithmeticFollowsTheCalendar) {
  // April has no 31st, so the day is cut to the last one of the month.
  EXPECT_EQ(DateTime(2026, 3, 31).AddMonths(1), DateTime(2026, 4, 30));
  EXPECT_EQ(DateTime(2026, 1, 15).AddMonths(-1), DateTime(2025, 12, 15));
  EXPECT_EQ(DateTime(2024, 12, 31).DayOfYear(), 366);
  // The span is 25.5 hours. Days and Hours are its parts, 1 and 1, while TotalHours is the whole
  // of it.
  const TimeSpan span = DateTime(2026, 10, 21, 11, 30) - DateTime(2026, 10, 20, 10);
  EXPECT_EQ(span.Days(), 1);
  EXPECT_EQ(span.Hours(), 1);
  EXPECT_DOUBLE_EQ(span.TotalHours(), 25.5);
  EXPECT_THROW(DateTime().AddDays(-1), std::out_of_range);
  EXPECT_THROW(DateTime::kMax.AddSeconds(1), std::out_of_range);
}
