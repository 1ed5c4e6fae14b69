/*
 * Plays the weekly challenge through the game's own screens: toys are counted in a level, the win
 * is booked on the ladder, home shows the gain and a tap claims the reward. The win is stored
 * before home appears, so tests can step in between with a restart, a popup or another date.
 * Restart followed by Scene::Load(0) stands for closing the app and opening it again, and Stored
 * or Store tells what survived. Waits are in seconds of game time and Time::SetNow moves the
 * calendar, so the order of clock change, restart and home visit is part of each case.
 */
#include "engine/device/links.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/core/connectivity_manager.h"
#include "game/core/time_server/real_time_manager.h"
#include "game/flow/game_manager.h"
#include "game/meta/owed_rewards.h"
#include "game/meta/weekly_challenge/minute_booster_data.h"
#include "game/meta/weekly_challenge/popups/state_open_weekly_offer.h"
#include "game/meta/weekly_challenge/popups/state_weekly_challenge.h"
#include "game/meta/weekly_challenge/popups/state_weekly_notification.h"
#include "game/meta/weekly_challenge/popups/state_weekly_offer.h"
#include "game/meta/weekly_challenge/weekly_collect_ui.h"
#include "game/player/booster_type.h"
#include "game/player/player_data_manager.h"
#include "services/backend/document_table.h"
#include "tests/meta/weekly_challenge_rig.h"

class WeeklyChallengeTest : public WeeklyChallengeRig {
 protected:
  static constexpr const char* kButton = "Home/Panel/Top/Weekly/Button";

  // The time decides what the caller meets: 1.5 seconds catch the found toys still on their way, 6
  // seconds get past them to the reward that waits for a touch.
  void SeeHome(double seconds = 3) {
    StateManager::I()->LoadState("Home");
    Run(seconds);
  }
  void LeaveHome() {
    StateManager::I()->LoadState("Game");
    Run(1);
  }
  void Begin(int level = 11) {   // at home for the second time: the configuration has come
    // StartGame is the first visit to home, and leaving and returning makes the second. Tests
    // about the first visit therefore call StartGame themselves.
    StartGame(level);
    LeaveHome();
    SeeHome();
  }
  static int ToysOnBoard() {
    // Counted by the WeeklyObject component and not by model, so the count holds whichever toy the
    // week's theme puts on the board.
    const auto& all = GameLogicController::I()->dragableObjects;
    return static_cast<int>(std::count_if(all.begin(), all.end(), [](const auto& object) { return object->template TryGet<WeeklyObject>(); }));
  }
  // What the player would have found in a won level.
  void Win(int found) {
    // The calls keep the order of a real level: start, find, complete, and the level number rises
    // last, after the progress was written for the level just played. Home is not loaded here, so
    // the caller decides what happens between the win and the next visit.
    LeaveHome();
    Challenge()->OnStartLevel();
    Challenge()->IncreaseCollected(found);
    Challenge()->OnCompleteLevel();
    GameData::IncreaseLevel();
  }
};

TEST_F(WeeklyChallengeTest, AWonLevelLeadsToAClaimedReward) {
  Begin();
  ASSERT_TRUE(Visible(kButton));
  ASSERT_TRUE(Challenge()->CanSpawnWeeklyObject());
  EXPECT_EQ(Challenge()->GetObjectCountToSpawn(), 5) << "the first level fills the first step";
  const int coins = GameData::GetCoin();
  Win(5);
  // Five toys fill the first step exactly, so the index has moved to 1 with progress 0 while
  // _tempCollectedCount still holds the 5 that home has yet to show. In a step, Item2 means ready
  // to be claimed and Item3 claimed. The whole text is compared, so a renamed or reordered field
  // fails here.
  EXPECT_EQ(
      Store::GetText(kProgress),
      R"({"_previousRewardClaimed":false,"_currentCheckPointIndex":1,"_currentProgress":0,"_tempObject":0,"_tempLevel":10,"_challengeConfigIndex":0,)"
      R"("_currentSeason":42,"_tempCollectedCount":5,"_checkPointsStatus":[{"Item1":0,"Item2":true,"Item3":false},{"Item1":1,"Item2":false,"Item3":false}]})");
  SeeHome(1.5);
  Shot("weekly-found");
  Run(4);
  Shot("weekly-claim");
  Tap("WeeklyRewards/touchScreen");
  Run(5);
  EXPECT_EQ(GameData::GetCoin(), coins + 100);
  // Claiming swaps the two flags of the first step: ready goes off as claimed goes on. The second
  // step stays untouched.
  EXPECT_EQ(Json::Write(Stored("_checkPointsStatus")), R"([{"Item1":0,"Item2":false,"Item3":true},{"Item1":1,"Item2":false,"Item3":false}])");
  EXPECT_EQ(Stored("_tempCollectedCount").Number(), 0);
  EXPECT_FALSE(Challenge()->Animating());
  Tap(kButton);
  Run(1.5);
  Shot("weekly-ladder");
  Tap("WeeklyLadder/Panel/buttonClose");
  Run(1);
  // The tap reaches Settings only if the reward and the ladder have given the touches back to
  // home.
  Tap("Home/Panel/Top/TopRight/Settings");
  Run(1);
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("Setting")) << "home reacts again";
}

TEST_F(WeeklyChallengeTest, SeveralStepsAreClaimedOneAfterTheOther) {
  Begin();
  // The steps take 5, 10 and 20 toys. 17 fill the first two and leave 17 - 5 - 10 = 2, hence two
  // claims in a row and the 2/20 on the button.
  Win(17);
  SeeHome(6);
  const int hints = BoosterTypeExtensions::GetTotal(BoosterType::Hint);
  Tap("WeeklyRewards/touchScreen");
  Run(4.5);
  Tap("WeeklyRewards/touchScreen");
  Run(4.5);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Hint), hints + 2);
  EXPECT_EQ(Find<Text>("Home/Panel/Top/Weekly/Button/objectUIAvailable/Track/numericalProgress")->GetText(), "2/20");
  EXPECT_FALSE(Challenge()->Animating());

  // 2 + 30 is more than the 20 of the last step, which completes the ladder. The last reward has a
  // button of its own instead of the touch area, and afterwards no more toys are spawned.
  Win(30);   // the last one
  SeeHome(6);
  Shot("weekly-won");
  EXPECT_FALSE(Visible("WeeklyRewards/touchScreen"));
  Tap("WeeklyRewards/congratulationsClaimButton");
  Run(1);
  EXPECT_EQ(Find<Text>("Home/Panel/Top/Weekly/Button/objectUIUnavailable/levelUnlockText")->GetText(), "CHALLENGE COMPLETED");
  EXPECT_TRUE(MinuteBoosterData::IsBoosterMinute("doubleCollectMinute"));
  EXPECT_FALSE(Challenge()->CanSpawnWeeklyObject());
  Shot("weekly-completed");
}

TEST_F(WeeklyChallengeTest, AnUnclaimedRewardWaitsForTheNextStart) {
  Begin();
  Win(5);
  SeeHome(6);
  // Taken before the restart, while the reward is ready but not claimed. The same number serves
  // both later starts, so a reward paid twice would show as coins + 200.
  const int coins = GameData::GetCoin();
  Restart();
  Scene::Load(0);
  Run(8);
  ASSERT_TRUE(Visible("WeeklyRewards/touchScreen"));
  EXPECT_FALSE(Visible("WeeklyRewards/objectIcon")) << "nothing new was found";
  Tap("WeeklyRewards/touchScreen");
  Run(5);
  EXPECT_EQ(GameData::GetCoin(), coins + 100);
  // A second start after the claim, to prove that the claimed state was stored and not just held
  // in memory.
  Restart();
  Scene::Load(0);
  Run(8);
  EXPECT_EQ(GameData::GetCoin(), coins + 100);
  EXPECT_FALSE(Visible("WeeklyRewards/touchScreen"));
}

TEST_F(WeeklyChallengeTest, WhoPlaysAtOnceIsHeldUpByNothing) {
  Begin();
  Win(5);
  SeeHome(6);
  Restart();
  Scene::Load(0);
  while (!StateManager::Initialized || StateManager::I()->IsBusy()) Frames();
  // Home is left as soon as the state manager is free, before the waiting reward could be shown.
  // Whatever was prepared for it must let go: a shield or touch blocker left behind would lock the
  // level that now starts.
  LeaveHome();
  Run(3);
  EXPECT_FALSE(Challenge()->Animating());
  EXPECT_FALSE(Find<Graphic>("WeeklyChallenge/Shield/Area")->TakesTouches());
  EXPECT_FALSE(Visible("WeeklyRewards/preventTouchPanel"));
  SeeHome(6);
  EXPECT_TRUE(Visible("WeeklyRewards/touchScreen")) << "the reward is still there";
}

TEST_F(WeeklyChallengeTest, WhatThePlayerOpenedComesFirst) {
  Begin();
  Win(5);
  // SeeHome is not used because the popup has to open within 0.4 seconds, before home begins to
  // show the toys.
  StateManager::I()->LoadState("Home");
  Run(0.4);
  StateManager::I()->LoadPopup("Setting");
  Run(6);
  EXPECT_FALSE(Visible("WeeklyRewards/objectIcon") || Visible("WeeklyRewards/touchScreen"));
  // The ladder is opened while Setting still shows, so closing Setting leaves another popup in
  // front. The reward has to wait for that one too and appears only after the ladder is closed.
  Challenge()->OnOpenPopupWeeklyChallenge(nullptr);
  StateManager::I()->ExitPopUp();
  Run(6);
  EXPECT_FALSE(Visible("WeeklyRewards/objectIcon") || Visible("WeeklyRewards/touchScreen"));
  Tap("WeeklyLadder/Panel/buttonClose");
  Run(6);
  EXPECT_TRUE(Visible("WeeklyRewards/touchScreen"));
}

TEST_F(WeeklyChallengeTest, AnotherChallengeBeginsAnew) {
  Begin();
  Win(3);
  SeeHome();
  EXPECT_EQ(Stored("_currentProgress").Number(), 3);
  // Other dates, a single step and another reward make this a different challenge, so the 3 toys
  // counted for the old one must not carry over. The x7 on the badge comes from the reward given
  // here.
  Publish(R"("startDate":"2026-02-02","endDate":"","loop":{"type":"day","value":7,"delay":0})", "[5]", R"("reward":7,"type":"F")");
  Restart();
  Scene::Load(0);
  Run(4);
  Tap("WeeklyNotification/Panel/imageButtonClose");   // it is announced
  Run(1);
  // Read after a further round through the level, so the values are those of a challenge that has
  // settled in.
  LeaveHome();
  SeeHome();
  EXPECT_EQ(Stored("_currentProgress").Number(), 0);
  EXPECT_EQ(Stored("_currentCheckPointIndex").Number(), 0);
  EXPECT_EQ(Challenge()->GetThemeName(Challenge()->GetCurrentIndexPopupWeeklyChallenge()), "ThemeTulip");
  EXPECT_EQ(Find<Text>("Home/Panel/Top/Weekly/Button/objectUIAvailable/Badge/normalAmount")->GetText(), "x7");
}

TEST_F(WeeklyChallengeTest, ASeasonEndsWhileHomeShows) {
  Begin();
  Win(3);
  SeeHome();
  const int theme = Challenge()->GetCurrentIndexPopupWeeklyChallenge();
  // Ten seconds before the week ends. The ladder is opened at about 23:59:56, and the ten seconds
  // that follow cross midnight with the popup open, which has to close by itself while season 42
  // becomes 43.
  Time::SetNow(DateTime(2026, 10, 25, 23, 59, 50, DateKind::Universal));
  RealTimeManager::I()->FetchRealCurrentTime();
  Run(5);
  Tap(kButton);
  Run(1);
  ASSERT_TRUE(Challenge()->popupWeeklyChallenge->IsOpen());
  Run(10);
  EXPECT_FALSE(Challenge()->popupWeeklyChallenge->IsOpen());
  EXPECT_NE(Challenge()->GetCurrentIndexPopupWeeklyChallenge(), theme);
  EXPECT_EQ(Stored("_currentSeason").Number(), 43);
  EXPECT_EQ(Stored("_currentProgress").Number(), 0);
  EXPECT_TRUE(Visible(kButton));
}

TEST_F(WeeklyChallengeTest, WhatWasEarnedInTimeComesBeforeTheEnd) {
  Begin();
  // The level is won some eight seconds before midnight and the next 15 seconds pass away from
  // home, so the visit falls into the new season. The reward of the old one can still be claimed,
  // and the stored season is 43 all the same.
  Time::SetNow(DateTime(2026, 10, 25, 23, 59, 50, DateKind::Universal));
  RealTimeManager::I()->FetchRealCurrentTime();
  Run(1);
  Win(5);
  Run(15);
  const int coins = GameData::GetCoin();
  SeeHome(6);
  Tap("WeeklyRewards/touchScreen");
  Run(8);
  EXPECT_EQ(GameData::GetCoin(), coins + 100);
  EXPECT_EQ(Stored("_currentSeason").Number(), 43);
}

TEST_F(WeeklyChallengeTest, WhatWasReachedOnSundayIsStillThereOnMonday) {
  Begin();
  Win(5);   // and the app ends before home shows
  // Monday morning of the following week. The step was reached in season 42, and with no visit to
  // home its reward has to turn into an owed one, written as type and amount.
  Time::SetNow(DateTime(2026, 10, 26, 9, 0, 0));
  // The second start finds the season already changed and must not add the reward again, so the
  // count stays 1.
  for (int start = 0; start < 2; start++) {
    Restart();
    KeepHomeQuiet();
    Scene::Load(0);
    Run(4);
    const auto owed = OwedRewards::Get();
    ASSERT_EQ(owed.Count(), 1);
    EXPECT_EQ(owed[0].ToString(), "C,100");
    EXPECT_EQ(Stored("_currentSeason").Number(), 43);
  }
}

// Once there is nothing else, once the usual weeks go on.
TEST_F(WeeklyChallengeTest, WhatWasReachedInASpecialWeekIsOwedWhateverFollows) {
  // A single week without a loop. Its first step pays 700, an amount that cannot be mistaken for
  // the 100 of the usual ladder.
  const std::string special = R"({"enable":true,"startDate":"2026-10-19","endDate":"2026-10-26","loop":{"type":"none"},"Objects":[1],
    "Checkpoints":[{"mission":5,"reward":700,"type":"C"},{"mission":9,"reward":1,"type":"F"}]})";
  for (const bool isAlone : {true, false}) {
    Time::SetNow({2026, 10, 20, 10, 0, 0});
    Restart();
    // The second round would otherwise begin with the progress and the owed reward of the first.
    Store::DeleteAll();
    SetRemoteValue(
        "GameEvent",
        Json::Parse(isAlone ? R"({"events":[{"key":"Special","type":"collectobject"}]})"
                            : R"({"events":[{"key":"WeeklyChallenge","type":"collectobject"},{"key":"Special","type":"collectobject"}]})"));
    SetRemoteValue("Special", Json::Parse(special));
    Begin();
    Win(5);
    // One day after the end date. With Special alone no challenge runs now; with WeeklyChallenge
    // beside it the usual weeks take over. The debt must be the same in both cases.
    Time::SetNow({2026, 10, 27, 10, 0, 0});
    for (int start = 0; start < 2; start++) {
      Restart();
      KeepHomeQuiet();
      Scene::Load(0);
      Run(4);
      ASSERT_EQ(OwedRewards::Get().Count(), 1) << isAlone;
      EXPECT_EQ(OwedRewards::Get()[0].ToString(), "C,700");
    }
  }
}

TEST_F(WeeklyChallengeTest, AWrongClockForOneStartCostsNothing) {
  Begin();
  Win(8);   // the first step waits to be claimed
  const DateTime today = Time::Now();
  // The offsets count from the day saved above and do not add up: a week ahead, nearly 55 years
  // back, then the right day. 8 toys are one step of 5 and 3 more, so with the right clock the 3
  // must return, while both wrong ones show 0.
  for (const int days : {7, -20000, 0}) {
    Time::SetNow(today.AddDays(days));
    Restart();
    KeepHomeQuiet();
    Scene::Load(0);
    Run(4);
    EXPECT_EQ(Stored("_currentProgress").Number(), days ? 0 : 3);
  }
  ASSERT_EQ(OwedRewards::Get().Count(), 1) << "and nothing comes twice";
  // Here home may show what it has. The first step already became an owed reward under the wrong
  // clock, so the ladder must not offer it a second time.
  Restart();
  Scene::Load(0);
  Run(8);
  EXPECT_FALSE(Visible("WeeklyRewards/touchScreen"));
}

TEST_F(WeeklyChallengeTest, TheButtonSaysWhyThereIsNothingToDo) {
  Begin(10);
  EXPECT_EQ(Find<Text>("Home/Panel/Top/Weekly/Button/objectUIUnavailable/levelUnlockText")->GetText(), "UNLOCK AT\nLEVEL 11");
  EXPECT_FALSE(Challenge()->CanSpawnWeeklyObject());
  Shot("weekly-too-early");
  // The link arrives at level 10, one short of the unlock. It has to be remembered and not
  // dropped, because the popup is expected further down, once the level is high enough.
  Links::Came().Raise("quinberry://open?general_weekly_challenge");
  Run(1);
  EXPECT_FALSE(Challenge()->popupWeeklyNotification->IsOpen());
  GameData::SetCurrentLevel(12);
  LeaveHome();
  SeeHome();
  Challenge()->CheckAutoShowOrStartAnimation();
  Run(1);
  EXPECT_TRUE(Challenge()->popupWeeklyNotification->IsOpen()) << "the link is kept until the player may";
  Tap("WeeklyNotification/Panel/imageButtonClose");
  // Contrary to its name, true takes the connection away.
  ConnectivityManager::CheatEnableInternet = true;   // offline
  Run(6);
  EXPECT_TRUE(Visible("Home/Panel/Top/Weekly/Button/objectUIAvailable/offlineUI"));
  EXPECT_FALSE(Challenge()->CanSpawnWeeklyObject());
  Shot("weekly-offline");
}

TEST_F(WeeklyChallengeTest, LevelsHoldAsManyToysWhenTheyAreTriedAgain) {
  Begin(20);
  const int count = Challenge()->GetObjectCountToSpawn();
  EXPECT_TRUE(count >= 1 && count <= 5);
  // The number belongs to the level: asking again must not draw again, or a player could restart
  // until many toys appear.
  for (int i = 0; i < 20; i++) EXPECT_EQ(Challenge()->GetObjectCountToSpawn(), count);
  std::set<int> drawn;
  // Different levels must still differ. Over these 69 levels each number from 1 to 5 has to come
  // up at least once.
  for (int level = 21; level < 90; level++) {
    GameData::SetCurrentLevel(level);
    drawn.insert(Challenge()->GetObjectCountToSpawn());
  }
  EXPECT_EQ(drawn, (std::set{1, 2, 3, 4, 5}));
}

TEST_F(WeeklyChallengeTest, TheOfferShowsOnceADayOrAfterFifteenLevels) {
  Begin(40);
  // Tries to show the offer, closes it if it came, and tells whether it did. Closing matters, as
  // an open popup would stand in the way of the next try.
  const auto offers = [&] {
    const bool opened = Challenge()->AutoShowWeeklyOffer();
    Run(1);
    if (opened) Tap("WeeklyOffer/Panel/buttonClose");
    Run(1);
    return opened;
  };
  EXPECT_TRUE(offers());
  EXPECT_EQ(Store::GetInt(WeeklyChallengeManager::KEY_WEEKLY_CHALLENGE_LAST_LEVEL_SHOW), 40);
  // SetCurrentLevel takes one less than the level that gets stored. 53 is level 54, which is 14
  // after 40 and too early; 54 is level 55, exactly 15 after, and the offer opens on the same day.
  GameData::SetCurrentLevel(53);
  EXPECT_FALSE(offers());
  GameData::SetCurrentLevel(54);
  EXPECT_TRUE(offers());
  EXPECT_EQ(Store::GetInt(WeeklyChallengeManager::KEY_WEEKLY_CHALLENGE_LAST_LEVEL_SHOW), 55);
}

TEST_F(WeeklyChallengeTest, TheLockedOfferStaysOnTheNextVisit) {
  constexpr const char* kOffer = "Home/Panel/Top/Right/Buttons/ButtonWeeklyOffer/Button";
  StartGame(22);
  EXPECT_TRUE(Visible(kOffer));
  LeaveHome();
  Run(1);
  SeeHome(3);
  EXPECT_TRUE(Visible(kOffer));
}

TEST_F(WeeklyChallengeTest, AnotherPhonesGameIsNoSecondVisitWhichBringsTheOffer) {
  // StartGame alone, since Begin would already make the second visit. Level 40 is high enough for
  // the offer, as the test above shows, so what holds it back is that home was seen once.
  StartGame(12);
  GameData::ForceUpdateLevel(40);
  GameData::OnReplaced->Raise();
  EXPECT_FALSE(Challenge()->AutoShowWeeklyOffer());
}

TEST_F(WeeklyChallengeTest, ABoughtOfferGivesAllOnceAndTheTimeThatItsPopupTook) {
  Begin(30);
  StateManager::I()->LoadPopup("Shop");
  Run(1);
  Tap("Shop/Scroll/Sections/ButtonMoreOffers");
  Run(1);
  Shot("weekly-shop");
  Tap("Shop/Scroll/Sections/WeeklyOffer/Card");
  Run(1.5);
  Shot("weekly-offer");
  const int coins = GameData::GetCoin();
  Tap("WeeklyOffer/Panel/offerButton/Button");
  Run(4);
  Shot("weekly-bought");
  EXPECT_EQ(GameData::GetCoin(), coins + 2000);
  EXPECT_FALSE(Challenge()->popupWeeklyOffer->IsOpen());
  EXPECT_TRUE(DocumentTable::Find({.collection = "UserIAP"})[0].fields.Get("gifts")[0]["nameGift"]) << "support can read what it gave";
  // Only hours and minutes are compared, because the seconds depend on how many frames went by.
  EXPECT_EQ(MinuteBoosterData::GetBoosterMinuteTime("doubleCollectMinute").substr(0, 4), "1:29");
  // The popup stays open for about three and a half minutes. Without compensation the booster
  // would stand near 1:26, but the three full minutes are given back and it reads 1:29 again. The
  // coins must not be paid a second time when the popup closes.
  Run(206);
  Tap("WeeklyOfferBought/Touch");
  Run(3);
  EXPECT_EQ(GameData::GetCoin(), coins + 2000);
  EXPECT_EQ(MinuteBoosterData::GetBoosterMinuteTime("doubleCollectMinute").substr(0, 4), "1:29");
}

TEST_F(WeeklyChallengeTest, FoundToysFlyToTheirCounter) {
  Begin(12);
  LeaveHome();
  GameManager::I()->StartNewLevel(false);
  while (GameLogicController::I()->IsSpawning()) Frames();
  Run(2);
  const int toys = ToysOnBoard();
  ASSERT_EQ(toys, Challenge()->GetObjectCountToSpawn());
  const auto counter = WeeklyCollectUI::I();
  const Ref<Text> shown = Find<Text>("Game/Panel/Weekly/Counter/objCollectedCount");
  Shot("weekly-level-start");
  TapModel("881_wc_flipflop");
  // The challenge counts the toy at the touch, while the counter on screen shows it after the
  // flight. That is why the text is checked more than a second later.
  EXPECT_EQ(Challenge()->GetCollected(), 1);
  Run(0.4);
  Shot("weekly-level");
  Run(1);
  EXPECT_EQ(shown->GetText(), "1");
  Shot("weekly-level-counted");
  StateManager::I()->LoadPopup("ConfirmRestart");
  Run(1);
  Shot("weekly-lose");
  EXPECT_EQ(counter->Collected(), 1);
  StateManager::I()->ExitPopUp();
  Run(3);
  EXPECT_GT(counter->GetNode()->WorldRect().x, 1079) << "it has slid out again";

  Tap("Game/Panel/TopRight/Pause");
  Run(1);
  // The app closes in the middle of the level and OnPlayClicked takes it up again. The found toy
  // must still be counted and must be missing from the board, or it could be collected twice.
  Restart();
  Scene::Load(0);
  Run(4);
  LeaveHome();
  GameManager::I()->OnPlayClicked();
  Run(1);
  EXPECT_EQ(Challenge()->GetCollected(), 1);
  EXPECT_EQ(Find<Text>("Game/Panel/Weekly/Counter/objCollectedCount")->GetText(), "1");
  EXPECT_EQ(ToysOnBoard(), toys - 1);

  PlayerDataManager::SetValue(PlayerDataEnum::FreeFirstTimeContinue, 3);
  StateManager::I()->LoadPopup("TimeUp");
  Run(3);
  Tap("TimeUp/NoThanks");
  Run(1);
  const std::string loss = "TimeUp/Panel/Lose/PanelLoseItem/Back/MainPanel/Weekly/Text";
  EXPECT_TRUE(Visible(loss)) << "also when it is told for the first time since the start";
  EXPECT_EQ(Find<Text>(loss)->GetText(), "1");
}
