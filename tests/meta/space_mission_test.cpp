/*
 * Checks a race against computer-driven racers, first its tables of steps drawn in advance and
 * then the whole game around it. The first tests call the tables, the choice of names and the
 * check of the configuration directly. The later ones write remote_config.json, start the game and
 * drive it by telling LevelRule's listeners of won and lost levels, moving the clock and tapping
 * nodes. What Store and Files hold outlives Restart, so a second start goes through Restart,
 * KeepHomeQuiet and StartGame in this order, with any new configuration written before StartGame.
 */
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/store.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/levels/level_rule.h"
#include "game/meta/owed_rewards.h"
#include "game/meta/space_mission/hooks/space_mission_sync_to_main.h"
#include "game/meta/space_mission/race/moving_manager.h"
#include "game/meta/space_mission/race/race_tables.h"
#include "game/meta/space_mission/race/racer_controller.h"
#include "game/meta/space_mission/race/racer_names.h"
#include "game/meta/space_mission/season/data_manager.h"
#include "game/meta/space_mission/season/date_time_manager.h"
#include "game/meta/space_mission/space_mission_manager.h"
#include "services/remote_config/remote_config.h"
#include "services/service.h"
#include "tests/board/board_rig.h"
#include "tests/home/quiet_home.h"

using Keys = ConstHandler;

namespace {

Shared<AIConfigDto> Racer(int number, float winRate, double minutes) { return New<AIConfigDto>(AIConfigDto{number, winRate, minutes, 0, {}}); }
std::vector<int> TableOf(const RaceTables& tables, int number) {
  for (const auto& racer : tables.Racers())
    if (racer->aiNum == number) return racer->stepByTimeList.All();
  return {};
}

}   // namespace

// ---------------------------------------------------------------- tables

class RaceTablesTest : public Rig {};

// Racer 1 wins each round of 30 minutes and needs 3 steps, so its table reads 0, 1, 2, 3 and it
// finishes at 3 x 30 = 90. Racer 2 never wins and has only zeros.
TEST_F(RaceTablesTest, WhoNeverLosesFinishesAndTheOthersAreDrawnUpToThere) {
  RaceTables tables;
  tables.Collect({{}, {1, 2}, 3}, {Racer(1, 1, 30), Racer(2, 0, 10)});
  tables.Draw();
  EXPECT_EQ(TableOf(tables, 1), (std::vector{0, 1, 2, 3}));
  EXPECT_EQ(TableOf(tables, 2), std::vector<int>(8));
  EXPECT_EQ(tables.FirstFinish(5000).minutes, 90);
  // The limit itself is already too late: a finish at minute 90 does not count when the limit is
  // 90, and -1 then stands for no racer.
  EXPECT_EQ(tables.FirstFinish(90).racer, -1);   // the season ends before
  RaceTables again;
  // Racer 1 now has a win rate of 0, so a fresh draw would give only zeros; 0 to 3 can only come
  // from the stored table.
  again.Collect({{}, {1, 2}, 3}, {Racer(1, 0, 30), Racer(2, 0, 10)});
  again.Draw();   // what is stored counts, also for another order
  EXPECT_EQ(TableOf(again, 1), (std::vector{0, 1, 2, 3}));
}

// With 2 steps to go the finishes lie at 2 x 60 = 120, 2 x 10 = 20 and 2 x 30 = 60 minutes, so
// racer 2 is first.
TEST_F(RaceTablesTest, TheEarliestOfSeveralWinsAndStaysAtTheFinish) {
  RaceTables tables;
  tables.Collect({{}, {1, 2, 3}, 2}, {Racer(1, 1, 60), Racer(2, 1, 10), Racer(3, 1, 30)});
  tables.Draw();
  const auto first = tables.FirstFinish(5000);
  EXPECT_EQ(tables.Racers()[first.racer]->aiNum, 2);
  EXPECT_EQ(first.minutes, 20);
  for (const int number : {1, 2, 3}) EXPECT_EQ(TableOf(tables, number), (std::vector{0, 1, 2}));
}

TEST_F(RaceTablesTest, ARaceWithoutAWinnerGoesOnForAsLongAsItIsLookedAt) {
  RaceTables tables;
  tables.Collect({{}, {1}, 3}, {Racer(1, 0, 10)});
  tables.Draw();
  EXPECT_EQ(TableOf(tables, 1).size(), 8u);
  // Asking for minute 1000 lengthens the table on the way: at 10 minutes a round that takes 100
  // rounds, hence more than 100 entries.
  EXPECT_EQ(tables.StepAt(0, 1000), 0);
  EXPECT_GT(TableOf(tables, 1).size(), 100u);
  EXPECT_EQ(DataManager::LoadAiDataTable()->aiDataTableList[0]->stepByTimeList.Count(), static_cast<int>(TableOf(tables, 1).size()));
}

// Ten names and two draws of four: 8 different names mean that the second draw, which is given the
// first, repeats none of it.
TEST_F(RaceTablesTest, NobodyRacesTwiceWhileThereAreOthersAndItNeverTakesForEver) {
  const List<std::string> names = {"A", "B", "C", "D", "E", "F", "G", "H", "I", "J"};
  const AiRacerInfoDto first = AiRacerNameProcessor(4, names, 9, "B", {});
  const AiRacerInfoDto next = AiRacerNameProcessor(4, names, 9, "B", first);
  std::set<std::string> all;
  for (const auto& racers : {first, next})
    for (const RacerUIInfo& racer : racers.aiInfoList) all.insert(racer.racerName);
  EXPECT_EQ(all.size(), 8u);
  // Two names cannot fill four places without repeats, so a search that insisted on new names
  // would not end.
  EXPECT_EQ(AiRacerNameProcessor(4, {"A", "B"}, 9, "B", {}).aiInfoList.Count(), 4);
}

TEST_F(RaceTablesTest, AFaultyRaceIsNamed) {
  const std::string racers = R"("aiConfig":[{"aiNum":1,"winRate":1,"minCompletePerRound":10}])";
  for (const auto& [json, part] : std::vector<std::pair<std::string, std::string>>{
           {"{" + racers + "}", "no stage"},
           {R"({"stageConfig":[{"aiPlayerList":[1]}],)" + racers + "}", "no steps"},
           {R"({"stageConfig":[{"aiPlayerList":[7],"numOfStepToFinish":3}],)" + racers + "}", "racer 7"},
           {R"({"stageConfig":[{"aiPlayerList":[1],"numOfStepToFinish":3}],"aiConfig":[{"aiNum":1}]})", "no length"},
           {R"({"stageConfig":[{"aiPlayerList":[1],"numOfStepToFinish":3}],)" + racers + "}", ""}}) {
    SpaceMissionEventConfig config;
    ASSERT_TRUE(FromJson(json, config)) << json;
    // An empty part is contained in any text, so the second half is what makes the valid last row
    // demand an empty fault.
    EXPECT_TRUE(Contains(config.Fault(), part) && config.Fault().empty() == part.empty()) << config.Fault();
  }
}

// ---------------------------------------------------------------- in the game

// Against one racer who wins each of his rounds of ten minutes.
class SpaceMissionTest : public BoardRig {
 protected:
  void SetUp() override {
    BoardRig::SetUp();
    KeepHomeQuiet();
    Publish("SpaceMission");
    StartGame(30);
    Run(2);
  }
  // Writes two stages with the same gifts; stage is the raw JSON that follows the gifts, where a
  // test can change or leave out numOfStepToFinish. A season lasts 4 days with a pause of 3, so a
  // new one begins every 7. With the defaults the racer finishes at 3 x 10 = 30 minutes.
  void Publish(const std::string& key, const std::string& stage = R"("aiPlayerList":[1],"numOfStepToFinish":3)", int coins = 300) {
    const std::string reward = R"("rewardList":[{"name":"C","amount":)" + ToText(coins) + R"(},{"name":"MTime","amount":90}],)";
    const std::string race =
        R"({"enable":true,"startDate":"2026-01-05","loop":{"type":"day","value":4,"delay":3},"levelToShow":26,"loopEnable":false,"stageConfig":[{)" +
        reward + stage + "},{" + reward + stage + R"(}],"aiConfig":[{"aiNum":1,"winRate":1,"minCompletePerRound":10}]})";
    // The key is both the name in the event list and the member that holds the race, so the two
    // have to match.
    ASSERT_TRUE(Files::Write("remote_config.json",
                             R"({"GameEvent":{"events":[{"key":")" + key + R"(","type":"spacemission"}]},")" + key + "\":" + race + "}"));
  }
  static void Win() { Registry<LevelRule>::Tell(&LevelRule::OnWon, LevelRule::Won{}); }
  static void Lose() { Registry<LevelRule>::Tell(&LevelRule::OnLost); }
  void Join() { Race().ForceStartSpaceMission(); }
  void Minutes(double count) { Time::SetNow(Time::Now().AddMinutes(count)); }
  static SpaceMissionManager& Race() { return *SpaceMissionManager::I(); }
  static int Step() { return SpaceMissionSyncToMain::GetCurrentStep(); }
  static std::string Status() { return Store::GetText(Keys::StageStatus); }
  // The path has to name an existing node, active or not.
  bool Shows(const std::string& path) { return Scene::TryFind("SpaceMission/" + path)->IsActive(); }
};

TEST_F(SpaceMissionTest, StepsCountOnceThePlayerHasJoinedAndUntilSomebodyIsThere) {
  Win();
  EXPECT_EQ(Step(), 0);
  Join();
  EXPECT_EQ(Store::GetText(Keys::StartStageTime), Time::Now().ToText("MM/dd/yyyy HH:mm:ss"));
  Win();
  Minutes(20);
  Win();
  EXPECT_EQ(Step(), 2);
  // Now 20 + 11 = 31 minutes have passed and the racer has finished at 3 x 10 = 30, so the next
  // win no longer counts and the stored time is 30.0, not 31.
  Minutes(11);
  Services::TakeCalls();
  Win();
  EXPECT_EQ(Step(), 2);
  EXPECT_EQ(Store::GetText(Keys::LastWinData), R"({"hasWinner":true,"totalPassMinHasWinner":30.0})");
  EXPECT_FALSE(MovingManager::I()->IsUserWin);
  Race().OnExitBtnClick();
  EXPECT_EQ(Status(), R"({"currentStageDisplay":1,"currentStageConfig":1,"currentStep":0,"currentRank":0})");
  EXPECT_EQ(Store::GetInt(Keys::StartPnlOpenStatus), 0);
  EXPECT_FALSE(Store::Has(Keys::AiDataTable));
}

TEST_F(SpaceMissionTest, ANewNameComesWithTheSameFace) {
  const int face = Race().UserInfo().userInfo.avatarId;
  // Several rounds, because a face picked at random could match once by luck.
  for (int i = 0; i < 5; i++) {
    Race().GetUserRacerInfoForStage(true);
    EXPECT_EQ(Race().UserInfo().userInfo.avatarId, face);
  }
}

TEST_F(SpaceMissionTest, ALostLevelLeadsBackToTheStart) {
  Join();
  Win();
  Win();
  const std::string start = Store::GetText(Keys::StartStageTime);
  Lose();
  EXPECT_EQ(Status(), R"({"currentStageDisplay":1,"currentStageConfig":1,"currentStep":0,"currentRank":0})");
  // The start time stays, so the player's steps are lost while the other racer's clock runs on.
  EXPECT_EQ(Store::GetText(Keys::StartStageTime), start);
}

TEST_F(SpaceMissionTest, WhoIsFirstClaimsOnceAlsoAfterARestart) {
  Join();
  for (int i = 0; i < 3; i++) Win();
  EXPECT_TRUE(MovingManager::I()->IsUserWin);
  Restart();
  KeepHomeQuiet();
  StartGame(30);
  Run(2);
  ASSERT_TRUE(MovingManager::I()->IsUserWin);
  const int coins = GameData::GetCoin();
  Race().OnOpenSpaceMission();   // the map of the journey comes first, once
  Run(1.5);
  Tap("SpaceMission/Map/Cover/Go/Button");
  Run(4);
  Tap("SpaceMission/Cover/Race/Winner/User/Open/Button");
  Run(2);
  EXPECT_FALSE(Shows("Cover/Race"));
  Tap("SpaceMission/Claimed/Pnl/Panel/Claim/Button");
  Run(2);
  EXPECT_EQ(GameData::GetCoin(), coins + 300);
  EXPECT_FALSE(DataManager::LoadWonStage());   // the season's end owes it no more
  EXPECT_EQ(Status(), R"({"currentStageDisplay":2,"currentStageConfig":2,"currentStep":0,"currentRank":0})");
  EXPECT_FALSE(Race().HasJoinedSpaceMission());
}

TEST_F(SpaceMissionTest, APrizeOutlivesItsSeason) {
  Join();
  for (int i = 0; i < 3; i++) Win();
  for (const int days : {4, 3, 7}) {   // the pause, and two seasons
    Minutes(days * 24 * 60);
    Restart();
    KeepHomeQuiet();
    Publish("SpaceMission", R"("aiPlayerList":[1],"numOfStepToFinish":4)", 50);   // what was promised counts
    StartGame(30);
    Run(2);
    const auto owed = OwedRewards::Get();
    // Still two gifts after each start: the prize is neither lost nor added again, and it keeps
    // its 300 coins although 50 are published now.
    ASSERT_EQ(owed.Count(), 2);
    EXPECT_EQ(owed[0].ToString() + " " + owed[1].ToString(), "C,300 MTime,90");
  }
}

TEST_F(SpaceMissionTest, WhoOpensHisPrizeAfterTheEndGetsItAtOnce) {
  Join();
  for (int i = 0; i < 3; i++) Win();
  // No restart here: the season ends while the game runs, and opening the race leads to the popup
  // with the prize instead.
  Minutes(4 * 24 * 60);
  FirebaseRemoteConfigMgr::AutoShowLimit = -1;
  Race().OnOpenSpaceMission();
  Run(2);
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("MissionPassClaimAllRewardPopup"));
}

TEST_F(SpaceMissionTest, TheLastPrizeIsClaimedOnceAlsoWhenTheSeasonEnds) {
  for (int stage = 1; stage <= 2; stage++) {
    Join();
    for (int i = 0; i < 3; i++) Win();
    Race().GetStageManager()->ShowRewardPnlWhenUserClickClaim();
    Run(2);
    // The season ends while the second prize's panel is open. The claim still pays, and only once:
    // 2 x 300 = 600 coins, with nothing left owed.
    if (stage == 2) Minutes(4 * 24 * 60);
    Tap("SpaceMission/Claimed/Pnl/Panel/Claim/Button");
    Run(2);
  }
  EXPECT_FALSE(Race().HasSpaceMission());
  EXPECT_EQ(GameData::GetCoin(), 600);
  EXPECT_FALSE(OwedRewards::Any());
  // 4 + 3 = 7 days complete the cycle. Leaving home and returning is enough to bring the next
  // season, without a restart.
  Minutes(3 * 24 * 60);
  StateManager::I()->LoadState("Game");
  Run(1);
  StateManager::I()->LoadState("Home");
  Run(2);
  EXPECT_TRUE(Race().HasSpaceMission());
  EXPECT_FALSE(OwedRewards::Any());
}

TEST_F(SpaceMissionTest, APrizeOutlivesARaceThatIsSwitchedOff) {
  Join();
  for (int i = 0; i < 3; i++) Win();
  // The second start checks that the owed gifts are not added again; its replacement finds nothing
  // left to change.
  for (int start = 0; start < 2; start++) {
    Restart();
    KeepHomeQuiet();
    ASSERT_TRUE(Files::Write("remote_config.json", ReplaceAll(*Files::Read("remote_config.json"), R"("enable":true)", R"("enable":false)")));
    StartGame(30);
    Run(2);
    EXPECT_FALSE(Race().HasSpaceMission());
    EXPECT_EQ(OwedRewards::Get().Count(), 2);
  }
}

TEST_F(SpaceMissionTest, AStartOnAWrongDateCostsNoRace) {
  const auto startLater = [this](double minutes) {
    Minutes(minutes);
    Restart();
    KeepHomeQuiet();
    StartGame(30);
    Run(2);
  };
  Join();
  for (int i = 0; i < 2; i++) Win();
  startLater(7 * 24 * 60);
  EXPECT_EQ(Step(), 0);
  Join();
  // Back on the first date, the 2 steps made there return although the later season was joined
  // meanwhile, and one more win makes 3.
  startLater(-7 * 24 * 60);
  EXPECT_EQ(Step(), 2);
  EXPECT_TRUE(Race().HasJoinedSpaceMission());
  Win();
  EXPECT_TRUE(MovingManager::I()->IsUserWin);
}

TEST_F(SpaceMissionTest, ASlowStartCostsNeitherAStepNorTheRace) {
  Join();
  for (int i = 0; i < 2; i++) Win();
  for (int start = 0; start < 2; start++) {   // once with a step to go, once with the prize waiting
    Restart();
    Services::SetScript("RemoteConfig.FetchAndActivate", {.delay = 8});   // home shows before
    KeepHomeQuiet();
    StartGame(30);
    Run(6);
    Win();
    // At the first start the win makes 2 + 1 = 3 steps; at the second the race is won already and
    // another win changes nothing.
    EXPECT_TRUE(MovingManager::I()->IsUserWin);
    EXPECT_FALSE(OwedRewards::Any());
  }
}

TEST_F(SpaceMissionTest, WhoWonWhileTheAppWasClosedStandsAtTheFinishHoweverOftenItIsLookedAt) {
  Join();
  Win();
  Win();
  Minutes(31);   // the other one is there, the player one step behind
  Restart();
  KeepHomeQuiet();
  StartGame(30);
  Run(2);
  // The ranking is updated twice and has to come out the same: the racer stays at step 3 without
  // going past it, and the player with 2 steps stays second.
  for (int look = 0; look < 2; look++) {
    MovingManager::I()->OnUpdateAIStep(false);
    const auto first = MovingManager::I()->RacerRankList().First();
    EXPECT_NE(first, MovingManager::I()->UserRacer());
    EXPECT_EQ(first->TargetStepPos, 3);
    EXPECT_EQ(Race().GetStageManager()->CurrentStageInfo.currentRank, 2);
  }
  Race().OnOpenSpaceMission();
  Run(1.5);
  Tap("SpaceMission/Map/Cover/Go/Button");
  Run(4);
  ASSERT_TRUE(Shows("Lost"));
  Tap("SpaceMission/Lost/Panel/Frame/Close");
  Run(1);
  EXPECT_FALSE(Shows("Lost"));
  EXPECT_FALSE(Race().HasJoinedSpaceMission());
}

TEST_F(SpaceMissionTest, ThePlanetLeadsBackToTheMapAndTheRaceBackHome) {
  Join();
  Race().OnOpenSpaceMission();
  Run(1.5);
  Tap("SpaceMission/Map/Cover/Go/Button");
  Run(4);
  Tap("SpaceMission/Outside");   // what the first one wins is told
  Run(0.5);
  Tap("SpaceMission/Cover/Race/Way");
  Run(1.5);
  EXPECT_TRUE(Shows("Map"));
  Tap("SpaceMission/Map/Cover/Go/Button");
  Run(1);
  EXPECT_TRUE(Shows("Cover/Race") && !Shows("Map"));
  FirebaseRemoteConfigMgr::AutoShowLimit = -1;
  Tap("SpaceMission/Front/Safe/Close");
  Run(2);
  EXPECT_TRUE(StateManager::I()->AnyShowingPopup()) << "what else home has to show";
}

// The same pictures show them at the finish, where they stand differently.
TEST_F(SpaceMissionTest, EachPlanetTellsItsGiftsInOrder) {
  for (const char* planet : {"first", "second"}) {
    Join();
    Race().OnOpenSpaceMission();
    Run(1.5);
    // The map comes by itself only the first time, so the second round may open on the race
    // directly.
    if (Shows("Map")) Tap("SpaceMission/Map/Cover/Go/Button");
    Run(4);
    // Sorted by horizontal centre, so begin() is the leftmost gift: the 300 coins, first in
    // rewardList. Two texts at the same place would leave one entry and fail the count of 2.
    std::map<float, std::string> told;
    for (const Ref<Text>& gift : Scene::TryFind("SpaceMission/Info/Pnl")->AllBelow<Text>())
      told[gift->GetNode()->WorldRect().Centre().x] = gift->GetText();
    ASSERT_EQ(told.size(), 2u) << planet;
    EXPECT_EQ(told.begin()->second, "300") << planet;
    Tap("SpaceMission/Outside");
    Run(0.5);
    Tap("SpaceMission/Front/Safe/Close");
    Run(1);
    for (int i = 0; i < 3; i++) Win();
    Race().OnOpenSpaceMission();
    Run(4);
    Tap("SpaceMission/Cover/Race/Winner/User/Open/Button");
    Run(2);
    Tap("SpaceMission/Claimed/Pnl/Panel/Claim/Button");
    Run(2);
  }
}

TEST_F(SpaceMissionTest, TheBannerLeadsToTheRaceAndLeavesTheFootOfTheShopFree) {
  Tap("Home/Panel/Play/Button");
  Run(2);
  StateManager::I()->LoadPopup("Shop");
  Run(2);
  Tap("Shop/Scroll/Sections/ButtonMoreOffers");
  Tap("Shop/Head/Close");
  Run(2);
  Tap("SpaceMission/Banner/Place/StartPnl/Join");
  Run(2);
  TapAt(Scene::TryFind("SpaceMission/Banner/Place/Card/Racers")->Children().front()->WorldRect().Centre());
  Run(2);
  EXPECT_TRUE(Shows("Map"));
}

TEST_F(SpaceMissionTest, ARocketThatArrivesAfterTheRaceWasResetTellsNothing) {
  Join();
  Race().OnOpenSpaceMission();
  Race().OnExitBtnClick();
  Race().OnDoRacerWinFx.Raise();   // what it has left to say would lie over home, with nothing to close it
  EXPECT_FALSE(Shows("Lost"));
}

// Nothing is expected beyond getting through: the season is replaced just after the ranking was
// updated, and the last Run gives anything still under way the time to touch the old racers.
TEST_F(SpaceMissionTest, ASeasonMayEndWhileTheRocketsAreRanked) {
  Join();
  Race().OnOpenSpaceMissionStageView();
  Run(1);
  MovingManager::I()->OnUpdateAIStep(false);
  Race().BeginSeason(99, "SpaceMission");
  Race().ReInitAfterEndTime();
  Run(1);
}

// The date is unchanged and only the event's key differs, so progress has to hang on the key as
// well as on the season.
TEST_F(SpaceMissionTest, AnotherRaceOfTheSameSeasonBeginsAtItsFirstStage) {
  Join();
  Win();
  Restart();
  KeepHomeQuiet();
  Publish("OtherMission");
  StartGame(30);
  Run(2);
  EXPECT_EQ(Race().GetJoinedEventName(), "OtherMission");
  EXPECT_EQ(Step(), 0);
  EXPECT_FALSE(Race().HasJoinedSpaceMission());
}

// Without numOfStepToFinish the check of the configuration finds a fault; the race is then dropped
// as a whole and its button at home stays hidden.
TEST_F(SpaceMissionTest, ARaceWithoutStepsIsLeftOut) {
  Restart();
  KeepHomeQuiet();
  Publish("SpaceMission", R"("aiPlayerList":[1])");
  StartGame(30);
  Run(2);
  ExpectLogged("SpaceMission is left out: a stage has no steps");
  ExpectLogged("Null config");
  EXPECT_FALSE(Race().HasSpaceMission());
  EXPECT_FALSE(Scene::TryFind("Home")->TryFindBelow("ButtonSpaceMission")->IsActive());
}
