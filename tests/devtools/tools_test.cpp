/*
 * Opens the developer tools inside a running game and checks that they act on its real managers
 * and stored entries. A tool is cloned from its asset or added as a component, then driven by its
 * button methods, by clicks or by keys. One test goes through the whole asset folder, so a new
 * tool with an .xml file is covered without being named here.
 */
#include "engine/device/input.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/devtools/mission_pass_demo.h"
#include "game/devtools/test_behaviours.h"
#include "game/devtools/weekly_demo.h"
#include "game/events/magic_cauldron/puzzle/popup_event_magic_cauldron.h"
#include "game/meta/daily_reward/daily_reward_utilities.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "tests/board/board_rig.h"

class ToolsTest : public BoardRig {};

TEST_F(ToolsTest, EachOpensInTheRunningGame) {
  StartGame(30);
  for (const std::string& path : Assets::List("DevTools")) {
    if (!Assets::FindFile(path, {".xml"})) continue;
    SCOPED_TRACE(path);
    const Ref<Node> tool = Clone(Assets::Load<Node>(path));
    Run(2);
    Destroy(tool);
    Run(0.1);
  }
}

TEST_F(ToolsTest, AMiniatureLevelFillsTheWeeklyChallenge) {
  StartGame(30);
  const auto demo = Clone(Assets::Load<Node>("DevTools/WeeklyDemo"))->Get<DemoManager>();
  Run(3);
  const auto level = demo->GetNode()->Find("Level")->Get<FakeGamePlay>();
  demo->OnClickBtnPlay();
  const auto objects = demo->GetNode()->Find("Level/Objects")->Children();
  ASSERT_FALSE(objects.empty());
  // Called before a single object was clicked: the level must refuse to complete and stay active.
  level->OnCompleteLevel();
  EXPECT_TRUE(level->IsActive()) << "not before all are collected";
  for (const Ref<Node>& object : objects) object->Get<Button>()->OnPointerClick({});
  level->OnCompleteLevel();
  Run(0.5);
  EXPECT_FALSE(level->IsActive());
  // The collected objects reach the weekly challenge's manager, which now has progress waiting to
  // be shown.
  EXPECT_TRUE(WeeklyChallengeManager::I()->CheckIfAnimationPending());

  demo->OnClickBtnPlay();
  // Leaving a second round halfway must clear its objects, or they would still lie there in the
  // next one.
  level->OnConfirmExit();
  Run(0.1);
  EXPECT_TRUE(demo->GetNode()->Find("Level/Objects")->Children().empty());
}

TEST_F(ToolsTest, TheMissionPassRunsOnALevelOfItsOwn) {
  StartGame(30);
  Store::SetInt("level", 4);
  const auto demo = Clone(Assets::Load<Node>("DevTools/MissionPassDemo"));
  Run(1);
  const auto shown = [&] { return demo->Find("Panel/Level")->Get<Text>()->GetText(); };
  // The stored level counts from 0 and the shown one from 1: 4 is shown as 5, and after the step 5
  // as 6.
  EXPECT_EQ(shown(), "Current level: 5");
  demo->Get<MissionPassTester>()->IncreaseLevel();
  EXPECT_EQ(Store::GetInt("level"), 5);
  EXPECT_EQ(shown(), "Current level: 6");
  EXPECT_EQ(TestCase::Cases().size(), 47u);
}

TEST_F(ToolsTest, AThousandDaysAreClaimed) {
  StartGame(30);
  Node::Make("Claims")->Add<DailyReward::TestClass>();
  // No time runs in between, so all 1000 claims happen while the component is being added.
  EXPECT_EQ(DailyReward::DailyRewardUtilities::GetDailyRewardCount(), 1000);
  EXPECT_EQ(DateTime::FromBinaryText(Store::GetText("DailyRewardFirstDayClaim"))->Date(), Time::Now().Date());
}

TEST_F(ToolsTest, TwoKeysBringTheCauldron) {
  StartGame(30);
  Node::Make("Keys")->Add<TestFunction>();
  for (const char* key : {"1", "2"}) {
    Input::ReportKey(key);
    // Each key gets time of its own, so the second arrives after the first has been handled.
    Run(2);
  }
  EXPECT_TRUE(Scene::FindFirst<KVTGameEvent::MagicCauldron::PopupEventMagicCauldron>());
}
