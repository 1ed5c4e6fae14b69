/*
 * Checks how a tree of JSON rules answers for the size and time of a level. The helpers parse a
 * small tree, ask it for the rule that covers a level, then ask that rule with the same number,
 * since an entry of an array depends on the level too. The last test builds its tree through
 * LevelDataWithCategory, which adds a difficulty and a category to the answers.
 */
#include "game/levels/level_data_with_category.h"
#include "tests/rig/rig.h"

namespace {

class CustomLevelTest : public Rig {
 protected:
  static Shared<CustomLevel> Tree(const char* json) { return CustomLevel::CreateCustomLevelFromJson("level", Json::Parse(json)); }
  static int Count(const Shared<CustomLevel>& tree, int level) { return tree->GetCustomLevel(level).GetObjectCountByLevel(level); }
  static int Time(const Shared<CustomLevel>& tree, int level) { return tree->GetCustomLevel(level).GetTimeByLevel(level); }
};

}   // namespace

TEST_F(CustomLevelTest, TheDeepestRuleAnswersAndItsArraysRepeat) {
  const auto tree = Tree(R"({"count": [68, 70, 60, 52, 63, 62, 58], "time": "378/395,325;268|357:300!344",
    "to30": {"time": 1},
    "to50": {"count": [44, 49, 53, 50, 57, 52, 58, 46], "time": [450, 368, 315, 345, 255, 365, 420, 337], "%10": {"count": [55, 55], "time": [440, 400]}},
    "%10": {"count": 80, "time": [600, 520, 495]}})");
  struct Case {
    int level, count, time;
  };
  // Level 35 is past to30 and no multiple of 10, so to50 answers: (35 - 1) % 8 is 2, which gives
  // 53 and 315. Level 40 goes one rule deeper, to the %10 inside to50. Level 7 lies within to30,
  // but that rule has no count, and both answers come from to50.
  for (const Case& c : {Case{35, 53, 315}, {40, 55, 400}, {250, 80, 600}, {251, 58, 344}, {7, 58, 420}}) {
    EXPECT_EQ(Count(tree, c.level), c.count) << c.level;
    EXPECT_EQ(Time(tree, c.level), c.time) << c.level;
  }
}

TEST_F(CustomLevelTest, KeysNameTheLevelsTheyCover) {
  struct Case {
    const char* key;
    int level, answer;   // 0: the rule does not cover it
  };
  // Entries are counted over the covered levels: 3 is the second odd level and gets 20, while 8 is
  // the fourth even one and wraps round to 10.
  for (const Case& c : {Case{"7", 7, 10},
                        {"7", 17, 0},
                        {"odd", 1, 10},
                        {"odd", 3, 20},
                        {"odd", 2, 0},
                        {"even", 2, 10},
                        {"even", 8, 10},
                        {"from51", 51, 10},
                        {"from 51", 52, 20},
                        {"from51", 50, 0},
                        {"hard", 30, 30},
                        {"upto30", 3, 0},
                        {"to30", 3, 30},
                        {"%0", 3, 0}}) {
    // The count of 0 at the root answers when the key does not match, so a miss differs from all
    // three entries.
    const auto tree = Tree((std::string("{\"") + c.key + R"(": {"count": [10, 20, 30], "time": 1}, "count": 0})").c_str());
    EXPECT_EQ(Count(tree, c.level), c.answer) << c.key << " at " << c.level;
  }
}

TEST_F(CustomLevelTest, NumbersAreRoundedAndWhatIsNoneFailsTheWholeTree) {
  // Halves go to the even neighbour.
  EXPECT_EQ(Tree(R"({"count": [12.5, 13.5]})")->ObjectCounts, (std::vector{12, 14}));
  EXPECT_THROW(Tree(R"({"to9": {"count": "many", "time": 3}})"), std::invalid_argument);
}

TEST_F(CustomLevelTest, RulesMayCarryADifficultyAndACategory) {
  const auto tree = LevelDataWithCategory::CreateCustomLevelFromJson(
      "level", Json::Parse(R"({"to5": {"count": 9, "time": 90, "difficulty": [1, 2], "category": ["Fruit", "Sea"]}})"));
  EXPECT_EQ(tree->GetCustomLevel(2).GetDifficultyByLevel(2), 2);
  EXPECT_EQ(tree->GetCustomLevel(2).GetCategoryByLevel(2), "Sea");
  EXPECT_EQ(tree->GetCustomLevel(6).GetDifficultyByLevel(6), -1);
  EXPECT_EQ(tree->GetCustomLevel(6).GetCategoryByLevel(6), "");
}
