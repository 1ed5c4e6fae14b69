/*
 * Runs the mission pass in the whole game: won levels collect in the stored record, climb the
 * ladder when the pass opens, and turn into gifts on a free and a paid side. Tests publish a
 * definition first, then start the game, and move the clock to reach later seasons. Relaunch shows
 * what survives an end of the app, since progress and owed rewards must come back from what was
 * stored. Purchases, the cloud record and the team's gifts are checked against the same pass,
 * because each of them can arrive late or twice.
 */
#include "engine/device/device.h"
#include "engine/device/screen.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/state_manager.h"
#include "game/core/constant.h"
#include "game/core/saves/string_compression.h"
#include "game/levels/level_rule.h"
#include "game/meta/mission_pass/hooks/mission_pass_initializer.h"
#include "game/meta/mission_pass/mission_pass_main_controller.h"
#include "game/meta/mission_pass/popups/mission_pass_panels.h"
#include "game/meta/owed_rewards.h"
#include "game/online/cloud_save/cloud_part.h"
#include "game/online/cloud_save/qbx_social_account_data.h"
#include "game/online/sign_in/login_manager.h"
#include "game/player/booster_type.h"
#include "game/player/tutorial_data.h"
#include "game/social/chat/base_guild_message.h"
#include "game/store/iap_manager.h"
#include "services/remote_config/remote_config.h"
#include "tests/home/quiet_home.h"
#include "tests/rig/rig.h"

using namespace MetaLayer::MissionPass;

// The whole game in a season that began on 5 October 2026 and lasts four weeks.
class MissionPassTest : public Rig {
 protected:
  static constexpr const char *kRecord = "qbx_quin_pass_current_check_points_data", *kRows = "Pass/MissionPass/Panel/Ladder/List/Rows/";
  // The stages ask for 0, 3, 5 and 10 levels, 18 in all, and only the second has gifts on the paid
  // side. Most of the numbers expected below follow from this.
  static constexpr const char* kLadder = R"({"checkpoint":{"missions":["L,0"],"free":["C,50"]}},
    {"checkpoint":{"missions":["L,3"],"free":["C,100"],"vip":["M,1","H,2"]}}, {"checkpoint":{"missions":["L,5"],"free":["H,1"]}},
    {"checkpoint":{"missions":["L,10"],"free":["MTime,30"]}})";

  // With 28 days and no delay the seasons begin on 5 October, 2 November, 30 November and so on. 3
  // November is therefore in the second season and 1 December in the third.
  static void Publish(const std::string& checkPoints = kLadder, const std::string& loop = R"({"type":"day","value":28,"delay":0})") {
    SetRemoteValue("GameEvent", Json::Parse(R"({"events":[{"key":"MissionPass","type":"missionpass"}]})"));
    SetRemoteValue("MissionPass", Json::Parse(R"({"enable":true,"startDate":"2026-10-05","levelRequired":16,"loop":)" + loop + R"(,"checkpoints":[)" +
                                              checkPoints + "]}"));
  }
  // The level is stored from 0, so 20 is written as 19. All tutorials are marked as shown, or one
  // of them could cover the buttons that the tests tap.
  void StartGame(int level = 20) {   // as players count
    GameData::SetCurrentLevel(level - 1);
    KeepHomeQuiet();
    for (const TutorialItem item : ValuesOf<TutorialItem>()) TutorialData::SetDidShow(item);
    Scene::Load(0);
    Run(4);
  }
  // Unlike StartGame it leaves the level as it is, so what is seen afterwards comes from the data
  // that the game had stored.
  void Relaunch() {
    Restart();
    KeepHomeQuiet();
    Scene::Load(0);
    Run(4);
  }
  static Ref<MissionPassManager> Pass() { return MissionPassMainController::I()->GetManager(Constant::KeyMissionPass); }
  // Reads the stored text and not the manager's memory, so a check on it also shows that the
  // change was saved.
  static Value Stored(const char* key) { return Json::Parse(Store::GetText(kRecord))[key]; }
  // Tells the level rules of one won level. Its multiplier is what the pass counts, so Win(3)
  // moves the pass by three levels while the player's own level stays.
  static void Win(int multiplier) { Registry<LevelRule>::Tell(&LevelRule::OnWon, LevelRule::Won{20, 0, multiplier}); }
  // The usual six seconds leave time for a short climb to play out. Tests pass less to catch the
  // panel before the climb ends, and more when many stages are climbed.
  void OpenPass(double seconds = 6) {
    Tap("Home/Panel/Top/Left/Buttons/ButtonMissionPass/Button");
    Run(seconds);
  }
  void ClosePass() {
    Tap("Pass/MissionPass/Panel/Head/Close");
    Run(1);
  }
  std::string Row(int index, const std::string& part) {
    return kRows + Scene::TryFind("Pass/MissionPass/Panel/Ladder/List/Rows")->Child(index)->Name() + part;
  }
  static Ref<Node> Gift(int row, const char* side) { return Scene::TryFind("Pass/MissionPass/Panel/Ladder/List/Rows")->Child(row)->Find(side); }
  void Claim(int row, const char* side) {
    // Aims at the place on the screen and not at a path, so a test can also press where a claimed
    // button has been hidden.
    TapAt(Gift(row, side)->Find("Claim")->WorldRect().Centre());
    Run(0.5);
  }
  static void MoveTo(DateTime date) { Time::SetNow(date); }
};

TEST_F(MissionPassTest, WonLevelsWaitAndClimbWhenThePassOpens) {
  Publish();
  StartGame();
  Win(3);
  Win(3);
  EXPECT_EQ(Json::Write(Stored("tempData")), R"([{"missionType":1,"quantity":6,"customItemName":""}])");
  EXPECT_EQ(DelegateButtonManager::GetValue("mission_pass"), 6);
  EXPECT_TRUE(Scene::TryFind("Home/Panel/Top/Left/Buttons/ButtonMissionPass")->IsActive());
  const Ref<Node> light = Scene::TryFind("Home/Panel/Top/Left/Buttons/ButtonMissionPass/Light");
  const float angle = light->LocalAngles().z;
  Run(0.5);
  EXPECT_NE(light->LocalAngles().z, angle) << "it turns";
  // Empties the log, so that the count of stage events below covers only the climb.
  Logged();

  OpenPass(0.5);
  std::string progresses;
  for (const Value& checkPoint : Stored("checkPoints").Get<ValueList>()) progresses += Json::Write(checkPoint["progresses"]);
  // Six levels fill the second stage with 3 and leave 3 of 5 in the third. All of it is stored
  // within half a second, while the panel still shows stage 1 and plays the climb.
  EXPECT_EQ(progresses, "[0][3][3][0]") << "it is safe before it moves";
  EXPECT_EQ(Stored("currentCheckPoint").Number(), 2);
  EXPECT_EQ(Stored("tempData")[0]["quantity"].Number(), 0);
  int reached = 0;
  for (const std::string& line : Logged()) reached += Contains(line, "Track event ReachCP_Mission_Pass") && Contains(line, R"("index":"2")");
  // The stage is reported once, although the panel goes on to animate what the record already
  // holds.
  EXPECT_EQ(reached, 1);
  EXPECT_EQ(Find<Text>("Pass/MissionPass/Panel/Head/Progress/Stage/Number")->GetText(), "1");
  EXPECT_TRUE(Scene::TryFind("Pass/MissionPass/Wait")->IsActive());
  Run(4.5);
  EXPECT_EQ(Find<Text>("Pass/MissionPass/Panel/Head/Progress/Stage/Number")->GetText(), "2");
  EXPECT_EQ(Find<Text>("Pass/MissionPass/Panel/Head/Progress/Bar/Text")->GetText(), "3/5");
  EXPECT_FALSE(Scene::TryFind("Pass/MissionPass/Wait")->IsActive());
  EXPECT_EQ(Find<Text>("Pass/MissionPass/Panel/Head/Time/Text")->GetText(), "12 DAYS");
  EXPECT_TRUE(Scene::TryFind("Pass/MissionPass/Panel/Head/Season/Autumn")->IsActive()) << "it began in October";
  EXPECT_FALSE(Scene::TryFind("Pass/MissionPass/Panel/Head/Season/Winter")->IsActive());
}

TEST_F(MissionPassTest, AGiftIsGivenOnceAndOnlyOnline) {
  Publish();
  StartGame();
  Win(3);
  OpenPass();
  const int coins = GameData::GetCoin();
  Device::SetConnected(false);
  Claim(1, "Free");
  // Offline the tap changes nothing, and the gift must stay claimable for the next try.
  EXPECT_EQ(GameData::GetCoin(), coins);
  Device::SetConnected(true);
  Run(8);   // the notice has gone
  Claim(1, "Free");
  EXPECT_EQ(GameData::GetCoin(), coins + 100);
  EXPECT_TRUE(Stored("checkPoints")[1]["rewardDataFree"]["isClaimed"].Get<bool>());
  Relaunch();
  OpenPass();
  EXPECT_FALSE(Gift(1, "Free")->Find("Claim")->IsActive());
  // The claim is in the stored record, so after the relaunch the button is hidden, and a tap at
  // its place gives nothing.
  Claim(1, "Free");
  EXPECT_EQ(GameData::GetCoin(), coins + 100);
}

TEST_F(MissionPassTest, ThePassOpensItsSideOfTheLadder) {
  Publish();
  StartGame();
  Win(3);
  OpenPass();
  EXPECT_TRUE(Gift(1, "Vip")->Find("Lock")->IsActive());
  Tap("Pass/MissionPass/Panel/Foot/Safe/Activate/Button");
  Run(1);
  // Only the first two stages are climbed, and their paid side holds one magnet and two hints. The
  // second row shows those hints.
  EXPECT_EQ(Find<Text>("Pass/MissionPass/Shop/All/Panel/AtOnce/Row/1/Text")->GetText(), "x2") << "what it gives for the stages climbed already";
  Tap("Pass/MissionPass/Shop/All/Panel/Buy/Button");
  Run(2);
  ASSERT_TRUE(StateManager::I()->IsPopupShowing("StateShopNotifyPurchase"));
  StateManager::I()->ExitPopUp();
  Run(0.3);
  EXPECT_TRUE(Scene::TryFind("Pass/MissionPass/Shop/All")->IsActive());
  EXPECT_FALSE(Scene::TryFind("Pass/MissionPass/Shop/All/Panel/Buy/Button")->IsActive()) << "a quick tap pays no second time";
  Run(4);
  EXPECT_FALSE(Scene::TryFind("Pass/MissionPass/Shop/All")->IsActive());
  EXPECT_FALSE(Gift(1, "Vip")->Find("Lock")->IsActive());
  // Counted after the purchase, so the gains below come from the tap: buying only removes the
  // lock, and each gift is still claimed by itself.
  const int magnets = BoosterTypeExtensions::GetTotal(BoosterType::Magnet), hints = BoosterTypeExtensions::GetTotal(BoosterType::Hint);
  Claim(1, "Vip");
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Magnet), magnets + 1);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Hint), hints + 2);

  Pass()->SetUserProgress(nullptr);
  // Without a record there is nothing to open the pass in. The exception tells the shop that the
  // purchase was not used; returning quietly would let the payment pass as used up.
  EXPECT_THROW(Scene::TryFind("Pass/MissionPass/Shop")->Get<MissionPassPanelShop>()->OnBoughtPass(), std::logic_error)
      << "a late purchase must stay claimable";
}

TEST_F(MissionPassTest, BeyondTheLadderABankFillsForHoldersOfThePass) {
  Publish();
  StartGame();
  // 3 + 5 + 10 = 18 levels finish the ladder exactly, so from here on wins can only go to the
  // bank.
  Win(18);
  OpenPass(12);
  ClosePass();
  Win(5);
  EXPECT_EQ(Stored("bonusBankLevel").Number(), 0) << "without the pass it stays empty";
  Pass()->UserProgress()->SetActivePass(true);
  // 14 and 3 make 17, but the bank holds 15 and the surplus is lost. The second win crosses the
  // limit, which a check for exactly 15 would miss.
  Win(14);
  Win(3);
  EXPECT_EQ(Stored("bonusBankLevel").Number(), 15);
  OpenPass();
  EXPECT_EQ(Find<Text>(std::string(kRows) + "Bank/Claim/Bar/Text")->GetText(), "15/15");
  const int coins = GameData::GetCoin();
  Tap(std::string(kRows) + "Bank/Claim/Button");
  Run(0.5);
  EXPECT_EQ(GameData::GetCoin(), coins + 1000);
  // The claim pays 1000 and empties the bank, so it can fill again within the season.
  EXPECT_EQ(Find<Text>(std::string(kRows) + "Bank/Claim/Bar/Text")->GetText(), "0/15");
}

TEST_F(MissionPassTest, WhatASeasonOwesComesOnceEvenWhenTheAppEndsBeforeTheTap) {
  Publish();
  StartGame();
  Pass()->UserProgress()->SetActivePass(true);
  // Eight levels climb three stages. With the pass they owe 50 and 100 coins, one hint and one
  // magnet, and two hints: 150 coins and 3 hints in all, as counted after the claim.
  Win(8);   // and he never opens the pass
  const int coins = GameData::GetCoin(), hints = BoosterTypeExtensions::GetTotal(BoosterType::Hint);
  MoveTo({2026, 11, 3, 10, 0, 0});   // the next season runs
  Relaunch();
  EXPECT_EQ(Stored("currentSeason").Number(), 2) << "levels count for it at once";
  EXPECT_FALSE(Stored("isActivePass").Get<bool>());
  OpenPass(1);
  ASSERT_TRUE(StateManager::I()->IsPopupShowing("MissionPassClaimAllRewardPopup"));
  // Showing the panel pays nothing. The rewards stay owed until the tap, so the relaunch that
  // follows shows them again.
  EXPECT_EQ(GameData::GetCoin(), coins);
  Relaunch();
  Win(3);
  OpenPass(1);
  ASSERT_TRUE(StateManager::I()->IsPopupShowing("MissionPassClaimAllRewardPopup"));
  EXPECT_EQ(Stored("tempData")[0]["quantity"].Number(), 3) << "the new season goes on meanwhile";
  Tap("Pass/MissionPassClaimAllRewardPopup/Panel/Claim/Button");
  Run(3);
  EXPECT_EQ(GameData::GetCoin(), coins + 150);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Hint), hints + 3);
  const CloudPart* cloud = Registry<CloudPart>::Find("owedRewards");
  // The cloud text is taken when nothing is owed. Pulling it later removes the 70 coins while the
  // panel still shows them, so the tap must look at what is owed now and not at what was drawn.
  const std::string taken = cloud->Push();
  OwedRewards::Add("C", 70);
  OpenPass(1);
  cloud->Pull(taken);   // by another device, while the panel shows it here
  Tap("Pass/MissionPassClaimAllRewardPopup/Panel/Claim/Button");
  Run(3);
  OpenPass();
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("MissionPass"));
  EXPECT_EQ(GameData::GetCoin(), coins + 150);
}

TEST_F(MissionPassTest, NobodyBuysASeasonThatIsOver) {
  Publish();
  StartGame();
  OpenPass();
  Tap("Pass/MissionPass/Panel/Foot/Safe/Activate/Button");
  Run(1);
  MoveTo({2026, 11, 3, 10, 0, 0});   // the phone slept
  // Both the pass and its shop belong to the old season and must close by themselves when it ends.
  Run(2);
  EXPECT_FALSE(StateManager::I()->IsPopupShowing("MissionPass"));
  Run(1);
  // From 10:00 on 3 November to the end of the season on 30 November there are 26 whole days and
  // some hours.
  EXPECT_EQ(Find<Text>("Home/Panel/Top/Left/Buttons/ButtonMissionPass/Button/Text")->GetText(), "26 DAYS");
  MoveTo({2026, 12, 1, 10, 0, 0});
  // No time passes between the change of date and the purchase. The purchase itself has to bring
  // the record to the third season before it activates the pass, or the pass would go to a season
  // that is over.
  Scene::TryFind("Pass/MissionPass/Shop")->Get<MissionPassPanelShop>()->OnBoughtPass();   // the store has taken its time
  EXPECT_EQ(Stored("currentSeason").Number(), 3);
  EXPECT_TRUE(Stored("isActivePass").Get<bool>());
  StateManager::I()->ExitPopUpAll();
  Run(2);
  OpenPass();
  EXPECT_FALSE(Scene::TryFind("Pass/MissionPass/Shop/All")->IsActive());
}

// Switched off for a while, or over and then announced anew.
TEST_F(MissionPassTest, ItComesBackAfterAPause) {
  Publish();
  StartGame();
  const auto button = [] { return Scene::TryFind("Home/Panel/Top/Left/Buttons/ButtonMissionPass")->IsActive(); };
  // The first definition is switched off. The second is on, but its end date has passed and it
  // doesn't repeat. In both cases the button must go, and return once the usual definition is
  // published again.
  for (const auto& [month, pause] : {std::pair(11, R"("enable":false,"loop":{"type":"day","value":28,"delay":0})"),
                                     {12, R"("enable":true,"endDate":"2026-11-01","loop":{"type":"none"})"}}) {
    SCOPED_TRACE(pause);
    // Format turns doubled braces into single ones, while the braces inside the inserted texts
    // stay as they are.
    SetRemoteValue("MissionPass", Json::Parse(Format(R"({{"startDate":"2026-10-05","levelRequired":16,{0},"checkpoints":[{1}]}})", pause, kLadder)));
    MoveTo({2026, month, 3, 10, 0, 0});
    Relaunch();
    EXPECT_FALSE(button());
    Publish();
    Relaunch();
    EXPECT_TRUE(button());
  }
}

// The makers switch it off when it is over, and later give the same event new dates.
TEST_F(MissionPassTest, AnEventThatIsOverPaysWhatItOwesAndBeginsAfreshWhenItReturns) {
  const auto announce = [](const char* terms) {
    Publish();
    SetRemoteValue("MissionPass", Json::Parse(Format(R"({{{0},"levelRequired":16,"loop":{{"type":"none"}},"checkpoints":[{1}]}})", terms, kLadder)));
  };
  announce(R"("enable":true,"startDate":"2026-10-05","endDate":"2026-11-01")");
  StartGame();
  Pass()->UserProgress()->SetActivePass(true);
  Win(3);
  OpenPass();
  // Takes 100 of the coins. The first stage's 50 and the paid side remain open, so something is
  // owed when the event has ended.
  Claim(1, "Free");
  announce(R"("enable":false,"startDate":"2026-10-05","endDate":"2026-11-01")");
  MoveTo({2026, 11, 3, 10, 0, 0});
  Relaunch();
  EXPECT_TRUE(OwedRewards::Any());
  announce(R"("enable":true,"startDate":"2026-12-01","endDate":"2026-12-29")");
  MoveTo({2026, 12, 3, 10, 0, 0});
  Relaunch();
  // Both runs are season 1 of the same event, so the number alone can't tell them apart. The new
  // dates must start a new record, without the old pass and claims.
  EXPECT_EQ(Stored("currentSeason").Number(), 1);
  EXPECT_FALSE(Stored("isActivePass").Get<bool>());
  EXPECT_FALSE(Stored("checkPoints")[1]["rewardDataFree"]["isClaimed"].Get<bool>());
}

// The store was silent, and he bought it again: each payment opens a season.
TEST_F(MissionPassTest, APassThatWasPaidTwiceServesTheNextSeason) {
  Publish();
  StartGame();
  const auto shop = VormelLibs::IAPManager::I();
  // Only the first call is slow and answers after 70 seconds. The second starts at 65, so by 73
  // seconds both payments have arrived.
  Services::SetScript("Purchasing.InitiatePurchase", {.delay = 70, .calls = 1});
  shop->BuyProduct("MissionPass");
  Run(65);
  shop->BuyProduct("MissionPass");
  Run(8);
  ASSERT_TRUE(Pass()->UserProgress()->isActivePass);
  const auto records = shop->GetAllTransactions();
  ASSERT_EQ(records.size(), 1u);
  // One payment has opened the pass and the other is left as a record. Claiming it now must fail
  // and keep it, because this season has nothing more to open.
  EXPECT_FALSE(shop->ClaimTransaction(records[0].transactionId));
  ExpectLogged("The pass of this season is active already");
  MoveTo({2026, 11, 3, 10, 0, 0});
  Relaunch();
  ASSERT_FALSE(Pass()->UserProgress()->isActivePass);
  // In the new season the kept record opens the pass, so neither payment is lost.
  EXPECT_TRUE(VormelLibs::IAPManager::I()->ClaimTransaction(records[0].transactionId));
  EXPECT_TRUE(Pass()->UserProgress()->isActivePass);
}

// He claims a payment that can't be used yet, in the first moment of a new season.
TEST_F(MissionPassTest, ARefusedPaymentLeavesWhatTheSeasonOwes) {
  Publish();
  StartGame();
  Win(3);
  // The action refuses by throwing, so the payment remains as a transaction that can be claimed
  // later.
  VormelLibs::IAPManager::I()->SetIAPAction("Master", [] { throw std::logic_error("not yet"); });
  VormelLibs::IAPManager::I()->BuyProduct("Master");
  Run(2);
  const auto records = VormelLibs::IAPManager::I()->GetAllTransactions();
  ASSERT_EQ(records.size(), 1u);
  ExpectLogged("not yet");
  MoveTo({2026, 11, 3, 10, 0, 0});
  // This claim is the first thing that happens after the change of season. It fails, and what the
  // first season owes for its three levels, 50 and 100 coins, must nevertheless be there after the
  // relaunch.
  EXPECT_FALSE(VormelLibs::IAPManager::I()->ClaimTransaction(records[0].transactionId));
  ExpectLogged("not yet");
  Win(3);
  Relaunch();
  EXPECT_TRUE(OwedRewards::Any());
}

TEST_F(MissionPassTest, AWrongClockForOneStartCostsNothing) {
  Publish();
  StartGame();
  Pass()->UserProgress()->SetActivePass(true);
  Win(4);
  OpenPass();
  // Four levels climb to the second stage and leave one level for the third. These three claims
  // take all that was reached, so the season owes nothing and any reward noted below would be a
  // false one.
  for (const auto& [row, side] : {std::pair(0, "Free"), std::pair(1, "Free"), std::pair(1, "Vip")}) Claim(row, side);
  const std::string before = Store::GetText(kRecord);
  const DateTime today = Time::Now();
  // A date before the first season, one a year ahead and one two seasons ahead.
  for (const DateTime wrong : {DateTime(1970, 1, 1), today.AddYears(1), today.AddDays(60)}) {
    MoveTo(wrong);
    Relaunch();
    EXPECT_FALSE(Stored("isActivePass").Get<bool>()) << "bought for another season";
  }
  MoveTo(today);
  Relaunch();
  // The text must be the same to the last character: the wrong dates may neither replace the true
  // record nor add to it for good.
  EXPECT_EQ(Store::GetText(kRecord), before);
  EXPECT_FALSE(OwedRewards::Any());
}

TEST_F(MissionPassTest, GiftsOfNearlyEveryKindHaveRoomInThePanelOfTheSeasonsEnd) {
  Publish();
  StartGame();
  List<RewardData> owed;
  for (const char* code : {"C", "H", "F", "M", "E", "U", "S", "B", "MTime", "ETime", "BTime"})
    owed.Add({RewardTypeManager::OfGame()->GetRewardType(code), 60});
  OwedRewards::Add(owed);
  OpenPass(3);
  const std::string panel = "Pass/MissionPassClaimAllRewardPopup/Panel/";
  const Rect room = Scene::TryFind(panel + "Rewards")->WorldRect();
  const auto gifts = Scene::TryFind(panel + "Rewards/Grid")->Children();
  // One of each kind, 11 in all, and none may be dropped to save room.
  EXPECT_EQ(gifts.size(), 11u);
  for (const Ref<Node>& gift : gifts) {
    const Rect place = gift->WorldRect();
    // The two opposite corners are enough, because a rectangle that holds both holds all that lies
    // between them.
    EXPECT_TRUE(room.Contains(place.Min()) && room.Contains(place.Max())) << gift->Find("Text")->Get<Text>()->GetText();
  }
}

TEST_F(MissionPassTest, AFullBankAloneOutlivesItsSeasonAndAPauseEndsQuietly) {
  // Seasons of 20 days with pauses of 8: the first runs from 5 to 25 October, the next begins on 2
  // November, and the 26th lies between them.
  Publish(kLadder, R"({"type":"day","value":20,"delay":8})");
  StartGame();
  Pass()->UserProgress()->SetActivePass(true);
  Pass()->UserProgress()->IncreaseBonusBankLevel(15);
  MoveTo({2026, 10, 26, 10, 0, 0});   // a pause between two seasons
  Relaunch();
  const int coins = GameData::GetCoin();
  OpenPass(1);
  ASSERT_TRUE(StateManager::I()->IsPopupShowing("MissionPassClaimAllRewardPopup"));
  Tap("Pass/MissionPassClaimAllRewardPopup/Panel/Claim/Button");
  Run(3);
  // No level was won, so the ladder adds nothing, not even the 50 coins of the stage that asks for
  // 0 levels. The 1000 are the full bank's.
  EXPECT_EQ(GameData::GetCoin(), coins + 1000);
  EXPECT_FALSE(Scene::TryFind("Home/Panel/Top/Left/Buttons/ButtonMissionPass")->IsActive());
  Relaunch();
  EXPECT_FALSE(Scene::TryFind("Home/Panel/Top/Left/Buttons/ButtonMissionPass")->IsActive());
}

TEST_F(MissionPassTest, ALongerLadderKeepsWhatWasReached) {
  Publish();
  StartGame();
  Win(3);
  OpenPass();
  // The fifth stage differs in form too: it has two missions and gifts only on the paid side.
  Publish(std::string(kLadder) + R"(,{"checkpoint":{"missions":["L,4","L,2"],"vip":["C,5"]}})");
  Relaunch();
  Pass()->UserProgress()->SetActivePass(true);
  Pass()->RefreshData();   // nobody asks for the new definition before this
  EXPECT_EQ(Stored("checkPoints").Get<ValueList>().Count(), 5);

  const Shared<MissionPassUserProgress> record = MissionPassUserProgress::Read(Store::GetText(kRecord));
  // Two stages instead of five, and three progress values where the stage has a single mission.
  // Reading it must add the stages that are lacking and keep the first value, 3, without reaching
  // beyond the mission list.
  record->checkPoints = List<Data::CheckPoint>{record->checkPoints[0], {{true, true}, {}, {3, 7, 7}, true}};   // of another definition
  record->SaveData();
  Relaunch();
  EXPECT_EQ(Pass()->UserProgress()->checkPoints.Count(), 5);
  EXPECT_EQ(Pass()->MissionPassCheckPointManager()->GetCheckPointByIndex(1)->GetMission()->GetProgress(), 3);
}

TEST_F(MissionPassTest, ALadderThatBecameShorterStillOpens) {
  Publish();
  StartGame();
  // The ladder has stages 0 to 3, so 9 points past its end, as after a season whose ladder was
  // shortened. The panel then shows the last stage, 3.
  Pass()->UserProgress()->SetCurrentCheckPoint(9);
  Relaunch();
  OpenPass();
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("MissionPass"));
  EXPECT_EQ(Find<Text>("Pass/MissionPass/Panel/Head/Progress/Stage/Number")->GetText(), "3");
  EXPECT_FALSE(Scene::TryFind("Pass/MissionPass/Wait")->IsActive()) << "the player can go on";
}

TEST_F(MissionPassTest, TheLadderFollowsAFingerBetweenItsColumns) {
  Publish();
  StartGame();
  OpenPass();
  const Ref<Node> rows = Scene::TryFind("Pass/MissionPass/Panel/Ladder/List/Rows");
  const float before = rows->AnchoredPosition().y;
  // Half of the width lies between the two sides, where no gift takes the touch, so the list
  // itself has to follow the finger.
  const Vec2 middle{static_cast<float>(Screen::Width()) * 0.5f, static_cast<float>(Screen::Height()) * 0.3f};
  Drag(middle, middle + Vec2{0, 300}, 0.3);
  EXPECT_GT(rows->AnchoredPosition().y, before + 50);
}

TEST_F(MissionPassTest, TheCloudGoesOnWhereTheOtherDeviceStopped) {
  Publish();
  StartGame();
  Win(3);
  OpenPass();
  const CloudPart* cloud = Registry<CloudPart>::Find("missionPassData");
  const std::string state = cloud->Push();
  EXPECT_EQ(state, Store::GetText(kRecord));

  Store::Delete(kRecord);
  Relaunch();
  // A new record stands at 1 and not at 0, because the first stage asks for no levels.
  EXPECT_EQ(Pass()->UserProgress()->currentCheckPoint, 1);
  // The record names the key under which it is stored. With another name in that place the pull
  // must still write to the pass's own key and leave the player's level at 19.
  cloud->Pull(ReplaceAll(state, kRecord, "level"));   // where it was stored is nobody's business
  EXPECT_EQ(GameData::GetCurrentLevel(), 19);
  EXPECT_EQ(Pass()->UserProgress()->currentCheckPoint, 2);
  EXPECT_EQ(Stored("currentCheckPoint").Number(), 2);
  // A record whose stages ask for other levels belongs to another definition. It is ignored just
  // like text that can't be read, and the progress stays.
  cloud->Pull(ReplaceAll(state, "L,3", "L,4"));
  cloud->Pull("nonsense");
  EXPECT_EQ(Pass()->UserProgress()->currentCheckPoint, 2) << "a season that isn't played is no progress";
  cloud->Delete();
  EXPECT_EQ(Pass()->UserProgress()->currentCheckPoint, 1);
}

// A tablet that was last used a season ago, and a phone that has bought the pass since.
TEST_F(MissionPassTest, WhatWasBoughtOutlivesAGameOfTheSeasonBefore) {
  Publish();
  StartGame();
  LoginManager::SignOut();
  LoginManager::SignIn(SignInType::Google);
  Run(2);
  Win(3);
  OpenPass();
  ClosePass();
  // The tablet's state is taken in the first season with three levels won and no pass, and comes
  // back only after the phone has bought the pass of the second.
  const ValueMap tablet = QBX_SocialAccountData::PlayerDataToPushToServer();
  MoveTo({2026, 11, 3, 10, 0, 0});
  Relaunch();
  OwedRewards::Clear();   // the phone's own gifts were taken
  VormelLibs::IAPManager::I()->BuyProduct("MissionPass");
  Run(2);
  ASSERT_TRUE(Pass()->UserProgress()->isActivePass);
  QBX_SocialAccountData::PullPlayerDataFromServer(tablet);
  EXPECT_EQ(Stored("currentSeason").Number(), 2);
  EXPECT_TRUE(Pass()->UserProgress()->isActivePass);
  ASSERT_EQ(OwedRewards::Get().Count(), 2);
  // The older record must not replace the newer one, but its season still owes its free gifts.
  // Nothing of the paid side is among them, since the tablet had no pass.
  EXPECT_EQ(OwedRewards::Get()[0].ToString() + " " + OwedRewards::Get()[1].ToString(), "C,50 C,100");
}

TEST_F(MissionPassTest, TooFewLevelsShowALockAndCountNothing) {
  Publish();
  StartGame(12);
  // Level 12 is below the 16 that the event asks for, so the win isn't even kept for later.
  Win(1);
  EXPECT_FALSE(Pass()->UserProgress()->AnyTempMissionData());
  EXPECT_EQ(Find<Text>("Home/Panel/Top/Left/Buttons/ButtonMissionPass/Button/Text")->GetText(), "LEVEL 16");
  EXPECT_EQ(Find<Text>("Home/Panel/Top/Left/Buttons/ButtonMissionPass/Button/Text")->Margins().x, 40) << "beside the lock";
  EXPECT_TRUE(Scene::TryFind("Home/Panel/Top/Left/Buttons/ButtonMissionPass/Light")->IsActive());
  StateManager::I()->LoadPopup("PanelNotEnoughLevel");
  Run(1);
  EXPECT_EQ(Find<Text>("Pass/PanelNotEnoughLevel/Panel/Text")->GetText(), "Reach level 16 to open");
}

TEST_F(MissionPassTest, TeammatesGetTheirGiftOnlyWhenTheClaimWasNoted) {
  Publish();
  StartGame();
  // The gift needs both the pass's own key and a noted claim. Each of the first two calls lacks
  // one of them, so the magnet stays limited until the third.
  MissionPassInitializer::OnReceiveTeamOffer("MissionPass", false);
  MissionPassInitializer::OnReceiveTeamOffer("GoldTeamOffer", true);
  EXPECT_FALSE(BoosterTypeExtensions::isUnlimitedTime(BoosterType::Magnet));
  MissionPassInitializer::OnReceiveTeamOffer("MissionPass", true);
  EXPECT_TRUE(BoosterTypeExtensions::isUnlimitedTime(BoosterType::Magnet));
}

TEST_F(MissionPassTest, TheRowsOfGiftsInTheChatKnowWhatIsInThem) {
  for (const char* gift : {"Bronze", "Silver", "Gold", "Vip", "MissionPass"})
    EXPECT_FALSE(Assets::Load<Node>("Social/Chat/Gift" + std::string(gift))->Get<BaseGuildMessage>()->GetRewardData().Empty()) << gift;

  StartGame();
  Clone(Assets::Load<Node>("Social/Chat/GiftMissionPass"), Scene::TryFind("Home/Panel"))->Get<BaseGuildMessage>()->OnInfoClicked();
  Run(0.5);
  const Ref<Node> rewards = Scene::TryFind("EventToolTip(Clone)/Point/Bubble/Rewards");
  ASSERT_TRUE(rewards && rewards->IsActive());
  EXPECT_EQ(rewards->ChildCount(), 3);
}

TEST_F(MissionPassTest, DefinitionsAreChecked) {
  // Both sides of the ladder are in use, so the free and the paid lists are both checked.
  MissionPassManager::RewardListType = MissionPassEnums::RewardListType::Both;
  const auto verify = [](const std::string& checkPoint) {
    return MissionPassConfig::VerifyConfig(R"({"checkpoints":[{"checkpoint":)" + checkPoint + "}]}");
  };
  EXPECT_TRUE(verify(R"({"missions":["L,0"]})"));
  // Collecting an item needs its name as a third part, while winning levels must not have one. An
  // unknown code among the rewards is let through, unlike an unknown mission.
  EXPECT_TRUE(verify(R"({"missions":["L,3","C,5,apple"],"free":["C,100"],"vip":["Nonsense,1"]})"));
  EXPECT_TRUE(MissionPassConfig::VerifyConfig(R"({"checkpoints":[{}]})")) << "elements without a checkpoint are left out";
  for (const char* wrong : {R"({})", R"({"missions":"L,3"})", R"({"missions":[]})", R"({"missions":["L,3,apple"]})", R"({"missions":["C,3"]})",
                            R"({"missions":["X,3"]})", R"({"missions":["L,3"],"free":[]})", R"({"missions":["L,3"],"vip":["C"]})"}) {
    EXPECT_FALSE(verify(wrong)) << wrong;
    // Takes the lines out of the log as well, so the count at the end covers only the three broken
    // definitions.
    EXPECT_FALSE(Log::Take().empty()) << "nobody would find the fault";
  }
  for (const char* wrong : {"{", "{}", R"({"checkpoints":[]})"}) EXPECT_FALSE(MissionPassConfig::VerifyConfig(wrong)) << wrong;
  EXPECT_EQ(Log::Take().size(), 3u);
}

// The season that the game ships with.
TEST_F(MissionPassTest, TheShippedSeasonIsWorthClimbing) {
  MissionPassManager::RewardListType = MissionPassEnums::RewardListType::Both;
  const Value all = Json::Parse(*Assets::ReadFile("settings/remote_config", {".json"}));
  const Value season = all["MissionPass"];
  ASSERT_TRUE(MissionPassConfig::VerifyConfig(Json::Write(season)));
  const auto checkPoints = MissionPassConfig::CheckPointsOf(season);
  EXPECT_EQ(checkPoints.Count(), 31);
  // The stage that needs no levels has to come first.
  EXPECT_EQ(Json::Write(checkPoints[0].Get("missions")), R"(["L,0"])") << "the ladder could never be finished";
  for (const ValueMap& definition : checkPoints) {
    const MissionPassCheckPoint checkPoint(definition);
    for (const auto& rewards : {checkPoint.GetRewardFree(), checkPoint.GetRewardVip()})
      for (const RewardData& reward : rewards->GetRewards()) EXPECT_TRUE(reward.RewardType && reward.Quantity > 0) << Json::Write(definition);
  }
}

TEST_F(MissionPassTest, ItOpensByItselfEveryFiveLevelsOnANewDayOrWithAGift) {
  Publish();
  StartGame();
  const auto opens = [] {
    // Closes what it has opened, or the next question would be asked with a popup on the screen.
    const bool isShown = Pass()->CheckToShowMissionPass(false);
    if (isShown) StateManager::I()->ExitPopUpAll();
    return isShown;
  };
  EXPECT_FALSE(Pass()->CheckToShowMissionPass(true)) << "the first visit belongs to links";
  EXPECT_TRUE(opens());
  Run(2);
  GameData::SetCurrentLevel(23);
  MoveTo({2026, 10, 21, 10, 0, 0});
  // The pass last opened at the stored level 19, so 23 is one short of five levels and 24 is
  // enough, now that a new day has begun.
  EXPECT_FALSE(opens()) << "four levels later";
  GameData::SetCurrentLevel(24);
  EXPECT_TRUE(opens());
  Run(2);
  GameData::SetCurrentLevel(30);
  EXPECT_FALSE(opens()) << "once a day";
  Win(3);
  EXPECT_TRUE(opens()) << "unless there is something to take";
  Run(2);
  Pass()->WillOpenMissionPass = true;
  // The flag overrides the rule of the first visit and is used up by this one opening.
  EXPECT_TRUE(Pass()->CheckToShowMissionPass(true));
  EXPECT_FALSE(Pass()->WillOpenMissionPass);
}

TEST_F(MissionPassTest, TheClimbWaitsForTheOfferOfThePass) {
  std::string ladder = kLadder;
  for (int i = 0; i < 4; i++) ladder += R"(,{"checkpoint":{"missions":["L,2"],"free":["C,5"]}})";
  Publish(ladder);
  StartGame();
  Win(18);
  OpenPass(14);
  // The four stages added to the ladder ask for 2 levels each. After 18 levels the player stands
  // at stage 4, and the 2 won next fill it, so the panel ends at 5.
  ClosePass();
  Win(2);
  OpenPass(2);
  EXPECT_TRUE(Scene::TryFind("Pass/MissionPass/Shop/All")->IsActive()) << "once a day, from the second opening on";
  // The levels stay in the waiting part of the record as long as the offer is open, and climb only
  // after it is closed.
  EXPECT_EQ(Stored("tempData")[0]["quantity"].Number(), 2);
  Tap("Pass/MissionPass/Shop/All/Panel/Frame/Close");
  Run(5);
  EXPECT_EQ(Stored("tempData")[0]["quantity"].Number(), 0);
  EXPECT_EQ(Find<Text>("Pass/MissionPass/Panel/Head/Progress/Stage/Number")->GetText(), "5");
  ClosePass();
  OpenPass(1);
  EXPECT_FALSE(Scene::TryFind("Pass/MissionPass/Shop/All")->IsActive());
}
