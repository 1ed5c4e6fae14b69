#pragma once

#include "game/levels/custom_level_condition.h"

// Level sizes and times as a tree of rules, written as JSON by whoever runs the game:
//   {"count": [68, 70], "time": [378, 395], "to50": {"count": 44, "time": 450, "%10": {"count": 55, "time": 440}}}
// The deepest rule that covers a level answers; its arrays repeat along the levels it covers. Levels count from 1.
class CustomLevel {
 public:
  inline static const std::string RootCustomLevelKey = "level";

  virtual ~CustomLevel() = default;

  // None when the rule lacks counts or times. Throws std::invalid_argument when something that must be a number is none.
  static Shared<CustomLevel> CreateCustomLevelFromJson(const std::string& key, const Value& node) { return Create<CustomLevel>(key, node); }

  const CustomLevel& GetCustomLevel(int level) const;
  int GetObjectCountByLevel(int level) const { return ValueAt(ObjectCounts, level, -1); }   // -1: it has none
  int GetTimeByLevel(int level) const { return ValueAt(ArrayTimes, level, -1); }
  bool IsCorrectCondition(int level) const { return condition->IsCorrectCondition(level); }
  std::string ToString() const;

  List<Shared<CustomLevel>> subCustomLevels;
  Shared<CustomLevelCondition> condition = New<CustomLevelCondition>();
  std::vector<int> ObjectCounts, ArrayTimes;

 protected:
  template <class Rule>
  static Shared<Rule> Create(const std::string& key, const Value& node) {
    return Fill(New<Rule>(), key, node).template As<Rule>();
  }
  static std::vector<std::string> Pieces(const Value& json);
  static std::vector<int> Numbers(const Value& json);
  template <class T>
  T ValueAt(const std::vector<T>& values, int level, T otherwise) const {
    if (values.empty()) return otherwise;
    return values[static_cast<size_t>(std::max(condition->GetIndexByLevel(level), 0)) % values.size()];
  }

  virtual Shared<CustomLevel> NewRule() const { return New<CustomLevel>(); }
  virtual bool ReadValues(const std::string& key, const Value& json);   // false when the key is no array but a rule

 private:
  static Shared<CustomLevel> Fill(Shared<CustomLevel> rule, const std::string& key, const Value& node);
};
