/*
 * Checks what the interface shows for hard levels: the badge with its reward, and the colours and
 * words that change with the difficulty. SetUp writes one normal, one hard and one super hard
 * level and a small screen that holds the badge, an image and a text. The tests then move the
 * current level and read the screen back. Both the current level and UseLevelConfig are shared
 * state, so the order of the calls matters within a test.
 */
#include "engine/scene/assets.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/text.h"
#include "game/levels/difficulty/level_difficulty_tag_ui.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/difficulty/level_difficulty_themes.h"
#include "game/levels/level_manager.h"
#include "tests/levels/levels_fixture.h"

namespace {

class LevelDifficultyTest : public LevelsFixture {
 protected:
  void SetUp() override {
    LevelsFixture::SetUp();
    // The last two numbers before the empty cell are the reward for a win at the first try and for
    // a later win: 3 and 1 for level 2, 7 and 2 for level 3.
    GivenLevels(
        "1,None,Normal,,5,100,0,0,0,0,0,0,\n"
        "2,None,Normal,,5,100,1,0,0,0,3,1,\n"
        "3,None,Normal,,5,100,2,0,0,0,7,2,\n");
    WriteAsset("test/Tag.xml", R"(<Canvas name="Screen">
      <Use template="hard-tag" name="Tag" rect="center 0 0 200 245"/>
      <Image name="Play" with="LevelDifficultyColorTheme" targetItem="Play" listThemeItemLevelDifficulty="#00FF00;#FF8800;#FF0000;#0000FF"/>
      <Text name="Word" with="LevelDifficultyTextTheme" LevelDifficultyTextTheme.targetItem="Word" listThemeItemLevelDifficulty=";HARD;SUPER HARD"/>
    </Canvas>)");
    Load();
    Node::Make("Levels")->Add<LevelManager>();
    Clone(Assets::Load<Node>("test/Tag"));
    LevelDifficultyThemeContainer::UseLevelConfig = true;
  }
  // Makes the level the next to be played, sets up the badge and returns its multiplier and
  // caption as one text, or "hidden". After a failure the caption comes from the Lost part.
  std::string Tag(int level, bool onlyFirstTry, bool failed) {
    GameData::SetCurrentLevel(level - 1);
    const Ref<LevelDifficultyTagUI> tag = Find<LevelDifficultyTagUI>("Screen(Clone)/Tag");
    tag->Init(onlyFirstTry, failed);
    if (!tag->IsActive()) return "hidden";
    const std::string part = failed ? "Lost" : "Banner";
    return tag->Find<Text>("Multiply")->GetText() + " " + tag->Find<Text>(part + "/Description")->GetText() + (failed ? " lost" : "");
  }
};

}   // namespace

TEST_F(LevelDifficultyTest, TheBadgeTellsWhatAWinIsWorthNow) {
  EXPECT_EQ(Tag(1, false, false), "hidden");
  EXPECT_EQ(Tag(2, false, false), "x3 1st TRY");
  EXPECT_EQ(Tag(2, true, true), "x3 1st TRY lost");
  // The loss counts for the current level, which the Tag call above has set to 2. Level 3 still
  // offers its first try below.
  LevelDifficultyRewardUtils::SetFirstTryLevelFail();
  EXPECT_EQ(Tag(2, false, false), "hidden") << "after a loss it is worth no more than others";
  EXPECT_EQ(LevelDifficultyRewardUtils::GetWinRewardByLevel(2), 1);
  EXPECT_EQ(Tag(3, false, false), "x7 1st TRY");
  LevelDifficultyRewardUtils::SetFirstTryLevelFail();
  // The first try is gone but a win still pays double, so the badge stays with another caption.
  // With onlyFirstTry it has nothing left to say and hides.
  EXPECT_EQ(Tag(3, false, false), "x2 Reward");
  EXPECT_EQ(Tag(3, true, false), "hidden");
  LevelDifficultyThemeContainer::UseLevelConfig = false;
  EXPECT_FALSE(LevelDifficultyTagUI::WillShowTagUI());
}

TEST_F(LevelDifficultyTest, ScreensDressByTheLevelThatComesNext) {
  const auto colour = [&] { return Find<Image>("Screen(Clone)/Play")->Colour(); };
  const auto word = [&] { return Find<Text>("Screen(Clone)/Word")->GetText(); };
  // Two levels are done, so level 3 comes next, and its difficulty 2 picks the third entry of each
  // list.
  GameData::SetCurrentLevel(2);
  LevelDifficultyThemeContainer::UpdateUI();
  EXPECT_EQ(colour(), Colour::Hex(0xFF0000));
  EXPECT_EQ(word(), "SUPER HARD");
  LevelDifficultyThemeContainer::SetUIState(3);
  EXPECT_EQ(colour(), Colour::Hex(0xFF8800));
  EXPECT_EQ(word(), "HARD");

  LevelDifficultyThemeContainer::UseLevelConfig = false;
  // Level 5 comes next, which is special under the default rule without the table, and the fourth
  // colour is used.
  GameData::SetCurrentLevel(4);
  GameData::DidForceLoadOldSaveGame();
  LevelDifficultyThemeContainer::UpdateUI();
  EXPECT_EQ(colour(), Colour::Hex(0x0000FF)) << "a special level of the older rules";
  DestroyNow(Scene::TryFind("Screen(Clone)"));
  LevelDifficultyThemeContainer::UpdateUI();   // nobody is left to dress
}
