/*
 * Checks which kinds the loader offers and when: the main pool, the newest pack kept apart, eggs,
 * and seasonal sets. SetUp gives one kind to each pack of interest, so a list of ids shows at once
 * which packs are in a pool. The results depend on the stored pack count, the current level and
 * the clock, which the tests set before the call that reads them. Changes of level or ownership
 * reach the pools through CheckAndMergeTemplatesAndTempTemplates.
 */
#include "game/levels/objects/special_object_type_extensions.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/player/player_data_manager.h"
#include "tests/levels/levels_fixture.h"

using Season = ObjectManagement::Object::SpecialObjectType;

namespace {

class ObjectLoaderTest : public LevelsFixture {
 protected:
  void SetUp() override {
    LevelsFixture::SetUp();
    GivenPlainLevels({1}, {});
    GivenObjects({"Pack00,0_base,Red,Fruit", "A,1_a,Red,Sea", "Pack03,2_three,Red,Sea", "Pack41,3_old,Red,Sea", "Pack42,4_newest,Red;Blue,Sea",
                  "Pack43,5_next,Pink,Sea", "PackEggs,6_egg,Red,Egg", "Halloween_2021,7_bat,Red,Halloween", "Halloween_2023,8_ghost,White,Halloween",
                  "Christmas_2021,9_tree,Green,Christmas"});
  }
};

}   // namespace

TEST_F(ObjectLoaderTest, ANewPlayerHas42PacksAndTheLastOneApart) {
  const auto loader = OpenLoader();
  EXPECT_EQ(Store::GetInt("totalPack"), 42);
  EXPECT_EQ(Store::GetInt("PlayerDataPackOffset"), 42);
  // Neither the seasonal kinds nor the egg may slip into the main pool, and 5_next is still
  // locked.
  EXPECT_EQ(Ids(loader->Templates()), "0_base 1_a 2_three 3_old");
  EXPECT_EQ(Ids(loader->TempTemplates()), "4_newest");
  EXPECT_EQ(Ids(loader->EggTemplates()), "6_egg");
  // 4_newest is red, blue and from the sea, which makes three tags.
  EXPECT_EQ(loader->GetNewPackCategories().Count(), 3);
}

TEST_F(ObjectLoaderTest, ANewPackSendsTheOneBeforeToTheMainPool) {
  const auto loader = OpenLoader();
  // The price rises with every pack, so it has to be read before each unlock. The first of the
  // four unlocks is the one that opens Pack43.
  for (const int wins : {2, 3, 5, 10}) {
    EXPECT_EQ(NewPackController::LevelsToUnlockNewPack(), wins);
    NewPackController::IncreaseTotalPackUnlocked();
  }
  EXPECT_TRUE(NewPackController::HaveUnlockedPack("Pack43"));
  loader->UpDateTempTemplates("Pack43");
  // Each call moves what was apart to the main pool. The second one therefore adds 5_next there as
  // well, while it also stays apart, and neither list gets it twice.
  loader->UpDateTempTemplates("Pack43");
  EXPECT_EQ(Ids(loader->TempTemplates()), "5_next");
  EXPECT_EQ(Ids(loader->Templates()), "0_base 1_a 2_three 3_old 4_newest 5_next");
}

TEST_F(ObjectLoaderTest, ThePackStaysApartFor21Levels) {
  const auto loader = OpenLoader();
  // Unlocked at 10, the pack stays apart while fewer than 21 levels have passed: 30 - 10 is 20 and
  // keeps it, 31 - 10 is 21 and merges it.
  NewPackController::OnPackUnlock(10);
  GameData::SetCurrentLevel(30);
  loader->CheckAndMergeTemplatesAndTempTemplates();
  EXPECT_EQ(Ids(loader->TempTemplates()), "4_newest");
  GameData::SetCurrentLevel(31);
  loader->CheckAndMergeTemplatesAndTempTemplates();
  EXPECT_EQ(Ids(loader->TempTemplates()), "");
  EXPECT_FALSE(loader->GetNewPackCategories());
}

TEST_F(ObjectLoaderTest, SeasonalSetsComeEveryYearInTheirWeeks) {
  struct Case {
    DateTime now;
    int level;
    Season season;
    bool running;
  };
  // The cases sit on the edges: the last minute before the middle of October, and the minutes
  // around New Year. The set of 2023 also needs a current level of at least 4, while that of 2021
  // runs from level 0.
  for (const Case& c : {Case{{2031, 10, 20}, 0, Season::Halloween_2021, true},
                        {{2031, 10, 14, 23, 59}, 0, Season::Halloween_2021, false},
                        {{2031, 10, 20}, 3, Season::Halloween_2023, false},
                        {{2031, 10, 20}, 4, Season::Halloween_2023, true},
                        {{2031, 12, 31, 23, 59}, 0, Season::Christmas_2021, true},
                        {{2032, 1, 1}, 0, Season::Christmas_2021, false},
                        {{2031, 9, 9}, 50, Season::DinosaurPack, false}}) {
    Time::SetNow(c.now);
    GameData::SetCurrentLevel(c.level);
    EXPECT_EQ(SpecialObjectTypeExtensions::IsAttendingEvent(c.season), c.running) << c.now.ToText("yyyy-MM-dd") << " " << ToText(c.season);
  }
}

TEST_F(ObjectLoaderTest, OldSetsReachEverybodyAndNewOnesTheirOwners) {
  // The clock and the level come first, because the loader decides on opening which seasonal sets
  // the player gets.
  Time::SetNow({2026, 10, 20});
  GameData::SetCurrentLevel(5);
  const auto loader = OpenLoader();
  EXPECT_EQ(SpecialEventPackManager::GetEvent("Halloween_2021"), "11/01/2021,Halloween2021");
  EXPECT_EQ(Ids(loader->GetUnlockedObject(Season::Halloween_2021)), "7_bat");
  // The season is running, but the newer set waits for UnlockPack. The Christmas set below is
  // missing for another reason: its weeks have not come.
  EXPECT_FALSE(loader->GetUnlockedObject(Season::Halloween_2023));
  EXPECT_FALSE(loader->GetUnlockedObject(Season::Christmas_2021));
  SpecialPackDataExtension::UnlockPack();
  // Unlocking alone changes what is stored; this call brings the new set into the loader.
  loader->CheckAndMergeTemplatesAndTempTemplates();
  EXPECT_EQ(Ids(loader->GetUnlockedObject(Season::Halloween_2023)), "8_ghost");
  EXPECT_TRUE(Store::GetText("special_objects")
                  .starts_with(R"({"SpecialObjects":[{"SpecialObjectType":1,"UniqueId":"Halloween_2021_7_bat","IsUnlocked":true})"));
  // After a restart the answer has to come from the store, which shows that the unlock was saved.
  Restart();
  EXPECT_TRUE(SpecialObjectTypeExtensions::CanSpawnEventObject(Season::Halloween_2023));
}

TEST_F(ObjectLoaderTest, SpecialPacksAreTakenOnceFromLevelSixOn) {
  const SpecialPackData& halloween = *SpecialPackDataExtension::GetSpecialPackData(Season::Halloween_2023);
  const SpecialPackData& christmas = *SpecialPackDataExtension::GetSpecialPackData(Season::Christmas_2023);
  Time::SetNow({2023, 10, 20});
  GameData::SetCurrentLevel(4);
  EXPECT_FALSE(SpecialPackHelper::CheckUnlockPack(halloween));
  // The level counts from 0, so 5 means that the sixth level comes next.
  GameData::SetCurrentLevel(5);
  EXPECT_FALSE(SpecialPackHelper::CheckUnlockPack(christmas)) << "not begun";
  EXPECT_TRUE(SpecialPackHelper::CheckUnlockPack(halloween));
  // The first call recorded the pack as taken, so the same question now gets the opposite answer.
  // Ask once and keep the result.
  EXPECT_FALSE(SpecialPackHelper::CheckUnlockPack(halloween));
  EXPECT_EQ(Store::GetInt("special_pack_Halloween2023"), 1);

  Time::SetNow({2026, 3, 1});
  // False covers three cases here: too early, already taken, and taken just now without being
  // shown. The event recorded below tells the last one apart.
  EXPECT_FALSE(SpecialPackHelper::CheckUnlockPack(christmas)) << "over: taken, but not shown";
  EXPECT_EQ(SpecialEventPackManager::GetEvent("Christmas_2023"), "01/01/2024,Christmas2023");
}

TEST_F(ObjectLoaderTest, BoosterObjectsHaveTheirIdsAndCodes) {
  EXPECT_EQ(SpecialObjectManager::BoosterObjectsUID(SSObjectType::Magnet2), "BoosterObjects_1435_Booster_Magnet_lv2");
  // None and an unknown code give an empty id and None, so callers must be ready for both.
  EXPECT_EQ(SpecialObjectManager::BoosterObjectsUID(SSObjectType::None), "");
  EXPECT_EQ(SSObjectTypeExtension::GetObjectTypeKey("E3"), SSObjectType::ExtraTime3);
  EXPECT_EQ(SSObjectTypeExtension::GetObjectTypeKey("X"), SSObjectType::None);
}
