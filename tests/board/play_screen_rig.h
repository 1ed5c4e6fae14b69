/*
 * Brings the game straight into a running level, from a short scene list and a small navigator
 * that has just the states Home and Game. SetUp writes these assets before Play starts the app,
 * which reads them. Play then sets the level, the clock, the touch flag and the pair count by
 * hand.
 */
#pragma once

#include "game/board/counters/clock_controller.h"
#include "game/board/game_logic_controller.h"
#include "game/flow/game_manager.h"
#include "game/player/game_data.h"
#include "tests/app/app_rig.h"

// The real screen of a level over a board that the test lays out by hand.
class PlayScreenRig : public AppRig {
 protected:
  void SetUp() override {
    AppRig::SetUp();
    WriteAsset("test/Navigator.xml", R"(
      <StateManager name="StateManager" states="/Home;/Game" StateHome="/Home" StateGame="/Game" Shield="Shield/Area">
        <Canvas name="Shield" with="GraphicRaycaster" sortingOrder="1000"><Graphic name="Area"/></Canvas>
      </StateManager>)");
    WriteAsset("settings/scenes.xml", R"(
      <SceneList><scenes number="2" name="Main" files="scenes/main/Levels;scenes/main/Game;scenes/main/Board;scenes/main/Play;scenes/main/Boosters;
        scenes/main/Combo;scenes/main/ExtraBox;scenes/main/Theme;scenes/main/Connectivity;test/Home;test/Navigator"/></SceneList>)");
  }
  void Play() {
    Start();
    Navigator()->LoadState("Game");
    Run(2);
    // The level is copied from GameData, so a test has to store the one it wants before it calls
    // Play.
    GameManager::I()->currentLevel = GameData::GetCurrentLevel();
    GameManager::I()->isStarted = true;
    Clock()->Init(60, 60);
    GameManager::I()->disableTouch = false;
    GameLogicController::I()->pairCount = 4;
    Told();
  }
  static Ref<ClockController> Clock() { return GameManager::I()->ClockController; }
};
