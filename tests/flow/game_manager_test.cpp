/*
 * Checks two duties of the game manager on a running level: what a continue does to clock and
 * board, and when a returning player may see an ad. Time passes through Run, and leaving the app
 * is played by focus and pause hooks.
 */
#include "engine/scene/hooks.h"
#include "game/ads/ads_listener.h"
#include "game/app/state_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/level_end/state_time_up.h"
#include "tests/board/board_rig.h"
#include "tests/rig/remote_values.h"

class GameManagerTest : public BoardRig {
 public:
  // The player stays away afterwards; the caller sends the return hooks.
  void Leave(double seconds) {
    Hooks::TellFocus(false), Hooks::TellPause(true);
    Run(seconds);
  }
};

TEST_F(GameManagerTest, AContinueGivesAtLeastFifteenSecondsOrTheBoughtOnes) {
  struct Case {
    bool timeUp;
    float left, after;
  };
  for (const Case& c : {Case{false, 20, 20}, Case{false, 9, 15}, Case{true, 0, 60}}) {
    SCOPED_TRACE(c.left);
    Restart();
    StartLevel(4);
    const auto clock = Root().ClockController;
    // The small rest lets the clock run out by itself, so the real time-up path is taken.
    clock->remainTime = c.left + (c.timeUp ? 0.05f : 0);
    if (c.timeUp)
      RunUntil([&] { return clock->IsTimeUp(); });
    else
      Board()->SetOutOfBox(true);
    Run(0.5);
    StateTimeUp::IsTimeUp = c.timeUp;
    // All cases offer 60 seconds, but only a time-up gets them; otherwise 9 is raised to 15 and 20
    // stays.
    Root().OnContinue({{"timeBonus", 60}, {"objectToReturn", 8}});
    Run(0.35);
    EXPECT_NEAR(clock->remainTime, c.after, 0.3f);
    EXPECT_FALSE(Root().disableTouch);
    EXPECT_FALSE(Board()->IsOutOfBox());
  }
}

TEST_F(GameManagerTest, AnAdGreetsOnlyWhoWasAwayLongEnoughAndByHimself) {
  SetRemoteValue("DayNoAd", "0|1000000");   // ads from the first day on
  StartGame(4);
  FirebaseRemoteConfigMgr::TimeShowSplashAd = 5;
  Leave(4.9);
  EXPECT_FALSE(Root().MeetTimeShowSplashAd());
  // Now 5.1 seconds away, past the limit of 5.
  Run(0.2);
  EXPECT_TRUE(Root().AbleToShowSplashAd());
  SessionFlag::Enable = false;   // an ad or a purchase sent him out
  EXPECT_FALSE(Root().AbleToShowSplashAd());
  Hooks::TellPause(false), Hooks::TellFocus(true);
  EXPECT_TRUE(SessionFlag::Enable) << "the next return may show one";
}
