/*
 * Plays the lessons as a new player meets them, from the message on the overlay to the tap that
 * ends it. The fixture starts untaught; a test then marks or deletes single lessons in
 * TutorialData so that the one it wants is due, waits for its exact message and acts. What counts
 * afterwards is that the overlay is gone, IsRunningTutorial is cleared, the clock runs again and
 * the lesson is recorded as it should be. The last tests check the tables behind this, without
 * waiting for a message.
 */
#include "engine/device/store.h"
#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/flow/tutorial/additional/additional_tutorial_items.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/flow/tutorial/panel_tutorial_extension.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"
#include "tests/board/board_rig.h"

namespace {

using Item = TutorialItem;

class TutorialTest : public BoardRig {
 public:
  // Set in the constructor because that runs before SetUp().
  TutorialTest() { isTaught = false; }
  // Projects the toy's place through the main camera and taps that point on the screen, as a
  // finger would. The tap can therefore be held off by the lesson on top.
  void TapToy(const Ref<DragableObject>& toy) {
    TapAt(Root().CameraMain->WorldToScreen(toy->GetNode()->Position()).XY());
    Run(0.6);
  }
  // Gives an empty text when no overlay is shown, so WaitFor() can ask again and again before the
  // lesson appears.
  static std::string Message() {
    const auto overlay = PanelTutorial::Shown();
    return overlay ? overlay->Find<Text>("Message/Words/Bubble/Text")->ShownText() : "";
  }
  // The message has to match to the letter or the wait isn't met. The half second afterwards lets
  // the overlay settle before it is tapped.
  void WaitFor(const std::string& message) {
    RunUntil([&] { return Message() == message; });
    Run(0.5);
  }
};

}   // namespace

TEST_F(TutorialTest, TheFirstLevelLeadsTheFingerAndThenLetsGo) {
  StartLevel(1);
  Run(1);
  // A copy of the list, so the indices stay right while matched toys leave the board.
  const auto toys = Board()->dragableObjects;
  ASSERT_EQ(toys.size(), 9u);
  EXPECT_EQ(Message(), "Tap three identical objects to match!");
  EXPECT_EQ(PanelTutorial::Shown()->TargetItem(), toys[0]->GetNode());
  EXPECT_NEAR(toys[0]->GetNode()->Position().x, 2, 0.2f);

  TapToy(toys[3]);
  EXPECT_TRUE(Board()->holdObjects.empty()) << "another kind has to wait";
  // The finger points at toy 0, but toy 1 is of the same kind and is accepted. The finger then
  // stays on toy 0 and moves to toy 2 once 0 is taken.
  TapToy(toys[1]);
  EXPECT_EQ(Board()->holdObjects.size(), 1u) << "any of the same kind will do";
  EXPECT_EQ(PanelTutorial::Shown()->TargetItem(), toys[0]->GetNode());
  TapToy(toys[0]);
  EXPECT_EQ(PanelTutorial::Shown()->TargetItem(), toys[2]->GetNode());
  TapToy(toys[2]);
  WaitFor("Match all objects to win the level!");
  // Goes back and forth between 3 to 5 and 6 to 8, which shows that the player may now mix kinds
  // freely.
  for (const int i : {3, 6, 4, 7, 5, 8}) TapToy(toys[static_cast<size_t>(i)]);
  // Levels are stored from zero, so 1 means that the first level is won and the second is next.
  RunUntil([] { return GameData::GetCurrentLevel() == 1; });
  Run(1);
  EXPECT_FALSE(PanelTutorial::Shown());
  EXPECT_FALSE(PanelTutorial::IsRunningTutorial);
  EXPECT_FALSE(Store::Has("Tutorial_Main")) << "who starts it again is led again";
}

TEST_F(TutorialTest, ALessonGoesWhenAnotherPhonesGameComes) {
  StartGame(17);
  // Marks the lessons that could come first as seen, so that the one on the extra box is due.
  for (const Item item : {Item::Magnet, Item::ExtraTime, Item::Ufo}) TutorialData::SetDidShow(item);
  Run(2);
  Tap("Home/Panel/Play");
  WaitFor("Extra Box adds a box to tray!");
  // The progress changes under an open lesson. The overlay has to go by itself, or it would keep
  // barring the play button that is tapped next.
  GameData::ForceUpdateLevel(40);
  Run(1);
  EXPECT_FALSE(PanelTutorial::Shown()) << "no tap would end it";
  Tap("StateBoosterSelect/Panel/ButtonPlay/Button");
  Run(3);
  EXPECT_EQ(StateManager::I()->CurrentStateName(), "Game");
}

TEST_F(TutorialTest, TheSecondLevelExplainsClockAndTrayWhileTimeStandsStill) {
  StartLevel(2);
  WaitFor("Match all objects before the Timer is over!");
  const float left = Root().ClockController->remainTime;
  // Five seconds without the slightest loss: the clock stands for as long as the message is up,
  // and taps on toys don't get through either.
  Run(5);
  EXPECT_EQ(Root().ClockController->remainTime, left);
  TapToy(Board()->dragableObjects[0]);
  EXPECT_TRUE(Board()->holdObjects.empty());

  Tap("PanelTutorial(Clone)/Message/Words/Continue");
  WaitFor("Keep a few slots free to avoid losing!");
  // The clock went on between the two messages, so less time is left than during the first.
  EXPECT_LT(Root().ClockController->remainTime, left);
  Tap("PanelTutorial(Clone)/Message/Words/Continue");
  Run(1);
  EXPECT_FALSE(PanelTutorial::Shown());
  EXPECT_EQ(Store::GetInt("Tutorial_Timer"), 1);
  EXPECT_EQ(Store::GetInt("Tutorial_WarningTray"), 1);
  const float later = Root().ClockController->remainTime;
  Run(1);
  EXPECT_LT(Root().ClockController->remainTime, later);
}

TEST_F(TutorialTest, ABoosterIsTaughtByUsingIt) {
  StartLevel(3);
  WaitFor("LIGHT BULB auto-matches 3 same objects!");
  const auto left = Board()->dragableObjects.size();
  TapToy(Board()->dragableObjects[0]);
  EXPECT_TRUE(Board()->holdObjects.empty());
  // Keeps the button itself, because the overlay that names it is gone by the time its Canvas is
  // looked for.
  const Ref<Node> button = PanelTutorial::Shown()->TargetItem();
  // A button's place already serves as a point on the screen, while TapToy() has to project one
  // from the board.
  TapAt(button->Position().XY());
  Run(3);
  EXPECT_FALSE(PanelTutorial::Shown());
  EXPECT_FALSE(button->TryGet<Canvas>()) << "it lies among the others again";
  EXPECT_EQ(Board()->dragableObjects.size(), left - 3);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Hint), 5) << "the first one is free";
  const float time = Root().ClockController->remainTime;
  Run(1);
  EXPECT_LT(Root().ClockController->remainTime, time);
}

TEST_F(TutorialTest, ABoxThatHidesAToyIsPointedAtOnce) {
  // These lessons would otherwise come before the one on the hidden object.
  for (const Item item : {Item::Hint, Item::Undo, Item::Shuffle, Item::Freeze, Item::Theme}) TutorialData::SetDidShow(item);
  StartGame(24);
  LevelDifficultyThemeContainer::UseLevelConfig = true;
  StateManager::I()->LoadState("Game");
  Run(0.5);
  Root().StartNewLevel(false);
  WaitFor("Tap to reveal the mysterious object");
  // The lesson points at the toy's own node, so the toy can be taken from it and tapped. That tap
  // reveals it, ends the lesson and records it as shown.
  const Ref<DragableObject> box = PanelTutorial::Shown()->TargetItem()->Get<DragableObject>();
  EXPECT_EQ(box->ObjectType, GameLogicController::Role::Hidden);
  TapToy(box);
  Run(1);
  EXPECT_FALSE(PanelTutorial::Shown());
  EXPECT_FALSE(PanelTutorial::IsRunningTutorial);
  EXPECT_TRUE(TutorialData::DidShow(Item::HiddenObject));
}

TEST_F(TutorialTest, WhoLeavesTheLevelIsNotFollowedHome) {
  StartLevel(2);
  // Makes the lesson on the clock due again, after StartLevel(2) may already have brought it up.
  TutorialData::DeleteData(Item::Timer);
  PanelTutorial::Hide();
  Run(1);
  TutorialData::CheckToShowTutorial(true);   // restored: it waits a second
  PanelTutorial::Hide();
  // Cleared by hand, so that the check at the end notices a delayed lesson that would set it
  // again. The two seconds below outlast the one second it waits.
  PanelTutorial::IsRunningTutorial = false;
  Run(2);
  EXPECT_FALSE(PanelTutorial::Shown());
  EXPECT_FALSE(PanelTutorial::IsRunningTutorial);
}

TEST_F(TutorialTest, TheBackKeyNeverLeavesItAlone) {
  StartGame(12);
  TutorialData::DeleteData(Item::Magnet);   // an update takes it for known
  StateManager::I()->LoadPopup("StateBoosterSelect");
  WaitFor("MAGNET collects 5 triples!");
  // The back key may close neither the booster choice nor the lesson on top of it. Closing the
  // popup from code, further down, has to take the lesson along and clear the running flag.
  Back();
  Run(1);
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("StateBoosterSelect"));
  EXPECT_TRUE(PanelTutorial::Shown());
  StateManager::I()->ExitPopUp();   // whoever closes it
  Run(2);
  EXPECT_FALSE(PanelTutorial::Shown());
  EXPECT_FALSE(PanelTutorial::IsRunningTutorial);
}

TEST_F(TutorialTest, WhatALevelTeaches) {
  struct Case {
    int level;
    std::optional<Item> first;
    TutorialData::BoosterTutorial pending;
  };
  // Each row holds a level, the lesson that comes first and the booster noted as pending. Timer
  // and Theme are no boosters, so levels 2 and 4 leave nothing pending.
  for (const Case& c : std::initializer_list<Case>{{1, {}, {}},
                                                   {2, Item::Timer, {}},
                                                   {3, Item::Hint, {Item::Hint, 3}},
                                                   {4, Item::Theme, {}},
                                                   {5, Item::Undo, {Item::Undo, 5}},
                                                   {7, Item::Shuffle, {Item::Shuffle, 7}},
                                                   {10, Item::Freeze, {Item::Freeze, 10}}}) {
    // Wipes the records of the row before, which would make lessons count as shown.
    Store::DeleteAll();
    GameData::SetCurrentLevel(c.level - 1);
    // Marks the boosters of earlier levels as known. At level 5, for example, Hint from level 3 is
    // marked but Undo is not, so Undo comes first and {Undo, 5} is pending.
    for (const Item earlier : {Item::Hint, Item::Undo, Item::Shuffle, Item::Freeze})
      if (TutorialData::GetLevelToShow(earlier) < c.level) TutorialData::SetDidShow(earlier);
    EXPECT_EQ(TutorialData::WillEnableTutorial(false), c.first) << c.level;
    TutorialData::CheckCurrentTutorial(TutorialData::Items);
    EXPECT_EQ(TutorialData::CurrentTutorialBooster(), c.pending) << c.level;
  }

  // The last row left Freeze and 10 in the store. Another check in the same level may not replace
  // them.
  TutorialData::CheckCurrentTutorial({Item::Magnet, Item::Undo});
  EXPECT_EQ(Store::GetText("CurrentTutorialBooster"), "Freeze|10") << "the first one of a level stays";
  // The stored form is a name and a level with a bar between. A missing level, an empty text, a
  // part too many and an unknown name all have to read as nothing pending.
  for (const char* broken : {"Undo", "", "Undo|5|1", "Jetpack|5"}) {
    Store::SetText("CurrentTutorialBooster", broken);
    EXPECT_EQ(TutorialData::CurrentTutorialBooster(), TutorialData::BoosterTutorial()) << broken;
  }
  EXPECT_EQ(TutorialData::GetLevelToShow(Item::None_), -999);
}

TEST_F(TutorialTest, OnlyWhatRunsStandsBelowTheHardLevelsMessage) {
  const auto row = Clone(AdditionalTutorialIItemLoaderFactory::CreateLoader<TagHardLevelRewardAdditionalItem>());
  Frames(2);
  ASSERT_EQ(row->Items().size(), 1u);
  EXPECT_TRUE(row->Items()[0].As<StarTutorialItem>());
  // A name that stands for no item must give nothing back.
  EXPECT_FALSE(AdditionalTutorialItemFactory::Load("Image"));
}

TEST_F(TutorialTest, NoLessonPointsAtABoosterThatIsStillLocked) {
  for (const Item item : ValuesOf<Item>()) TutorialData::SetDidShow(item);
  StartLevel(12);
  // With all other lessons marked as shown, Freeze is the one left open. The pending booster names
  // this very level, which must not be enough to point at Freeze.
  TutorialData::DeleteData(Item::Freeze);
  TutorialData::SetCurrentTutorialBooster({Item::Shuffle, 12});   // learned in this level, which then was left and resumed
  TutorialData::CheckToShowTutorial(true);
  Run(1);
  EXPECT_FALSE(PanelTutorial::Shown());
  const float left = Root().ClockController->remainTime;
  Run(2);
  // A lesson that was running unseen would hold the clock, so the falling time shows that none is.
  EXPECT_LT(Root().ClockController->remainTime, left);
}
