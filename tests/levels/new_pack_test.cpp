/*
 * Plays the popups for new and seasonal packs over the real home scene. StartAt sets the level,
 * loads the tables and opens home, after which each test opens a popup and lets time run while it
 * reads texts, toys and pack data. The pack data can change before the animation shows it, so the
 * waits between the checks are part of what is tested.
 */
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/core/update_manager.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/levels/packs/special_pack.h"
#include "game/levels/packs/state_special_pack.h"
#include "tests/home/quiet_home.h"
#include "tests/levels/levels_fixture.h"

// Packs as players meet them, over home.
class NewPackTest : public LevelsFixture {
 protected:
  // The level must be set before the scene loads, so that home starts with it. The last second
  // lets the screen settle.
  void StartAt(int level) {
    GameData::SetCurrentLevel(level);
    Load();
    KeepHomeQuiet();
    for (const ScreenEnum screen : {ScreenEnum::Home, ScreenEnum::Global})
      UpdateManager::I()->RegisterUpdateInterval(screen, {.Interval = 0.5f});   // else the boot scene does
    Scene::Load(2);
    Run(1);
  }
  int ToysInTheWindow() {
    int toys = 0;
    for (int i = 1; i <= 8; i++)
      for (const Ref<Node>& toy : Find<Node>(Format("Levels/PackPreviewer/P{0}/Slot", i))->Children()) toys += toy->LocalPosition().Length() < 0.1f;
    return toys;
  }
  // Hides the fixture's own Find to add a default: without a type it returns the node itself, and
  // with one it passes the call on.
  template <class T = Node>
  Ref<T> Find(const std::string& path) {
    if constexpr (std::is_same_v<T, Node>)
      return Scene::TryFind(path);
    else
      return Rig::Find<T>(path);
  }
  static Ref<StateManager> Navigator() { return StateManager::I(); }
};

TEST_F(NewPackTest, AFullBarUnlocksThePackAtOnceThenTheWindowShowsItsEightToys) {
  StartAt(3);
  LevelDifficultyThemeContainer::UseLevelConfig = true;
  EXPECT_EQ(NewPackController::LevelsToUnlockNewPack(), 2);
  // Two wins are needed and two are set, so the bar is full before the popup opens.
  NewPackController::SetProgressUnlockPack(2);

  Navigator()->LoadPopup("NewPackProgress");
  Frames(2);
  // The pack is unlocked and the progress reset within two frames, while the bar still shows the
  // step before, 1 of 2 or %50. Closing the game during the animation can't cost the player the
  // pack.
  EXPECT_EQ(NewPackController::GetTotalPackUnlocked(), 43);
  EXPECT_EQ(NewPackController::GetLevelProgressUnlockPack(), 0);
  EXPECT_EQ(ObjectLoader::I()->TempTemplates().First()->PackID, "Pack43");
  EXPECT_TRUE(NewPackController::ForceNewPackCategory(0));
  EXPECT_EQ(Find<Text>("NewPackProgress/ProgressParent/ProgressCvg/Progress/Text")->GetText(), "%50");
  ExpectLogged("Pack43 has been unlock");

  Run(1.5);
  Shot("new-pack-progress");
  Run(.6);
  EXPECT_EQ(Find<Text>("NewPackProgress/ProgressParent/ProgressCvg/Progress/Text")->GetText(), "%100");
  Run(1.5);
  // The second popup opens by itself once the bar is full; the test makes no call for it.
  EXPECT_TRUE(Navigator()->IsPopupShowing("NewPack"));
  EXPECT_EQ(ToysInTheWindow(), 8);
  Shot("new-pack");
  Navigator()->ExitPopUp();
  Run(1);
  EXPECT_EQ(ToysInTheWindow(), 0);
}

TEST_F(NewPackTest, ASeasonsPackIsShownOnceInItsOwnDress) {
  StartAt(9);
  // The popup takes its title, decoration and toys from this static field, so it has to be set
  // before loading.
  StateSpecialPack::SpecialObjectType = ObjectManagement::Object::SpecialObjectType::Christmas_2023;
  Navigator()->LoadPopup("SpecialPack");
  Run(1);
  EXPECT_EQ(Find<Text>("SpecialPack/Panel/Ribbon/Title")->GetText(), "WINTER TOYS!");
  EXPECT_EQ(Find("SpecialPack/Panel")->Child(0)->Name(), "ChristmasDecorationObject(Clone)");
  EXPECT_EQ(ToysInTheWindow(), 8);
  Shot("special-pack");
  Tap("SpecialPack/Panel/OK");
  Run(1);
  EXPECT_FALSE(Navigator()->AnyShowingPopup());

  // False means that there is nothing to show, not that nothing happened: the same call marks the
  // pack as unlocked, which the next line checks.
  EXPECT_FALSE(SpecialPackDataExtension::CheckAutoShowSpecialPack()) << "its days are over: it is taken without a popup";
  EXPECT_TRUE(SpecialPackHelper::DidUnlockSpecialPack(SpecialPackName::Christmas2023));
}
