/*
 * Plays whole scenes around the pause popup: a level is started, paused or interrupted, then left
 * by resuming, going home or starting over. Taps and back keys go in through the rig, and Run()
 * lets time pass so that popups and state changes can finish. After that the tests look at the
 * clock, the save, the stars, the boosters and the reported calls. Much of this lives in globals
 * and static flags, so the order of the set-up lines matters.
 */
#include "engine/device/links.h"
#include "engine/ui/graphics/text.h"
#include "game/app/home_buttons/reward_animation_parameter.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/level_start/pre_boosters.h"
#include "game/flow/level_start/state_booster_selection.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/player/booster_type.h"
#include "tests/flow/flow_rig.h"
#include "tests/rig/remote_values.h"

// From the pause popup on: back into the level, home, or over again.
class PauseTest : public FlowRig {
 public:
  // A failed ASSERT leaves just this helper, not the test that called it, so later failures of
  // that test may merely follow from a popup that didn't open.
  void Pause() {
    Tap("Game/Panel/TopRight/Pause");
    Run(0.6);
    ASSERT_TRUE(IsOpen("Pause"));
  }
  void Press(const std::string& path) {
    Tap(path);
    Run(0.9);
  }
};

TEST_F(PauseTest, TheLevelWaitsAndGoesOn) {
  Play();
  Pause();
  // Exact equality is meant below: a paused clock may not lose even a single frame.
  const float seconds = Clock().remainTime;
  Run(1);
  EXPECT_EQ(Clock().remainTime, seconds);
  Tap("Pause/Panel/Contents/Resume/Button");
  // Looks into the middle of the closing: after 0.2 seconds touches are still barred, a second
  // later neither the bar nor the popup may be left.
  Run(0.2);
  EXPECT_TRUE(Root().disableTouch);
  Run(1);
  EXPECT_FALSE(Root().disableTouch || IsOpen("Pause"));
  EXPECT_LT(Clock().remainTime, seconds);
}

TEST_F(PauseTest, NobodyPausesWhileTheToysPour) {
  Play();
  // Pours the toys anew, so the tap falls into the pour. The wait until its end and 0.6 seconds
  // more also catch a popup that was merely put off.
  Root().StartNewLevel(false);
  ASSERT_TRUE(Board()->IsSpawning());
  Tap("Game/Panel/TopRight/Pause");
  RunUntil([] { return !Board()->IsSpawning(); });
  Run(0.6);
  EXPECT_FALSE(IsOpen("Pause"));
}

TEST_F(PauseTest, ALinkWaitsForHome) {
  Play(30);
  // The link comes in mid-level and may not cover it. It has to be kept until the player is home,
  // where it opens the popup without another call.
  Links::Arrive("quinberry://open?mission_pass_deeplink");
  Run(1);
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
  Pause();
  Press("Pause/Panel/Contents/Home");
  Run(3);
  EXPECT_TRUE(IsOpen("MissionPass"));
}

TEST_F(PauseTest, ALinkWaitsForHomeAlsoOnTheWayToALevel) {
  Play(30);
  Pause();
  Press("Pause/Panel/Contents/Home");
  Run(1);
  Tap("Home/Panel/Play/Button");
  // Proves that the link falls into the gap after the tap on Play, while the state is still called
  // "Home". Being home by name is then not enough to open a popup.
  ASSERT_EQ(StateManager::I()->CurrentStateName(), "Home");
  Links::Arrive("quinberry://open?mission_pass_deeplink");
  Run(1);
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
}

TEST_F(PauseTest, TheLevelWaitsUnderWhatOpensByItself) {
  Play();
  // Nobody tapped pause here, so the clock has to stop because of the popup itself and go on once
  // ExitPopUp() has closed it.
  StateManager::I()->LoadPopup("StateShopNotifyPurchase", RewardAnimationParameter{.Purchased = true});   // the store was slow
  Run(0.5);
  const float seconds = Clock().remainTime;
  Run(2);
  EXPECT_EQ(Clock().remainTime, seconds);
  StateManager::I()->ExitPopUp();
  Run(2);
  EXPECT_LT(Clock().remainTime, seconds);
}

TEST_F(PauseTest, TheBackKeyDoesNothingUntilTheAdvertisementIsThere) {
  SetRemoteValue("DayNoAd", "0|1000000");   // ads from the first day on
  SetRemoteValue("TimeBetween2IntersGeneral", 30);
  Play(9);
  Run(40);   // enough for an interstitial
  // The delay keeps the advertisement pending when the back key comes: Press() waits 0.9 seconds,
  // which is less than 2. The Run(4) afterwards gets well past it.
  Services::SetScript("Ads.Show", {.delay = 2});
  Pause();
  Press("Pause/Panel/Contents/Resume/Button");
  EXPECT_TRUE(Root().disableTouch);
  Back();
  Run(4);
  EXPECT_FALSE(IsOpen("Pause") || Root().disableTouch);
  const float seconds = Clock().remainTime;
  Run(1);
  EXPECT_LT(Clock().remainTime, seconds) << "the level goes on after it";
}

TEST_F(PauseTest, TheBackKeyDoesNotBarTheWayHomeBehindAnAdvertisement) {
  SetRemoteValue("DayNoAd", "0|1000000");
  SetRemoteValue("TimeBetween2IntersGeneral", 30);
  Play(12);
  Run(110);
  Pause();
  // Tap() and a short wait instead of Press(), so that the back keys come early, at about 0.5, 0.7
  // and 0.9 seconds after the tap. None of them may call off the way home or leave the pause popup
  // behind.
  Tap("Pause/Panel/Contents/Home");
  Run(0.5);
  for (int i = 0; i < 3; i++) {
    Back();
    Run(0.2);
  }
  Run(6);
  EXPECT_EQ(StateManager::I()->CurrentStateName(), "Home");
  EXPECT_FALSE(IsOpen("Pause"));
}

TEST_F(PauseTest, TheBackKeyGoesHomeAndTheLevelIsKept) {
  Play();
  Back();   // on the play screen it pauses
  Run(0.6);
  ASSERT_TRUE(IsOpen("Pause"));
  // No Run() stands between these two keys, so the second arrives before the first has had any
  // time to take effect. It may neither cancel the way home nor start it twice.
  Back();
  Back();   // the closing popup still hears it
  Run(1);
  EXPECT_EQ(StateManager::I()->CurrentStateName(), "Home");
  // Leaving clears the board but not the save: the toys are gone and the clock stands, yet the
  // level can be taken up again later.
  EXPECT_TRUE(GameData::HasSaveGame());
  const float seconds = Clock().remainTime;
  Run(1);
  EXPECT_EQ(Clock().remainTime, seconds);
  EXPECT_TRUE(Board()->dragableObjects.empty());
}

TEST_F(PauseTest, WithNothingToLoseItStartsOverAtOnce) {
  Play();
  // An active booster without any star: the confirmation shows the booster panel alone, and
  // confirming leads straight into the new pour with no booster choice between. Compare the test
  // with one star below.
  BoosterTypeExtensions::SetActive(BoosterType::Magnet, true, true);
  Pause();
  Press("Pause/Panel/Contents/Restart");
  EXPECT_TRUE(Scene::TryFind("ConfirmRestart/Panel/PanelPreBooster")->IsActive());
  EXPECT_FALSE(Scene::TryFind("ConfirmRestart/Panel/PanelLoseItem")->IsActive());
  Press("ConfirmRestart/Panel/Restart");
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
  const auto reported = Reported();
  // An ASSERT, since the next line reads both entries and would run past the end of a shorter
  // list.
  ASSERT_EQ(reported.size(), 2u);
  EXPECT_TRUE(Contains(reported[0], "RESTART") && Contains(reported[1], "restart")) << reported[0] << reported[1];
  // The save of the old level must be gone while the new one is still pouring, or the next start
  // would bring back what was given up.
  EXPECT_FALSE(GameData::HasSaveGame());
  EXPECT_TRUE(Board()->IsSpawning());
}

TEST_F(PauseTest, AnAppThatEndsWhileTheLevelIsFilledCostsNoBooster) {
  constexpr int kAll = 20;   // a level whose player has them all
  for (const bool isFilled : {false, true}) {
    StartGame(kAll);
    BoosterTypeExtensions::SetTotal(BoosterType::Magnet, 3);
    BoosterTypeExtensions::SetActive(BoosterType::Magnet, true, true);
    StateManager::I()->LoadState("Game");
    Run(0.5);
    // Taking the boosters along comes before the level starts, and the total has already dropped
    // from 3 to 2 during the pour.
    PreBoosters::TakeAlong();
    Root().StartNewLevel(false);
    Run(1);
    EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Magnet), 2);
    if (isFilled) RunUntil([] { return !Board()->IsSpawning(); });
    EXPECT_EQ(GameData::HasSaveGame(), isFilled);
    Restart();
    StartGame(kAll);
    // The booster is paid for once the level can be resumed. Ended in mid-pour, there is no save
    // and the next start shows 3 again; ended after the pour, the save exists and the total stays
    // 2.
    EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Magnet), isFilled ? 2 : 3);
    Restart();
  }
}

TEST_F(PauseTest, StarsThatWouldBeLostAreShownFirst) {
  Play();
  // One star is enough to turn the confirmation from the booster panel to the panel of losses.
  Display()->StarCount = 1;
  Pause();
  Press("Pause/Panel/Contents/Restart");
  EXPECT_FALSE(Scene::TryFind("ConfirmRestart/Panel/PanelPreBooster")->IsActive());
  EXPECT_TRUE(Scene::TryFind("ConfirmRestart/Panel/PanelLoseItem")->IsActive());
  const std::string row = "ConfirmRestart/Panel/PanelLoseItem/Back/MainPanel";
  // The star's centre may be at most 1 unit from that of its row. If the entries that aren't shown
  // still took up room, it would stand to one side.
  EXPECT_NEAR(Scene::TryFind(row + "/Stars")->WorldRect().Centre().x, Scene::TryFind(row)->WorldRect().Centre().x, 1)
      << "what is alone stands in the middle";
  // Declined first, then accepted: closing leads back to the pause popup, from which the same
  // question can be asked again.
  Press("ConfirmRestart/Panel/Frame/Close");
  EXPECT_TRUE(IsOpen("Pause"));
  Press("Pause/Panel/Contents/Restart");
  Press("ConfirmRestart/Panel/Restart");
  EXPECT_FALSE(IsOpen("ConfirmRestart"));
  ASSERT_TRUE(IsOpen("StateBoosterSelect"));
  // A restart leaves no way back out of the booster choice. The table in the next test shows the
  // close button just for the opening from home.
  EXPECT_FALSE(Scene::TryFind("StateBoosterSelect/Panel/Frame/ButtonClose")->IsActive());
  // Drops the calls made so far, so that the two reports below come from the play button alone.
  Services::TakeCalls();
  Press("StateBoosterSelect/Panel/ButtonPlay/Button");
  const auto reported = Reported();
  ASSERT_EQ(reported.size(), 2u);
  EXPECT_TRUE(Contains(reported[0], "RESTART") && Contains(reported[1], "restart")) << reported[0] << reported[1];
  // Both are static and would outlast the popup. Left as they are, they would give the next
  // booster choice the wrong purpose.
  EXPECT_FALSE(StateBoosterSelection::OpenWhenRestart || *StateBoosterSelection::LastScreen != "");
  EXPECT_EQ(Display()->StarCount, 0);
  EXPECT_TRUE(Board()->IsSpawning());
}

TEST_F(PauseTest, WhoeverOpensTheBoosterChoiceSaysWhatFor) {
  struct Case {
    bool fromHome, restart, skip;
    const char *lastScreen, *placement;
  };
  StartGame(kLevel);
  // Each row sets all four statics, because values of the row before would otherwise leak in. The
  // last row shows that the restart flag doesn't decide alone: with "Fail" as last screen the
  // report says "replay", while the restart from the pause popup says "restart".
  for (const Case& c : {Case{true, false, false, "", "play_home"}, Case{false, false, true, "", "play_skip"},
                        Case{false, false, false, "", "play_next"}, Case{false, true, false, "Fail", "replay"}}) {
    StateBoosterSelection::IsFromHome = c.fromHome;
    StateBoosterSelection::OpenWhenRestart = c.restart;
    StateBoosterSelection::IsSkipLevel = c.skip;
    StateBoosterSelection::LastScreen = c.lastScreen;
    StateManager::I()->LoadPopup("StateBoosterSelect");
    Run(0.6);
    EXPECT_EQ(Scene::TryFind("StateBoosterSelect/Panel/Frame/ButtonClose")->IsActive(), c.fromHome);
    Services::TakeCalls();
    Press("StateBoosterSelect/Panel/ButtonPlay/Button");
    const auto reported = Reported();
    ASSERT_EQ(reported.size(), 1u) << c.placement;
    EXPECT_TRUE(Contains(reported[0], c.placement)) << reported[0];
    EXPECT_EQ(StateManager::I()->CurrentStateName(), "Game");
  }
}

TEST_F(PauseTest, ClosingTheChoiceKeepsTheExtraBox) {
  FirebaseRemoteConfigMgr::ResetSelectPrebooster = true;
  StartGame(20);
  // All three are switched on, so the checks at the end tell them apart: closing drops Magnet and
  // ExtraTime but keeps ExtraBox.
  for (const BoosterType type : {BoosterType::Magnet, BoosterType::ExtraTime, BoosterType::ExtraBox})
    BoosterTypeExtensions::SetActive(type, true, true);
  StateBoosterSelection::IsFromHome = true;
  LevelDifficultyThemeContainer::UseLevelConfig = true;
  StateManager::I()->LoadPopup("StateBoosterSelect");
  Run(0.8);
  Shot("booster-select-hard");
  // Set once more right before closing, so that the close runs with the flag on, whatever the
  // start and the opening did to it.
  FirebaseRemoteConfigMgr::ResetSelectPrebooster = true;
  Press("StateBoosterSelect/Panel/Frame/ButtonClose");
  EXPECT_FALSE(BoosterTypeExtensions::IsActive(BoosterType::Magnet) || BoosterTypeExtensions::IsActive(BoosterType::ExtraTime));
  EXPECT_TRUE(BoosterTypeExtensions::IsActive(BoosterType::ExtraBox));
}
