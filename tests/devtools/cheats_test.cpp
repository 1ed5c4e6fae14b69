/*
 * Presses the developers' cheats and checks their effect where the game itself reads it: in the
 * store, the level manager, the board and the clock. Buttons are tapped in the open panel or, more
 * often, their actions are run straight from the editor's list by label, which needs no panel.
 * Further tests cover the separate panels for level size and for the daily reward's clock. Cheats
 * must also bear being pressed while the game's objects don't exist yet.
 */
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/ui/canvas.h"
#include "game/ads/ads_monitor.h"
#include "game/app/state_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/devtools/cheat_editor.h"
#include "game/devtools/cheat_manager.h"
#include "game/levels/level_manager.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "tests/board/board_rig.h"

class CheatsTest : public BoardRig {
 protected:
  // Runs the first cheat with this label. An unknown label fails the test, so renaming a button
  // shows up here, but the calling test goes on.
  static void Press(const std::string& label) {
    for (const CheatEditor::Cheat& cheat : CheatEditor::All())
      if (cheat.label == label) return cheat.run();
    FAIL() << "no button " << label;
  }
};

TEST_F(CheatsTest, ThePanelHasItsButtonsInTheirOrderAndTheyAct) {
  StartGame(12);
  CheatEditor::Open();
  Run(0.2);
  const auto buttons = Scene::TryFind("CheatPanel(Clone)/Panel/View/Content")->Children();
  ASSERT_EQ(buttons.size(), 75u);
  // Positions count from 1, so position 75 is the last of the 75 children, at index 74.
  for (const auto& [at, label] : std::map<size_t, std::string>{{1, "Delete UFO Tutorial"},
                                                               {2, "Add 1 Hint to board"},
                                                               {12, "Add 1 ExtraTime3 to board"},
                                                               {22, "Add 1 Freeze"},
                                                               {38, "Add 100 coin"},
                                                               {45, "Add 1 min Magnet"},
                                                               {55, "Set Freeze count to 0"},
                                                               {62, "Cheat old version"},
                                                               {75, "Show Ads Monitor"}})
    EXPECT_EQ(buttons[at - 1]->Name(), "Button " + label);
  const int coins = GameData::GetCoin();
  Tap("CheatPanel(Clone)/Panel/View/Content/Button Add 100 coin");
  EXPECT_EQ(GameData::GetCoin(), coins + 100);
  Press("Show Ads Monitor");
  EXPECT_TRUE(Scene::FindFirst<AdsMonitor>()->Get<Canvas>()->IsEnabled());
}

TEST_F(CheatsTest, WhatTheyChangeIsWhatTheGameReads) {
  StartGame(2);
  Press("Decrease 1 level");
  // From level 2 the first press leads to 1 and the second must stay there.
  Press("Decrease 1 level");
  EXPECT_EQ(GameData::GetCurrentLevel(), 1) << "never below";

  Store::Delete("DailyRewardFirstDayClaim");
  Press("Cheat 10 Daily Gift");
  EXPECT_FALSE(Store::Has("DailyRewardLastTimeClaim")) << "there is no calendar to move";
  Store::SetText("DailyRewardFirstDayClaim", DateTime(2026, 10, 20).ToBinaryText());
  Press("Cheat 10 Daily Gift");
  // The first day moves ten days back, from 20 to 10 October, so that the calendar believes those
  // days have passed.
  EXPECT_EQ(DateTime::FromBinaryText(Store::GetText("DailyRewardFirstDayClaim")), DateTime(2026, 10, 10));

  Press("Cheat old version");
  EXPECT_FALSE(Store::Has("coin"));
  EXPECT_EQ(Store::GetInt("level"), 95);
  EXPECT_EQ(Store::GetInt("diamond"), 125);
  EXPECT_EQ(Store::GetText("QBX_App_Version"), "3.19.1");
  // The fallback of 1 makes a missing entry fail: the 0 must really have been written.
  EXPECT_EQ(Store::GetInt("CHANGE_COIN_VALUE", 1), 0);
}

TEST_F(CheatsTest, WhileTheAppStartsThereIsNothingToActOn) {
  Scene::Load(0);
  Run(0.1);
  for (const char* label : {"Restart level", "Restart level with UFO", "Set Time Up", "Print panel button"}) EXPECT_NO_THROW(Press(label)) << label;
  CheatEditor::Open();
  Run(20);
  EXPECT_TRUE(Scene::FindFirst<CheatEditor>()) << "it outlives the first scene";
}

// ---------------------------------------------------------------- switches

TEST_F(CheatsTest, TheLevelSwitchFixesSizeAndTimeOfEveryLevel) {
  StartGame(12);
  // Remembered before the switch exists, to compare with once it is turned off again.
  const int usual = LevelManager::I()->GetObjectCountByLevel(12);
  // Asking for a level's size looks for the switch but must not create it, or each game would
  // carry one.
  EXPECT_FALSE(Scene::FindFirst<CheatManager>()) << "nobody made one just by asking";
  Clone(Assets::Load<Node>("DevTools/LevelCheats"));
  Run(0.1);
  EXPECT_EQ(LevelManager::I()->GetObjectCountByLevel(0), 0);
  EXPECT_EQ(LevelManager::I()->GetObjectCountByLevel(12), 22);
  EXPECT_EQ(LevelManager::I()->GetTimeByLevel(0), 999);
  CheatManager::I()->SpawnObject2();
  Run(2);
  EXPECT_EQ(GameLogicController::I()->TotalPair(), 20);
  // The level starts with 999 seconds and about 2 have run, so more than 990 must remain.
  EXPECT_GT(GameManager::I()->ClockController->RemainTime(), 990);
  CheatManager::EnableCheat = false;
  EXPECT_EQ(LevelManager::I()->GetObjectCountByLevel(12), usual);
}

TEST_F(CheatsTest, TheClockToggleGoesOnFromWhatIsStored) {
  StartGame(12);
  const auto panel = Clone(Assets::Load<Node>("DevTools/DailyRewardTest"))->Get<DailyReward::CheatManager>();
  const std::string key = "DailyReward_KeyUserDataUseTimeServer";
  // With no entry the clock counts as on, so the first press stores 0 and the second 1. The
  // fallback of -1 would reveal a press that wrote nothing.
  for (const int expected : {0, 1}) {
    panel->CheatEnableTimeServer();
    EXPECT_EQ(Store::GetInt(key, -1), expected);
  }
  // A stored value other than 1 counts as off, so 5 turns into 1.
  Store::SetInt(key, 5);
  panel->CheatEnableTimeServer();
  EXPECT_EQ(Store::GetInt(key), 1);
  Store::SetText("DailyRewardFirstDayClaim", DateTime(2026, 10, 20).ToBinaryText());
  panel->CheatFor14DayCount();
  // From 7 to 20 October are 13 days; counting both ends, today is the fourteenth.
  EXPECT_EQ(DateTime::FromBinaryText(Store::GetText("DailyRewardFirstDayClaim")), DateTime(2026, 10, 7));
}

TEST_F(CheatsTest, AllOfThemCanBePressedInALevelAndAtHome) {
  StartLevel(40);
  for (const bool isHome : {false, true}) {
    if (isHome) {
      StateManager::I()->ExitPopUpAll();
      Run(1);
      StateManager::I()->LoadState("Home");
      Run(2);
    }
    // Nothing is reset between presses, so each cheat meets the state its predecessors left.
    // Popups are closed after each one to keep them from piling up, and the trace names the button
    // that failed.
    for (const CheatEditor::Cheat& cheat : CheatEditor::All()) {
      SCOPED_TRACE(cheat.label);
      ASSERT_TRUE(static_cast<bool>(cheat.run));
      cheat.run();
      Run(0.5);
      StateManager::I()->ExitPopUpAll();
      Run(0.5);
    }
  }
}
