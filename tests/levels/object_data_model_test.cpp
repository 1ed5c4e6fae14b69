/*
 * Checks the catalogue of kinds: lookup by id, pack and tag, the handling of wrong tags, and the
 * helpers that draw tags and read vectors. SetUp writes a single level, as these tests need only
 * the objects, and each test that reads kinds writes its own before Load.
 */
#include "tests/levels/levels_fixture.h"

namespace {

class ObjectDataModelTest : public LevelsFixture {
 protected:
  void SetUp() override {
    LevelsFixture::SetUp();
    GivenPlainLevels({1}, {});
  }
};

}   // namespace

TEST_F(ObjectDataModelTest, KindsAreFoundByIdNamePackAndTag) {
  GivenObjects({"Pack00,4_apple,blue;PINK,Fruit;Random", "Pack00,5_gift,Null,Random", "Pack43,6_pear,Pink,Fruit"});
  Load();
  // Tags are read without regard to case, and so is the ID in the next lookup.
  EXPECT_EQ(Catalogue().GetObjectByUniqueID("Pack00_4_apple")->Color, (std::vector{ObjectColor::Blue, ObjectColor::Pink}));
  EXPECT_EQ(Catalogue().GetObjectByID("4_APPLE")->UniqueID(), "Pack00_4_apple");
  EXPECT_FALSE(Catalogue().GetObjectByUniqueID("Pack00_9"));
  EXPECT_EQ(Ids(Catalogue().GetObjectsByPackedName("Pack43")), "6_pear");
  // A lookup by tag includes the locked 6_pear, while GetObjectsByEnum below leaves it out.
  EXPECT_EQ(Ids(Catalogue().GetObjectsByTag(ObjectCategory::Fruit)), "4_apple 6_pear");
  // 5_gift has the colour Null, yet Null finds nothing: it marks a missing tag and isn't one to
  // search by.
  EXPECT_EQ(Ids(Catalogue().GetObjectsByTag(ObjectColor::Null)), "");
  EXPECT_EQ(Ids(Catalogue().GetObjectsByEnum(ObjectCategory::Fruit, false)), "4_apple") << "Pack43 is locked";
  EXPECT_EQ(Ids(Catalogue().GetObjectsByEnum(ObjectCategory::Random, false)), "4_apple");
  // 5_gift has no colour and no category but Random, and it is returned only when the flag is set.
  EXPECT_EQ(Ids(Catalogue().GetObjectsByEnum(ObjectCategory::Random, true)), "4_apple 5_gift");
}

TEST_F(ObjectDataModelTest, WrongTagsBecomeNullAndAreNamed) {
  GivenObjects({"Pack00,1_a,Blu,Frut"});
  Load();
  // A wrong tag keeps the kind in the catalogue and leaves one Null in the list, not an empty
  // list.
  EXPECT_EQ(Catalogue().GetObjectByID("1_a")->Color, std::vector{ObjectColor::Null});
  EXPECT_EQ(Catalogue().GetObjectByID("1_a")->Category, std::vector{ObjectCategory::Null});
  ExpectLogged("Can't parse [Blu], plz check object tag as Blu at index 0");
}

TEST_F(ObjectDataModelTest, DrawnTagsNeverIncludeTheExcludedOnesOrTheLast) {
  std::set<std::string> drawn;
  // The draw is random, so many rounds are needed before a missing tag means anything.
  for (int i = 0; i < 5000; i++) drawn.insert(ToText(ObjectDataModel::GetRandomObjectEnumType()));
  for (const char* never : {"Flower", "Mixcolor", "Egg", "Random", "Null", "OtherCategory", "Ad1", "Black"})
    EXPECT_FALSE(drawn.contains(never)) << never;
  EXPECT_TRUE(drawn.contains("Snacks") && drawn.contains("Hot") && drawn.contains("Words"));
  EXPECT_EQ(ObjectDataModel::GetNextEnumValue<ObjectColor>(38), ObjectColor::LightYellow);
  // The parts of a vector are divided by underscores, as a comma would end the cell of the table.
  EXPECT_EQ(ObjectDataModel::StringToVector3("(0_90.5_-3)"), Vec3(0, 90.5f, -3));
}
