/*
 * Sets stock, level and tutorials, then reads back what the booster buttons display and what a tap
 * on them does. Play stores that state before the screen starts, Refresh has the buttons updated,
 * and Shown turns a button into a short text such as "Quantity 5". Stock, tutorials and level live
 * in static player data, while the tray belongs to the running board, so FillTray can only follow
 * Play.
 */
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/board/dragable_object.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"
#include "tests/board/play_screen_rig.h"

// The buttons of all boosters, over a board that the test lays out by hand.
class BoosterButtonsTest : public PlayScreenRig {
 protected:
  void SetUp() override {
    PlayScreenRig::SetUp();
    WritePopup("ShopBooster");
    // Refresh leaves the magnet out, because its button exists only within this popup; the test
    // updates it after loading the popup.
    WriteAsset("States/StateBoosterSelect.xml", R"(
      <TellingState moveablePanel="Panel"><Image name="Panel" rect="center 0 0 900 600">
        <Use template="pre-booster-button" name="Magnet" kind="Magnet" rect="center 0 0 244 262"/>
      </Image></TellingState>)");
  }
  void Play(int shownLevel, std::initializer_list<TutorialItem> alreadyTaught) {
    GameData::SetCurrentLevel(shownLevel - 1);
    for (const TutorialItem item : alreadyTaught) TutorialData::SetDidShow(item);
    PlayScreenRig::Play();
    Refresh();
  }
  void Refresh() {
    for (const BoosterType type : {BoosterType::Hint, BoosterType::Undo, BoosterType::Shuffle, BoosterType::Freeze})
      BoosterButtonManager::UpdateUI(type);
    Frames(2);
  }
  // Writes straight into the tray's list, past the normal way of adding toys, so nothing flies or
  // merges. A toy's kind is its index, the one thing set here.
  void FillTray(std::initializer_list<int> kinds) {
    auto& tray = GameLogicController::I()->holdObjects;
    tray.clear();
    for (const int kind : kinds) {
      tray.push_back(Node::Make("Toy")->Add<DragableObject>());
      tray.back()->index = kind;
    }
  }
  // What a button shows: its visible badge or lock, with its text.
  std::string Shown(const std::string& button) {
    // The first visible part in the list decides. Its text is added only if there is one, hence
    // "Locked LV 10" but plain "OutOfStock".
    const Ref<Node> node = Scene::TryFind(button);
    for (const char* part : {"Locked", "Free", "OutOfStock", "Quantity", "Unlimited", "Active"}) {
      const Ref<Node> found = node->TryFind(part);
      if (!found || !found->ActiveSelf()) continue;
      const Ref<Text> text = found->TryGetBelow<Text>();
      return part + (text ? " " + text->GetText() : std::string());
    }
    return "";
  }
  bool IsUsable(const std::string& button) { return Find<Button>("Game/Boosters/" + button)->IsUsable(); }
};

TEST_F(BoosterButtonsTest, ShowsWhetherABoosterIsLockedTaughtOwnedOrSoldOut) {
  BoosterTypeExtensions::SetTotal(BoosterType::Shuffle, 0);
  // Undo is the booster being taught at level 9, so it shows as free although its tutorial hasn't
  // been seen.
  TutorialData::SetCurrentTutorialBooster({TutorialItem::Undo, 9});
  Play(9, {TutorialItem::Hint, TutorialItem::Shuffle});
  EXPECT_EQ(Shown("Game/Boosters/Hint"), "Quantity 5");
  EXPECT_EQ(Shown("Game/Boosters/Undo"), "Free FREE");
  EXPECT_EQ(Shown("Game/Boosters/Shuffle"), "OutOfStock");
  EXPECT_EQ(Shown("Game/Boosters/Freeze"), "Locked LV 10");
  EXPECT_FALSE(IsUsable("Freeze"));

  // Stored 9 is shown level 10, the one that the lock named. Freeze's tutorial is still unseen and
  // the current one is Undo's, so the lock stays, now without a level.
  GameData::SetCurrentLevel(9);   // now it could be used, but another level teaches it
  Refresh();
  EXPECT_EQ(Shown("Game/Boosters/Freeze"), "Locked");
}

TEST_F(BoosterButtonsTest, HintsAreOfferedWhileTheyFitIntoTheTray) {
  Play(20, {TutorialItem::Hint, TutorialItem::Undo, TutorialItem::Shuffle, TutorialItem::Freeze});
  const auto canHint = [&](std::initializer_list<int> kinds) {
    FillTray(kinds);
    return BoosterManager::I()->CanHint();
  };
  // The expected values fit a tray of seven cells in which a hint completes a triple. Five single
  // toys need two more, 5 + 2 = 7, which fits; with a pair among six toys one more is enough, 6 +
  // 1 = 7. Six single toys would need 6 + 2 = 8.
  EXPECT_TRUE(canHint({}));
  EXPECT_TRUE(canHint({1, 2, 3, 4, 5}));
  EXPECT_TRUE(canHint({1, 2, 3, 4, 5, 5}));
  EXPECT_FALSE(canHint({1, 2, 3, 4, 5, 6}));
  // Seven toys are held, but the three 5s count as leaving, so there is room. In the next case the
  // pair needs an eighth cell.
  EXPECT_TRUE(canHint({1, 2, 3, 4, 5, 5, 5}));
  EXPECT_FALSE(canHint({1, 2, 3, 4, 5, 5, 6}));
  // The extra box makes it eight cells: 6 + 2 = 8 fits now, 7 + 2 = 9 doesn't.
  GameLogicController::I()->ExtraBoxActivated = true;
  EXPECT_TRUE(canHint({1, 2, 3, 4, 5, 6}));
  EXPECT_FALSE(canHint({1, 2, 3, 4, 5, 6, 7}));
}

TEST_F(BoosterButtonsTest, FreezeIsSpentOnceAndNotWhileItLasts) {
  Play(20, {TutorialItem::Hint, TutorialItem::Undo, TutorialItem::Shuffle, TutorialItem::Freeze});
  Tap("Game/Boosters/Freeze");
  EXPECT_TRUE(Clock()->IsFreeze());
  EXPECT_EQ(Shown("Game/Boosters/Freeze"), "Quantity 4");
  EXPECT_FALSE(IsUsable("Freeze"));
  // A second tap during the freeze must change nothing, so the stock stays at 4.
  Tap("Game/Boosters/Freeze");
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Freeze), 4);
}

TEST_F(BoosterButtonsTest, TheFirstUseIsFree) {
  TutorialData::SetCurrentTutorialBooster({TutorialItem::Freeze, 10});
  Play(10, {TutorialItem::Hint, TutorialItem::Undo, TutorialItem::Shuffle});
  Tap("Game/Boosters/Freeze");
  EXPECT_TRUE(Clock()->IsFreeze());
  EXPECT_TRUE(TutorialData::DidShow(TutorialItem::Freeze));
  // Still the full 5: the use was paid for by the tutorial, which is marked as shown by the same
  // tap.
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Freeze), 5);
}

TEST_F(BoosterButtonsTest, WithoutAnyLeftItLeadsToTheShopWhenTheBoardIsCalm) {
  BoosterTypeExtensions::SetTotal(BoosterType::Hint, 0);
  Play(20, {TutorialItem::Hint, TutorialItem::Undo, TutorialItem::Shuffle, TutorialItem::Freeze});
  GameLogicController::I()->dragableObjects.push_back(Node::Make("Toy")->Add<DragableObject>());
  GameManager::disablePause = true;   // three of a kind merge
  Tap("Game/Boosters/Hint");
  Run(0.5);
  EXPECT_FALSE(Navigator()->AnyShowingPopup());
  // Only this flag differs between the two taps, so it alone held the shop back.
  GameManager::disablePause = false;
  Tap("Game/Boosters/Hint");
  Run(0.5);
  EXPECT_TRUE(Navigator()->IsPopupShowing("ShopBooster"));
  EXPECT_EQ(*BoosterTypeExtensions::InShop, BoosterType::Hint);
  EXPECT_TRUE(GameManager::I()->disableTouch);
}

TEST_F(BoosterButtonsTest, WhatIsTakenAlongIsChosenBeforeTheLevel) {
  Play(20, {TutorialItem::Magnet});
  Navigator()->LoadPopup("StateBoosterSelect");
  Run(1);
  const std::string magnet = "StateBoosterSelect/Panel/Magnet";
  BoosterButtonManager::UpdateUI(BoosterType::Magnet);
  EXPECT_EQ(Shown(magnet), "Quantity 3");
  Tap(magnet);
  EXPECT_EQ(Shown(magnet), "Active");
  EXPECT_TRUE(BoosterTypeExtensions::IsActive(BoosterType::Magnet));
  Tap(magnet);
  EXPECT_FALSE(BoosterTypeExtensions::IsActive(BoosterType::Magnet));

  BoosterTypeExtensions::IncreaseUnlimitedTime(BoosterType::Magnet, TimeSpan::FromMinutes(5));
  BoosterButtonManager::UpdateUI(BoosterType::Magnet);
  EXPECT_EQ(Shown(magnet), "Unlimited 04:59");
  // 301 seconds outlast the five minutes (300). No UpdateUI is called here: the button has to
  // return to its count by itself.
  Run(301);
  EXPECT_EQ(Shown(magnet), "Quantity 3");

  // With none left, the tap closes the selection and opens the shop in its place.
  BoosterTypeExtensions::SetTotal(BoosterType::Magnet, 0);
  BoosterButtonManager::UpdateUI(BoosterType::Magnet);
  Tap(magnet);
  Run(1);
  EXPECT_FALSE(Navigator()->IsPopupShowing("StateBoosterSelect"));
  EXPECT_TRUE(Navigator()->IsPopupShowing("ShopBooster"));
}
