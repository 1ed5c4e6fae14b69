/*
 * Checks how level records are read from tables and how a level gets its kinds from them. The
 * first half covers the table: gaps, ranges that repeat, bad cells, and replacement by a
 * downloaded table or a local file. The second half, after the price table, covers the choice of
 * kinds by tag, new pack and pool size. Tables must be written before Load or OpenLoader reads
 * them. As the choice is partly random, several tests repeat the draw twenty times.
 */
#include "engine/device/files.h"
#include "game/ads/no_ads/csv_reader.h"
#include "game/levels/tables/config_manager.h"
#include "game/player/player_data_manager.h"
#include "tests/levels/levels_fixture.h"

namespace {

class LevelDataModelTest : public LevelsFixture {
 protected:
  void SetUp() override {
    LevelsFixture::SetUp();
    // A new player owns packs up to Pack42, so 5_new belongs to the newest pack and 6_locked must
    // not turn up in a level. The colours and categories overlap so that a draw by tag can be told
    // from a draw by anything else.
    GivenObjects({"Pack00,1_a,Red,Fruit", "Pack00,2_b,Blue,Sea", "Pack00,3_c,Red,Sea", "Pack00,4_d,Green,Fruit", "Pack42,5_new,Green,Sea",
                  "Pack43,6_locked,Red,Fruit"});
  }
};

std::vector<int> Numbers(int first, int last) {
  std::vector<int> numbers;
  for (int n = first; n <= last; n++) numbers.push_back(n);
  return numbers;
}

}   // namespace

TEST_F(LevelDataModelTest, GapsRepeatTheirRangeAndTheLastRangeRepeatsForEver) {
  auto numbers = Numbers(1, 30);
  std::erase(numbers, 19);
  GivenPlainLevels(numbers, {11, 21});
  Load();
  // The last range has the ten records 21 to 30, so level 35 gives 21 + (35 - 21) % 10 = 25, and
  // level 1,000,000 gives 21 + 9 = 30. The gap at 19 follows the eight records 11 to 18 and starts
  // them again at 11. Levels below 1 get a record with level 0.
  for (const auto& [level, record] : std::map<int, int>{{7, 7}, {19, 11}, {31, 21}, {35, 25}, {1'000'000, 30}, {0, 0}, {-5, 0}})
    EXPECT_EQ(Levels().GetBean(level)->Level, record) << level;
  // Both levels share one record, so a change to it would show in each.
  EXPECT_EQ(Levels().GetBean(35), Levels().GetBean(25));
  ExpectLogged("Gen missing level at record 19");
}

TEST_F(LevelDataModelTest, LevelsBetweenTwoRangesRepeatTheOneBefore) {
  auto numbers = Numbers(1, 10);
  for (const int n : Numbers(21, 30)) numbers.push_back(n);
  GivenPlainLevels(numbers, {21});
  Load();
  // The range before has ten records, so level 15 gives 1 + (15 - 1) % 10 = 5.
  EXPECT_EQ(Levels().GetBean(15)->Level, 5);
}

TEST_F(LevelDataModelTest, ARowGivesItsRecordAndBadCellsTheirDefaults) {
  // The second row has a prefix in the wrong case, an unknown type and tag, spaces around the
  // time, a difficulty out of range and a cell too many. The third is too short to count.
  GivenLevels(
      "1,None,Loop,Fruit;Red;Rare,40,380,1,12,3,10,3,2,Freeze:1;Magnet2:2;Wrong:3;Hint\n"
      "2,from,?,Nothing,5, 90 ,5,0,0,0,0,0,,more\n"
      "3,None\n"
      "\n"
      "4,None,Normal,,5,90,0,0,0,0,0,0,\n");
  Load();
  const auto record = Levels().GetBean(1);
  EXPECT_EQ(record->LevelType, ConfigLevelType::Loop);
  EXPECT_EQ(record->Tag, (std::vector<ObjectTag>{ObjectCategory::Fruit, ObjectColor::Red, ObjectRarity::Rare}));
  EXPECT_EQ(record->Difficulty, LevelDifficulty::Hard);
  std::string special;
  for (const auto& [type, quantity] : record->SpecialObjectType) special += ToText(type) + ToText(quantity) + " ";
  // An unknown name becomes None with quantity 0, even though it came with a 3, and a name without
  // a quantity gets 0. Magnet22 is Magnet2 followed by its quantity 2.
  EXPECT_EQ(special, "Freeze1 Magnet22 None0 Hint0 ");

  const auto second = Levels().GetBean(2);
  EXPECT_EQ(second->Prefix, ConfigLevelPrefix::None);
  EXPECT_EQ(second->LevelType, ConfigLevelType::Normal);
  EXPECT_EQ(second->Time, 90);
  EXPECT_EQ(second->Difficulty, LevelDifficulty::Normal);
  // Only records 1 and 2 remain, so level 4 gives 1 + (4 - 1) % 2 = 2. Had the short row counted,
  // it would be 1, and had the reading gone on past the empty line, 4.
  EXPECT_EQ(Levels().GetBean(4)->Level, 2) << "an empty line ends the table";
  ExpectLogged("Cannot parse category : Nothing, index: 0, tag: Nothing");
}

TEST_F(LevelDataModelTest, ADownloadedTableTakesOverInTheNextFrame) {
  GivenPlainLevels({1, 2}, {});
  Load();
  const std::string header = "Level\n";
  ConfigManager::Instance()->OverrideLevelConfigsData(header + "1,None,Normal,,77,100,0,0,0,0,0,0,\n");
  // The old row still answers until a frame has passed, so a level being set up in this frame
  // doesn't see two tables.
  EXPECT_EQ(Levels().GetBean(1)->TotalPair, 1);
  Frames();
  EXPECT_EQ(Levels().GetBean(1)->TotalPair, 77);
}

TEST_F(LevelDataModelTest, ADownloadedTableThatCannotBePlayedIsDropped) {
  GivenPlainLevels({1, 2}, {});
  Load();
  const auto table = ConfigManager::Instance()->ConfigLevels;
  const auto row = [](const char* number, const char* prefix) { return Format("{0},{1},Normal,,5,100,0,0,0,0,0,0,\n", number, prefix); };
  for (const auto& [rows, reason] : std::map<std::string, std::string>{{"", "no level 1"},
                                                                       {row("2", "None"), "no level 1"},
                                                                       {row("1", "None") + row("1", "None"), "two levels 1"},
                                                                       {row("1", "None") + row("9", "From") + row("8", "None"), "out of order"},
                                                                       {row("1", "None") + row("2000000000", "None"), "a level 2000000000"}}) {
    ConfigManager::Instance()->OverrideLevelConfigsData("Level\n" + rows);
    // The reason is logged during the call itself, before any frame runs, and the table in use
    // stays the same object.
    ExpectLogged(reason);
    Frames();
    EXPECT_EQ(Levels().GetBean(2)->TotalPair, 2);
    EXPECT_EQ(ConfigManager::Instance()->ConfigLevels, table);
  }
}

TEST_F(LevelDataModelTest, ADesignersOwnFileBeatsTheBuiltInTableWhileItIsSound) {
  GivenPlainLevels({1, 2}, {});
  ASSERT_TRUE(Files::Write("Configs/ConfigLevels.txt", "Level\r\n1,None,Normal,,77,100,0,0,0,0,0,0,\r\n"));
  Load();
  EXPECT_EQ(Levels().GetBean(1)->TotalPair, 77);
  // The text 3OO is written with letters, so it gives no time. In each case the built-in table
  // answers, where level 2 has size 2.
  for (const auto& [damaged, reason] :
       std::map<std::string, std::string>{{"damaged", "has no complete row"},
                                          {"Level\n2,None,Normal,,77,100,0,0,0,0,0,0,", "no level 1"},
                                          {"Level\n1,None,Normal,,77,3OO,0,0,0,0,0,0,", "level 1 has no kinds or no time"}}) {
    Restart();
    ASSERT_TRUE(Files::Write("Configs/ConfigLevels.txt", damaged));
    Load();
    EXPECT_EQ(Levels().GetBean(2)->TotalPair, 2);
    ExpectLogged(reason);
  }
}

TEST_F(LevelDataModelTest, PriceTablesGiveTheLastPriceOfAKey) {
  WriteAsset("CSVFiles/prices.csv", "key,price\r\npack,2.99\r\npack,3.99\r\nbroken\r\nfree,none\r\n");
  const CSVReader prices("CSVFiles/prices");
  // A later row replaces an earlier one with the same key, a row without a price does no harm, and
  // a price that isn't a number reads as 0.
  EXPECT_FLOAT_EQ(prices.GetDefaultPrice("pack"), 3.99f);
  EXPECT_EQ(prices.GetDefaultPrice("free"), 0);
}

// ---------------------------------------------------------------- content

TEST_F(LevelDataModelTest, LoopLevelsNeverGetMoreKindsThanTheirPool) {
  std::vector<std::string> objects;
  // Every third object is from the sea, which makes ten of thirty. The pool of 12 below can't be
  // filled by its tag alone, so two more kinds must come from elsewhere, and still no more than
  // two.
  for (int i = 0; i < 30; i++) objects.push_back(Format("Pack00,{0}_a,{1},{2}", i, i % 2 ? "Red" : "Blue", i % 3 ? "Fruit" : "Sea"));
  GivenObjects(objects);
  GivenLevels("1,None,Loop,Sea,20,100,0,12,3,0,0,0,\n");
  OpenLoader();
  for (int i = 0; i < 20; i++) EXPECT_EQ(Levels().GetLevelData(1).mGObject.Count(), 12);
}

TEST_F(LevelDataModelTest, ALevelTakesTheNewestPackThenItsTagsThenAnything) {
  GivenLevels(
      "1,None,Normal,Sea,3,100,0,0,0,0,0,0,\n"
      "2,None,Normal,Sea,4,100,0,0,0,0,0,0,\n"
      "3,None,Normal,,9,100,0,0,0,0,0,0,\n");
  OpenLoader();
  for (int i = 0; i < 20; i++) {
    const auto ids = Split(Ids(Levels().GetLevelData(1).mGObject), " ");
    EXPECT_EQ(ids[0], "5_new");
    // The newest kind comes first, then the two other sea kinds. Level 2 wants four, one more than
    // the sea has, and is filled up with any unlocked kind.
    EXPECT_EQ(std::set<std::string>(ids.begin(), ids.end()), (std::set<std::string>{"5_new", "2_b", "3_c"}));
    EXPECT_EQ(Levels().GetLevelData(2).mGObject.Count(), 4);
  }
  const auto all = Levels().GetLevelData(3);
  // Nine are wanted but only five are unlocked. The size shrinks to five while the time stays as
  // the table gives it.
  EXPECT_EQ(all.mGObject.Count(), 5);
  EXPECT_EQ(all.mTime, 100);
  ExpectLogged("reduce total Pair number");
}

TEST_F(LevelDataModelTest, ANewPackFillsTheNextNormalLevels) {
  GivenLevels("1,None,Unique,Fruit,2,100,0,0,0,0,0,0,\n2,None,Unique,Fruit,2,100,1,0,0,0,0,0,\n");
  OpenLoader();
  PlayerDataManager::SetValue<int>(PlayerDataEnum::RemainingLevelCategoryByNewPack, 2);
  for (int i = 0; i < 20; i++) {
    const std::string ids = Ids(Levels().GetLevelData(1).mGObject);
    // The second kind shares a tag with 5_new, which is green and from the sea. 1_a shares neither
    // and can't appear, although the level asks for fruit: the new pack's tags replace those of
    // the level.
    EXPECT_TRUE(ids == "5_new 2_b" || ids == "5_new 3_c" || ids == "5_new 4_d") << ids;
    // Level 2 is hard, so the new pack leaves it alone and its own tag counts.
    EXPECT_FALSE(Contains(Ids(Levels().GetLevelData(2).mGObject), "5_new"));
  }
}

TEST_F(LevelDataModelTest, SpecialLevelsEndEvenWhenNoTagHasEnough) {
  GivenLevels("1,None,Unique,,4,100,0,0,0,0,0,0,\n2,None,Loop,,9,100,0,4,3,0,0,0,\n3,None,Unique,Dragon,4,100,0,0,0,0,0,0,\n");
  // This replaces the objects from SetUp and must come before the loader opens. Black and Random
  // are tags that are not drawn, so looking for a tag with enough kinds can't succeed and has to
  // give up with the two there are.
  GivenObjects({"Pack00,1_a,Black,Random", "Pack00,2_b,Black,Random"});
  OpenLoader();
  EXPECT_EQ(Levels().GetLevelData(1).mGObject.Count(), 2);
  EXPECT_LE(Levels().GetLevelData(2).mGObject.Count(), 2);
  EXPECT_EQ(Levels().GetLevelData(3).mGObject.Count(), 2);
}
