/*
 * Drives the navigator through popups and screens and compares the order in which they hear about
 * it. SetUp starts the app and uses up home's first entry, so later logs begin empty. Open and
 * Close wait half a second for the animation; tests that need to interrupt one call the navigator
 * directly and run shorter times. Many cases turn on overlapping animations, where the end of an
 * older one must not undo what a newer one did.
 */
#include "game/app/state_manager.h"
#include "engine/ui/graphics/image.h"
#include "game/app/screen_cover.h"

#include "engine/device/screen.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/text.h"
#include "game/player/game_data.h"
#include "tests/app/app_rig.h"

class StateManagerTest : public AppRig {
 public:
  void Open(const std::string& name) {
    Navigator()->LoadPopup(name);
    Run(0.5);
  }
  void Close() {
    Navigator()->ExitPopUp();
    Run(0.5);
  }
  void SetUp() override {
    AppRig::SetUp();
    Start();
    // Home enters without animation at the start. Reading this also empties the log for the test.
    EXPECT_EQ(Told(), "Home:enter-at-once ");
  }
};

TEST_F(StateManagerTest, PopupsStackAndEachHearsOnlyWhatConcernsIt) {
  Navigator()->LoadPopup("A", "a letter");
  Run(0.5);
  Open("B");
  EXPECT_EQ(Told(), "A:enter A:got-a letter B:enter ");
  // A second load of a popup that is already open changes nothing: A is not entered again, and the
  // back key still goes to B on top.
  Open("A");   // shows already
  Back();
  EXPECT_EQ(Told(), "B:back ");

  Close();
  EXPECT_EQ(Told(), "B:exit A:appear ");
  EXPECT_FALSE(Navigator()->FindPopupByName("B"));
  // B was made from a template, so closing destroys its node.
  EXPECT_FALSE(Scene::TryFind("B"));
  Close();
  Back();
  // A logs a plain exit, not exit-with-parameter, so its letter has been dropped by the time the
  // exit is through.
  EXPECT_EQ(Told(), "A:exit Home:appear Home:back ");

  Close();
  ExpectLogged("NO CURRENT POP-UP");
}

TEST_F(StateManagerTest, APopupOfTheSceneLiesAboveThoseThatWereMadeLater) {
  Open("A");
  Open("Setting");
  // Both panels cover the same square in the middle, so the tap shows which one lies on top.
  Tap("Setting/Panel");
  Close();
  Tap("A/Panel");
}

TEST_F(StateManagerTest, SomePopupsCloseWithoutTheScreenNoticing) {
  Open("Setting");
  // Part of the name is enough for this question.
  EXPECT_TRUE(Navigator()->IsPopupShowing("Set"));
  Close();
  // Home hears no appear after Setting has closed, unlike after A or B.
  EXPECT_EQ(Told(), "Setting:enter Setting:exit ");
  // A popup of the scene is hidden, not destroyed, and can be found afterwards.
  ASSERT_TRUE(Navigator()->FindPopupByName("Setting"));
  EXPECT_FALSE(Navigator()->FindPopupByName("Setting")->IsShown());
}

TEST_F(StateManagerTest, TheShieldTakesTouchesWhileSomethingOpens) {
  const Vec2 corner = {50, 50};   // of the home screen, beside the popup
  TapAt(corner);
  EXPECT_EQ(Told(), "Home:tapped ");
  Navigator()->LoadPopup("A");
  Frames(2);
  TapAt(corner);
  // The tap is swallowed while A opens, even though it lies beside A's panel.
  EXPECT_EQ(Told(), "A:enter ");
  Run(0.5);
  TapAt(corner);
  EXPECT_EQ(Told(), "Home:tapped ");
}

TEST_F(StateManagerTest, APopupWithoutTemplateOpensNothingAndBlocksNothing) {
  Navigator()->LoadPopup("Nowhere");
  Frames();
  ExpectLogged("There is no popup Nowhere");
  // A failed load has to release everything it took, or the app would ignore touches from then on.
  EXPECT_FALSE(Navigator()->IsBusy() || Navigator()->IsShieldEnabled() || Navigator()->AnyShowingPopup());
}

TEST_F(StateManagerTest, APopupThatGoesWhileItOpensLocksNobodyOut) {
  WriteAsset("States/D.xml", R"(<TellingState moveablePanel="Panel"><Node name="Panel"/></TellingState>)");
  Navigator()->LoadPopup("D");
  Frames();
  // The node vanishes in the middle of its opening, so the animation cannot end in the usual way.
  // The navigator must still free the shield and forget the popup.
  DestroyNow(Scene::TryFind("D"));   // while it opens
  Run(0.5);
  EXPECT_FALSE(Navigator()->IsBusy() || Navigator()->IsShieldEnabled() || Navigator()->AnyShowingPopup());
  Open("D");
  EXPECT_TRUE(Navigator()->AnyShowingPopup());
}

TEST_F(StateManagerTest, TwoExitsInOneFrameCloseOnePopup) {
  Open("A"), Open("B");
  Told();
  Navigator()->ExitPopUp();
  Navigator()->ExitPopUp();
  Run(0.5);
  // Both calls find B on top, because it has not gone yet. B hears two exits and A two appears,
  // but A itself stays open.
  EXPECT_EQ(Told(), "B:exit B:exit A:appear A:appear ");
}

TEST_F(StateManagerTest, APopupClosesItselfWhateverHasOpenedAboveIt) {
  Open("A"), Open("B");
  Told();
  Navigator()->FindPopupByName("A")->Close();
  Run(0.5);
  // Only the beginning is compared; what else is told after the exit is left open.
  EXPECT_TRUE(Told().starts_with("A:exit "));
  EXPECT_FALSE(Scene::TryFind("A") || Navigator()->IsShieldEnabled());
  Tap("B/Panel");
  Close();
  // Home appears only now, when the last popup above it has gone.
  EXPECT_EQ(Told(), "B:exit Home:appear ");
}

TEST_F(StateManagerTest, APopupThatOpensAgainBeforeASecondCloseHasEndedStays) {
  Open("Setting");
  const Ref<GameState> setting = Navigator()->FindPopupByName("Setting");
  setting->Close();
  Run(0.3);
  setting->Close();   // an offer that was bought does so by itself
  // The second close is still under way when Setting opens again. Open waits long enough for that
  // close to end, and it must not hide the popup.
  Run(0.2);
  Open("Setting");
  EXPECT_TRUE(setting->IsShown());
  EXPECT_EQ(Navigator()->TopPopup(), setting);
}

namespace {
// A screen that throws when it leaves, to show that the navigator carries on.
class FaultyState : public GameState {
  COMPONENT(FaultyState, GameState)
 public:
  void OnExit(bool) override { throw std::runtime_error("a fault on the way out"); }
};
DESCRIBE(FaultyState)
}   // namespace

TEST_F(StateManagerTest, APopupWithAFaultOnTheWayOutClosesAllTheSame) {
  WriteAsset("States/D.xml", "<FaultyState/>");
  Open("D");
  Close();
  // The fault is logged, and the popup is removed nevertheless.
  ExpectLogged("a fault on the way out");
  EXPECT_FALSE(Navigator()->AnyShowingPopup() || Scene::TryFind("D"));
}

TEST_F(StateManagerTest, AllPopupsCloseAtOnce) {
  Open("A"), Open("Setting"), Open("C");
  Told();
  Navigator()->ExitPopUpAll();
  Frames();
  // Covered popups disappear at once; only the top one takes its time to leave.
  EXPECT_FALSE(Navigator()->FindPopupByName("A")->IsShown());
  Run(0.5);
  // Only the top popup is told. A and Setting go without an exit, and home hears no appear.
  EXPECT_EQ(Told(), "C:exit ");
  EXPECT_FALSE(Navigator()->AnyShowingPopup() || Scene::TryFind("A") || Scene::TryFind("C"));
  EXPECT_FALSE(Navigator()->FindPopupByName("Setting")->IsShown());
}

TEST_F(StateManagerTest, OneScreenFollowsAnother) {
  Navigator()->LoadState("Game");
  // The first change is still going on, so this request is dropped and not kept for later.
  Navigator()->LoadState("MiniGame");   // too early
  EXPECT_EQ(Navigator()->CurrentStateName(), "Home");
  Run(0.35);
  EXPECT_EQ(Told(), "Game:enter-at-once Home:exit ");
  EXPECT_EQ(Navigator()->CurrentStateName(), "Game");
  EXPECT_FALSE(Navigator()->StateHome->IsShown());
  Navigator()->LoadState("MiniGame");
  // Both are told within the call itself, before any time has passed.
  EXPECT_EQ(Told(), "MiniGame:enter Game:exit ");
  Run(0.35);
  Navigator()->LoadState("MiniGame");
  ExpectLogged("already on MiniGame");
}

TEST_F(StateManagerTest, AScreenThatEntersWhileItLeavesStays) {
  const Ref<GameState> setting = Navigator()->FindPopupByName("Setting");
  setting->Canvas()->SetEnabled(true);
  setting->OnEnter(true);
  Run(0.5);
  setting->OnExit(true);
  Run(0.2);
  // The exit has run for only 0.2 seconds. Its end must not hide the screen that has just entered
  // again.
  setting->OnEnter(true);
  Run(0.5);
  EXPECT_TRUE(setting->IsShown());

  Navigator()->LoadState("Game");
  Run(0.35);
  Navigator()->LoadState("MiniGame");
  Run(0.32);
  // The same through the navigator: Game comes back 0.32 seconds after it began to leave.
  Navigator()->LoadState("Game");   // which never animates
  Run(0.5);
  EXPECT_TRUE(Navigator()->CurrentState()->IsShown());
}

TEST_F(StateManagerTest, OnlyTheNewestMessageFloatsUpAndFades) {
  const Ref<GameState> home = Navigator()->CurrentState();
  home->ShowMessage("first");
  Run(0.5);
  home->ShowMessage("second");
  // Two messages in one frame, so the newer has to replace one that has hardly begun.
  home->ShowMessage("third");
  Run(2);
  const auto messages = [&] {
    std::string all;
    for (const Ref<Node>& child : home->GetNode()->Children())
      if (const Ref<Node> text = child->TryFind("Text")) all += text->Get<Text>()->GetText() + " ";
    return all;
  };
  EXPECT_EQ(messages(), "third ");
  const Rect place = home->Find("PanelMessage(Clone)")->WorldRect();
  // The message has floated up but is still below the upper edge of the screen.
  EXPECT_LT(place.Max().y, static_cast<float>(Screen::Height()));
  Run(0.8);
  EXPECT_EQ(messages(), "");
}

TEST_F(StateManagerTest, WhatOpensWhileAllOthersCloseStays) {
  Start();
  Navigator()->LoadPopup("A");
  Run(1);
  Navigator()->LoadPopup("Setting");
  Run(1);
  Navigator()->ExitPopUpAll();
  // These come in the same frame as the closing of all. B is new, while Setting is just being
  // closed and has to turn round.
  Navigator()->LoadPopup("B");
  Navigator()->LoadPopup("Setting");
  Run(1.5);
  EXPECT_TRUE(Navigator()->IsPopupShowing("B") && Navigator()->IsPopupShowing("Setting"));
  EXPECT_FALSE(Navigator()->IsPopupShowing("A"));
  EXPECT_TRUE(Navigator()->FindPopupByName("Setting")->IsShown());
}

TEST_F(StateManagerTest, WhatCoversTheScreenCountsAsAPopupAndHearsTheBackKey) {
  const Ref<Image> cover = Node::Make("Cover")->Add<Image>();
  int backs = 0;
  ScreenCover::Show(cover, [&backs] { backs++; });
  Told();
  Back();
  // The cover gets the key once and home hears nothing of it, so the joined text is just the
  // count.
  EXPECT_EQ(ToText(backs) + Told(), "1");
  EXPECT_TRUE(Navigator()->AnyShowingPopup());
  // Hiding the image is enough; the cover needs no call to stop counting as a popup.
  cover->SetActive(false);
  EXPECT_FALSE(Navigator()->AnyShowingPopup());
}
