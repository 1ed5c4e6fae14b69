/*
 * Checks the loosely typed Value, the JSON it is read from and written to, and records whose
 * described fields go through JSON. A Value gives back what was put in, or a default when another
 * type is asked for. Records are filled over what they already hold, so the tests begin with
 * fields already set and look at what stays.
 */
#include <gtest/gtest.h>

#include "engine/base/base.h"
#include "engine/base/data/data_for_optional.h"

struct Prize {
  std::string code;
  int quantity = 1;
  RECORD(Prize)
};
DESCRIBE(Prize, FIELDS(code, quantity))

ENUM(Colouring, Plain, Striped)

struct BigPrize : Prize {
  Colouring colouring = Colouring::Plain;
  List<Prize> more;
  // A null list isn't an empty one: it is written as null and not as [].
  List<int> places = nullptr;
  float weight = 0.1f;
  DateTime until;
  std::string secret = "kept";
  RECORD(BigPrize, Prize)
};
// The fields of the base record come from its own description. The secret is written, but a value
// for it in JSON isn't taken over.
DESCRIBE(BigPrize, FIELDS(colouring, more, places, weight, until) FIELDS_ONLY_WRITTEN(secret))

struct Step {
  std::optional<int> index;
  std::optional<DateTime> until;
  RECORD(Step)
};
DESCRIBE(Step, FIELDS(index, until))

TEST(ValueTest, OnlyTheWidthOfWholeNumbersDoesNotMatter) {
  const Value number = 7;
  EXPECT_EQ(number.Get<int>(), 7);
  EXPECT_EQ(number.Get<int64_t>(), 7);
  EXPECT_EQ(Json::Parse("7").Get<int>(), 7);
  // The number is 2^53 + 1, too large for an int, so the given default comes back and not a
  // cut-off number.
  EXPECT_EQ(Json::Parse("9007199254740993").Get<int>(-1), -1);
  // A whole number isn't turned into a double; asking for one gives the default 0.
  EXPECT_EQ(number.Get<double>(), 0);
  EXPECT_EQ(number.Get<std::string>("none"), "none");
  EXPECT_FALSE(Value("").IsNone());
  EXPECT_TRUE(Value().IsNone());
}

TEST(ValueTest, ListsAndMapsAreShared) {
  const ValueMap map{{"b", 1}, {"a", 2}};
  // The value shares the map, so what is set afterwards shows up in it. Overwriting "b" keeps its
  // first place in the order.
  const Value value = map;
  map.Set("c", 3);
  map.Set("b", 9);
  EXPECT_EQ(Json::Write(value), R"({"b":9,"a":2,"c":3})");
  // Removing the first entry must not spoil finding those behind it.
  map.Remove("b");
  EXPECT_EQ(map.Get("c").Get<int>(), 3);
}

TEST(ValueTest, AnyObjectTravelsAsItIs) {
  const auto prize = New<BigPrize>();
  const Value value = prize;
  EXPECT_EQ(value.Get<Shared<BigPrize>>(), prize);
  EXPECT_FALSE(value.Get<Shared<Prize>>()) << "a Shared comes out as what it went in";
  int called = 0;
  const Value call = Action<>([&] { called++; });
  call.Get<Action<>>()();
  EXPECT_EQ(called, 1);
}

TEST(ValueTest, JsonComesBackAsItWas) {
  // The order of keys is kept, "1.0" keeps its point, and the long negative number would lose its
  // last digit if it went through a double.
  for (const char* text : {R"({"b":[1,2.5,"x",true,null,{}],"a":{"z":-9007199254740993}})", R"("\u0001\n\"é")", "[]", "1.0", "-0.1"})
    EXPECT_EQ(Json::Write(Json::Parse(text)), text);
  EXPECT_EQ(Json::Parse(Json::Write("a\xFF")).Text(), "a\uFFFD") << "half a sign doesn't make it unreadable";
  EXPECT_TRUE(Json::Parse("12").Is<int64_t>());
  EXPECT_TRUE(Json::Parse("12.0").Is<double>());
}

TEST(ValueTest, BrokenJsonNamesThePlaceAndNoContent) {
  // The stray x stands behind a line break, so the message must count lines. It may end up in a
  // log and therefore must not quote the text.
  const auto result = Json::Read("{\"token\":\n \"secret\" x}");
  EXPECT_FALSE(result);
  EXPECT_TRUE(result.error.starts_with("line 2, column")) << result.error;
  EXPECT_FALSE(Contains(result.error, "secret"));
  // Nesting this deep has to end in an error and not use up the stack.
  EXPECT_FALSE(Json::Read(std::string(100'000, '[')));
  // Reading refuses a broken character, while writing mends it.
  EXPECT_FALSE(Json::Read("\"\xFF\""));
  EXPECT_FALSE(Json::Read(""));
}

TEST(ValueTest, RecordsKeepWhatJsonDoesNotSay) {
  BigPrize prize;
  prize.code = "C";
  prize.more.Add({"H", 2});
  EXPECT_EQ(
      ToJson(prize),
      R"({"code":"C","quantity":1,"colouring":0,"more":[{"code":"H","quantity":2}],"places":null,"weight":0.1,"until":"0001-01-01T00:00:00","secret":"kept"})");

  // What the text doesn't mention keeps its value, here the code, and the unknown key is passed
  // over.
  ASSERT_TRUE(FromJson(R"({"quantity":5,"colouring":1,"unknown":[],"places":[3,4],"secret":"new"})", prize));
  EXPECT_EQ(prize.code, "C");
  EXPECT_EQ(prize.quantity, 5);
  EXPECT_EQ(prize.colouring, Colouring::Striped);
  EXPECT_EQ(prize.places[1], 4);
  EXPECT_EQ(prize.secret, "kept");
  // A text that can't be read must leave the record as it was.
  EXPECT_FALSE(FromJson("{broken", prize));
  EXPECT_EQ(prize.quantity, 5);
}

TEST(ValueTest, AbsentValuesAreNullInJson) {
  Step step;
  EXPECT_EQ(ToJson(step), R"({"index":null,"until":null})");
  ASSERT_TRUE(FromJson(R"({"index":3,"until":"2024-05-05T23:59:59"})", step));
  EXPECT_EQ(step.index, 3);
  EXPECT_EQ(ToJson(step), R"({"index":3,"until":"2024-05-05T23:59:59"})");
  // A null empties the field it names, while a field left out stays as it is.
  ASSERT_TRUE(FromJson(R"({"index":null})", step));
  EXPECT_FALSE(step.index);
  EXPECT_TRUE(step.until);
}

TEST(ValueTest, ListsMayChangeWhileTheyAreWalked) {
  List<int> list{1, 2, 3, 4};
  int seen = 0;
  for (const int i : list) {
    seen += i;
    // Clearing ends the walk: 1 and 2 have been added, 3 and 4 are no longer visited.
    if (i == 2) list.Clear();
  }
  EXPECT_EQ(seen, 3);
  EXPECT_THROW(list[0], std::out_of_range);
  // A null list throws even when asked for its count, unlike an empty one.
  EXPECT_THROW(List<int>(nullptr).Count(), MissingObject);
}
