#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/state_manager.h"
#include "game/board/game_logic_controller.h"
#include "game/meta/weekly_challenge/minute_booster_data.h"
#include "game/meta/weekly_challenge/popups/state_open_weekly_offer.h"
#include "game/meta/weekly_challenge/popups/state_weekly_challenge.h"
#include "game/meta/weekly_challenge/popups/state_weekly_notification.h"
#include "game/meta/weekly_challenge/popups/state_weekly_offer.h"
#include "game/meta/weekly_challenge/weekly_collect_ui.h"
#include "tests/meta/weekly_challenge_rig.h"

class WeeklyChallengeTest : public WeeklyChallengeRig {
 protected:
  static constexpr const char* kButton = "Home/Panel/Top/Weekly/Button";

  void SeeHome(double seconds = 3) {
    StateManager::I()->LoadState("Home");
    Run(seconds);
  }
  void LeaveHome() {
    StateManager::I()->LoadState("Game");
    Run(1);
  }
  void Begin(int level = 11) {   // at home for the second time: the configuration has come
    StartGame(level);
    LeaveHome();
    SeeHome();
  }
  // What the player would have found in a won level.
  void Win(int found) {
    LeaveHome();
    Challenge()->OnStartLevel();
    Challenge()->IncreaseCollected(found);
    Challenge()->OnCompleteLevel();
    GameData::IncreaseLevel();
  }
};

TEST_F(WeeklyChallengeTest, AWonLevelLeadsToAClaimedReward) {
  Begin();
  ASSERT_TRUE(Challenge()->IsInWeeklyChallenge());
  EXPECT_TRUE(Visible(kButton));
  Shot("weekly-home");
  ASSERT_TRUE(Challenge()->CanSpawnWeeklyObject());
  EXPECT_EQ(Challenge()->GetObjectCountToSpawn(), 5);

  const int coins = GameData::GetCoin();
  Win(5);
  EXPECT_EQ(Store::GetText(kProgress),
            R"({"_previousRewardClaimed":false,"_currentCheckPointIndex":1,"_currentProgress":0,"_tempObject":0,"_tempLevel":10,"_challengeConfigIndex":0,)"
            R"("_currentSeason":42,"_tempCollectedCount":5,"_checkPointsStatus":[{"Item1":0,"Item2":true,"Item3":false},{"Item1":1,"Item2":false,"Item3":false}]})");
  SeeHome(1.5);
  Shot("weekly-found");
  Run(4);
  Shot("weekly-claim");
  ASSERT_TRUE(Visible("WeeklyRewards/touchScreen"));
  Tap("WeeklyRewards/touchScreen");
  Run(0.9);
  Shot("weekly-next");
  Run(4);
  EXPECT_EQ(GameData::GetCoin(), coins + 100);
  EXPECT_EQ(Json::Write(Stored("_checkPointsStatus")), R"([{"Item1":0,"Item2":false,"Item3":true},{"Item1":1,"Item2":false,"Item3":false}])");
  EXPECT_EQ(Stored("_tempCollectedCount").Number(), 0);
  EXPECT_FALSE(Challenge()->Animating());
  Tap(kButton);
  Run(1.5);
  EXPECT_TRUE(Challenge()->popupWeeklyChallenge->IsOpen());
  Shot("weekly-ladder");
  Tap("WeeklyLadder/Panel/buttonClose");
  Run(1);
  EXPECT_FALSE(Challenge()->popupWeeklyChallenge->IsOpen());
  Challenge()->OnOpenPopupWeeklyNotification(nullptr);
  Run(1.5);
  Shot("weekly-notification");
  Tap("WeeklyNotification/Panel/imageButtonClose");
  Run(1);
  Challenge()->OnOpenPopupWeeklyOffer(nullptr);
  Run(1.5);
  Shot("weekly-offer");
  Challenge()->popupWeeklyOffer->OnWeeklyBoughtWeeklyOffer();
  Run(3);
  Shot("weekly-bought");
}
