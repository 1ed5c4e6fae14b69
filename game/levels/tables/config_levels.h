/*
 * Describes the rows of the level table and indexes them by level number. Cells are stored as
 * plain text and numbers, and the accessors turn them into enums, with a default for whatever has
 * no matching name.
 */
#pragma once

#include "game/levels/tables/config_data_table.h"

ENUM(ConfigLevelPrefix, None, From)   // From opens a new range of levels
ENUM(ConfigLevelType, Normal, Unique, Loop)
ENUM(LevelDifficulty, Normal, Hard, Super)

// A row of the level table.
struct ConfigLevelsRecord {
  int Level = 0;   // counts from 1
  std::string Prefix, LevelType, Tag;
  int TotalPair = 0, Time = 0, Difficulty = 0, PoolSize = 0, MaxLoop = 0, HiddenPercent = 0, FirstTryReward = 0, WinReward = 0;
  std::string SpecialObject;

  // The order here is the order of the cells in a line, so it must change together with the table.
  COLUMNS(ConfigLevelsRecord, Level, Prefix, LevelType, Tag, TotalPair, Time, Difficulty, PoolSize, MaxLoop, HiddenPercent, FirstTryReward, WinReward,
          SpecialObject)

  ConfigLevelPrefix ELevelPrefix() const { return ParseEnum<ConfigLevelPrefix>(Prefix).value_or(ConfigLevelPrefix::None); }
  ConfigLevelType ELevelType() const { return ParseEnum<ConfigLevelType>(LevelType).value_or(ConfigLevelType::Normal); }
  ::LevelDifficulty LevelDifficulty() const {
    const auto difficulty = static_cast<::LevelDifficulty>(Difficulty);
    // A number without a named difficulty counts as Normal.
    return IsNamed(difficulty) ? difficulty : ::LevelDifficulty::Normal;
  }
};

class ConfigLevels : public ConfigDataTable<ConfigLevelsRecord> {
 public:
  const List<Shared<ConfigLevelsRecord>>& GetAllConfig() const { return Records(); }

 protected:
  // The type must match the field's exactly, or RebuildIndexByField throws.
  void RebuildIndex() override { RebuildIndexByField<int>("Level"); }
};
