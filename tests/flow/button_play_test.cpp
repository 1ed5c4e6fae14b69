/*
 * Checks the look of home's play button on hard levels by the name of its sprite. The first test
 * clears the stored level of the last animation, updates the button and samples the sprite before
 * and after the change, also under a cover. The second sets the older rules against the theme's
 * table.
 */
#include "game/flow/level_start/button_play.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/screen_cover.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/level_manager.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "tests/flow/flow_rig.h"

class ButtonPlayTest : public FlowRig {
 public:
  std::string Sprite() { return Find<Image>("Home/Panel/Play/Button")->Sprite()->Name(); }
};

TEST_F(ButtonPlayTest, AHardLevelChangesItOnceBeforeThePlayersEyes) {
  StartGame(20);
  LevelDifficultyThemeContainer::UseLevelConfig = true;
  Run(3);   // home has shown it by now
  DelegateButtonManager::UpdateUI("play_button");
  // The stored level is up to date here, so this is the final look, used as reference below.
  const std::string hard = Sprite();

  // Without the stored level the change counts as not yet shown and plays again.
  PlayerDataManager::DeleteValue(PlayerDataEnum::LastLevelPlayAnimationButtonPlay);
  DelegateButtonManager::UpdateUI("play_button");
  Run(0.3);
  EXPECT_NE(Sprite(), hard);   // like the level before
  Run(0.8);
  EXPECT_EQ(Sprite(), hard);

  PlayerDataManager::DeleteValue(PlayerDataEnum::LastLevelPlayAnimationButtonPlay);
  FirebaseRemoteConfigMgr::UseLocalCsv = true;
  StateManager::I()->LoadState("Game");
  Run(1);
  const Ref<Component> prize = Node::Make("Prize")->Add<CanvasGroup>();   // of an event
  ScreenCover::Show(prize);
  StateManager::I()->LoadState("Home");
  // Uncovered, 1.1 seconds were enough; here three pass and the change still waits for the cover
  // to go.
  Run(3);
  EXPECT_NE(Sprite(), hard) << "nobody sees it";
  ScreenCover::Hide(prize);
  Run(0.7);
  EXPECT_EQ(Sprite(), hard);
}

TEST_F(ButtonPlayTest, OnlyTheTableTellsWhichLevelIsHard) {
  StartGame(25);
  LevelDifficultyThemeContainer::UseLevelConfig = true;
  FirebaseRemoteConfigMgr::specialLevel = "5|10";
  LevelManager::I()->UpdateSpecialLevelDataFromFirebase();
  GameData::DidForceLoadOldSaveGame();                // as each level that starts does
  // If the older rules did not call this level special, the green button below would prove
  // nothing.
  ASSERT_TRUE(LevelManager::I()->IsSpecialLevel());   // by the older rules
  Run(3);
  DelegateButtonManager::UpdateUI("play_button");
  EXPECT_EQ(Sprite(), "button-green");
}
