/*
 * Tests the extra box through its static interface and through taps on the screen of a level: how
 * its condition text is parsed, what it says while locked, and what opening it costs. PlayLevel
 * brings up the level, then gives the box its parameters and a restart, after which the box can be
 * tapped. The tests read back its state, its message and the player's coins.
 */
#include "game/board/extra_box/extra_box.h"

#include "engine/device/store.h"
#include "engine/ui/graphics/text.h"
#include "game/board/extra_box/extra_box_config.h"
#include "game/player/game_data.h"
#include "tests/board/play_screen_rig.h"

// Nobody shows this control yet; here the test is its host.
class ExtraBoxTest : public PlayScreenRig {
 protected:
  void PlayLevel(int shownLevel) {
    // Levels are stored counting from zero, so shown level 8 is stored as 7.
    GameData::SetCurrentLevel(shownLevel - 1);
    Play();
    ExtraBox::UpdateParameters("3|50");
    ExtraBox::I()->OnRestartGame();
    Frames(2);
  }
  void TapBox() {
    Tap("ExtraBox/Place/Box");
    Run(0.5);
  }
  std::string Message() { return Scene::TryFind("ExtraBox/Message")->IsActive() ? Find<Text>("ExtraBox/Message/Panel/Text")->GetText() : ""; }
};

TEST_F(ExtraBoxTest, ItsConditionIsTwoNumbers) {
  const auto parts = [](const std::string& condition) {
    ExtraBoxConfig::UpdateParameters(condition);
    return std::pair<int, int>(ExtraBoxConfig::ActivePerDay, ExtraBoxConfig::CoinToUse);
  };
  EXPECT_EQ(parts("3|50"), std::pair(3, 50));
  EXPECT_EQ(parts("0|50"), std::pair(0, 50));
  EXPECT_EQ(parts(""), std::pair(-1, -1));
  // Both numbers go to -1 together, even if one of them could be read, as in "3|0" and "3|".
  for (const std::string wrong : {"3|0", "3|", "-1|50", "a|b"}) {
    EXPECT_EQ(parts(wrong), std::pair(-1, -1));
    ExpectLogged("ExtraBox - " + wrong + " is incorrect format");
  }
}

TEST_F(ExtraBoxTest, TellsWhenItUnlocks) {
  PlayLevel(2);
  EXPECT_EQ(ExtraBox::I()->State(), ExtraBoxState::Lock);
  TapBox();
  EXPECT_EQ(Message(), "Unlock at level 3");
}

TEST_F(ExtraBoxTest, CostsCoinsOrAVideo) {
  // With the free opening used up, the box asks for coins.
  ExtraBoxUtilities::SetDidUseFree();
  GameData::SetCoin(70);
  PlayLevel(8);
  EXPECT_EQ(ExtraBox::I()->State(), ExtraBoxState::UseCoin);
  int unlocked = 0;
  ExtraBox::OnUnlockBox = [&](ExtraBoxState) { unlocked++; };
  TapBox();
  EXPECT_EQ(GameData::GetCoin(), 20);
  EXPECT_TRUE(ExtraBox::I()->IsUnlocked());
  // A click on a box that is already open mustn't report another unlocking.
  ExtraBox::I()->OnClicked();
  EXPECT_EQ(unlocked, 1);

  ExtraBox::HasRewardedVideo = [] { return true; };
  ExtraBox::OnShowRewardVideo = [](Action<bool> callback, std::string) { callback(true); };
  ExtraBox::I()->OnRestartGame();
  // The 20 coins that are left don't reach the price of 50, so the video takes its place.
  EXPECT_EQ(ExtraBox::I()->State(), ExtraBoxState::WatchVideo);
  Frames(2);
  TapBox();
  EXPECT_EQ(unlocked, 2);
  // Two of the day's three are left, although the box was opened twice.
  EXPECT_EQ(ExtraBoxUtilities::GetRemainingFreeActiveExtraBox(), 2);
  EXPECT_EQ(GameData::GetCoin(), 20);
}
