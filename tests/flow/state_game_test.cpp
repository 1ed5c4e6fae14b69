/*
 * Follows the play screen from the first start through stars, the pause button and boosters taken
 * along. The tests trigger an effect on Display() or Board(), let its animation run for a measured
 * time and compare the counters with what is shown.
 */
#include "game/flow/state_game.h"

#include "engine/ui/graphics/text.h"
#include "game/board/counters/combo_bar.h"
#include "game/home/state_home.h"
#include "tests/flow/flow_rig.h"

class StateGameTest : public FlowRig {};

TEST_F(StateGameTest, ANewPlayerStartsInTheGame) {
  StartGame(1);
  EXPECT_EQ(StateManager::I()->CurrentStateName(), "Game");
  EXPECT_TRUE(Display()->IsShown());
  EXPECT_FALSE(StateManager::I()->StateHome->IsShown());
  EXPECT_EQ(Find<Text>("Game/Panel/Level/Text")->GetText(), "LEVEL 1");
}

TEST_F(StateGameTest, StarsOfAComboLeaveOneByOneAndCountAsTheyLand) {
  Play();
  // Runs for 1, 2, 3 and 4, so the match that follows sends off four stars. None has landed after
  // 0.95 seconds; from then on one lands in each 0.1 seconds.
  for (int combo = 1; combo < 5; combo++) Display()->ComboBar->IncreaseCombo();
  Display()->OnMatch({0, 1, 2});
  Run(0.95);
  EXPECT_EQ(Display()->StarCount, 0);
  for (int landed = 1; landed <= 4; landed++) {
    Run(0.1);
    EXPECT_EQ(Display()->StarCount, landed);
    EXPECT_EQ(Find<Text>("Game/Panel/UpLeft/Contents/Stars/Text")->GetText(), ToText(landed));
  }
  Run(1);
  EXPECT_EQ(Display()->StarCount, 4);
  Display()->AddStarOnClear();
  Run(0.6);
  EXPECT_EQ(Display()->StarCount, 5);

  Display()->OnMatch({0, 1, 2});
  // The new level starts while stars are in the air. Waiting 1.5 seconds lets their landing time
  // pass, and none may count.
  Root().StartNewLevel(true);
  Run(1.5);
  EXPECT_EQ(Display()->StarCount, 0) << "a star of the last level";
}

TEST_F(StateGameTest, ThePauseButtonWaitsForAQuietBoard) {
  Play();
  const std::string button = "Game/Panel/TopRight/Pause";
  // Looks right after the tap and takes the hindrance away again, so that the cases don't mix.
  const auto opens = [&](const std::function<void(bool)>& hinder) {
    hinder(true);
    Tap(button);
    const bool isOpen = IsOpen("Pause");
    hinder(false);
    return isOpen;
  };
  EXPECT_FALSE(opens([](bool on) { Board()->SetSpawningObjects(on); }));
  EXPECT_FALSE(opens([](bool on) { GameManager::disablePause = on; }));
  EXPECT_FALSE(opens([](bool on) {
    for (const auto& object : Board()->dragableObjects)
      object->ObjectType = on ? GameLogicController::Role::Hidden : GameLogicController::Role::Normal;
  }));
  // Comes last because it opens the popup. It shows that the button works when nothing hinders it.
  EXPECT_TRUE(opens([](bool) {}));
}

TEST_F(StateGameTest, WhatWasTakenAlongArrives) {
  Play();
  const float before = Clock().remainTime;
  Clock().PrepareAddTime();
  Display()->OnUsePreboosterTime();
  Run(2.5);
  // The gift is 60 seconds. The tolerance of 1 is less than the 2.5 seconds that passed.
  EXPECT_NEAR(Clock().remainTime, before + 60, 1);
  Board()->ExtraBoxActivated = true;
  Display()->OnUsePreboosterExtraBox();
  Run(2);
  // The flying picture has to be gone once the eighth box has appeared.
  EXPECT_FALSE(Scene::TryFind("Game/Image Booster Extra Box(Clone)"));
  EXPECT_TRUE(Scene::TryFind("Board/Tray/Eight")->IsActive());
}
