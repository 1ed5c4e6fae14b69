#include "game/board/clock_controller.h"

#include "engine/audio/audio_listener.h"
#include "engine/ui/text.h"
#include "game/board/game_logic_controller.h"
#include "game/flow/game_manager.h"
#include "game/flow/state_game.h"
#include "tests/app/app_rig.h"

// The clock on the screen of a level, moved on by the test in place of the game root.
class ClockTest : public AppRig {
 protected:
  void SetUp() override {
    AppRig::SetUp();
    WriteAsset("test/Game.xml", R"(
      <StateGame name="Game">
        <Node name="Frost" active="no"><Image name="Edge"/><Particles name="Snow" sprite="particles/spark" loop="yes" rate="9"/></Node>
        <Image name="Alarm" active="no"/>
        <Use template="level-clock" name="Clock" rect="top 0 -108 330 150"/>
        <Node name="Boosters"><Use template="play-booster" name="Freeze"/></Node>
      </StateGame>)");
    WriteAsset(
        "test/Play.xml",
        R"(<GameManager name="GameManager" ClockController="/Game/Clock"><GameLogicController name="Board"/><BoosterManager name="Boosters"/></GameManager>)");
    WriteAsset(
        "settings/scenes.xml",
        R"(<SceneList><scenes number="2" name="Main" files="test/Navigator;test/Home;test/Game;test/MiniGame;test/Setting;test/Play"/></SceneList>)");
    WritePopup("TimeUp");
    Start();
    Navigator()->StateGame = Find<StateGame>("Game");
    Navigator()->LoadState("Game");
    Run(1);
    GameManager::I()->isStarted = true;
    GameManager::I()->disableTouch = false;
    Told();
  }
  Ref<ClockController> Clock() { return Find<ClockController>("Game/Clock"); }
  std::string Shown() { return Find<Text>("Game/Clock/Time")->GetText(); }
  void Pass(double seconds) {   // as the game root does: while touches count
    for (double t = 0; t < seconds - 1e-6; t += kFrame) {
      if (!GameManager::I()->disableTouch) Clock()->_Update(static_cast<float>(kFrame));
      Frames();
    }
  }
};

TEST_F(ClockTest, CountsDownToTimeUp) {
  Clock()->Init(5.9f, 90);
  EXPECT_EQ(Shown(), "00:05");
  Pass(5);
  EXPECT_EQ(Shown(), "00:00");
  EXPECT_FALSE(Navigator()->IsPopupShowing("TimeUp"));
  Pass(1.5);
  EXPECT_TRUE(Clock()->IsTimeUp());
  EXPECT_TRUE(Navigator()->IsPopupShowing("TimeUp"));
  EXPECT_EQ(Told(), "TimeUp:enter ");   // once
}

TEST_F(ClockTest, WhatWasTappedInTimeStillWins) {
  Clock()->Init(0.5f, 90);
  GameManager::disablePause = true;   // the last three close up
  Pass(1);
  EXPECT_FALSE(Clock()->IsTimeUp());
  GameLogicController::I()->SetCompleteLevel(true);
  GameManager::disablePause = false;
  Pass(1);
  EXPECT_FALSE(Clock()->IsTimeUp());
  EXPECT_FALSE(Navigator()->AnyShowingPopup());
}

TEST_F(ClockTest, FreezeHoldsItForTenSeconds) {
  Clock()->Init(60, 90);
  Clock()->StartFreeze();
  Pass(9.9);
  EXPECT_EQ(Clock()->remainTime, 60);
  EXPECT_TRUE(Clock()->IsFreeze());
  EXPECT_TRUE(Scene::TryFind("Game/Clock/ClockFreeze")->IsActive());
  Pass(2.2);
  EXPECT_NEAR(Clock()->remainTime, 58, 0.1);
  EXPECT_FALSE(Scene::TryFind("Game/Clock/ClockFreeze")->ActiveSelf());
}

TEST_F(ClockTest, TimeIsAddedWhileItStandsStill) {
  Clock()->Init(20, 90);
  Clock()->PrepareAddTime();
  Pass(1);
  EXPECT_EQ(Clock()->remainTime, 20);
  Clock()->AddTime(60);
  Pass(1.1);
  EXPECT_NEAR(Clock()->remainTime, 80, 0.2);

  Clock()->Init(20, 90);
  Clock()->AddTimeWithColor(30, {});
  Pass(0.2);
  Clock()->AddTimeWithColor(30, {});
  Pass(0.7);
  EXPECT_LT(Clock()->remainTime, 80);
  Pass(0.2);
  EXPECT_NEAR(Clock()->remainTime, 80, 0.2);

  Clock()->PrepareAddTime();   // its icon never arrives: the next level's clock runs all the same
  Clock()->Init(20, 90);
  Pass(1);
  EXPECT_NEAR(Clock()->remainTime, 19, 0.1);
}

TEST_F(ClockTest, StandsStillUnderAnAdvertisement) {
  Clock()->Init(20, 90);
  AudioListener::SetPause(true);
  Pass(1);
  AudioListener::SetPause(false);
  EXPECT_EQ(Clock()->remainTime, 20);
}

TEST_F(ClockTest, WhatIsLeftBecomesStars) {
  GameManager::I()->currentLevel = 4;
  for (const auto& [left, stars] : {std::pair{65.0f, 3}, {60.0f, 2}, {0.0f, 0}}) {
    Find<StateGame>("Game")->StarCount = 0;
    Clock()->Init(left, 90);
    Clock()->OnClear();
    Run(2);
    EXPECT_EQ(Find<StateGame>("Game")->StarCount, stars) << left;
    EXPECT_EQ(Shown(), "00:00");
  }
}
