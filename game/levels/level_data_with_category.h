/*
 * Adds a list of numbers under "difficulty" and a list of texts under "category" to a tree of
 * level rules, and hands other keys to the base class. NewRule makes further rules of this same
 * class, which the unchecked cast in GetCustomLevel relies on.
 */
#pragma once

#include "game/levels/custom_level.h"

// Level rules that also tell a difficulty and a category.
class LevelDataWithCategory : public CustomLevel {
 public:
  static Shared<LevelDataWithCategory> CreateCustomLevelFromJson(const std::string& key, const Value& node) {
    return Create<LevelDataWithCategory>(key, node);
  }

  const LevelDataWithCategory& GetCustomLevel(int level) const {   // all rules of such a tree are of this class
    return static_cast<const LevelDataWithCategory&>(CustomLevel::GetCustomLevel(level));
  }
  // A level without a value gives -1, which LevelManager::GetDifficultyByLevel turns into 1.
  int GetDifficultyByLevel(int level) const { return ValueAt(DifficultyLevels, level, -1); }
  std::string GetCategoryByLevel(int level) const { return ValueAt<std::string>(Categories, level, ""); }

  std::vector<int> DifficultyLevels;
  std::vector<std::string> Categories;

 private:
  Shared<CustomLevel> NewRule() const override { return New<LevelDataWithCategory>(); }
  bool ReadValues(const std::string& key, const Value& json) override {
    if (key == "difficulty")
      DifficultyLevels = Numbers(json);
    else if (key == "category")
      Categories = Pieces(json);
    else
      return CustomLevel::ReadValues(key, json);
    return true;
  }
};
