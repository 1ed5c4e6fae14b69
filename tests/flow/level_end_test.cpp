/*
 * Plays the end of a level on the real popups and checks what is offered, what it costs and where
 * each button leads. The fixture starts a game, then helpers set the state a popup reads and open
 * it; tests tap buttons, let time run and compare coins, stored progress and open popups. State is
 * global and loops reuse it, so cases reset what they depend on and close their popup before the
 * next one. Several tests restart the app to see what was stored.
 */
#include "engine/device/files.h"
#include "engine/device/store.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/icon.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/game_logic_controller.h"
#include "game/core/constant.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/continues/continue_config.h"
#include "game/flow/game_manager.h"
#include "game/flow/level_end/state_clear.h"
#include "game/flow/level_end/state_fail.h"
#include "game/flow/level_end/state_star_multiple.h"
#include "game/flow/level_end/state_time_up.h"
#include "game/flow/level_start/state_booster_selection.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/meta/chests/chest_utilities.h"
#include "game/meta/win_streak/ufo_data.h"
#include "game/offers/offer_banners/offer_banner_manager.h"
#include "game/offers/piggy_bank/piggy_bank_controller.h"
#include "game/offers/shop/free_coin_packs.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/player/tutorial_data.h"
#include "game/store/iap_manager.h"
#include "services/remote_config/remote_config.h"
#include "tests/board/board_rig.h"

// A level is over, one way or the other: what the player is offered, and where it leads. On the real screens.
class LevelEndTest : public BoardRig {
 protected:
  void SetUp() override {
    BoardRig::SetUp();
    WriteAsset("States/Play/Object3DTray.xml", R"(<BaseRenderObject camera="Camera" pictureSize="8 8"><Camera name="Camera"/></BaseRenderObject>)");
    // Comes last, so the tray asset is written before a derived fixture starts its own level.
    Begin();
  }
  // Derived fixtures replace this to start somewhere else than in a game at level 12.
  virtual void Begin() { StartGame(12); }
  void Open(const std::string& popup, double seconds = 3) {
    StateManager::I()->LoadPopup(popup);
    Run(seconds);
  }
  void Close() {
    StateManager::I()->ExitPopUp();
    Run(1);
  }
  void Lose(bool isTimeUp) {
    // One popup serves both ways to lose, so the flag must be set before it opens.
    StateTimeUp::IsTimeUp = isTimeUp;
    Open("TimeUp");
  }
  void Win(int level) {   // as players count; the stored one is a step ahead by now
    // The running level counts from 0: Win(5) sets 4 here and stores 5, the state after level 5
    // has been won.
    GameManager::I()->currentLevel = level - 1;
    GameData::SetCurrentLevel(level);
    Open("Clear", 1);
  }
  // Puts a single remote value in place through the stored file. A failed write leaves only this
  // helper, not the test that called it. The short run lets the asynchronous fetch finish.
  void Publish(const std::string& key, const std::string& value) {
    ValueMap values;
    values.Set(key, value);
    ASSERT_TRUE(Files::Write("remote_config.json", Json::Write(values)));
    Service<RemoteConfig>().FetchAndActivateAsync();
    Run(0.1);
  }
  static bool IsOpen(const std::string& popup) { return StateManager::I()->IsPopupShowing(popup); }
  // The node is used unchecked, so the path must exist, hidden or not.
  bool Shows(const std::string& path) { return Scene::TryFind(path)->IsActive(); }
};

// Starts inside a level instead of a game. Tutorials are marked as shown first, so that none gets
// in the way of the popups.
class LevelInPlayTest : public LevelEndTest {
  void Begin() override {
    for (const TutorialItem item : TutorialData::Items) TutorialData::SetDidShow(item);
    StartLevel(3);
  }
};

TEST_F(LevelInPlayTest, TheFirstContinueIsFreeOnceForEachWayToLose) {
  struct Case {
    std::vector<bool> losses;   // by time
    // The value stored after each loss: 2 marks the free continue after a time-up as used, 1 the
    // one after a full box, and 3 both. The order of losses therefore changes only the first
    // number.
    std::vector<int> stored;
  };
  for (const Case& c : {Case{{true, false}, {2, 3}}, Case{{false, true}, {1, 3}}}) {
    // The second case needs both free continues back.
    PlayerDataManager::DeleteValue(PlayerDataEnum::FreeFirstTimeContinue);
    PlayerDataManager::DeleteValue(PlayerDataEnum::TimeUpCount);
    for (size_t i = 0; i < c.losses.size(); i++) {
      Lose(c.losses[i]);
      // A hidden coin part means that this continue is free.
      EXPECT_FALSE(Shows("TimeUp/Safe/CoinPart"));
      Tap("TimeUp/Panel/ButtonMain");
      Run(1);
      EXPECT_FALSE(IsOpen("TimeUp"));
      EXPECT_EQ(PlayerDataManager::GetValue<int>(PlayerDataEnum::FreeFirstTimeContinue), c.stored[i]);
    }
  }
}

TEST_F(LevelInPlayTest, TheFreeContinueWaitsWhenTheAppEndsDuringTheOffer) {
  PlayerDataManager::DeleteValue(PlayerDataEnum::FreeFirstTimeContinue);
  PlayerDataManager::DeleteValue(PlayerDataEnum::TimeUpCount);
  for (int i = 0; i < 2; i++) {
    Lose(true);
    EXPECT_FALSE(Shows("TimeUp/Safe/CoinPart")) << i;
    // The popup is left without tapping its button, so the free continue is not used up and the
    // second loss must offer it again.
    StateManager::I()->ExitPopUp();
    Run(1);
  }
}

// What is offered, by the remote table and without one.
TEST_F(LevelEndTest, ContinuesFollowTheTable) {
  // The entry is picked by the number of continues already taken, and beyond the end the last one
  // stays: 7 taken gives the fourth, at 2900 coins. The second allows a film but names no reward
  // for it, so no film is offered. The third has no coin part and falls back to 100.
  const std::string table = R"({"TimeUpContinue":{"Values":[
      {"VideoContinue":{"AllowVideo":true,"Reward":{"TimeGained":15}},"CoinContinue":{"CoinCost":900,"Reward":{"TimeGained":60}}},
      {"VideoContinue":{"AllowVideo":true},"CoinContinue":{"CoinCost":0,"Reward":{"TimeGained":30}}},
      {"VideoContinue":{"AllowVideo":false},"CoinContinue":null},
      {"VideoContinue":{},"CoinContinue":{"CoinCost":2900,"Reward":{"TimeGained":60,"Boosters":["M2","F"]}}}]},
    "OutofSpaceContinue":{"Values":[{"VideoContinue":{"AllowVideo":true,"Reward":{"ObjectsGained":3}},"CoinContinue":{"CoinCost":900,"Reward":{"ObjectsGained":8}}}]}})";
  struct Case {
    std::string config;
    int taken;   // continues in this level
    bool isTimeUp;
    std::string price, video;   // video: none when there is no film
    int boosters = 0;
  };
  // Both free continues are used up, otherwise no price would show.
  PlayerDataManager::SetValue(PlayerDataEnum::FreeFirstTimeContinue, 3);
  for (const Case& c :
       {Case{"", 0, true, "100", "<sprite name=E>  +60s"}, Case{table, 0, true, "900", "<sprite name=E>  +15s"}, Case{table, 1, true, "0", ""},
        Case{table, 2, true, "100", ""}, Case{table, 7, true, "2900", "", 2}, Case{table, 4, false, "900", "Return 3 objects"},
        Case{R"({"TimeUpContinue":{"Values":[{}]},"OutofSpaceContinue":{"Values":[]}})", 0, false, "100", "Return all objects"}}) {
    Publish("ContinueConfig", c.config);
    // Set before the popup opens, as it picks the offer.
    GameLogicController::I()->ContinueCount = c.taken;
    Lose(c.isTimeUp);
    EXPECT_EQ(Find<Text>("TimeUp/Panel/ButtonMain/PanelCoin/Price/TextCoin")->GetText(), c.price);
    EXPECT_EQ(Shows("TimeUp/Panel/PanelContinueVideo"), !c.video.empty());
    if (!c.video.empty()) EXPECT_EQ(Find<Text>("TimeUp/Panel/PanelContinueVideo/ButtonVideo/PanelVideo/TextBenefitVideo")->GetText(), c.video);
    int boosters = 0;
    // Icons exist for boosters that are not offered too, so only the active ones count.
    for (const Ref<Node>& icon : Scene::TryFind("TimeUp/Panel/What/OutOfTime/PanelBooster")->Children()) boosters += icon->IsActive();
    EXPECT_EQ(boosters, c.boosters);
    Close();
  }
  ExpectLogged("Invalid json continue data");
  // The built-in table is the fallback, so it has to pass the same check.
  EXPECT_TRUE(Quinberry::Continue::ContinueConfig::LoadFromJson(Quinberry::Continue::ContinueConfigConstant::DefaultValue)->IsValid());
}

TEST_F(LevelInPlayTest, CoinsBuyTimeOnce) {
  PlayerDataManager::SetValue(PlayerDataEnum::FreeFirstTimeContinue, 3);
  GameData::SetCoin(150);
  Lose(true);
  EXPECT_FALSE(GameData::HasSaveGame());
  Tap("TimeUp/Panel/ButtonMain");
  // Further clicks before the popup has gone must neither pay again nor give up: 150 coins less
  // one price of 100 leave 50.
  Find<StateTimeUp>("TimeUp")->OnCoinClicked();
  Find<StateTimeUp>("TimeUp")->OnNoThanksClicked();
  Run(2);
  EXPECT_EQ(GameData::GetCoin(), 50);
  EXPECT_EQ(GameLogicController::I()->ContinueCount, 1);
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
  // The clock already runs again during the wait, hence the tolerance.
  EXPECT_NEAR(GameManager::I()->ClockController->RemainTime(), 60, 3);
  EXPECT_TRUE(GameData::HasSaveGame());   // whoever ends the app now has not paid for nothing

  // Too few coins: nothing is taken and the popup stays.
  GameData::SetCoin(99);
  Lose(true);
  Tap("TimeUp/Panel/ButtonMain");
  Run(1);
  EXPECT_EQ(GameData::GetCoin(), 99);
  EXPECT_TRUE(IsOpen("TimeUp"));
}

TEST_F(LevelInPlayTest, CoinsComeBackWhenTheAppEndsBeforeTheLevelGoesOn) {
  PlayerDataManager::SetValue(PlayerDataEnum::FreeFirstTimeContinue, 3);
  GameData::SetCoin(250);
  Lose(true);
  Tap("TimeUp/Panel/ButtonMain");
  // Checked without running on: the coins go at the tap, before the level continues, and the
  // restart below falls into that gap.
  EXPECT_EQ(GameData::GetCoin(), 150);
  // The second round shows that the price is given back once, not at each start.
  for (int i = 0; i < 2; i++) {
    Restart();
    StartGame(3);
    EXPECT_EQ(GameData::GetCoin(), 250);
  }
}

TEST_F(LevelInPlayTest, AFilmBuysTimeOnceADay) {
  PlayerDataManager::SetValue(PlayerDataEnum::FreeFirstTimeContinue, 3);
  Lose(true);
  Tap("TimeUp/Panel/PanelContinueVideo/ButtonVideo");
  Run(2);
  EXPECT_FALSE(IsOpen("TimeUp"));
  EXPECT_NEAR(GameManager::I()->ClockController->RemainTime(), 60, 3);

  Lose(true);
  // The film was used for the first continue, so the next loss has no film to offer.
  EXPECT_FALSE(Shows("TimeUp/Panel/PanelContinueVideo"));
}

TEST_F(LevelInPlayTest, OffersShowWhileTheyCanBeHad) {
  PlayerDataManager::SetValue(PlayerDataEnum::FreeFirstTimeContinue, 3);
  GameData::SetCurrentLevel(11);
  struct Case {
    int saved, films;
    bool pig, coins;
  };
  // The rows sit at the limits: the piggy bank shows from 3000 saved, not at 2999, and the free
  // coins show after 9 films but not after 10.
  for (const Case& c : {Case{2999, 9, false, true}, {2999, 10, false, false}, {3000, 10, true, false}, {4500, 0, true, true}}) {
    PiggyBankController::SetPiggyBankProgress(c.saved);
    // Uses add up across rows, so the count starts from zero each time.
    FreeCoinVideoPack::ResetUseCount();
    for (int i = 0; i < c.films; i++) FreeCoinVideoPack::OnUse();
    Lose(true);
    const auto offers = Find<OfferBanner::OfferBannerManager>("TimeUp/OfferBanners");
    EXPECT_EQ(offers->IsBannerActive(OfferBanner::OfferBannerList::PiggyBanner), c.pig) << c.saved;
    EXPECT_EQ(offers->IsBannerActive(OfferBanner::OfferBannerList::CoinBanner), c.coins) << c.films;
    EXPECT_EQ(offers->IsActive(), c.pig || c.coins);
    // The dots stand for pages and make sense only with two banners.
    EXPECT_EQ(Shows("TimeUp/OfferBanners/dotPanel"), c.pig && c.coins);
    // The last row has both banners and stays open for the purchase below.
    if (!c.pig || !c.coins) Close();
  }
  Run(6);   // the other page came and went
  GameData::SetCoin(100);
  Tap("TimeUp/OfferBanners/Scroll/Content/Banner_PiggyBanner(Clone)/Banner/PiggyBanner(Clone)/mainPanel/buttonActive");
  Run(4);
  // The 100 coins he had and the 4500 saved.
  EXPECT_EQ(GameData::GetCoin(), 4600);
  EXPECT_EQ(PiggyBankController::GetPiggyBankProgress(), 0);
  Close();
  // Closing took away only what lay on top; the offer to continue is still there.
  EXPECT_TRUE(IsOpen("TimeUp"));
}

// Popups tell what a win gave; they don't give it.
TEST_F(LevelEndTest, AWinIsWholeWhenTheAppEndsWithIt) {
  constexpr int kLevel = 40;
  // Everything a win should raise, read from the stored data, so that the same list can be
  // compared before, after and across a restart.
  const auto gains = [] {
    return std::vector{GameData::GetCurrentLevel(), VormelLibs::UFO::UFOData::GetUFOLevel(), NewPackController::GetLevelProgressUnlockPack(),
                       PiggyBankController::GetPiggyBankProgress(), PlayerDataManager::GetValue<int>(PlayerDataEnum::TempDataLevelChest)};
  };
  Restart();
  StartLevel(kLevel);
  const std::vector<int> before = gains();
  GameLogicController::I()->CheatNextLevel();
  // The stored level counts from 0 and reaches 40 only when level 40 is won.
  RunUntil([] { return GameData::GetCurrentLevel() == kLevel; });
  Frames();
  const std::vector<int> won = gains();
  // Each value must have grown, otherwise the comparison after the restart could pass with nothing
  // won.
  for (size_t i = 0; i < won.size(); i++) EXPECT_GT(won[i], before[i]) << i;
  Store::Kill();
  Restart();
  // No popup was tapped after the win, so all of it must have been stored by the win itself.
  EXPECT_EQ(gains(), won);
}

TEST_F(LevelEndTest, AWinLeadsHomeOrOn) {
  struct Case {
    int level;
    bool goesHome;
    // How much is missing for each chest: 0 means ready, while 9 and 900 keep them out of the way.
    int levelsToChest, starsToChest;
    std::string shown;
  };
  // A ready chest leaves only the way home, though the same setting otherwise offers Home and
  // Next. Level 1 shows Next even when wins should lead home.
  for (const Case& c : {Case{1, true, 9, 900, "Next"}, Case{5, true, 9, 900, "Continue"}, Case{5, false, 9, 900, "Home Next"},
                        Case{5, false, 0, 900, "Home, ready level chest"}, Case{5, false, 9, 0, "Home, ready star chest"}}) {
    FirebaseRemoteConfigMgr::WinGameBackHome = c.goesHome;
    // The level chest is full at 5, so 0 missing stores 5, and 9 missing stores -4, far from
    // ready.
    PlayerDataManager::SetValue(PlayerDataEnum::LevelChestValue, 5 - c.levelsToChest);
    ChestUtilities::SetStarChestProgress(Constant::STAR_CHEST_REWARD_TIME - c.starsToChest);
    Win(c.level);
    std::string shown;
    // This order decides the order of names in the expected text.
    for (const char* button : {"Continue", "Home", "Next"})
      if (Shows(std::string("Clear/Panel/Buttons/Button") + button)) shown += std::string(shown.empty() ? "" : " ") + button;
    const std::string ready = "Clear/Panel/Place/Main/Frame/RewardReady";
    if (Shows(ready)) shown += ", " + Scene::TryFind(ready + "/Icon")->Get<Icon>()->Model();
    EXPECT_EQ(shown, c.shown) << c.level;
    Close();
  }
  Win(10);   // the level that asks for a rating
  Find<StateClear>("Clear")->OnNextClicked();
  Run(1);
  EXPECT_TRUE(IsOpen("Rating"));
}

TEST_F(LevelEndTest, RepeatedFailuresOfferToSkip) {
  // Below the least count of 3, so the button is still hidden in the first popup and appears in
  // the second.
  GameData::SetLevelFailCount(1);
  FirebaseRemoteConfigMgr::enableSkip = true;
  FirebaseRemoteConfigMgr::minLevelFailCount = 3;
  FirebaseRemoteConfigMgr::skipSpecialLevelOption = 2;   // for coins, also while there are videos
  Open("Fail", 1);
  EXPECT_FALSE(Shows("Fail/Panel/ButtonSkip"));
  Close();
  GameData::SetCoin(1000);
  Open("Fail", 1);
  Tap("Fail/Panel/ButtonSkip");
  // A second click at once must not pay again: 1000 less 900 leaves 100. That is too little for
  // another skip, and the shop must not open for it either.
  Find<StateFail>("Fail")->OnSkipClicked();
  Run(1);
  EXPECT_EQ(GameData::GetCoin(), 100);
  // Stored levels count from 0, so 12 means that level 12 is passed.
  EXPECT_EQ(GameData::GetCurrentLevel(), 12);
  EXPECT_FALSE(IsOpen("Shop"));
  EXPECT_TRUE(IsOpen("StateBoosterSelect"));
}

TEST_F(LevelEndTest, TheNeedlePointsToAFactor) {
  Open("StarMultiple", 1);
  const Ref<StateStarMultiple> popup = Find<StateStarMultiple>("StarMultiple");
  // Despite its name the method returns the factor. A limit belongs to the field on its right:
  // -60.5 already gives 5, and 60.5 already gives 4.
  for (const auto& [x, times] : std::map<float, int>{{-267, 2}, {-235.7f, 3}, {-60.5f, 5}, {0, 5}, {60.5f, 4}, {156.4f, 3}, {235.7f, 2}})
    EXPECT_EQ(popup->GetMultipleIndex(x), times) << x;
}

TEST_F(LevelEndTest, GivingUpLeadsToAnotherTryOrHome) {
  // With no free continue left this is the plain paid offer, which the player turns down.
  PlayerDataManager::SetValue(PlayerDataEnum::FreeFirstTimeContinue, 3);
  Lose(true);
  Tap("TimeUp/NoThanks");
  Run(1);
  ASSERT_TRUE(IsOpen("Fail"));
  EXPECT_EQ(GameData::GetLevelFailCount(), 1);
  Tap("Fail/Panel/Restart/Button");
  Run(1);
  EXPECT_FALSE(IsOpen("Fail"));
  // The flag asks for the booster selection when the level starts again.
  EXPECT_TRUE(StateBoosterSelection::OpenWhenRestart);
}
