/*
 * Tests small helpers for panels, waits, lists, timers, letters, colours, grids and the support
 * mail. Those that answer at once are compared with worked results, while those that take time are
 * given frames through Run or Frames. Two tests set the time scale to zero to show that panels and
 * real waits don't depend on game time.
 */
#include "engine/device/links.h"
#include "game/core/helpers/action_extension.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/helpers/qbx_utils.h"
#include "game/core/helpers/timer.h"
#include "game/core/helpers/utilities.h"
#include "game/core/helpers/wait_for_seconds_real.h"
#include "game/player/rewards/dynamic_reward.h"
#include "game/player/rewards/reward_data.h"
#include "tests/rig/rig.h"

namespace {

class HelpersTest : public Rig {};

}   // namespace

TEST_F(HelpersTest, PanelsSlideWhileTheGameStands) {
  const Ref<Node> panel = Node::Make("panel");
  panel->SetActive(false);
  int shown = 0, hidden = 0;
  Time::SetScale(0);
  // The panel starts a full width to the left, with anchors from -1 to 0 instead of 0 to 1, and
  // slides to the anchors it was given.
  ExtensionMethods::Show(panel, eDirection::Left, {0, 0}, {1, 1}, [&] { shown++; });
  EXPECT_TRUE(panel->IsActive());
  EXPECT_EQ(panel->Anchors().min, Vec2(-1, 0));
  EXPECT_EQ(panel->Anchors().max, Vec2(0, 1));
  Run(0.45);
  EXPECT_EQ(panel->Anchors().min, Vec2(0, 0));
  EXPECT_EQ(panel->Anchors().max, Vec2(1, 1));

  // Sliding out moves the panel one full height down but leaves it active, unlike HideByScale
  // below, which switches it off.
  ExtensionMethods::Hide(panel, eDirection::Bottom, {0, 0}, {1, 1}, [&] { hidden++; });
  Run(0.45);
  EXPECT_EQ(panel->Anchors().min, Vec2(0, -1));
  EXPECT_TRUE(panel->IsActive());
  EXPECT_EQ(shown, 1);
  EXPECT_EQ(hidden, 1);

  ExtensionMethods::HideByScale(panel);
  Run(0.2);
  EXPECT_FALSE(panel->IsActive());
}

TEST_F(HelpersTest, EdgesAreSetOneByOne) {
  const Ref<Node> root = Node::Make("root"), child = Node::Make("child", root);
  root->SetAnchoring({.sizeDelta = {100, 200}});
  child->SetAnchoring({.min = {0, 0}, .max = {1, 1}});
  ExtensionMethods::SetLeft(child, 10);
  ExtensionMethods::SetRight(child, 20);
  ExtensionMethods::SetTop(child, 30);
  ExtensionMethods::SetBottom(child, 40);
  // The width is 100 - 10 - 20 = 70 and the height 200 - 30 - 40 = 130. The centre moves by half
  // the difference of opposite edges: (10 - 20) / 2 = -5 and (40 - 30) / 2 = 5.
  EXPECT_EQ(child->Size(), Vec2(70, 130));
  EXPECT_EQ(child->Anchors().position, Vec2(-5, 5));
}

TEST_F(HelpersTest, WaitsCallBack) {
  const Ref<Component> owner = Node::Make("owner")->Add<Component>();
  std::string order;
  bool ready = false;
  // Even a wait of no frames calls back in the next frame and not within this call.
  ExtensionMethods::WaitForFrame(owner, 0, [&] { order += "a"; });
  ExtensionMethods::WaitUntil(
      owner, [&] { return ready; }, [&] { order += "b"; });
  RoutineHandle stopped = ExtensionMethods::WaitForFrame(owner, 3, [&] { order += "c"; });
  EXPECT_EQ(order, "");
  Frames();
  EXPECT_EQ(order, "a");
  // One of its three frames has passed. Without the stop, the four frames below would add a "c".
  ExtensionMethods::StopRunningRoutine(owner, stopped);
  ready = true;
  Frames(4);
  EXPECT_EQ(order, "ab");
}

TEST_F(HelpersTest, ARealWaitGoesOnWhileTheGameStands) {
  const Ref<Component> owner = Node::Make("owner")->Add<Component>();
  int waits = 0;
  Time::SetScale(0);
  owner->StartRoutine([&]() -> Routine {
    const WaitForSecondsReal second(1);
    // The same object is awaited twice, so it has to measure a new second each time.
    for (; waits < 2; waits++) co_await second;
  });
  Run(0.9);
  EXPECT_EQ(waits, 0);
  Run(0.2);
  EXPECT_EQ(waits, 1);
  Run(1);
  EXPECT_EQ(waits, 2);
}

TEST_F(HelpersTest, ListsAreLoggedAndRingsFilled) {
  EXPECT_EQ(ExtensionMethods::Print(List<int>{3, 4}), "List count: 2 | 3,4");
  // A null list gives an empty text, where an empty prefix or a count might be expected.
  EXPECT_EQ(ExtensionMethods::Print(List<int>(nullptr)), "");
  EXPECT_FALSE(ExtensionMethods::ConvertGESToQbReward({}));
  EXPECT_EQ(ExtensionMethods::V2ToPieceData(3, 4), (std::vector{1, 0, 0, 0, 1, 1}));
  EXPECT_EQ(ExtensionMethods::Add({1, 0, 0}, {0, 1, 0}), (std::vector{1, 1, 0}));
  // A slot that is set in both stays 1 and doesn't become 2.
  EXPECT_EQ(ExtensionMethods::Add({1, 0, 0}, {1, 1, 0}), (std::vector{1, 0, 0}));
}

TEST_F(HelpersTest, ATimersFirstPeriodIsShort) {
  // The limit is 10 seconds, yet the first period ends between 0.9 and 1.1. After Reset the full
  // time counts: not reached at 9.8, reached by 10.1.
  VormelLibs::Timer timer(10);
  const auto reachedAfter = [&](double seconds) {
    // Update has to run in each frame, because the timer advances through it.
    for (double t = 0; t < seconds; t += kFrame) {
      Frames();
      timer.Update();
    }
    return timer.IsReachLimitTime();
  };
  EXPECT_FALSE(reachedAfter(0.9));
  EXPECT_TRUE(reachedAfter(0.2));
  timer.Reset();
  EXPECT_FALSE(reachedAfter(9.8));
  EXPECT_TRUE(reachedAfter(0.3));
}

TEST_F(HelpersTest, LettersColoursGridsAndCircles) {
  using VormelLibs::Utilities;
  // There is no digit for zero: 26 is Z, 27 starts again with AA, and 53 = 2 * 26 + 1 gives BA.
  for (const auto& [value, letters] : std::map<int, std::string>{{0, ""}, {1, "A"}, {26, "Z"}, {27, "AA"}, {52, "AZ"}, {53, "BA"}})
    EXPECT_EQ(Utilities::IntToLetters(value), letters);
  for (const char* hex : {"#FF8000", "FF8000"}) EXPECT_EQ(QBX_Utils::HexToColor(hex), Colour::Hex(0xFF8000));
  EXPECT_THROW(QBX_Utils::HexToColor("apple"), std::invalid_argument);

  const Utilities::Matrix grid = {{1, 2, 3}, {4, 5, 6}};
  // The first argument isn't a number of quarter turns: 1 is a half turn, 2 a quarter turn to the
  // left and 3 a quarter turn to the right.
  EXPECT_EQ(Utilities::GetRotatedMatrix(1, grid), (Utilities::Matrix{{6, 5, 4}, {3, 2, 1}}));
  EXPECT_EQ(Utilities::GetRotatedMatrix(2, grid), (Utilities::Matrix{{3, 6}, {2, 5}, {1, 4}}));
  EXPECT_EQ(Utilities::GetRotatedMatrix(3, grid), (Utilities::Matrix{{4, 1}, {5, 2}, {6, 3}}));

  const auto points = QBX_Utils::GetPositionsInsideCircle(50, {3, 4}, 2);
  EXPECT_EQ(points.Count(), 50);
  // The radius is slightly above 2, so that rounding can't put a point on the edge outside.
  for (const Vec2& p : points) EXPECT_TRUE(QBX_Utils::IsInsideCircle(p.x, p.y, 3, 4, 2.0001f));
}

TEST_F(HelpersTest, AMailToSupportTellsAboutTheDevice) {
  // Both texts contain an ampersand. Unless it is escaped as %26, a mail program would take what
  // follows for another field, such as cc.
  VormelLibs::Utilities::SendEmail("Lost & found", "me&cc=you", true);
  const auto opened = Links::TakeOpened();
  ASSERT_EQ(opened.size(), 1u);
  EXPECT_TRUE(opened[0].starts_with("mailto:support@")) << opened[0];
  EXPECT_TRUE(Contains(opened[0], "?subject=Lost%20%26%20found&body=%0A%0A%0A%0A%0A%0AApp%20name%3A%20Quinberry%0AVersion")) << opened[0];
  EXPECT_TRUE(opened[0].ends_with("User%20ID%3A%20me%26cc%3Dyou%0AAds%20Status%3A%20Disable")) << opened[0];
}
