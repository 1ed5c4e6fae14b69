/*
 * Drives the buttons of the home screen through fake ones that write down what they are asked.
 * Tests put buttons into a bare panel and register them by id with the manager. They then read
 * back either the order of the panel's children or the log of calls, which all buttons share.
 * Between them the tests cover looking up ids, ordering and hiding locked buttons, limits on
 * opening by itself, and the hand-over of earned items to their animation.
 */
#include "engine/ui/canvas_group.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_button.h"
#include "game/app/home_buttons/home_button_extensions.h"
#include "game/app/home_buttons/home_button_hierarchy_organizer.h"
#include "game/app/home_buttons/home_open_location.h"
#include "game/app/home_buttons/item_animation.h"
#include "game/home/auto_show_popup_handler.h"
#include "game/player/game_data.h"
#include "tests/app/app_rig.h"

namespace {

Static<std::string> asked;   // who was asked to open by itself, in order

class TestButton : public HomeButton {
  COMPONENT(TestButton, HomeButton)

 public:
  int GetLevelRequired() override { return level; }
  // Writes the name followed by a space, or by a dash and a space when hasAnim is false, so one
  // string shows both the order of the questions and their argument. The answer is whatever the
  // test put into opens; true means that this button took the chance to open.
  bool CheckAutoShow(bool hasAnim) override {
    *asked += Name() + (hasAnim ? " " : "- ");
    return opens;
  }
  void OnOpenDeepLink() override { *asked += Name() + ":link "; }
  void SetActiveButton(bool isActive) override { *asked += Name() + (isActive ? ":on " : ":off "); }
  bool IsSeen() { return GetNode()->Ensure<CanvasGroup>()->Alpha() == 1; }

  int level = 1;
  bool opens = false;
};
DESCRIBE(TestButton)

}   // namespace

class HomeButtonsTest : public AppRig {
 protected:
  void SetUp() override {
    AppRig::SetUp();
    panel = Node::Make("Buttons");
  }
  Ref<TestButton> Add(const std::string& id, int level = 1) {
    const Ref<TestButton> button = Node::Make(id, panel)->Add<TestButton>();
    button->level = level;
    DelegateButtonManager::SetDelegate(id, button);
    return button;
  }
  // Takes the log and leaves it empty, so an expectation covers just the calls since the one
  // before it.
  static std::string Asked() { return std::exchange(*asked, ""); }
  std::string Order() {
    std::string names;
    for (const auto& child : panel->Children()) names += child->Name() + " ";
    return names;
  }
  Ref<Node> panel;
};

TEST_F(HomeButtonsTest, TheFirstButtonOfAnIdAnswersAndMissingOnesAreNoError) {
  const auto first = Add("event_offer");
  Add("event_offer");
  EXPECT_EQ(DelegateButtonManager::GetDelegate("event_offer"), first);
  DelegateButtonManager::SetActiveButton(false, "event_offer", "nobody");
  EXPECT_EQ(Asked(), "event_offer:off ");
  EXPECT_EQ(DelegateButtonManager::GetLevelRequired("nobody"), -1);
  EXPECT_FALSE(DelegateButtonManager::GetText("nobody"));
  EXPECT_EQ(DelegateButtonManager::GetText("event_offer"), "");

  // The second button of the same id doesn't step in for the destroyed one: the id stays without a
  // button until one is registered anew.
  DestroyNow(first->GetNode());
  EXPECT_FALSE(DelegateButtonManager::HasButton("event_offer"));
  Add("event_offer");
  EXPECT_TRUE(DelegateButtonManager::HasButton("event_offer")) << "a new scene brings new buttons";
}

TEST_F(HomeButtonsTest, LockedButtonsComeLastAndOnlyTheNextTwoAreSeen) {
  GameData::SetCurrentLevel(4);
  std::map<std::string, Ref<TestButton>> all;
  // With 4 stored, levels 10, 20 and 30 are still locked. They are added out of order, so the
  // sorted result can't come from the order of adding. Level -1 sorts among the open ones but
  // isn't shown.
  for (const auto& [id, level] :
       {std::pair("twenty", 20), std::pair("thirty", 30), std::pair("ten", 10), std::pair("open", 1), std::pair("never", -1)}) {
    all[id] = Add(id, level);
    HomeButtonHierarchyOrganizer::Instance().RegisterRightSideButton(id, all[id]);
  }
  EXPECT_EQ(Order(), "open never ten twenty thirty ");
  EXPECT_TRUE(all["open"]->IsSeen() && all["ten"]->IsSeen() && all["twenty"]->IsSeen());
  EXPECT_FALSE(all["thirty"]->IsSeen() || all["never"]->IsSeen());
  // Being invisible isn't enough: a hidden button that still blocked touches would swallow taps
  // meant for something else.
  EXPECT_FALSE(all["thirty"]->Get<CanvasGroup>()->BlocksTouches());
}

TEST_F(HomeButtonsTest, ChecksAreFreeThreeTimesThenOncePerVisit) {
  const auto button = Add("offer");
  // Counts how many checks are granted in a row, recording each. The bound of 10 turns a missing
  // limit into a wrong number instead of an endless loop.
  const auto passes = [&] {
    int count = 0;
    for (; count < 10 && HomeButtonExtensions::CanCheckAutoShow(button); count++) HomeButtonExtensions::UpdateCheckAutoShowCount(button);
    return count;
  };
  EXPECT_EQ(passes(), 3);
  AutoShowPopupHandler::IncreaseShowHomeCount();
  EXPECT_EQ(passes(), 1);
}

TEST_F(HomeButtonsTest, OneFeatureAtMostOpensByItself) {
  Start();
  for (const char* id : {"daily_reward", "event_offer", "magic_cauldron", "mission_pass", "team_offer", "vip_subscription", "special_offer",
                         "piggy_bank", "daily_offer", "mini_game", "new_feature"})
    Add(id);
  // Drops what was logged while starting and adding, so that only the answers to the check below
  // are compared.
  Asked();
  AutoShowPopupHandler::CheckToShowPopup(true);
  EXPECT_EQ(Asked(), "daily_reward event_offer magic_cauldron mission_pass ") << "the first visit is short";

  AutoShowPopupHandler::IncreaseShowHomeCount();
  // The false isn't handed on to all: daily_reward is asked with it, while team_offer,
  // magic_cauldron, mission_pass and vip_subscription still get true.
  AutoShowPopupHandler::CheckToShowPopup(false);
  EXPECT_EQ(Asked(),
            "daily_reward- team_offer magic_cauldron mission_pass event_offer- vip_subscription special_offer- piggy_bank- daily_offer- mini_game- "
            "new_feature- ")
      << "whom home doesn't know by name comes last";

  // Once the cauldron answers true the round ends, so mission_pass, next in line before, is no
  // longer asked.
  DelegateButtonManager::GetDelegate("magic_cauldron").As<TestButton>()->opens = true;
  AutoShowPopupHandler::CheckToShowPopup(true);
  EXPECT_EQ(Asked(), "daily_reward team_offer magic_cauldron ");

  HomeOpenLocationHelper::HomeOpenLocation = HomeOpenLocation::Pause;
  AutoShowPopupHandler::CheckToShowPopup(true);
  EXPECT_EQ(Asked(), "") << "who left a level wants peace";

  AutoShowPopupHandler::CheckPopupAvailable(false);
  EXPECT_TRUE(Contains(Asked(), "new_feature:on "));
}

TEST_F(HomeButtonsTest, WhatWasEarnedIsTakenOverByTheFlight) {
  const Ref<CoreLogic::ItemAnimation> items = Node::Make("Items")->Add<CoreLogic::ItemAnimation>();
  items->IncreaseValue(1);
  items->IncreaseValue(1);
  items->PlayItemAnimation();
  EXPECT_EQ(items->TempItemToAdd(), 2);
  // The first flight took both earned items, 1 + 1 = 2. Nothing was earned since, so the second
  // must carry 0 and not repeat the 2.
  items->PlayItemAnimation();
  EXPECT_EQ(items->TempItemToAdd(), 0);
}
