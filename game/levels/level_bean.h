#pragma once

#include "game/levels/objects/object_tags.h"
#include "game/levels/objects/ss_object_type.h"
#include "game/levels/tables/config_levels.h"

// What a level is played by. Repeated levels share one record; nobody changes it.
struct LevelBean {
  int Level = 0;   // of the row; a repeated level has another number
  ConfigLevelPrefix Prefix = ConfigLevelPrefix::None;
  ConfigLevelType LevelType = ConfigLevelType::Normal;
  std::vector<ObjectTag> Tag;
  int TotalPair = 0;   // kinds; each is played as three objects
  int Time = 0;        // seconds
  LevelDifficulty Difficulty = LevelDifficulty::Normal;
  int PoolSize = 0, MaxLoop = 0;   // Loop levels: at most so many kinds, each coming back so often
  int HiddenPercent = 0;
  int FirstTryReward = 0, WinReward = 0;
  std::vector<SpecialObjectData> SpecialObjectType;

  LevelBean() = default;
  explicit LevelBean(const ConfigLevelsRecord& row);

  static std::vector<ObjectTag> GetTag(const std::string& text);
};
