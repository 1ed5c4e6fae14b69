/*
 * Checks that a freshly filled board holds the right numbers and kinds of objects, under both
 * settings of UseLevelConfig. Fill starts a level and lets the game run until spawning has ended.
 * The tests then compare dragableObjects, pairCount and totalPair with the level's record or with
 * one another.
 */
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/level_manager.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/player/game_data.h"
#include "tests/board/board_rig.h"

class FillingTest : public BoardRig {
 public:
  void Fill(int level) {
    GameData::SetCurrentLevel(level - 1);
    Root().StartNewLevel(false);
    // Spawning takes a number of frames, and counts taken before its end could be too low.
    RunUntil([] { return !Board()->IsSpawning(); });
  }
  static int Count(SpecialObject::SpecialObjectType role) {
    const auto& all = Board()->dragableObjects;
    return static_cast<int>(std::count_if(all.begin(), all.end(), [&](const auto& object) { return object->ObjectType == role; }));
  }
};

TEST_F(FillingTest, EachKindOfLevelOfTheTableIsFilledAsItsRecordSays) {
  StartGame(2);
  LevelDifficultyThemeContainer::UseLevelConfig = true;
  const auto& levels = *LocalModelManager::Instance()->LevelDataModel;
  std::set<std::string> seen;   // of each kind the first one
  for (int level = 2; level <= 300; level++) {
    const auto record = levels.GetBean(level);
    const bool forced = NewPackController::ForceNewPackCategory(static_cast<int>(record->Difficulty));
    // Type, boxes and boosters make up the kind, so one level stands for each combination and the
    // loop needn't fill all 299.
    const std::string kind =
        ToText(record->LevelType) + (record->HiddenPercent > 0 ? " with boxes" : "") + (record->SpecialObjectType.empty() ? "" : " with boosters");
    // A forced level is skipped before its kind is inserted, so a later level of that kind can
    // still be checked.
    if (forced || !seen.insert(kind).second) continue;
    SCOPED_TRACE(Format("level {0}: {1}", level, kind));
    Fill(level);
    int boosters = 0;
    for (const SpecialObjectData& booster : record->SpecialObjectType) boosters += booster.Quantity;
    const int toys = static_cast<int>(Board()->dragableObjects.size()) - boosters;
    EXPECT_EQ(Count(SpecialObject::SpecialObjectType::Booster), boosters);
    EXPECT_EQ(toys % 3, 0);
    EXPECT_EQ(Board()->pairCount, toys / 3);
    EXPECT_GE(toys / 3, record->TotalPair);
    // Whole-number arithmetic from left to right drops the fraction: 7 triples at 10 percent give
    // 7 * 10 * 3 / 100 = 2 hidden toys.
    EXPECT_EQ(Count(SpecialObject::SpecialObjectType::Hidden), toys / 3 * record->HiddenPercent * 3 / 100);
    std::map<int, std::set<std::string>> kinds;
    for (const auto& object : Board()->dragableObjects) kinds[object->index].insert(object->UniqueID);
    for (const auto& [index, ids] : kinds) EXPECT_EQ(ids.size(), 1u) << "what matches must look alike";
  }
  // Without this the test would also pass if nearly all levels were skipped.
  EXPECT_GE(seen.size(), 4u);
}

TEST_F(FillingTest, TheOlderRulesFillTheirLevelsToo) {
  StartGame(2);
  LevelDifficultyThemeContainer::UseLevelConfig = false;
  for (const int level : {2, 5, 6, 15, 37}) {   // 5 and 15 are special
    SCOPED_TRACE(level);
    Fill(level);
    // A "pair" is three objects here: 20 pairs mean 60 objects.
    EXPECT_EQ(Board()->totalPair * 3, static_cast<int>(Board()->dragableObjects.size()));
    EXPECT_EQ(Board()->pairCount, Board()->totalPair);
  }
}
