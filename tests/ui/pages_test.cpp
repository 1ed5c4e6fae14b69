/*
 * Opens whole pages and rows of effects and saves a picture of each, to be judged by eye. The one
 * thing checked in code is that a tap turns off the sound's toggle in the settings. Home stays
 * open beneath the popups, as it would in play.
 */
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "tests/ui/ui_rig.h"

// Whole pages from the kit, drawn into build/shots/ for people to look at.
using PagesTest = UiRig;

TEST_F(PagesTest, Kit) {
  OpenPage("kit");
  Shot("kit");
}

TEST_F(PagesTest, PopupsOverHome) {
  OpenPage("home");
  Shot("home");
  OpenPage("time-up");
  Shot("time-up");
  // The node is found by its own name, which differs from that of its page. It has to go before
  // the settings open, or it would show in their picture, too.
  DestroyNow(Scene::TryFind("TimeUp"));
  OpenPage("settings");
  Shot("settings");
  Tap("Settings/Panel/Switches/Sound/Toggle");
  EXPECT_FALSE(Find<Toggle>("Settings/Panel/Switches/Sound/Toggle")->IsOn());
}

TEST_F(PagesTest, BerryMoves) {
  const Ref<Node> grid =
      Open(R"(<GridLayout cellSize="210 380" spacing="4 0" constraint="Columns" count="5"><SkeletonGraphic data="skeletons/berry"/></GridLayout>)")
          ->Child(0);
  const auto berries = Assets::Load<SkeletonData>("skeletons/berry");
  // Five columns give each animation a row of its own, at 0, 1/5, 2/5, 3/5 and 4/5 of its length.
  // An animation of 2 seconds is thus seen at 0, 0.4, 0.8, 1.2 and 1.6.
  for (const SkeletonData::Animation& animation : berries->animations)
    for (int i = 0; i < 5; i++) {
      const Ref<SkeletonGraphic> berry = Clone(grid->Child(0), grid)->Get<SkeletonGraphic>();
      berry->SetAnimation(animation.name, true);
      berry->Advance(animation.length * static_cast<float>(i) / 5);
    }
  // The pattern for the clones would take the first cell and shift every row by one, so it goes
  // before the frames that lay out the grid.
  DestroyNow(grid->Child(0));
  Frames();
  Shot("berry");
}

TEST_F(PagesTest, EffectsAddUp) {
  // A prefix such as Outline. tells whose property is meant where several components sit on one
  // node. The effects are named in different orders from node to node.
  Open(R"(
    <Icon name="All" model="gift" rect="center -260 500 400 400" with="Gradient Shadow Outline" top="#FFFFFF" bottom="#FF4060" Outline.width="14" Shadow.distance="0 -24"/>
    <Image name="Turned" sprite="seal" rect="center 260 500 360 370" with="Outline Shadow Gradient" top="#FFE46B" bottom="#45C43F" Outline.colour="#43298F" Shadow.distance="0 -24" Shadow.colour="#3B204680"/>
    <Text name="Text" text="GOLD" size="220" style="yellow" rect="center 0 100 900 300" with="Shadow Gradient" top="#FFF7C0" bottom="#FF9A20" Shadow.distance="0 -16"/>
    <SkeletonGraphic name="Berry" data="skeletons/berry" rect="center 0 -440 760 760" startAnimation="hit" with="Outline Shadow" Outline.colour="#FFFFFF" Outline.width="12" Shadow.distance="0 -20"/>)");
  Shot("effects");
}
