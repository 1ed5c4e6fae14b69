/*
 * Plays the cauldron event through the whole game: board, home, store, ads, cloud data and remote
 * values. The fixture marks the tutorial as seen and starts the game; Have jumps to a stage, Place
 * and Win act as the player would, and BeginAgain restarts to show what was saved. Tests set the
 * clock by hand to move from the season into the pause after it and on to the next one. Coins and
 * elixirs are compared before and after, since rewards and purchases have to count once whatever
 * closes, restarts or arrives in between.
 */
#include "engine/base/data/json.h"
#include "engine/device/store.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/touches.h"
#include "game/app/state_manager.h"
#include "game/core/constant.h"
#include "game/events/game_event_manager.h"
#include "game/events/magic_cauldron/home/ge_button_magic_cauldron.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/events/magic_cauldron/popups/magic_cauldron_elixirs_purchase.h"
#include "game/events/magic_cauldron/puzzle/item_magic_cauldron.h"
#include "game/events/magic_cauldron/puzzle/magic_cauldron_logic.h"
#include "game/events/magic_cauldron/puzzle/popup_event_magic_cauldron.h"
#include "game/events/rewards/game_event_claim_all_reward.h"
#include "game/levels/level_rule.h"
#include "game/meta/mission_pass/mission_pass_main_controller.h"
#include "game/online/cloud_save/qbx_social_account_data.h"
#include "game/online/sign_in/login_manager.h"
#include "game/player/game_data.h"
#include "game/store/iap_manager.h"
#include "services/service.h"
#include "tests/board/board_rig.h"
#include "tests/rig/remote_values.h"

using namespace KVTGameEvent;
using namespace KVTGameEvent::MagicCauldron;
using Why = MagicCauldronUnavailableReason;

namespace {

// The cauldron in the whole game, in the season of 2026-10-18 to 23.
class CauldronTest : public BoardRig {
 protected:
  void SetUp() override {
    BoardRig::SetUp();
    // Set before the game starts, so the guide stays away. Tests of the guide set it back to 0.
    Store::SetInt("MagicCauldronTutorial", 1);
    Begin();
  }
  void Begin() {
    StartGame(30);
    Run(1);
  }
  void BeginAgain() {
    Restart();
    Begin();
  }
  // The instance is looked up at each call, so the helpers go on working after a restart. Don't
  // keep the reference across one.
  static MagicCauldronGameEvent& Cauldron() { return *MagicCauldronGameEvent::Instance(); }
  static MagicCauldronData& Data() { return *Cauldron().Data(); }
  void Open(double seconds = 3) {
    Cauldron().IconOnClick(false);
    Run(seconds);
  }
  // Closing takes time; a shorter wait lets a test come back before the board has gone.
  void Close(double seconds = 3) {
    Cauldron().HidePopup(Cauldron().PopupMain());
    Run(seconds);
  }
  // Changes a copy and hands it over through OnSetData. Stages count from 0, so 14 is the last one
  // and 15 means solved; only then is the record marked as initialised. Other fields, such as
  // ClaimGrandReward, are carried over from the current record.
  void Have(int stage, int elixirs) {   // as if the player had come that far
    MagicCauldronData data = Data();
    data.CurrentLevel = stage;
    data.CountCurrency = elixirs;
    data.IsInitialized = stage > 14;
    Cauldron().OnSetData(data);
  }
  // Clicks go straight to the rules, without touches. Kinds that aren't on land are skipped, so a
  // whole solution can be given when part of it is already fixed.
  void Place(const Elixirs& order) {
    for (const EItemType kind : order) {
      const auto& land = Data().ListOnLand;
      const auto at = std::find(land.begin(), land.end(), kind);
      if (at != land.end()) Cauldron().MainLogic().ClickStateOnLand(static_cast<int>(at - land.begin()));
    }
  }
  // Reports a win to the level rules without playing a level. Won takes the difficulty before the
  // multiplier, the other way round from this helper.
  static void Win(int multiplier = 1, int difficulty = 0) {
    Registry<LevelRule>::Tell(&LevelRule::OnWon, LevelRule::Won{30, difficulty, multiplier});
  }
  // Needs the board to exist, so Open has to come first.
  static const std::string& Shown(const std::string& path) { return Cauldron().PopupMain()->GetNode()->Find(path)->Get<Text>()->GetText(); }
};

}   // namespace

// Closed at any moment, or ended: the stage is paid once, and the next one waits.
TEST_F(CauldronTest, ASolvedStageIsPaidOnceWheneverTheBoardGoes) {
  for (const bool isRestart : {false, true})
    for (const double after : {0.2, 1.0, 2.0, 4.0, 6.0, 8.5, 9.5}) {
      Have(0, 10);
      const int coins = GameData::GetCoin();
      Open();
      Place(Data().ListItemResult);
      Run(after);
      if (isRestart) {
        // The level number tells whether the row was judged in time. If not, the placed row is
        // saved by hand, so the restart finds it and can judge it.
        const bool isJudged = Data().CurrentLevel == 1;
        if (!isJudged) Cauldron().Save();
        BeginAgain();
      } else {
        Close(after == 4.0 ? 0.5 : 3);   // once it is back before it has gone
      }
      Open(4);
      RunUntil([] { return Data().ListOnLand == Cauldron().MainLogic().ListCurrentType(); });   // a row that was not judged is judged again
      EXPECT_EQ(Data().CurrentLevel, 1) << after;
      // A stage pays 50 coins; 100 would mean that both the leaving and the coming back had paid.
      EXPECT_EQ(GameData::GetCoin(), coins + 50) << after;
      EXPECT_TRUE(Data().IsBoardSound());
      Run(2);
      // The sign counts from 1, so level index 1 is shown as 2.
      EXPECT_EQ(Shown("Safe/Theatre/Pit/Play/Reward/Sign/Text"), "Reward 2");
      Close();
    }
}

TEST_F(CauldronTest, TheGrandRewardIsPaidOnceWithWhatIsLeft) {
  for (const bool staysOpen : {true, false}) {
    Have(14, 12);
    const int coins = GameData::GetCoin();
    Open();
    Place(Data().ListItemResult);
    Run(2);
    // Either the celebration runs to its end or the board is closed early; both must come to the
    // same sum.
    staysOpen ? Run(16) : Close();
    EXPECT_TRUE(Data().ClaimGrandReward);
    // The stage pays 300 and the grand reward 2500. Of the 12 elixirs the last row takes 7, and
    // the 5 left over bring 10 coins each.
    EXPECT_EQ(GameData::GetCoin(), coins + 300 + 2500 + 5 * 10);
    EXPECT_EQ(Cauldron().WhyNot(), Why::ClaimGrandReward);
    Cauldron().HideAllPopup();
    Run(3);
    Open(6);   // a tool may
    Cauldron().HideAllPopup();
    Run(3);
    // Still 300 + 2500 + 50, so opening the solved cauldron again has paid nothing.
    EXPECT_EQ(GameData::GetCoin(), coins + 2850);
    // Have would carry ClaimGrandReward into the second round, so an unsolved record of the same
    // season is set first.
    MagicCauldronData fresh;
    fresh.SeasonData = Data().SeasonData;
    Cauldron().OnSetData(fresh);
  }
}

TEST_F(CauldronTest, WhatIsLeftIsClaimedWhereverItIsTapped) {
  Have(14, 12);
  Open();
  Place(Data().ListItemResult);
  Run(20);
  const Ref<Node> left = Scene::TryFind("GameEventSystem/Popups/Convert(Clone)");
  ASSERT_TRUE(left && left->IsActive());
  const Ref<Node> veil = left->Find("Veil");
  // A touch at the centre of each part has to land on the veil, or a tap there wouldn't close the
  // window.
  for (const char* shown : {"Title", "ObjectIcon", "Coin", "Amount", "Tap"}) {
    const Ref<Node> hit = Touches::At(left->Find(shown)->WorldRect().Centre());
    EXPECT_TRUE(hit == veil) << shown << " takes the touch";
  }
  TapAt(left->Find("Tap")->WorldRect().Centre());
  Run(3);
  EXPECT_FALSE(Scene::TryFind("GameEventSystem/Popups/Convert(Clone)"));
}

TEST_F(CauldronTest, WonLevelsBringElixirs) {
  Win(2, 1);
  EXPECT_EQ(Data().CountCurrency, 6);
  EXPECT_EQ(Cauldron().CurrencyParam()->CurrencyReceived, 0) << "who never met the cauldron isn't told";
  // From here on a win is also noted in CurrencyReceived. The first one brought its elixirs
  // without being noted.
  Cauldron().NotificationShow = true;
  Win(1, 0);
  EXPECT_EQ(Cauldron().CurrencyParam()->CurrencyReceived, 3);
  // Difficulty 9 is unknown: it is logged and brings nothing, so the count stays at 6 + 3 = 9.
  Win(1, 9);
  ExpectLogged("Type of level sai rồi");
  EXPECT_EQ(Data().CountCurrency, 9);

  // Another fetch must not part the rules from what is saved.
  Open();
  GameEventManager::FetchConfig();
  Win();
  Place({Data().ListItemResult[0]});
  Close();
  BeginAgain();
  // 9 + 3 for the win - 1 for the placed elixir = 11. It is read after a restart, so both changes
  // were saved in spite of the fetch.
  EXPECT_EQ(Data().CountCurrency, 11);

  // The season is over on this day: a win brings nothing, and there is no currency record to ask
  // for.
  Time::SetNow({2026, 10, 24});
  Win();
  EXPECT_EQ(Data().CountCurrency, 11);
  EXPECT_FALSE(Cauldron().CurrencyParam());
}

TEST_F(CauldronTest, ASeasonEndsWithALastChanceAndTheNextOneBeginsAnew) {
  Have(3, 7);
  Open();
  Time::SetNow({2026, 10, 22, 13, 0, 0});   // the app was away meanwhile
  Run(0.5);
  // The season ends as the 23rd begins. At 13:00:00 on the 22nd 11 hours are left, and half a
  // second later the rest is cut to whole seconds.
  EXPECT_EQ(Shown("Safe/Head/Time/Text"), "10:59:59");
  Close();
  Time::SetNow({2026, 10, 24});
  EXPECT_EQ(Cauldron().WhyNot(), Why::None_);
  EXPECT_TRUE(Cauldron().OnCheckAutoShow(0)) << "it opens by itself, once";
  Run(3);
  EXPECT_EQ(Shown("Safe/Head/Time/Text"), "Finished");
  Close();
  EXPECT_FALSE(Cauldron().PopupMain());
  // Closing the board uses the last chance up, so the event is no longer available and doesn't
  // open by itself a second time.
  EXPECT_EQ(Cauldron().WhyNot(), Why::OpenLastChance);
  EXPECT_FALSE(Cauldron().OnCheckAutoShow(0));

  Time::SetNow({2026, 10, 26});
  BeginAgain();
  EXPECT_EQ(Cauldron().WhyNot(), Why::None_);
  // The 7 elixirs of the old season don't pass into the new one.
  EXPECT_EQ(Data().CountCurrency, 0);
  EXPECT_EQ(Data().SeasonData.SeasonEndDate, DateTime(2026, 10, 30));

  // What was won but never claimed is handed out when the next season begins.
  Have(15, 7);
  // Stage 15 was reached without a claim, and the clock moves on to another season, so the next
  // start owes the 2500 coins.
  Time::SetNow({2026, 11, 2});
  BeginAgain();
  const int coins = GameData::GetCoin();
  Run(3);
  BeginAgain();   // the game ended before the tap
  Run(3);
  GameEventClaimAllReward::Instance()->OnClick();
  Run(3);
  // The claim window was due in two starts, yet the grand reward is paid once.
  EXPECT_EQ(GameData::GetCoin(), coins + 2500);
  EXPECT_EQ(Data().CurrentLevel, 0);
  BeginAgain();
  Run(3);
  // Nothing is owed any more, so this click must add nothing.
  GameEventClaimAllReward::Instance()->OnClick();
  EXPECT_EQ(GameData::GetCoin(), coins + 2500);
}

TEST_F(CauldronTest, WhatIsOwedDoesntCoverALevel) {
  Have(15, 7);
  Time::SetNow({2026, 11, 2});
  Restart();
  // The remote values take 8 s, so the level is already running when the event can learn of the
  // new season.
  Services::SetScript("RemoteConfig.FetchAndActivate", {.delay = 8});   // home shows before
  StartLevel(30);
  // The claim window counts as open while its canvas group takes touches.
  const auto isOpen = [] { return GameEventClaimAllReward::Instance()->TryGet<CanvasGroup>()->BlocksTouches(); };
  Run(6);
  EXPECT_FALSE(isOpen());
  StateManager::I()->LoadState("Home");
  Run(3);
  EXPECT_TRUE(isOpen());
}

TEST_F(CauldronTest, WhoNeverClosesTheGameMeetsTheNextSeasonAtHome) {
  Have(3, 7);
  for (const int day : {24, 26}) {   // a pause, then the season
    Time::SetNow({2026, 10, day});
    // There is no restart here; going to a level and back home is what lets the event notice the
    // new date.
    StateManager::I()->LoadState("Game");
    Run(1);
    StateManager::I()->LoadState("Home");
    Run(2);
    // The pause keeps the 7 elixirs, and the next season starts from 0.
    EXPECT_EQ(Data().CountCurrency, day == 24 ? 7 : 0);
  }
  Win();
  EXPECT_EQ(Data().CountCurrency, 3);
}

TEST_F(CauldronTest, AWrongClockForOneStartCostsNothing) {
  Have(3, 7);
  const DateTime today = Time::Now();
  for (const int days : {4, 7}) {   // in the pause its board opens for a last chance, and then there is another season
    Time::SetNow(today.AddDays(days));
    BeginAgain();
    Open();
    Close();
  }
  // The later date has begun another season with an empty record. When the clock is right again,
  // stage 3 and its 7 elixirs must return, so beginning a season may not destroy the record it
  // replaces.
  EXPECT_EQ(Data().CountCurrency, 0);
  Time::SetNow(today);
  BeginAgain();
  EXPECT_EQ(Data().CurrentLevel, 3);
  EXPECT_EQ(Data().CountCurrency, 7);
  EXPECT_EQ(Cauldron().WhyNot(), Why::None_);
}

TEST_F(CauldronTest, OnlyAStateThatCanBeReadTakesThePlaceOfAnother) {
  // Despite its name this is the event itself, as the host knows it, with its state going in and
  // out as text.
  const auto button = GameEventManager::GetGameEvent(GameEventConstant::MAGIC_CAULDRON);
  Have(4, 8);
  const std::string saved = button->GetData();
  // Text that can't be read must leave both the live record and the text given out as they were.
  for (const char* damaged : {"null", "{\"CountCurrency\":", "[]"}) {
    button->SetData(damaged);
    EXPECT_EQ(Data().CountCurrency, 8) << damaged;
    EXPECT_EQ(button->GetData(), saved);
  }
  Open();
  MagicCauldronData other = Data();
  other.CountCurrency = 3;
  button->SetData(other.ToText());   // under the open board
  Close();
  Open();
  Place({Data().ListOnLand.front()});
  // One elixir placed from the new state: 3 - 1 = 2. A board still at work on the old record would
  // have come to 7.
  EXPECT_EQ(Data().CountCurrency, 2);
  EXPECT_TRUE(Data().IsBoardSound());
  button->SetData("");
  EXPECT_EQ(Data().CountCurrency, 0) << "the account was deleted";
}

TEST_F(CauldronTest, BoughtElixirsComeOnceHoweverLate) {
  Have(2, 0);
  Open();
  Cauldron().ShowPurchasePopup();
  Run(1);
  VormelLibs::IAPManager::I()->BuyProduct("MagicCauldronElixirs1");
  Run(2);
  EXPECT_EQ(Data().CountCurrency, 10);
  StateManager::I()->ExitPopUp();
  Run(3);
  // The 10 bought elixirs were credited while the store was open, and leaving it must not add them
  // again.
  EXPECT_EQ(Data().CountCurrency, 10);
  EXPECT_EQ(Shown("Safe/Head/Elixirs/Text"), "10");
  Cauldron().HideAllPopup();
  Run(3);
  VormelLibs::IAPManager::I()->BuyProduct("MagicCauldronElixirs2");   // confirmed when nobody looks at the cauldron
  Run(2);
  BeginAgain();
  // 10 from the first product and 50 from the second, each counted once and still there after the
  // restart.
  EXPECT_EQ(Data().CountCurrency, 60);
}

TEST_F(CauldronTest, AWatchedFilmPaysAlsoWhenItsOfferWasClosed) {
  Have(2, 0);
  Open();
  Cauldron().ShowPurchasePopup();
  Run(1);
  // The film lasts 3 s, so the popup that offered it is gone when the film ends. Its one elixir
  // must arrive all the same.
  Services::SetScript("Ads.Show", {.delay = 3});
  Scene::FindFirst<MagicCauldronElixirsPurchase>()->OnClickFreeReward();
  Cauldron().HideAllPopup();
  Run(6);
  EXPECT_EQ(Data().CountCurrency, 1);
}

TEST_F(CauldronTest, ElixirsThatTheLastChanceSellsAreThereAtOnce) {
  Have(2, 1);
  // This day lies in the pause, when the board opens for the last chance. The purchase must show
  // at once, as 1 + 10 = 11.
  Time::SetNow({2026, 10, 24});
  Open();
  Cauldron().ShowPurchasePopup();
  Run(1);
  VormelLibs::IAPManager::I()->BuyProduct("MagicCauldronElixirs1");
  Run(2);
  EXPECT_EQ(Data().CountCurrency, 11);
}

// Paid when the cauldron is solved already, or when no season runs.
TEST_F(CauldronTest, ElixirsThatArePaidTooLateWaitForTheNextSeason) {
  // The first purchase is answered after 31 s. By then the last row is solved and the board
  // closed, so nothing can take the elixirs.
  Services::SetScript("Purchasing.InitiatePurchase", {.delay = 31, .calls = 1});
  VormelLibs::IAPManager::I()->BuyProduct("MagicCauldronElixirs2");
  Have(14, 12);
  Open();
  Place(Data().ListItemResult);
  Run(2);
  Close();
  Run(30);
  const auto records = VormelLibs::IAPManager::I()->GetAllTransactions();
  ASSERT_EQ(records.size(), 1u);
  // The 21st still has the solved season, the 24th is in the pause and the 26th in the next
  // season. The same transaction is refused twice, with a log entry, and then accepted.
  for (const int day : {21, 24, 26}) {
    Restart();
    // Set between Restart and Begin, so the game already starts on this day.
    Time::SetNow(DateTime(2026, 10, day, 10, 0, 0, DateKind::Universal));
    Begin();
    EXPECT_EQ(VormelLibs::IAPManager::I()->ClaimTransaction(records[0].transactionId), day == 26);
    if (day != 26) ExpectLogged("There is no season that the elixirs could be used in");
  }
  EXPECT_EQ(Data().CountCurrency, 50);
}

// The pass and elixirs of the season, bought on a phone whose game then gives way to that of a tablet.
TEST_F(CauldronTest, WhatWasBoughtForTheSeasonOutlivesAnotherDevicesGame) {
  LoginManager::SignOut();
  LoginManager::SignIn(SignInType::Google);
  Run(2);
  const auto pass = MissionPassMainController::I()->GetManager(Constant::KeyMissionPass);
  // Saved before the copy is taken, so the tablet's game holds the state from before both
  // purchases.
  Cauldron().SaveNow();
  const ValueMap tablet = QBX_SocialAccountData::PlayerDataToPushToServer();
  for (const char* product : {"MagicCauldronElixirs2", "MissionPass"}) {
    VormelLibs::IAPManager::I()->BuyProduct(product);
    Run(2);
  }
  // The first round pulls a game that knows neither purchase, the second one that has both. The
  // elixirs must come to 50 each time, neither lost nor doubled to 100.
  for (const char* when : {"the tablet's game", "its own from the cloud"}) {
    SCOPED_TRACE(when);
    // The first letter of the label tells the rounds apart. The phone's own data is pushed only in
    // the second round, after the tablet's game has been pulled.
    QBX_SocialAccountData::PullPlayerDataFromServer(when[0] == 't' ? tablet : QBX_SocialAccountData::PlayerDataToPushToServer());
    EXPECT_EQ(Data().CountCurrency, 50);
    EXPECT_TRUE(pass->UserProgress()->isActivePass);
  }
}

// The tablet has solved its cauldron: what the phone had bought for its own becomes coins, as all that is left over does.
TEST_F(CauldronTest, ElixirsThatComeToASolvedCauldronAreWorthTheirCoins) {
  LoginManager::SignOut();
  LoginManager::SignIn(SignInType::Google);
  Run(2);
  Have(15, 0);
  Data().ClaimGrandReward = true;
  Cauldron().SaveNow();
  const ValueMap tablet = QBX_SocialAccountData::PlayerDataToPushToServer();
  const int coins = GameData::GetCoin();
  // Back to the phone's unsolved cauldron. The flag is cleared first because Have copies the
  // current record.
  Data().ClaimGrandReward = false;
  Have(2, 0);
  VormelLibs::IAPManager::I()->BuyProduct("MagicCauldronElixirs2");
  Run(2);
  ASSERT_EQ(Data().CountCurrency, 50);
  QBX_SocialAccountData::PullPlayerDataFromServer(tablet);
  EXPECT_TRUE(Data().ClaimGrandReward);
  // The tablet's game was taken at the same number of coins, so what is added on top is the 50
  // bought elixirs at 10 coins each.
  EXPECT_EQ(GameData::GetCoin(), coins + 50 * 10);
}

TEST_F(CauldronTest, TheFirstRowTeachesAndTheStageCanStillBeSolved) {
  Store::SetInt("MagicCauldronTutorial", 0);
  Data().SeasonData.StageDict.Set(0, 5);
  Open();
  EXPECT_TRUE(Cauldron().IsTutorial);
  // The tutorial gives just enough for one row of five.
  EXPECT_EQ(Data().CountCurrency, 5);
  Tap("GameEventSystem/Popups/Info(Clone)/Panel/Play");   // it lies above the board
  Run(1);
  const Elixirs first = Data().ListOnLand;
  Place(first);
  Run(2.5);
  // The row is placed in the order in which it lay on land. In the tutorial it has to come out
  // with the first place right and the next two wrong.
  EXPECT_EQ(Data().ListFixed[0], first[0]);
  EXPECT_EQ(Data().ListFixed[1], EItemType::EMPTY);
  EXPECT_EQ(Data().ListFixed[2], EItemType::EMPTY);
  EXPECT_TRUE(Data().IsBoardSound());
  // Read after the first row, so this is the solution that the rest of the stage goes by.
  const Elixirs hidden = Data().ListItemResult;

  // The first row used up the five elixirs, so the second try gets its own straight in the record.
  Data().CountCurrency = 5;
  Place(hidden);   // before the guide's last tap
  Run(2.5);
  EXPECT_EQ(Data().CurrentLevel, 1);
  // Solving the stage also marks the tutorial as seen, although the guide wasn't tapped to its
  // end.
  EXPECT_EQ(Store::GetInt("MagicCauldronTutorial"), 1);
}

TEST_F(CauldronTest, TheGuideGoesOnWhereverItIsTapped) {
  Store::SetInt("MagicCauldronTutorial", 0);
  Data().SeasonData.StageDict.Set(0, 5);
  Open();
  Tap("GameEventSystem/Popups/Info(Clone)/Panel/Play");
  Run(1);
  Place(Data().ListOnLand);
  Run(4);
  const Ref<Node> guide = Cauldron().PopupMain()->GetNode()->Find("Safe/Guide/Veil");
  // The guide is on before each of these taps and off after the last one. A row is tapped in two
  // steps, the grand reward in the third.
  for (const char* shown : {"Row(Clone)", "Row(Clone)", "Progress/Grand"}) {
    EXPECT_TRUE(Cauldron().IsTutorial);
    TapAt(guide->Find(shown)->WorldRect().Centre());
    Run(0.6);
  }
  EXPECT_FALSE(Cauldron().IsTutorial);
  EXPECT_FALSE(guide->IsActive());
}

TEST_F(CauldronTest, TheLastChanceIsToldAfterTheRules) {
  Store::SetInt("MagicCauldronTutorial", 0);
  Time::SetNow({2026, 10, 24});
  Open();
  // The tooltip may not have been made yet, so a missing node counts as not told.
  const auto isTold = [] {
    const Ref<Node> words = Scene::TryFind("EventToolTip(Clone)/Point/Words");
    return words && words->IsActive();
  };
  EXPECT_FALSE(isTold());
  Tap("GameEventSystem/Popups/Info(Clone)/Panel/Play");
  Run(1);
  EXPECT_TRUE(isTold());
}

// Rewards of a stage can depend on which other events run.
TEST_F(CauldronTest, SeasonsAreCheckedAndTheLastValidOneRuns) {
  // Builds a season of 15 equal stages with the given number of kinds and 50 coins each. The
  // stages name the replacement "double", which puts 70 coins in their place if an event of the
  // given type runs; code names the grand reward.
  const auto season = [](int kinds, const std::string& code, const std::string& event) {
    std::string stages;
    for (int i = 1; i <= 15; i++)
      stages += (i > 1 ? R"(,{"totalType":)" : R"({"totalType":)") + ToText(kinds) +
                R"(,"rewardList":[{"name":"C","amount":50}],"replaceReward":"double"})";
    return Json::Parse(R"({"enable":true,"startDate":"2026-10-18","endDate":"2026-10-25","levelRequired":22,"stages":[)" + stages +
                       R"(],"bigReward":[{"name":")" + code + R"(","amount":1}],"listReplaceReward":[{"replaceReward":"double","eventType":")" +
                       event + R"(","ListReward":[{"name":"C","amount":70}]}]})");
  };
  SetRemoteValue(
      "GameEvent",
      Json::Parse(
          R"({"events":[{"key":"a","type":"magiccauldron"},{"key":"b","type":"magiccauldron"},{"key":"c","type":"magiccauldron"},{"key":"d","type":"magiccauldron"}]})"));
  // Seasons a and b are valid, c has too many kinds and d an unknown grand reward. Both faults are
  // logged, and b is left as the last valid one.
  SetRemoteValue("a", season(3, "H", "magiccauldron"));
  SetRemoteValue("b", season(4, "H", "magiccauldron"));
  SetRemoteValue("c", season(8, "H", "magiccauldron"));
  SetRemoteValue("d", season(4, "nothing", "magiccauldron"));
  BeginAgain();
  ExpectLogged("totalType is out of Range, Plz check");
  ExpectLogged("reward nothing at order GrandReward is not a Valid name, Plz check");
  EXPECT_EQ(Data().SeasonData.Key, "b");
  EXPECT_EQ(Data().SeasonData.RewardDict.Get(2).First().Quantity, 70);

  // The replacement now depends on an event that isn't in the published list, so the stages keep
  // their 50 coins.
  SetRemoteValue("b", season(4, "H", "tournament"));
  Store::SetInt("MagicCauldronTutorial", 1);
  // An empty record takes the place of the current one, so the restart doesn't go on with the
  // season data of the first run.
  Cauldron().OnSetData({});
  BeginAgain();
  ExpectLogged("totalType is out of Range, Plz check");
  ExpectLogged("reward nothing at order GrandReward is not a Valid name, Plz check");
  EXPECT_EQ(Data().SeasonData.RewardDict.Get(2).First().Quantity, 50) << "that event doesn't run";
}
