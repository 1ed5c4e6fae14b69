/*
 * Checks that an Animator plays clips, calls operations on its object and changes state by
 * triggers and flags. SetUp writes two clips, a controller and a chest as assets, then clones the
 * chest, whose log shows which calls arrived.
 */
#include "engine/time/animator.h"

#include "engine/scene/assets.h"
#include "tests/rig/rig.h"

namespace {

class Chest : public Component {
  COMPONENT(Chest, Component)
 public:
  std::string heard;
  void OnOpened(int value) { heard += std::to_string(value) + " "; }
};
// Clips name their operation as text, so OnOpened must be listed here to be found.
DESCRIBE(Chest, OPERATIONS(OnOpened))

class AnimatorTest : public Rig {
 protected:
  void SetUp() override {
    Rig::SetUp();
    WriteAsset(
        "idle.xml",
        R"(<AnimationClip loop="yes"><tracks node="Lid" change="position" keys="0 0 0 0; 1 10 0 0" ease="Linear"/><calls at="0.5" operation="OnOpened" value="1"/></AnimationClip>)");
    // The call sits on the clip's last instant and must still come. Without a node name, the track
    // scales the chest itself.
    WriteAsset(
        "open.xml",
        R"(<AnimationClip length="0.5"><tracks change="scale" keys="0 1; 0.5 2"/><calls at="0.5" operation="OnOpened" value="7"/></AnimationClip>)");
    WriteAsset("chest-states.xml", R"(<AnimatorController start="Idle"><states name="Idle" clip="idle"/><states name="Open" clip="open"/>
      <transitions from="Idle" to="Open" trigger="open"/><transitions from="Open" to="Idle" atEnd="yes" flag="closes"/></AnimatorController>)");
    WriteAsset("chest.xml", R"(<Chest with="Animator" controller="chest-states"><Node name="Lid"/></Chest>)");
    chest = Clone(Assets::Load<Node>("chest"))->Get<Chest>();
    animator = chest->Get<Animator>();
  }
  Ref<Chest> chest;
  Ref<Animator> animator;
};

}   // namespace

TEST_F(AnimatorTest, ClipsLoopAndCallTheirObject) {
  // Two full loops and a quarter: x is 2.5, and the calls came at 0.5 and 1.5 seconds.
  Run(2.25);
  EXPECT_NEAR(chest->Find("Lid")->LocalPosition().x, 2.5, 0.2);
  EXPECT_EQ(chest->heard, "1 1 ");
  Time::SetScale(0);
  Run(5);
  EXPECT_EQ(chest->heard, "1 1 ");
}

TEST_F(AnimatorTest, TriggersAndFlagsLeadFromStateToState) {
  animator->SetTrigger("open");
  Run(0.6);
  EXPECT_EQ(animator->State(), "Open");
  EXPECT_TRUE(animator->AtEnd());
  EXPECT_EQ(chest->heard, "7 ");
  EXPECT_EQ(chest->GetNode()->LocalScale().y, 2);
  animator->SetFlag("closes", true);
  Frames(2);
  EXPECT_EQ(animator->State(), "Idle");
  EXPECT_THROW(animator->Play("Opne"), MissingObject);
  animator->SetTrigger("open");
  // Rebind drops the waiting trigger and clears the flags.
  animator->Rebind();
  Frames(2);
  EXPECT_EQ(animator->State(), "Idle");
  EXPECT_FALSE(animator->GetFlag("closes"));
}
