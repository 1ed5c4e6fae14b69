#pragma once

#include "game/board/clock_controller.h"
#include "game/board/game_logic_controller.h"
#include "game/flow/game_manager.h"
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
    WriteAsset("test/Board.xml", R"(
      <GameManager name="GameManager" ClockController="/Game/Panel/Clock"><GameLogicController name="Board"/><BoosterManager name="Boosters"/></GameManager>)");
    WriteAsset("settings/scenes.xml", R"(
      <SceneList><scenes number="2" name="Main" files="test/Board;scenes/main/Play;scenes/main/Combo;scenes/main/Theme;test/Home;test/Navigator"/></SceneList>)");
  }
  void Play() {
    Start();
    Navigator()->LoadState("Game");
    Run(2);
    GameManager::I()->isStarted = true;
    GameManager::I()->disableTouch = false;
    GameLogicController::I()->pairCount = 4;
    Told();
  }
  static Ref<ClockController> Clock() { return GameManager::I()->ClockController; }
};
