/*
 * Turns the rows of the level table into shared records and finds the record for a level number.
 * Init builds them once, with the built-in table as fallback; OverrideDataModel builds from a
 * newer table and swaps the result in later. Build checks the rows and notes the ranges,
 * GenMissingRecord fills the gaps inside them, and GetBean repeats a range for numbers beyond it.
 * The map and the range list belong to one build and must be replaced together.
 */
#include "game/levels/level_data_model.h"

#include "engine/time/post.h"
#include "game/levels/tables/config_manager.h"

namespace {

constexpr int kHighestLevel = 100'000;   // a downloaded table with a wild number would fill the memory

}   // namespace

LevelBean::LevelBean(const ConfigLevelsRecord& row)
    : Level(row.Level),
      Prefix(row.ELevelPrefix()),
      LevelType(row.ELevelType()),
      Tag(GetTag(row.Tag)),
      TotalPair(row.TotalPair),
      Time(row.Time),
      Difficulty(row.LevelDifficulty()),
      PoolSize(row.PoolSize),
      MaxLoop(row.MaxLoop),
      HiddenPercent(row.HiddenPercent),
      FirstTryReward(row.FirstTryReward),
      WinReward(row.WinReward),
      SpecialObjectType(LevelDataModel::GetSpecialObject(row.SpecialObject)) {}

std::vector<ObjectTag> LevelBean::GetTag(const std::string& text) {
  std::vector<ObjectTag> tags;
  if (text.empty()) return tags;
  const auto items = Split(text, ";");
  for (size_t i = 0; i < items.size(); i++) {
    // The order decides: a name found in several enums counts as a category first, then as a
    // colour. An unknown name is logged and left out.
    if (const auto category = ParseEnum<ObjectCategory>(items[i]))
      tags.push_back(*category);
    else if (const auto colour = ParseEnum<ObjectColor>(items[i]))
      tags.push_back(*colour);
    else if (const auto rarity = ParseEnum<ObjectRarity>(items[i]))
      tags.push_back(*rarity);
    else
      Log::Error(Format("Cannot parse category : {0}, index: {1}, tag: {2}", items[i], i, text));
  }
  return tags;
}

std::vector<SpecialObjectData> LevelDataModel::GetSpecialObject(const std::string& text) {
  std::vector<SpecialObjectData> objects;
  for (const std::string& item : Split(text, ";")) {
    if (item.empty()) continue;
    const auto parts = Split(item, ":");
    SpecialObjectData object;
    if (const auto type = ParseEnum<SSObjectType>(parts[0])) {
      object.ObjectType = *type;
      // "Freeze:2" gives 2, while "Freeze" and "Freeze:-2" give 0.
      object.Quantity = parts.size() > 1 ? std::max(ParseInt(parts[1]).value_or(0), 0) : 0;
    }
    objects.push_back(object);
  }
  return objects;
}

// ---------------------------------------------------------------- from the table

void LevelDataModel::Init() {
  if (_initialize) return;
  const auto configs = ConfigManager::Instance();
  Levels levels;
  try {
    levels = Build(*configs->ConfigLevels);
  } catch (const std::exception& e) {   // the designer's own file: the built-in table always works
    Log::Error(std::string("The level table can't be used: ") + e.what());
    configs->LoadBuiltInLevels();
    levels = Build(*configs->ConfigLevels);
  }
  // The members change only after a Build has succeeded, so an exception leaves them as they were.
  _levelsDataTable = std::move(levels.table);
  _levelRangeIndex = std::move(levels.ranges);
  _initialize = true;
}

bool LevelDataModel::OverrideDataModel() {
  try {
    // Build runs here at once, inside the try, so a bad table is reported by the return value;
    // only the assignment waits. The model must still exist when the posted call runs.
    Post([this, levels = Build(*ConfigManager::Instance()->ConfigLevels)] {
      _levelsDataTable = levels.table;
      _levelRangeIndex = levels.ranges;
    });
    return true;
  } catch (const std::exception& e) {
    Log::Error(std::string("The new level table can't be used: ") + e.what());
    return false;
  }
}

LevelDataModel::Levels LevelDataModel::Build(const ConfigLevels& rows) {
  Levels levels;
  int start = 1, end = 2;
  for (const auto& row : rows.GetAllConfig()) {
    const auto record = New<LevelBean>(*row);
    // A failed check throws, so a table is taken whole or not at all.
    if (record->Level < 1 || record->Level > kHighestLevel) throw std::invalid_argument("it has a level " + ToText(record->Level));
    if (record->TotalPair < 1 || record->Time < 1) throw std::invalid_argument("level " + ToText(record->Level) + " has no kinds or no time");
    if (!levels.table.emplace(record->Level, record).second) throw std::invalid_argument("it has two levels " + ToText(record->Level));
    // A From row closes the range before it. Rows 1, 2, 5, From 10 and 12 give the ranges 1 to 5
    // and 10 to 12; levels 6 to 9 belong to neither.
    if (record->Prefix == ConfigLevelPrefix::From) {
      if (end > start) levels.ranges.push_back({start, end});
      start = record->Level;
    }
    end = record->Level;
  }
  if (!levels.table.contains(1)) throw std::invalid_argument("it has no level 1");
  // Keeps the length end - start + 1 at 1 or more, because GetBean takes a remainder by it.
  if (end < start) throw std::invalid_argument("its last levels are out of order");
  levels.ranges.push_back({start, end});
  GenMissingRecord(levels);
  return levels;
}

// A missing level repeats its range from the start.
void LevelDataModel::GenMissingRecord(Levels& levels) {
  for (const Range& range : levels.ranges) {
    int repeated = range.start;
    for (int level = range.start; level < range.end; level++) {
      if (levels.table.contains(level)) continue;
      // With rows 1, 2 and 5, level 3 shares record 1 and level 4 shares record 2. The lookup
      // can't fail: the start exists, and repeated stays below level, where the gaps are already
      // filled.
      levels.table[level] = levels.table.at(repeated++);
      Log::Info(Format("Gen missing level at record {0}", level));
    }
  }
}

Shared<LevelBean> LevelDataModel::GetBean(int level) const {
  const auto find = [&](int number) -> Shared<LevelBean> {
    const auto found = _levelsDataTable.find(number);
    return found == _levelsDataTable.end() ? nullptr : found->second;
  };
  if (const auto record = find(level)) return record;
  // Takes the last range that ends before the level. With ranges 1 to 5 and 10 to 12, level 14
  // becomes 10 + 4 % 3 = 11, and level 7, between the two, becomes 1 + 6 % 5 = 2.
  for (size_t i = _levelRangeIndex.size(); i-- > 0;) {
    const auto [start, end] = _levelRangeIndex[i];
    if (end >= level) continue;
    if (const auto record = find(start + (level - start) % (end - start + 1))) return record;
  }
  return New<LevelBean>();
}
