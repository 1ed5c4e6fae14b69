/*
 * Plays the level chest and the star chest through the home screen and checks their progress,
 * targets and rewards. Tests prepare the player's data with Win, Publish or plain setters and then
 * call Home, which restarts the game and lets the scene settle. What a chest still owes must
 * therefore survive in the stored data, and a second restart shows whether it is paid twice.
 * Levels are stored from 0, one below the number that players see.
 */
#include "engine/device/files.h"
#include "engine/device/store.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/board/game_logic_controller.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/state_game.h"
#include "game/home/state_home.h"
#include "game/meta/chests/button_chest.h"
#include "game/meta/chests/chest_utilities.h"
#include "game/meta/chests/star_chest_config.h"
#include "game/meta/chests/state_open_chest.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "services/remote_config/remote_config.h"
#include "tests/home/quiet_home.h"
#include "tests/rig/rig.h"

namespace {

// Home with its two chests, as players see them.
class ChestsTest : public Rig {
 protected:
  void Home(int level) {   // the stored one, from 0
    GameData::SetCurrentLevel(level);
    Restart();
    KeepHomeQuiet();
    Scene::Load(0);
    Run(4);
  }
  void Win(int stars) {   // what a won level leaves for home
    GameData::SetCurrentLevel(GameData::GetCurrentLevel() + 1);
    PlayerDataManager::IncreaseValue(PlayerDataEnum::TempDataLevelChest);
    ChestUtilities::IncreaseStar(stars, false);
  }
  // The status is set by hand after the fetch, so code that waits for a finished remote config
  // goes on. It must come last, when the values are in place.
  void Publish(const std::string& starConfig) {
    ValueMap values;
    values.Set("StarChestProgress", starConfig);
    ASSERT_TRUE(Files::Write("remote_config.json", Json::Write(values)));
    Service<RemoteConfig>().FetchAndActivateAsync();
    Run(0.1);
    FirebaseRemoteConfigMgr::TaskStatus = TaskStatus::RanToCompletion;
  }
  std::string TextOf(const std::string& chest) { return Find<Text>("Home/Panel/Chests/" + chest + "/chestIncompletePart/Progress/Text")->GetText(); }
};

constexpr const char* kGrowing = R"({"MinValue":1000,"MaxValue":2000,"IncrementValue":100,"BlockIncrement":5,"StartingLevel":1})";

}   // namespace

TEST_F(ChestsTest, TheFifthLevelOpensTheLevelChestOnce) {
  Home(1);
  // The stored level 1 is the player's level 2, hence 2 of 5. Three wins store 4, which reads 5/5
  // and fills the chest.
  EXPECT_EQ(TextOf("LevelChest"), "2/5");
  for (int i = 0; i < 3; i++) Win(0);
  Home(4);
  EXPECT_EQ(TextOf("LevelChest"), "5/5");

  Tap("Home/Panel/Chests/LevelChest");
  Run(2);
  EXPECT_EQ(ChestUtilities::GetLevelChestRewardNext(), 2);
  // The first character of the card's text is a sign before the amount and must go before the
  // number is parsed.
  const int coins = *ParseInt(Scene::TryFind("OpenChest/Panel/Cards")->Child(0)->Find("Shown/Text")->Get<Text>()->GetText().substr(1));
  EXPECT_GE(coins, 60);
  const Ref<StateOpenChest> chest = Find<StateOpenChest>("OpenChest");
  chest->OnClaimBonus();
  chest->OnClaimClick();   // both buttons, and the film's answer, may come in the same second
  chest->OnClaimBonus();
  // Three claims were made, yet the drawn coins come exactly twice: the first call doubles them
  // and the two after it add nothing.
  EXPECT_EQ(GameData::GetCoin(), 2 * coins);
  Run(1);
  EXPECT_EQ(Find<Text>("Home/Panel/Top/Coins/Text")->GetText(), "0");   // all of them are still flying
  Run(1);
  EXPECT_FALSE(StateManager::I()->IsPopupShowing("OpenChest"));
  EXPECT_EQ(TextOf("LevelChest"), "5/10");
  EXPECT_EQ(PlayerDataManager::GetValue<int>(PlayerDataEnum::LevelChestValue), 5);
}

TEST_F(ChestsTest, WhoLeavesHomeWhileStarsFlyFindsNoneInTheAirLater) {
  Home(29);
  const Ref<Node> flight = Scene::TryFind("Home/Panel/Chests/StarChest/Flying");
  const auto isFlying = [&] { return static_cast<bool>(flight->TryFind("Star(Clone)")); };
  Win(4);
  StateHome::ShouldPlayAnimationIncreaseProgress = true;
  Find<Chest::ButtonChest>("Home/Panel/Chests/StarChest")->UpdateUI();
  // Long enough for a star to have started and too short for it to land, so the screen is left in
  // the middle of the flight.
  Run(0.6);
  ASSERT_TRUE(isFlying());
  for (const char* screen : {"Game", "Home"}) {
    StateManager::I()->LoadState(screen);
    Run(2);
  }
  EXPECT_FALSE(isFlying());
}

TEST_F(ChestsTest, TheStarChestGrowsWithTheChestsOpened) {
  struct Case {
    const char* config;
    int level, claims, target;
  };
  // The target is MinValue plus IncrementValue for each full block of claims, up to MaxValue. With
  // blocks of 5, 4 claims give 1000, 5 give 1100 and 50 give 1000 + 10 * 100 = 2000. Two billion
  // claims would add 40,000,000,000, more than 32 bits hold, and must still end at 2000. A block
  // of 0 must not be divided by, and the player's level 8 is below the StartingLevel of 9, so both
  // stay at 500.
  for (const Case& c : {Case{kGrowing, 0, 4, 1000}, Case{kGrowing, 0, 5, 1100}, Case{kGrowing, 0, 50, 2000}, Case{kGrowing, 0, 2000000000, 2000},
                        Case{R"({"MinValue":500,"MaxValue":900,"IncrementValue":100,"BlockIncrement":0,"StartingLevel":1})", 0, 40, 500},
                        Case{R"({"MinValue":500,"MaxValue":900,"IncrementValue":100,"BlockIncrement":1,"StartingLevel":9})", 7, 40, 500}}) {
    GameData::SetCurrentLevel(c.level);
    Publish(c.config);
    StarChestConfig::SetClaimCount(c.claims, true);
    StarChestConfig::FetchConfig();
    EXPECT_EQ(StarChestConfig::GetStarChestRequiredValue(), c.target) << c.config << c.claims;
  }
  Publish(R"({"MinValue":1500,"MaxValue":1000})");
  StarChestConfig::FetchConfig();
  ExpectLogged("StarChestConfigData not meet right condition");
  EXPECT_EQ((*StarChestConfig::StarChestConfigData)->MaxValue, 900);   // the last sound one, which is kept
}

TEST_F(ChestsTest, StarsAboveTheUsualTargetSurviveAStart) {
  Publish(R"({"MinValue":1500,"MaxValue":2000,"IncrementValue":100,"BlockIncrement":5,"StartingLevel":1})");
  Home(5);
  // 1400 + 20 = 1420 is still below the published minimum of 1500, so the chest isn't full and
  // nothing may be cut off at the start.
  ChestUtilities::SetStarChestProgress(1400);
  Win(20);
  Home(6);   // the app ended before the player came home
  EXPECT_EQ(ChestUtilities::GetStarChestProgress(), 1420);
}

TEST_F(ChestsTest, WhatComesOutFollowsTheLevel) {
  struct Case {
    int next;
    std::string items;
  };
  for (const Case& c :
       {Case{2, ""}, Case{4, "H"}, Case{8, "H S U"}, Case{11, "F H S U"}, Case{14, "F H MTime S U"}, Case{17, "BTime ETime F H MTime S U"}}) {
    GameData::SetCurrentLevel(c.next - 1);
    std::set<std::string> items;
    // Which item comes is random, so 200 draws collect the kinds that can appear. The set sorts
    // them, which is why the expected names are in alphabetical order.
    for (int i = 0; i < 200; i++) {
      const auto rewards = ChestUtilities::RandomChestReward();
      EXPECT_TRUE(rewards[0].Quantity >= 60 && rewards[0].Quantity <= 110);
      if (rewards.Count() > 1) items.insert(rewards[1].RewardType->AbbreviationName);
    }
    EXPECT_EQ(Join({items.begin(), items.end()}, " "), c.items) << c.next;
  }
  GameData::SetCurrentLevel(24);
  int alone = 0;
  for (int i = 0; i < 1000; i++) {
    const auto rewards = ChestUtilities::RandomChestReward();
    if (rewards.Count() == 1)
      alone++;
    else
      EXPECT_TRUE(rewards[0].Quantity >= 35 && rewards[0].Quantity <= 50);
  }
  // With even odds, 1000 draws stray from 500 by about 16 as a standard deviation, so a margin of
  // 80 is some five of them and chance hardly ever fails the test.
  EXPECT_NEAR(alone, 500, 80);
}

TEST_F(ChestsTest, StarsOfAnAppThatEndsBeforeTheClaimAreInTheChestOnce) {
  Home(5);
  StateManager::I()->StateGame->StarCount = 7;
  GameLogicController::I()->CheatNextLevel();
  // The first restart puts the 7 unclaimed stars into the chest, and the second must not add them
  // again.
  for (int i = 0; i < 2; i++) {
    Home(GameData::GetCurrentLevel());
    EXPECT_EQ(ChestUtilities::GetStarChestProgress(), 7);
  }

  StateManager::I()->StateGame->StarCount = 4;
  GameLogicController::I()->CheatNextLevel();
  ChestUtilities::IncreaseStar(4, false);   // claimed in time
  Home(GameData::GetCurrentLevel());
  // 7 + 4 = 11. A restart that paid the claimed stars once more would show 15.
  EXPECT_EQ(ChestUtilities::GetStarChestProgress(), 11);
}

TEST_F(ChestsTest, AChestThatWasOpenWhenTheAppEndedIsGivenOnce) {
  Home(4);
  Tap("Home/Panel/Chests/LevelChest");
  Run(0.5);
  // Read while the chest is open and before any claim, so the drawn coins can only arrive through
  // the restart.
  const int coins = GameData::GetCoin();
  const int drawn = *ParseInt(Scene::TryFind("OpenChest/Panel/Cards")->Child(0)->Find("Shown/Text")->Get<Text>()->GetText().substr(1));
  for (int i = 0; i < 2; i++) {
    Home(4);
    EXPECT_EQ(GameData::GetCoin(), coins + drawn);
  }
}
