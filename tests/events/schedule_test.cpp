/*
 * Checks how event schedules from remote json turn into seasons, and what is built on them. Json
 * is read into a DefaultEventConfig, whose validity, season numbers, pauses and dates are compared
 * with tables of cases. Further tests publish a list of events and fetch their records through a
 * host, count how often a feature begins anew, and look up enum members by text. The fetch test
 * depends on order: requests come first, the host later.
 */
#include "game/events/game_event_extensions.h"
#include "game/events/schedule/enum_string.h"
#include "game/events/schedule/event_season.h"
#include "tests/events/events_rig.h"

using namespace KVTGameEvent;

namespace {

// Dereferences the parse result unchecked, so pass only text that is a valid date.
DateTime At(const std::string& text) { return *DateTime::ParseAny(text); }
std::string Shown(const DefaultEventConfig::Date& date) { return date ? date->ToText("yyyy-MM-dd HH:mm:ss") : "none"; }

// Reading succeeds even for a faulty schedule; the faults show only when IsValid is asked.
DefaultEventConfig Read(const std::string& json) {
  DefaultEventConfig config;
  EXPECT_TRUE(FromJson(json, config)) << json;
  return config;
}
// Doubled braces come out of Format as single ones. An empty end is written as "endDate":"", which
// stands for a schedule without end.
std::string Looping(const std::string& start, const std::string& end, const std::string& type, int value, int delay) {
  return Format(R"({{"startDate":"{0}","endDate":"{1}","loop":{{"type":"{2}","value":{3},"delay":{4}}}})", start, end, type, value, delay);
}

class ScheduleTest : public EventsRig {};

}   // namespace

TEST_F(ScheduleTest, FaultsAreNamed) {
  const std::string loop = R"("loop":{"type":"none"})";
  struct Case {
    std::string json, fault;
  };
  // Each row has at most one fault. A loop without a value is reported as negative, so a missing
  // value differs from 0, which the last row accepts. An end before the start passes too.
  for (const auto& [json, fault] : std::vector<Case>{
           {"{" + loop + "}", ": startDate is required."},
           {R"({"startDate":"2024-8-25",)" + loop + "}", ": startDate is invalid."},
           {R"({"startDate":"2024-08-25"})", ": loop is required."},
           {R"({"startDate":"2024-08-25",)" + loop + "}", ": endDate is required."},
           {R"({"startDate":"2024-08-01","endDate":"2024-08-25 23:59:59",)" + loop + "}", ": endDate is invalid."},
           {Looping("2024-08-01", "", "Day", 1, 1), "EventLoopConfig: type not found."},
           {R"({"startDate":"2024-08-01","loop":{"type":"day"}})", "EventLoopConfig: value negative."},
           {Looping("2024-08-01", "", "day", 1, -1), "EventLoopConfig: delay negative."},
           {R"({"startDate":"2024-08-01","endDate":"2024-08-25 11:59:59",)" + loop + "}", ""},
           {R"({"startDate":"2024-05-01 12:00:00","endDate":"2024-04-01",)" + loop + "}", ""},
           {Looping("2024-08-01 00:30:00", "", "month", 0, 0), ""},
       }) {
    EXPECT_EQ(Read(json).IsValid(), fault.empty()) << json;
    if (!fault.empty()) ExpectLogged(fault);
  }
  // The time of day in a start date is kept, not cut to midnight.
  EXPECT_EQ(Read(R"({"startDate":"2024-05-01 12:00:00"})").StartDate().Hour(), 12);
}

TEST_F(ScheduleTest, SeasonsReturn) {
  // Three days on and four off make a cycle of seven: seasons start on August 4, 11, 18 and 25,
  // and the end on the 26th cuts the fourth short.
  const DefaultEventConfig days = Read(Looping("2024-08-04", "2024-08-26", "day", 3, 4));
  // Months follow the calendar: the first season runs from January 15 only to the end of January,
  // February is the pause, and March is season 2.
  const DefaultEventConfig months = Read(Looping("2024-01-15", "", "month", 1, 1));
  const DefaultEventConfig once = Read(R"({"startDate":"2024-01-01","endDate":"2024-02-01","loop":{"type":"none"}})");
  // A length and a delay of 0 make no cycle to divide by; a later date then counts as a pause of
  // season 1.
  const DefaultEventConfig never = Read(Looping("2024-01-31", "", "hour", 0, 0));
  struct Case {
    // A reference, so the configs above must outlive the table.
    const DefaultEventConfig& config;
    const char* at;
    bool inSeason, inPause;
    // A pause keeps the number of the season before it; -1 means before the start or from the end
    // on.
    int season;
  };
  for (const auto& [config, at, inSeason, inPause, season] : std::initializer_list<Case>{
           {days, "2024-08-03 23:59:59", false, false, -1},
           {days, "2024-08-04", true, false, 1},
           {days, "2024-08-05 12:00:00", true, false, 1},
           {days, "2024-08-08", false, true, 1},
           {days, "2024-08-11", true, false, 2},
           {days, "2024-08-26", false, false, -1},
           {months, "2024-01-20", true, false, 1},
           {months, "2024-02-10", false, true, 1},
           {months, "2024-03-01", true, false, 2},
           {once, "2024-01-31", true, false, 1},
           {once, "2024-02-01", false, false, -1},
           {never, "2024-02-01", false, true, 1},
       }) {
    EXPECT_EQ(config.IsInSeason(At(at)), inSeason) << at;
    EXPECT_EQ(config.IsInDelayTime(At(at)), inPause) << at;
    EXPECT_EQ(config.GetSeason(At(at)), season) << at;
  }
  EXPECT_FALSE(months.IsEndEvent(At("2090-01-01")));
  // The end is exclusive: that very moment already counts as over.
  EXPECT_TRUE(days.IsEndEvent(At("2024-08-26")));

  struct Season {
    const DefaultEventConfig& config;
    int season;
    const char *start, *end;
  };
  // Numbers start at 1, so 0 has no dates. Season 5 of days would start on September 1, after the
  // end, and has none either.
  for (const auto& [config, season, start, end] : std::initializer_list<Season>{
           {days, 0, "none", "none"},
           {days, 2, "2024-08-11 00:00:00", "2024-08-14 00:00:00"},
           {days, 4, "2024-08-25 00:00:00", "2024-08-26 00:00:00"},
           {days, 5, "none", "none"},
           {months, 1, "2024-01-15 00:00:00", "2024-01-31 23:59:59"},
           {months, 2, "2024-03-01 00:00:00", "2024-03-31 23:59:59"},
           {once, 1, "2024-01-01 00:00:00", "2024-02-01 00:00:00"},
           {once, 2, "none", "none"},
       }) {
    EXPECT_EQ(Shown(config.GetSeasonStartDate(season)), start) << season;
    EXPECT_EQ(Shown(config.GetSeasonEndDate(season)), end) << season;
  }

  // Value and delay together exceed an int. 2026-01-01 is 731 days in, still season 1, and a third
  // season would start beyond what a date can hold.
  const DefaultEventConfig wild = Read(Looping("2024-01-01", "", "day", 2147483647, 2147483647));   // remote values can be anything
  EXPECT_EQ(wild.GetSeason(At("2026-01-01")), 1);
  EXPECT_EQ(Shown(wild.GetSeasonStartDate(3)), "none");
}

TEST_F(ScheduleTest, RecordsComeFromTheListOfEvents) {
  const std::string record = Looping("2026-01-01", "", "day", 7, 0);
  // Gone is listed but has no record, and the type of C differs in case, so only A and B can be
  // fetched as "pass".
  Publish(R"({"GameEvent":{"events":[{"key":"A","type":"pass"},{"key":"Gone","type":"pass"},{"key":"B","type":"pass"},{"key":"C","type":"Pass"}]},
              "A":)" +
          record + R"(,"B":)" + record + R"(,"C":)" + record + "}");
  EXPECT_TRUE(GameEventExtensions::FetchEvents<DefaultEventConfig>("pass").empty());

  GameEventManager::FetchConfig();   // twice before there is a host
  GameEventManager::FetchConfig();
  Logged();
  MakeHost();
  // Both early requests must end in a single fetch once the host exists.
  const auto logged = Logged();
  EXPECT_EQ(std::count(logged.begin(), logged.end(), "GameEventManager.FetchConfig() 4"), 1);

  const auto events = GameEventExtensions::FetchEvents<DefaultEventConfig>("pass");
  // An assertion that stops the test, as the lines below index both elements.
  ASSERT_EQ(events.size(), 2u);
  EXPECT_EQ(events[0]->Key() + events[1]->Key(), "AB");
  // A and B share one schedule without pauses, so both run now; the later in the list wins.
  EXPECT_EQ(FindRunning(events, Time::Now()), events[1]);
  EXPECT_EQ(FindRunning(events, At("2025-01-01")), nullptr);
}

TEST_F(ScheduleTest, FeaturesBeginAnewWithEachSeason) {
  int begun = 0;
  const SeenSeason seen("Season", "Key");
  // The callback runs only if season or key differs from the last call. Of the five calls the
  // second alone changes nothing, which makes four; -1 counts as a change too.
  const auto enter = [&](int season, const char* key) { seen.BeginAnewIfChanged(season, key, [&] { begun++; }); };
  enter(1, "A");
  enter(1, "A");
  EXPECT_EQ(begun, 1);
  enter(2, "A");
  enter(2, "B");
  enter(-1, "B");
  EXPECT_EQ(begun, 4);

  // Below a day the text is a clock, up to 86399 seconds as 23:59:59; above that it counts days.
  for (const auto& [left, text] : std::initializer_list<std::pair<double, const char*>>{
           {0, "Finished"}, {59, "00:00:59"}, {86399, "23:59:59"}, {86401, "1 DAY"}, {2 * 86400, "2 DAY"}, {2 * 86400 + 1, "2 DAYS"}})
    EXPECT_EQ(SeasonTimeText(TimeSpan::FromSeconds(left)), text);
}

// ---------------------------------------------------------------- texts of enumerations

namespace {
// Declared out of numeric order on purpose of the lookup: Apple is lower than Pear though it comes
// later.
ENUM(Fruit, Pear = 7, Apple = 2, Plum = 0)
}
template <>
struct KVTGameEvent::StringValueAttribute<Fruit> {
  // Two members share a text and Plum has none.
  static constexpr std::pair<Fruit, const char*> kTexts[] = {{Fruit::Pear, "round"}, {Fruit::Apple, "round"}};
};
TEST_F(ScheduleTest, OnlyTheLastFewSeasonsAreKeptForAReturn) {
  const LeftSeasons left("Left");
  // Keeping season 1 again renews it, so when 5 arrives it is 2 that drops out, and four remain.
  for (const int season : {1, 2, 3, 1, 4, 5}) left.Keep("key", season, "record " + ToText(season));
  std::string kept;
  for (int season = 1; season <= 5; season++) kept += left.Get("key", season) + ";";
  EXPECT_EQ(kept, "record 1;;record 3;record 4;record 5;");
  EXPECT_EQ(left.Get("other", 1), "");
}

TEST(EnumString, FindsTheLowestMemberWithItsText) {
  // Apple is 2 and Pear 7, so Apple wins. An unknown text gives Plum, the member with value 0.
  EXPECT_EQ(EnumString<Fruit>{"round"}.EnumValue(), Fruit::Apple);
  EXPECT_EQ(EnumString<Fruit>{"square"}.EnumValue(), Fruit::Plum);
  EXPECT_FALSE(EnumStringExtension::GetStringValue(Fruit::Plum));
}
