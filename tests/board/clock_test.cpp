/*
 * Drives the level's clock through counting down, freezing, added time and the final count into
 * stars. Init sets the time left and the level's whole time, and starts over even when time was
 * announced but never came. Time is added in two steps: PrepareAddTime stops the clock while the
 * icon flies, and AddTime lets the seconds rise. RemainTimeSoon tells the sum before the display
 * has reached it.
 */
#include "engine/audio/audio_listener.h"
#include "engine/ui/graphics/text.h"
#include "game/board/boosters/booster_manager.h"
#include "game/flow/state_game.h"
#include "game/player/game_data.h"
#include "tests/board/play_screen_rig.h"

class ClockTest : public PlayScreenRig {
 protected:
  void SetUp() override {
    PlayScreenRig::SetUp();
    WritePopup("TimeUp");
    GameData::SetCurrentLevel(4);
    Play();
  }
  std::string Shown() { return Find<Text>("Game/Panel/Clock/Time")->GetText(); }
};

TEST_F(ClockTest, CountsDownToTimeUp) {
  Clock()->Init(5.9f, 90);
  // Seconds are cut off, not rounded. After five more, 0.9 are left: that shows 00:00 but isn't
  // time up yet.
  EXPECT_EQ(Shown(), "00:05");
  Run(5);
  EXPECT_EQ(Shown(), "00:00");
  EXPECT_FALSE(Navigator()->IsPopupShowing("TimeUp"));
  Run(1.5);
  EXPECT_TRUE(Clock()->IsTimeUp());
  EXPECT_TRUE(Navigator()->IsPopupShowing("TimeUp"));
  EXPECT_EQ(Told(), "TimeUp:enter ");   // once
}

TEST_F(ClockTest, WhatWasTappedInTimeStillWins) {
  Clock()->Init(0.5f, 90);
  BoosterManager::I()->AddRunningEffect(1);   // it takes the last three
  Run(1);
  EXPECT_FALSE(Clock()->IsTimeUp());
  // The win is set before the effect ends; in the other order the clock would be at zero with
  // nothing to hold time up back.
  GameLogicController::I()->SetCompleteLevel(true);
  BoosterManager::I()->AddRunningEffect(-1);
  Run(1);
  EXPECT_FALSE(Clock()->IsTimeUp());
  EXPECT_FALSE(Navigator()->AnyShowingPopup());
}

TEST_F(ClockTest, FreezeHoldsItForTenSeconds) {
  Clock()->Init(60, 90);
  Clock()->StartFreeze();
  Run(9.9);
  EXPECT_EQ(Clock()->remainTime, 60);
  EXPECT_TRUE(Clock()->IsFreeze());
  EXPECT_TRUE(Scene::TryFind("Game/Panel/Clock/ClockFreeze")->IsActive());
  // 12.1 seconds have passed, ten of them frozen, so about two are gone from the 60.
  Run(2.2);
  EXPECT_NEAR(Clock()->remainTime, 58, 0.1);
  EXPECT_FALSE(Scene::TryFind("Game/Panel/Clock/ClockFreeze")->ActiveSelf());
}

TEST_F(ClockTest, TimeIsAddedWhileItStandsStill) {
  Clock()->Init(20, 90);
  Clock()->PrepareAddTime();
  Run(1);
  EXPECT_EQ(Clock()->remainTime, 20);
  Clock()->AddTime(60);
  Run(0.5);
  EXPECT_LT(Clock()->remainTime, 80);
  EXPECT_EQ(Clock()->RemainTimeSoon(), 80) << "what a saved level keeps";
  Run(0.6);
  EXPECT_NEAR(Clock()->remainTime, 80, 0.2);

  Clock()->Init(20, 90);
  Clock()->AddTimeWithColor(30, {});
  Run(0.2);
  // The second gain comes while the first is still rising. Neither may be lost: 20 + 30 + 30 = 80.
  Clock()->AddTimeWithColor(30, {});
  Run(0.7);
  EXPECT_LT(Clock()->remainTime, 80);
  EXPECT_EQ(Clock()->RemainTimeSoon(), 80);
  Run(0.2);
  EXPECT_NEAR(Clock()->remainTime, 80, 0.2);

  Clock()->PrepareAddTime();   // its icon never arrives: the next level's clock runs all the same
  Clock()->Init(20, 90);
  Run(1);
  EXPECT_NEAR(Clock()->remainTime, 19, 0.1);
}

TEST_F(ClockTest, StandsStillUnderAnAdvertisement) {
  Clock()->Init(20, 90);
  AudioListener::SetPause(true);
  Run(1);
  AudioListener::SetPause(false);
  EXPECT_EQ(Clock()->remainTime, 20);
}

TEST_F(ClockTest, WhatIsLeftBecomesStars) {
  GameManager::I()->currentLevel = 4;
  // One star for each 30 seconds begun: 65 gives 3, 60 gives exactly 2.
  for (const auto& [left, stars] : {std::pair{65.0f, 3}, {60.0f, 2}, {0.0f, 0}}) {
    Find<StateGame>("Game")->StarCount = 0;
    Clock()->Init(left, 90);
    Clock()->OnClear();
    Run(2);
    EXPECT_EQ(Find<StateGame>("Game")->StarCount, stars) << left;
    EXPECT_EQ(Shown(), "00:00");
  }
}

// The last three may be tapped while the icon of a booster still flies to the clock.
TEST_F(ClockTest, TimeThatArrivesAfterTheWinCountsOnce) {
  GameManager::I()->currentLevel = 4;
  for (const double arrival : {0.3, 0.52, 1.2}) {
    Find<StateGame>("Game")->StarCount = 0;
    Clock()->Init(150, 200);
    Clock()->PrepareAddTime();
    Clock()->OnClear();
    Run(arrival);
    Clock()->AddTimeWithColor(30, {});
    Run(4 - arrival);
    // 150 + 30 = 180 seconds make 6 stars, whether the gain arrives during the count or after it.
    EXPECT_EQ(Find<StateGame>("Game")->StarCount, 6) << arrival;
    EXPECT_EQ(Shown(), "00:00");
  }
}
