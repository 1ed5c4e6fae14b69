/*
 * Raises the combo by hand and watches its text and the ring that empties until the next triple is
 * due. The count starts at x1, so two triples show x3. Pauses, popups and the level's end each act
 * on the same ring. The last test covers which booster a combo earns, which depends on the board's
 * triples and the clock.
 */
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/board/counters/combo_bar.h"
#include "game/player/game_data.h"
#include "tests/board/play_screen_rig.h"

class ComboTest : public PlayScreenRig {
 protected:
  void SetUp() override {
    PlayScreenRig::SetUp();
    GameData::SetCurrentLevel(4);
    Play();
  }
  static void Triples(int count) {
    while (count-- > 0) ComboBar::I()->IncreaseCombo();
  }
  std::string Shown() { return ComboBar::I()->ComboText->GetText(); }
  float Ring() { return Find<Image>("Combo/ComboBar/Open/Fill")->FillAmount(); }
};

TEST_F(ComboTest, TheNextTripleMustComeBeforeTheRingIsEmpty) {
  Triples(2);
  EXPECT_EQ(Shown(), "x3");
  Run(4.1);
  EXPECT_NEAR(Ring(), 0.5f, 0.01f);
  Triples(1);
  Run(0.1);
  EXPECT_NEAR(Ring(), 1, 0.01f);
  // The ring empties faster as the combo grows: at x3 half was left after 4.1 seconds, at x4 it is
  // gone after 7.2, and at x12 before 3.7.
  Run(7.1);
  EXPECT_EQ(Shown(), "x1");

  Triples(11);
  Run(3.5);
  EXPECT_EQ(Shown(), "x12");
  Run(0.2);
  EXPECT_EQ(Shown(), "x1");
}

TEST_F(ComboTest, WaitsWhileAPopupShows) {
  Triples(1);
  Run(1.1);
  const float before = Ring();
  ComboBar::PauseComboBar();
  Navigator()->LoadPopup("A");
  Run(2);
  ComboBar::ResumeComboBarWithDelay();
  Run(3.5);   // the popup still shows then
  EXPECT_EQ(Ring(), before);
  Triples(1);
  Run(1);
  EXPECT_EQ(Shown(), "x3");
  Navigator()->ExitPopUp();
  Run(1);
  const float waiting = Ring();
  ComboBar::ResumeCombo();
  Run(1);
  EXPECT_LT(Ring(), waiting);
}

TEST_F(ComboTest, TheLevelsEndCountsItBack) {
  Triples(6);
  Run(0.5);
  ComboBar::I()->OnLevelComplete();
  Run(0.45);
  // Neither the old value nor the last: it counts down in steps.
  EXPECT_NE(Shown(), "x7");
  EXPECT_NE(Shown(), "x1");
  Run(0.2);
  EXPECT_EQ(Shown(), "x1");
  EXPECT_EQ(Ring(), 0);
}

TEST_F(ComboTest, EarnsTimeWhenQuickAndMagnetsWhenLate) {
  const auto board = GameLogicController::I();
  const auto kinds = [&](int combo) {
    std::set<SSObjectType> seen;
    // The reward is drawn at random; 200 draws make it all but certain that each possible one
    // turns up.
    for (int i = 0; i < 200; i++) seen.insert(ComboBoosterGen().GetRewardByCombo(combo).ObjectType);
    return seen;
  };
  using enum SSObjectType;
  board->totalPair = 10;
  // 4 of 10 triples are left with half the time to go, so the player is ahead. With 8 of 10 left
  // he is behind.
  board->pairCount = 4;
  Clock()->Init(50, 100);
  EXPECT_EQ(kinds(5), (std::set{ExtraTime1, Freeze}));
  EXPECT_EQ(kinds(15), (std::set{ExtraTime2, Freeze}));
  EXPECT_EQ(kinds(30), (std::set{ExtraTime2, ExtraTime3, Freeze}));
  board->pairCount = 8;
  EXPECT_EQ(kinds(5), (std::set{Magnet1}));
  EXPECT_EQ(kinds(10), (std::set{Magnet1, Magnet2}));
  EXPECT_EQ(kinds(20), (std::set{Magnet1, Magnet2, Magnet3}));
  EXPECT_EQ(kinds(7), (std::set{None}));
  // No share can be reckoned from a total of 0; it counts as late.
  board->totalPair = 0;   // after a restore
  EXPECT_EQ(kinds(5), (std::set{Magnet1}));
}
