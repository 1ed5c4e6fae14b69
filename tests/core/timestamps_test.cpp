/*
 * Checks the helpers that store the moment of an event under a key and reckon from it: hours
 * passed, a new day begun, time left in the day. Each test sets the frozen clock, records an
 * event, moves the clock and asks again with the same key. The helpers differ in the form they
 * store, local or universal, and the daily reward's one reads a clock that can be replaced.
 */
#include "game/core/time_from_event_helper.h"
#include "game/meta/daily_reward/time_from_event_helper.h"
#include "tests/rig/rig.h"

namespace {

class TimestampsTest : public Rig {
 protected:
  void SetUp() override {
    Rig::SetUp();
    // Spans are compared exactly, even with zero, so the clock must stand still between storing
    // and reading.
    Time::Freeze(true);
  }
  void TearDown() override {
    Time::Freeze(false);
    Rig::TearDown();
  }
  static void At(DateTime moment) { Time::SetNow(moment.WithKind(DateKind::Local)); }
};

}   // namespace

TEST_F(TimestampsTest, AMomentKeepsItsInstantInEveryZone) {
  At(DateTime(2024, 1, 1));
  TimeFromEventHelper::OnEventExecute("a");
  SupportLib::TimeFromEventHelper::OnEventExecute("b");
  // Both texts hold the same ticks, 638396640000000000, with the kind in the top two bits: the
  // local form adds them to -2^63, the universal form to 2^62.
  EXPECT_EQ(Store::GetText("a"), "-8584975396854775808");
  EXPECT_EQ(Store::GetText("b"), "5250082658427387904");
  SetTimeZone("CET-1");
  EXPECT_EQ(TimeFromEventHelper::GetDateTimeExecuteEvent("a"), DateTime(2024, 1, 1, 1));
}

TEST_F(TimestampsTest, HoursMustPass) {
  const auto met = [](float hours) { return TimeFromEventHelper::MeetConditionToExecuteNextEvent("k", hours); };
  EXPECT_TRUE(met(6));
  At(DateTime(2024, 5, 1, 10));
  TimeFromEventHelper::OnEventExecute("k");
  EXPECT_TRUE(met(6)) << "no time at all has passed";
  At(DateTime(2024, 5, 1, 16));
  // From 10:00 to 16:00 is exactly 6 hours, and reaching the limit is enough.
  EXPECT_TRUE(met(6));
  EXPECT_FALSE(met(7));
  At(DateTime(2024, 4, 30, 10));
  EXPECT_FALSE(met(0)) << "the device's clock was set back";
  Store::SetText("k", "rubbish");
  EXPECT_TRUE(met(6));
}

TEST_F(TimestampsTest, ANewDayComesOnce) {
  struct Case {
    DateTime stored, now;
    bool met;
    int skips;
  };
  // The callback runs once when at least one whole day was left out, however many: 1 May to 3 May
  // leaves out 2 May. The rows around New Year would break a comparison by day of the year.
  for (const Case& c : {Case{{2024, 5, 1, 23}, {2024, 5, 1, 23, 59}, false, 0},
                        {{2024, 5, 1, 23}, {2024, 5, 2}, true, 0},
                        {{2024, 5, 1}, {2024, 5, 3}, true, 1},
                        {{2024, 5, 3}, {2024, 5, 1}, false, 0},
                        {{2024, 12, 31}, {2025, 1, 1}, true, 0},
                        {{2024, 12, 31}, {2025, 1, 2}, true, 1},
                        {{2024, 12, 30}, {2025, 1, 1}, true, 1},
                        {{2025, 1, 1}, {2024, 12, 31}, false, 0}}) {
    int skips = 0;
    At(c.stored);
    TimeFromEventHelper::OnEventExecute("k");
    At(c.now);
    EXPECT_EQ(TimeFromEventHelper::MeetConditionToExecuteNextEvent("k", [&] { skips++; }), c.met) << c.now.ToIso();
    EXPECT_EQ(skips, c.skips) << c.now.ToIso();
  }
}

TEST_F(TimestampsTest, ADayEndsOnTheDevicesClock) {
  SetTimeZone("CET-1");
  At(DateTime(2024, 5, 2, 0, 30));   // in universal time it is still the day before
  TimeFromEventHelper::OnEventExecute("a");
  SupportLib::TimeFromEventHelper::OnEventExecute("b");
  EXPECT_EQ(TimeFromEventHelper::TimeToNewDay("a").TotalSeconds(), 23.5 * 3600 - 1);
  // Here the stored moment is 1 May 23:30, whose day ends at 23:59:59. Seen from 00:30 on 2 May
  // that was 1801 seconds ago.
  EXPECT_EQ(SupportLib::TimeFromEventHelper::TimeToNewDay("b").TotalSeconds(), -0.5 * 3600 - 1);
  EXPECT_EQ(TimeFromEventHelper::TimeToNewDay("never"), TimeSpan());
}

TEST_F(TimestampsTest, TheCalendarHasItsOwnClock) {
  At(DateTime(2024, 5, 1));
  EXPECT_EQ(DailyReward::TimeFromEventHelper::Now(), DateTime(2024, 5, 1));
  DailyReward::TimeFromEventHelper::GetCurrentDateTime = Func<DateTime>([] { return DateTime(2030, 1, 1); });
  DailyReward::TimeFromEventHelper::OnEventExecute("k");
  EXPECT_EQ(DailyReward::TimeFromEventHelper::TimeFromEvent("k"), TimeSpan());
  EXPECT_EQ(DailyReward::TimeFromEventHelper::GetDateTimeExecuteEvent("k"), DateTime(2030, 1, 1));
}
