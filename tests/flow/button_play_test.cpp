#include "game/flow/button_play.h"

#include "engine/ui/image.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/levels/level_difficulty_theme_container.h"
#include "tests/flow/flow_rig.h"

class ButtonPlayTest : public FlowRig {
 public:
  std::string Sprite() { return Find<Image>("Home/Panel/Play/Button")->Sprite()->Name(); }
};

TEST_F(ButtonPlayTest, AHardLevelChangesItOnceBeforeThePlayersEyes) {
  StartGame(20);
  LevelDifficultyThemeContainer::UseLevelConfig = true;
  const std::string calm = Sprite();
  DelegateButtonManager::UpdateUI("play_button");
  Run(0.5);
  EXPECT_EQ(Sprite(), calm);   // like the level before
  Run(0.8);
  const std::string hard = Sprite();
  EXPECT_NE(hard, calm);
  Shot("play-hard");

  ButtonPlay::I()->UpdateLevelNormal();
  DelegateButtonManager::UpdateUI("play_button");
  EXPECT_EQ(Sprite(), hard);   // at once
}
