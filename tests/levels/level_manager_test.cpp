/*
 * Checks the level rules that work without the level table: which levels are special, how large
 * and long a level is, and how much time failures add. The remote values are static fields that a
 * test sets directly, while the special numbers also need a call to the manager to take effect. A
 * tree of custom rules, where present, answers before the built-in sizes and times.
 */
#include "game/levels/level_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/levels/custom_level.h"
#include "game/player/game_data.h"
#include "tests/rig/rig.h"

namespace {

class LevelManagerTest : public Rig {
 protected:
  void SetUp() override {
    Rig::SetUp();
    // The field is static, so it is emptied to let the built-in rules answer.
    FirebaseRemoteConfigMgr::CustomLevelData = Shared<CustomLevel>();
    manager = Node::Make("LevelManager")->Add<LevelManager>();
  }
  void Remote(const char* specialLevel) {
    FirebaseRemoteConfigMgr::specialLevel = std::string(specialLevel);
    manager->UpdateSpecialLevelDataFromFirebase();
  }
  std::string SpecialLevels() {
    std::string found;
    for (int number = 1; number <= 30; number++) {
      // The current level counts from 0, so level 5 is asked for as 4.
      GameData::SetCurrentLevel(number - 1);
      if (manager->IsSpecialLevel()) found += ToText(number) + " ";
    }
    return found;
  }
  Ref<LevelManager> manager;
};

}   // namespace

TEST_F(LevelManagerTest, SpecialLevelsFollowTheRemoteNumbers) {
  EXPECT_EQ(SpecialLevels(), "5 15 25 ");
  Remote("7|0");
  EXPECT_EQ(SpecialLevels(), "7 ");
  Remote("7");
  Remote("a|12");
  // The remote text holds the first special level and the step, divided by a bar. A part that
  // isn't a number leaves its old value, so 7 stays, and the step of 12 adds 19. The next would be
  // 31, past the thirty levels tried.
  EXPECT_EQ(SpecialLevels(), "7 19 ");
  Remote("7|-3");
  EXPECT_EQ(SpecialLevels(), "7 ");
  EXPECT_EQ(manager->GetTimeByLevel(6), 180);
  // 9 lies three past 6, and 3 % -3 is 0 in C++, so a test of the remainder alone would take it
  // for special.
  EXPECT_EQ(manager->GetTimeByLevel(9), 425) << "a step below 0 makes no later level special";
}

TEST_F(LevelManagerTest, SizesAndTimesComeFromTheRulesOrTheirTables) {
  for (const auto& [level, count] : std::map<int, int>{{0, 0}, {1, 10}, {12, 45}, {72, 48}, {77, 45}, {58, 54}})
    EXPECT_EQ(manager->GetObjectCountByLevel(level), count) << level;
  EXPECT_EQ(manager->GetTimeByLevel(0), 0);
  EXPECT_EQ(manager->GetTimeByLevel(22), 480);
  FirebaseRemoteConfigMgr::CustomLevelData = CustomLevel::CreateCustomLevelFromJson("level", Json::Parse(R"({"count": 33, "time": [200, 300]})"));
  EXPECT_EQ(manager->GetObjectCountByLevel(12), 33);
  EXPECT_EQ(manager->GetTimeByLevel(12), 300);
}

TEST_F(LevelManagerTest, EveryFewFailuresAddTime) {
  FirebaseRemoteConfigMgr::minLevelFailCount = 3;
  FirebaseRemoteConfigMgr::bonusTime = 15;
  // The bonus comes once for each full group of three failures: 5 / 3 is 1 and gives 15 seconds, 6
  // / 3 is 2 and gives 30.
  for (const auto& [failures, bonus] : std::map<int, int>{{2, 0}, {5, 15}, {6, 30}}) {
    GameData::SetLevelFailCount(failures);
    EXPECT_EQ(LevelManager::GetBonusTime(), bonus);
  }
}
