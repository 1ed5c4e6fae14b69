/*
 * Each condition answers two questions: whether a level is covered, and which position it has
 * among the covered ones. CustomLevel uses the first to choose a rule and the second, wrapped
 * around the length of the array, to choose a value from it.
 */
#pragma once

#include "engine/base/base.h"

// Which levels a rule covers, and where a level stands in their run. Levels count from 1.
class CustomLevelCondition {
 public:
  virtual ~CustomLevelCondition() = default;
  // Also serves the conditions that do not override it, such as "to30", where level 1 is at 0 and
  // level 30 at 29. Levels below 1 stay at 0.
  virtual int GetIndexByLevel(int level) const { return std::max(level - 1, 0); }
  // The plain base class matches nothing; this is what makes it fit for unknown keys.
  virtual bool IsCorrectCondition(int) const { return false; }
  virtual std::string ToString() const { return "CustomLevelCondition"; }
};

class CustomLevelCondition_True : public CustomLevelCondition {
 public:
  int GetIndexByLevel(int level) const override { return level; }
  bool IsCorrectCondition(int) const override { return true; }
  std::string ToString() const override { return "CustomLevelCondition_True"; }
};

class CustomLevelCondition_Level : public CustomLevelCondition {
 public:
  explicit CustomLevelCondition_Level(int exactlyLevel) : exactlyLevel(exactlyLevel) {}
  // Only one level is covered, so the first value of an array is the one that counts.
  int GetIndexByLevel(int) const override { return 0; }
  bool IsCorrectCondition(int level) const override { return level == exactlyLevel; }
  std::string ToString() const override { return Format("CustomLevelCondition_Level {0}", exactlyLevel); }
  int exactlyLevel;
};

class CustomLevelCondition_From : public CustomLevelCondition {
 public:
  explicit CustomLevelCondition_From(int fromLevel) : fromLevel(fromLevel) {}
  // Counts from the first covered level: for "from51", level 51 is at 0 and level 53 at 2. Levels
  // before it give 0 instead of a negative position.
  int GetIndexByLevel(int level) const override { return IsCorrectCondition(level) ? level - fromLevel : 0; }
  bool IsCorrectCondition(int level) const override { return level >= fromLevel; }
  std::string ToString() const override { return Format("CustomLevelCondition_From {0}", fromLevel); }
  int fromLevel;
};

class CustomLevelCondition_To : public CustomLevelCondition {
 public:
  explicit CustomLevelCondition_To(int toLevel) : toLevel(toLevel) {}
  bool IsCorrectCondition(int level) const override { return level <= toLevel; }
  std::string ToString() const override { return Format("CustomLevelCondition_To {0}", toLevel); }
  int toLevel;
};

class CustomLevelCondition_Divisible : public CustomLevelCondition {
 public:
  explicit CustomLevelCondition_Divisible(int divisibleValue = 1) : divisibleValue(divisibleValue) {}
  // Counts the multiples: with 10, level 10 is at 0, level 20 at 1 and level 30 at 2. A divisor of
  // 0 or less gives 0, and the test comes before the division.
  int GetIndexByLevel(int level) const override { return divisibleValue > 0 && level >= divisibleValue ? level / divisibleValue - 1 : 0; }
  // Zero is ruled out before the remainder is taken. The wider type keeps the smallest int with a
  // divisor of -1 from overflowing.
  bool IsCorrectCondition(int level) const override { return divisibleValue != 0 && int64_t{level} % divisibleValue == 0; }
  std::string ToString() const override { return Format("CustomLevelCondition_Divisible {0}", divisibleValue); }
  int divisibleValue;
};

class CustomLevelCondition_OddNumber : public CustomLevelCondition {
 public:
  // Levels 1, 3 and 5 are at 0, 1 and 2.
  int GetIndexByLevel(int level) const override { return level < 1 ? 0 : (level - 1) / 2; }
  // The remainder of a negative odd number is -1 in C++, so negative levels are not covered.
  bool IsCorrectCondition(int level) const override { return level % 2 == 1; }
  std::string ToString() const override { return "CustomLevelCondition_OddNumber"; }
};

class CustomLevelCondition_EvenNumber : public CustomLevelCondition {
 public:
  // Levels 2, 4 and 6 are at 0, 1 and 2. Level 0 passes the even test below, and the guard keeps
  // its position from becoming -1.
  int GetIndexByLevel(int level) const override { return level < 2 ? 0 : level / 2 - 1; }
  bool IsCorrectCondition(int level) const override { return level % 2 == 0; }
  std::string ToString() const override { return "CustomLevelCondition_EvenNumber"; }
};

// Rule keys: "odd", "even", "hard" (every tenth), "35", "%10", "from51", "to30", "level" (all). Any other key covers nothing.
class CustomLevelCondition_Creator {
 public:
  static Shared<CustomLevelCondition> CreateFrom(const std::string& key);
};
