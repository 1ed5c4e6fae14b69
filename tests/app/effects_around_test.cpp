/*
 * Checks small effects by the time they take: a queue of animations, things that fly to their
 * counters, a toast and a gain that floats up. Each test starts an effect, runs the clock to a
 * moment before and after a change, and compares what is visible or which callbacks have come.
 */
#include "engine/scene/assets.h"
#include "engine/ui/graphics/text.h"
#include "game/app/effects/animation_queue_controller.h"
#include "game/app/effects/text_effects.h"
#include "game/app/toast.h"
#include "game/board/counters/collect_thing_ui.h"
#include "tests/board/board_rig.h"

class SmallEffectsTest : public BoardRig {};

TEST_F(SmallEffectsTest, AnimationsWaitForEachOther) {
  const auto queue = Node::Make("Queue")->Add<AnimationQueueController>();
  std::string played;
  bool firstRuns = true;
  // The first function tells whether the animation still runs, the second starts it, and the
  // number is a pause before the next one.
  EXPECT_TRUE(queue->AddAnimation([&] { return firstRuns; }, [&] { played += "a"; }, 0));
  EXPECT_TRUE(queue->AddAnimation([] { return false; }, [&] { played += "b"; }, 0.5f));
  EXPECT_TRUE(queue->AddAnimation([] { return false; }, [&] { played += "c"; }, 0));
  EXPECT_TRUE(queue->StartAnimation());
  // While the queue runs it refuses a second start as well as new entries.
  EXPECT_FALSE(queue->StartAnimation() || queue->AddAnimation([] { return false; }, [] {}, 0));
  Run(1);
  EXPECT_EQ(played, "a");
  firstRuns = false;
  Run(0.1);
  // The second animation ends at once, but its pause of 0.5 seconds holds the third one back.
  EXPECT_EQ(played, "ab");
  Run(0.6);
  EXPECT_EQ(played, "abc");
  // A queue that has run out can be started again.
  EXPECT_TRUE(queue->StartAnimation());
}

TEST_F(SmallEffectsTest, WhatIsCollectedArrivesAtItsCounter) {
  StartLevel(4);
  int arrived = 0;
  CollectThingUI::I()->PlayAnimCollectBooster({0, 1, 0}, nullptr, [&] { arrived++; });
  CollectThingUI::I()->PlayAnimCollectRemainBooster({1, 1, 2}, [&] { arrived++; });
  Run(0.2);
  // The callbacks belong to the arrival, not to the start of the flight.
  EXPECT_EQ(arrived, 0);
  Run(2);
  EXPECT_EQ(arrived, 2);
}

TEST_F(SmallEffectsTest, AToastRisesAndFades) {
  Toast::Instance()->ShowToast("Hello");
  Run(0.3);
  const Ref<Text> shown = Toast::Instance()->GetNode()->TryGetBelow<Text>();
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->GetText(), "Hello");
  Run(5);
  EXPECT_FALSE(Toast::Instance()->GetNode()->TryGetBelow<Text>());
}

TEST_F(SmallEffectsTest, AGainFliesUpAndCanChangeOnItsWay) {
  WriteAsset("test/Gain.xml",
             R"(<Canvas><TextFadeInThenFlyUp text="TextFadeInThenFlyUp/Gain"><Text name="Gain" active="no"/></TextFadeInThenFlyUp></Canvas>)");
  const auto gain = Clone(Assets::Load<Node>("test/Gain"))->TryGetBelow<TextFadeInThenFlyUp>();
  Frames();
  const Ref<Text> text = gain->GetNode()->Child(0)->Get<Text>();
  gain->SetTextValue(3);
  // The text starts as +3 and turns into +6 between 0.5 and 0.8 seconds, while it is still moving.
  gain->SetSuddenChangeTextMidway(6);
  gain->StartAnimation();
  Run(0.5);
  EXPECT_EQ(text->GetText(), "+3");
  Run(0.3);
  EXPECT_EQ(text->GetText(), "+6");
  EXPECT_TRUE(gain->IsAnimating());
  Run(1.6);
  // The label ends as it began, inactive.
  EXPECT_FALSE(gain->IsAnimating() || text->IsActive());
}
