/*
 * Drives the list of mini games from outside: taps, moved clocks and scripted films go in, and
 * shown texts, coins, stored turns and the state of the screens are read back. Start puts the
 * short quiz behind the second entry, OpenHub brings up the list and Play taps an entry, so the
 * helpers are called in that order. Quiz and Host look up the live objects anew at each call,
 * because a game comes and goes within one test. The last two tests ask the question maker and the
 * object catalogue directly.
 */
#include "engine/device/store.h"
#include "engine/render/camera.h"
#include "engine/ui/graphics/text.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/state_manager.h"
#include "game/home/auto_show_popup_handler.h"
#include "game/minigames/framework/mini_game_manager.h"
#include "game/minigames/framework/mini_game_services.h"
#include "game/minigames/framework/mini_game_utilities.h"
#include "game/minigames/hub/state_mini_games.h"
#include "game/minigames/quiz/mini00_minigame.h"
#include "game/online/cloud_save/qbx_social_account_data.h"
#include "game/player/game_data.h"
#include "services/service.h"
#include "tests/board/board_rig.h"

namespace {

constexpr const char *kHub = "PopupMiniGame/Panel/Items/", *kRace = "mini_game_tap_on_move_board";

// The list of games, with the quiz in the place of the race.
class HubTest : public BoardRig {
 protected:
  // The asset is written before StartGame, so that the second entry of the list loads the quiz.
  // Level 12 is past the level 9 that the button asks for.
  void Start(int level = 12) {
    WriteAsset("MiniGames/M01MR.xml", "<Use template='MiniGames/M00DM'/>");
    StartGame(level);
  }
  void OpenHub() {
    StateManager::I()->LoadPopup("PopupMiniGame");
    Run(1);
  }
  void Play(int item = 2) {
    Tap(kHub + ("Item" + ToText(item)) + "/_button");
    Run(1.2);
  }
  static Ref<MiniGames::M00DM::Mini00Minigame> Quiz() { return Scene::FindFirst<MiniGames::M00DM::Mini00Minigame>(); }
  static Ref<MiniGameManager> Host() { return Scene::FindFirst<MiniGameManager>(); }
  std::string Shown(const std::string& path) { return Find<Text>(path)->ShownText(); }
  // Reads each sum from the screen, works it out and taps the right or the wrong one of the two
  // answers. For "12+5=" the plus stores 12 and clears number, the equals sign stores 5, and 17 is
  // looked for on the first button. A sum needs two whole numbers without a sign of their own,
  // since a minus counts as the operator.
  void AnswerAll(bool right) {
    const auto button = [&](int answer) { return "MiniGames/M00DM(Clone)/Canvas/Panel/Answer" + ToText(answer); };
    for (int i = 0; i < 20 && Host()->HasGame() && !Scene::TryFind("MiniGames/MiniGameUI/CanvasComplete(Clone)")->IsDestroyed(); i++) {
      const std::string question = Shown("MiniGames/M00DM(Clone)/Canvas/Panel/Question");
      std::vector<int> parts;
      int number = 0;
      char sign = 0;
      for (const char c : question) {
        if (c >= '0' && c <= '9') number = number * 10 + c - '0';
        if (c == '+' || c == '-' || c == 'x' || c == '/') sign = c, parts.push_back(std::exchange(number, 0));
        if (c == '=') parts.push_back(number);
      }
      const int a = parts.at(0), b = parts.at(1), answer = sign == '+' ? a + b : sign == '-' ? a - b : sign == 'x' ? a * b : a / b;
      // With right set, the button that shows the result is tapped: 0 if isFirst, else 1. With
      // right unset it is the other way round: isFirst gives 1, otherwise 0.
      const bool isFirst = Shown(button(0) + "/Text") == ToText(answer);
      const std::string before = Shown("MiniGames/M00DM(Clone)/Canvas/Panel/Index");
      Tap(button(isFirst == right ? 0 : 1));
      Run(0.1);
      if (Shown("MiniGames/M00DM(Clone)/Canvas/Panel/Index") == before) return;
    }
  }
};

}   // namespace

// No frame runs between the pull and the last check, so the label has to change within the pull
// itself.
TEST_F(HubTest, WhatIsTakenOverFromAnotherPhoneUnlocksTheButtonAtOnce) {
  Start(4);
  for (int i = 0; i < 4; i++) AutoShowPopupHandler::CheckPopupAvailable(false);   // home has looked often enough in this visit
  const auto button = DelegateButtonManager::GetButtonTransform("mini_game");
  ASSERT_EQ(button->Find("Button/Text")->Get<Text>()->ShownText(), "LEVEL 9");
  QBX_SocialAccountData::PullPlayerDataFromServer({{"level", 26}});
  EXPECT_EQ(button->Find("Button/Text")->Get<Text>()->ShownText(), "PLAYGROUND");
}

TEST_F(HubTest, TheButtonUnlocksAndTheListSpendsTurns) {
  Start(8);
  const auto button = DelegateButtonManager::GetButtonTransform("mini_game");
  EXPECT_EQ(button->Find("Button/Text")->Get<Text>()->ShownText(), "LEVEL 9");
  EXPECT_TRUE(button->Find("Button/Lock")->IsActive());
  GameData::SetCurrentLevel(8);
  DelegateButtonManager::SetActiveButton(true, "mini_game");
  EXPECT_EQ(button->Find("Button/Text")->Get<Text>()->ShownText(), "PLAYGROUND");

  OpenHub();
  EXPECT_EQ(Shown(kHub + std::string("Item1/_textGameName")), "GOODS SORT");
  EXPECT_EQ(Shown(kHub + std::string("Item2/_textGameName")), "MATCHING RACE");
  EXPECT_EQ(Shown(kHub + std::string("Item2/_textReward")), "+50");
  Play();
  EXPECT_EQ(StateManager::I()->CurrentStateName(), "MiniGame");
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
  // One play leaves 2. The key is written when a turn is spent and removed by the daily reset, so
  // a missing key stands for a full set of turns.
  EXPECT_EQ(Store::GetInt(std::string(kRace) + "_remaining_turn"), 2);

  // The next calendar day brings them back, a clock that was set back doesn't.
  const DateTime today = Time::Now();
  // Both moves are counted from the day of the play, so the second lands one day after it and not
  // back on the same day.
  Time::SetNow(today.AddDays(-1));
  StateMiniGames::CheckToResetRemainingTurnForAllMiniGames();
  EXPECT_TRUE(Store::Has(std::string(kRace) + "_remaining_turn"));
  Time::SetNow(today.AddDays(1));
  StateMiniGames::CheckToResetRemainingTurnForAllMiniGames();
  EXPECT_FALSE(Store::Has(std::string(kRace) + "_remaining_turn"));
}

// At level 20 all three visits answer no. At 21 the first visit of a day opens the list, the
// second doesn't, and the next day opens it again. Each visit closes its popups, so that the
// following one starts from home.
TEST_F(HubTest, ItOpensByItselfOnceADay) {
  for (const int level : {20, 21}) {
    Start(level);
    const auto asks = [this] {
      AutoShowPopupHandler::IncreaseShowHomeCount();   // another visit
      const bool opens = DelegateButtonManager::CheckAutoShow("mini_game", false);
      Run(1);
      StateManager::I()->ExitPopUpAll();
      Run(1);
      return opens;
    };
    EXPECT_EQ(asks(), level == 21);
    EXPECT_FALSE(asks());
    Time::SetNow(Time::Now().AddDays(1));
    EXPECT_EQ(asks(), level == 21);
    Restart();
  }
}

TEST_F(HubTest, WithoutTurnsAFilmPaysForThePlay) {
  Start();
  for (const char* key : {"mini_game_tap_on_move_board_remaining_turn", "mini_game_goods_sort_remaining_turn"}) Store::SetInt(key, 0);
  Store::SetText(StateMiniGames::KeyUserDataAutoShow, Time::Now().ToBinaryText());
  OpenHub();
  // The script holds for one call: the first film ends without a reward and starts no game, and
  // the second follows the default, which pays. The daily count stays 0 and the film's own key is
  // gone in the end, so neither holds a turn for later.
  Services::SetScript("LevelPlay.ShowRewardedAd", {.calls = 1, .values = {{"reward", false}}});
  Play();
  EXPECT_FALSE(Host()->HasGame()) << "a film that was closed pays nothing";
  Run(2);
  Play();
  Run(3);
  EXPECT_TRUE(Host()->HasGame());
  EXPECT_EQ(Store::GetInt("mini_game_tap_on_move_board_remaining_turn"), 0);
  EXPECT_FALSE(Store::Has("mini_game_tap_on_move_board_remaining_turn_rv"));
}

// StartGame is called directly, because Start would write the quiz over the empty node that stands
// for the second game here. A failed load has to leave the list open, the main camera on and no
// turn key behind.
TEST_F(HubTest, AGameThatDoesNotLoadCostsNothing) {
  WriteAsset("MiniGames/M01MR.xml", "<Node name='M01MR'/>");
  WriteAsset("MiniGames/goods_sort.xml",
             "<MiniGameAssetData><CustomItem type='MiniGames.M02GS.GSObjectData' objectScaleData='MiniGames/goods_sort_scale'/></MiniGameAssetData>");
  StartGame(12);
  OpenHub();
  for (const int item : {1, 2}) {   // one fails half way, the other has no game in it
    Play(item);
    if (item == 1) ExpectLogged("there are no goods at all");
    ExpectLogged("did not load");
    EXPECT_TRUE(StateManager::I()->IsPopupShowing("PopupMiniGame"));
    EXPECT_FALSE(Store::Has(item == 1 ? "mini_game_goods_sort_remaining_turn" : "mini_game_tap_on_move_board_remaining_turn"));
    EXPECT_TRUE(GameManager::I()->CameraMain->IsActive());
  }
}

// The first round taps the single button twice and must still get just 50 coins, the second takes
// the film and gets 100. The list is opened once, since it has to be showing again after the first
// round.
TEST_F(HubTest, AWonGamePaysOnceAndTwiceOnlyForAFilm) {
  Start();
  for (const bool doubles : {false, true}) {
    if (!doubles) OpenHub();
    Play();
    EXPECT_FALSE(GameManager::I()->CameraMain->IsActive());
    Run(2);
    const int coins = GameData::GetCoin(), level = StateMiniGames::GetCurrentLevel(kRace);
    Quiz()->OnEndGame(true);
    Run(0.3);
    EXPECT_EQ(StateMiniGames::GetCurrentLevel(kRace), level + 1) << "before any tap";
    Run(1.8);
    const std::string canvas = "MiniGames/MiniGameUI/CanvasComplete(Clone)/Panel/";
    EXPECT_EQ(Shown(canvas + "Gain/_textMessage"), "+50 Coins");
    Tap(canvas + (doubles ? "Double/Button2" : "Single/Button1"));
    if (!doubles) Tap(canvas + "Single/Button1");
    Run(5);
    EXPECT_EQ(GameData::GetCoin(), coins + (doubles ? 100 : 50));
    EXPECT_FALSE(Host()->HasGame());
    EXPECT_TRUE(StateManager::I()->IsPopupShowing("PopupMiniGame"));
    EXPECT_TRUE(GameManager::I()->CameraMain->IsActive());
  }
}

// Two starts follow, and both must show 50 more: the first pays what was kept, the second proves
// that it isn't paid again.
TEST_F(HubTest, WhatWasWonComesWithTheNextStartWhenTheGameEndsBeforeTheTap) {
  Start();
  OpenHub();
  Play();
  const int coins = GameData::GetCoin();
  Quiz()->OnEndGame(true);
  Frames(2);   // an advertisement may come first
  for (int i = 0; i < 2; i++) {
    Restart();
    Start();
    EXPECT_EQ(GameData::GetCoin(), coins + 50);
  }
}

TEST_F(HubTest, TheBackKeyLeavesNoEmptyScreenWhileTheHubOpens) {
  Start();
  OpenHub();
  Play();
  Run(2);
  Host()->IMiniGameUI_ExitGame();
  Frames(3);
  for (int i = 0; i < 2; i++) Back(), Run(2);
  EXPECT_EQ(StateManager::I()->CurrentStateName(), "Home");
}

TEST_F(HubTest, TheQuizRunsUnderItsClock) {
  Start();
  StateMiniGames::SetCurrentLevel(kRace, 1);
  OpenHub();
  Play();
  const std::string panel = "MiniGames/M00DM(Clone)/Canvas/Panel/";
  EXPECT_EQ(Shown(panel + "Index"), "Total: 1/4");
  EXPECT_EQ(Shown(panel + "Time"), "Time: 11");
  Run(2);
  Tap("MiniGames/M00DM(Clone)/Canvas/Pause");
  // Read after the tap on the pause, so that a second that passes before it can't spoil the
  // comparison.
  const std::string time = Shown(panel + "Time");
  Run(3);
  EXPECT_EQ(Shown(panel + "Time"), time) << "it stands still";
  Tap("MiniGames/MiniGameUI/CanvasPause(Clone)/Panel/Resume/Button2");
  Run(1);
  AnswerAll(true);
  Run(1);
  EXPECT_EQ(StateMiniGames::GetCurrentLevel(kRace), 2);

  // At these levels the round has as many questions as the level says, while level 1 above has 4.
  for (int level : {5, 9}) {
    Quiz()->SetupNewGame({{"level", level}});
    EXPECT_EQ(Shown(panel + "Index"), Format("Total: 1/{0}", level));
  }
}

TEST(QuizTest, ExactlyOneAnswerIsRight) {
  for (int i = 0; i < 400; i++) {
    const auto question = MiniGames::M00DM::Mi00QuestionCreator::GenerateQuestion(i % 10 == 0);
    EXPECT_NE(question.Answer0, question.Answer1) << question.Question;
    EXPECT_TRUE(question.Answer(0) != question.Answer(1));
  }
}

// The start index wraps round at the end of the category. With 10 objects, 13 would give the same
// four as 3, and 8 would give the objects 8, 9, 0 and 1.
TEST_F(HubTest, GamesBorrowTheCatalogueAndTheSounds) {
  Start();
  const auto names = [](int start, int count) {
    std::string all;
    for (const auto& object :
         MiniGameObjectHelper::GetListObjectData({{"categories", ValueList{"Fruit"}}, {"numOfPairs", count}, {"startIndex", start}}))
      all += object->ID + " ";
    return all;
  };
  // Far more pairs are asked for than exist, so the count that comes back is the size of the
  // category.
  const int all = MiniGameObjectHelper::GetListObjectData({{"categories", ValueList{"Fruit"}}, {"numOfPairs", 100000}}).Count();
  ASSERT_GT(all, 8);
  EXPECT_EQ(names(all + 3, 4), names(3, 4));
  EXPECT_EQ(names(all - 2, 4), names(all - 2, 2) + names(0, 2)) << "after the last one comes the first";
  EXPECT_FALSE(MiniGameObjectHelper::GetListObjectData({{"numOfPairs", 4}}));

  MiniGameUtilities::SetGameId(2);
  EXPECT_EQ(MiniGameUtilities::GetStoreKeyPrefix(), "mini_game_mini_002");
}
