/*
 * Works each control as a player would, with taps, drags, typed text, the wheel and the back key,
 * and checks its value, what its callbacks are told and what it shows. Input is reported first and
 * takes effect in the frames that follow, so tests run frames before they look. Callbacks write
 * into local variables, which shows whether they ran and in which order.
 */
#include "engine/device/input.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/carousel.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/scroll_rect.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "engine/ui/tweens.h"
#include "tests/ui/ui_rig.h"

using WidgetsTest = UiRig;

TEST_F(WidgetsTest, ListsFollowTheFingerAndSpringBack) {
  // The rows are twice as tall as the list, so 1000 units are hidden. Their middle lies 1000 below
  // the upper edge, so they start at the top, which is position 1; the bottom is 0.
  Open(R"(<Image name="List" with="ScrollRect Mask" ScrollRect.content="List/Rows" rect="center 0 0 800 1000">
    <Image name="Rows" rect="top 0 -1000 800 2000"/></Image>)");
  const Ref<ScrollRect> list = Find<ScrollRect>("Page/List");
  Vec2 told;
  list->onValueChanged.Add([&](Vec2 at) { told = at; });
  EXPECT_FLOAT_EQ(list->NormalisedPosition().y, 1);
  Drag({540, 700}, {540, 1200}, 0.5);
  // 500 of the 1000 hidden units make about half; the rest up to 0.6 leaves room for what a drag
  // loses before it begins.
  EXPECT_LT(list->NormalisedPosition().y, 0.6f);
  EXPECT_EQ(told.y, list->NormalisedPosition().y);
  list->SetNormalisedPosition({0, 0});
  Input::ReportPointer({540, 700}, true);
  Frames();
  // The finger stays down, as the list springs back once it is let go. Pulling up from the bottom
  // makes the position negative, and -0.05 stands for 50 units.
  for (int y = 700; y <= 1100; y += 50) {
    Input::ReportPointer({540, static_cast<float>(y)}, true);
    Frames();
  }
  EXPECT_LT(list->NormalisedPosition().y, -0.05f) << "pulled past its end";
  Input::ReportPointer({540, 1100}, false);
  Run(1.5);
  EXPECT_NEAR(list->NormalisedPosition().y, 0, 1e-3);
  tween::Scroll(list, {0, 0.5f}, 0.2f);
  Run(0.3);
  EXPECT_NEAR(told.y, 0.5f, 1e-3) << "tweens are told, too";
  // The wheel turns whatever lies under the pointer's last place, 540,1100, which is inside the
  // list. A positive turn leads up, from 0.5 towards 1.
  Input::ReportWheel(1);
  Run(2);
  EXPECT_GT(list->NormalisedPosition().y, 0.6f) << "the mouse lies over it";
}

TEST_F(WidgetsTest, OneToggleOfAGroupIsOn) {
  Open(R"(<Node name="Group" with="ToggleGroup"><Image name="A" with="Toggle" isOn="yes" group="Group" rect="center 0 200 99 99"/>
    <Image name="B" with="Toggle" group="Group" rect="center 0 0 99 99"/></Node>)");
  Tap("Page/Group/B");
  EXPECT_FALSE(Find<Toggle>("Page/Group/A")->IsOn());
  // A second tap on the toggle that is on would leave the group without one, so it changes
  // nothing.
  Tap("Page/Group/B");
  EXPECT_EQ(Find<ToggleGroup>("Page/Group")->Active(), Find<Toggle>("Page/Group/B")) << "one stays on";
}

TEST_F(WidgetsTest, SlidersStandWhereTheFingerIs) {
  Open(R"(<Use template="slider" rect="center 0 0 400 56"/>)");
  const Ref<Slider> slider = Find<Slider>("Page/slider");
  Drag({540, 960}, {640, 960}, 0.2);
  // The slider reaches from 340 to 740, so 640 is 300 of 400 along it.
  EXPECT_NEAR(slider->Value(), 0.75f, 1e-3);
  EXPECT_NEAR(slider->Handle()->Position().x, 640, 0.1f);
}

TEST_F(WidgetsTest, AnEditEndsBeforeTheNextButtonHearsOfIt) {
  Open(R"(<Use template="input" name="Field" limit="5" rect="center 0 300 500 110"/><Use template="button" name="OK" rect="center 0 0 300 120"/>)");
  const Ref<InputField> field = Find<InputField>("Page/Field");
  // Both callbacks write here, so the text shows which came first.
  std::string order;
  field->onEndEdit.Add([&](std::string text) { order += text + " "; });
  Find<Button>("Page/OK")->onClick.Add([&] { order += "click"; });
  Tap("Page/Field");
  // The limit of 5 keeps the four letters and the blank. The callback adds another blank, hence
  // the two before "click".
  Input::ReportText("Lina <b>");
  Frames(2);
  EXPECT_EQ(field->GetText(), "Lina ");
  Tap("Page/OK");
  EXPECT_EQ(order, "Lina  click");
}

// Whoever reads the back key as a screen does.
class BackListener : public Component {
  COMPONENT(BackListener, Component)

 public:
  int heard = 0;
  // Counts the frames in which the key went down and was left for the page.
  void OnUpdate() override { heard += Input::BackWentDown(); }
};
DESCRIBE(BackListener)

TEST_F(WidgetsTest, TheKeyboardKeepsTheBackKeyAndItsOwnTouches) {
  Open(R"(<Use template="input" name="Field" text="Lina" rect="center 0 300 500 110"/>)");
  const Ref<InputField> field = Find<InputField>("Page/Field");
  const Ref<BackListener> screen = page->Add<BackListener>();
  Tap("Page/Field");
  Input::ReportText("!");
  Frames(2);
  // What is typed appears in the keyboard's own field first; the page's field gets it when the
  // edit ends.
  EXPECT_EQ(Find<Text>("Keyboard/Panel/Field/View/Text")->GetText().substr(0, 5), "Lina!");
  Shot("keyboard");
  Tap("Keyboard/Panel/Field");
  EXPECT_TRUE(field->IsFocused()) << "a touch on the keyboard ends nothing";
  // The keyboard uses up this press to cancel the edit and close, so the page behind it doesn't
  // count it. The next one reaches the page.
  Back();
  Frames();
  EXPECT_EQ(field->GetText(), "Lina") << "cancelled";
  EXPECT_EQ(screen->heard, 0);
  EXPECT_FALSE(Scene::TryFind("Keyboard"));
  Back();
  EXPECT_EQ(screen->heard, 1);

  Tap("Page/Field");
  Input::ReportText("?");
  Frames();
  // Done ends the edit as Back does, but keeps what was typed.
  Tap("Keyboard/Panel/Done");
  Frames();
  EXPECT_EQ(field->GetText(), "Lina?");
  EXPECT_FALSE(field->IsFocused());
}

TEST_F(WidgetsTest, OnlyThePlayersChoiceIsTold) {
  Open(R"(<Image name="Kind" with="Dropdown" options="Red;Green;Blue" caption="Kind/Caption" list="Kind/List" rect="center 0 300 400 100">
    <Text name="Caption"/><VerticalLayout name="List" rect="bottom 0 -300 400 600"><Image with="Button" rect="center 0 0 400 100"><Text/></Image></VerticalLayout></Image>)");
  const Ref<Dropdown> kind = Find<Dropdown>("Page/Kind");
  // No option has this number, so it stays if nothing is told.
  int told = -1;
  kind->onValueChanged.Add([&](int value) { told = value; });
  kind->SetValue(1);
  EXPECT_EQ(told, -1);
  Tap("Page/Kind");
  // Child 0 is the pattern for the rows, so the options are children 1 to 3, and the third of them
  // has the value 2.
  TapAt(page->Find("Kind/List")->Child(3)->WorldRect().Centre());
  EXPECT_EQ(told, 2);
  EXPECT_EQ(Find<Text>("Page/Kind/Caption")->GetText(), "Blue");
  Tap("Page/Kind");
  EXPECT_TRUE(page->Find("Kind/List")->IsActive());
  TapAt({5, 5});
  EXPECT_FALSE(page->Find("Kind/List")->IsActive()) << "a touch elsewhere closes it";
}

TEST_F(WidgetsTest, TheFirstPanelFollowsTheLast) {
  Open(
      R"(<Image name="Banners" with="Carousel" content="Banners/Panels" rect="center 0 0 800 300"><Node name="Panels"><Image/><Image/><Image/></Node></Image>)");
  const Ref<Carousel> banners = Find<Carousel>("Page/Banners");
  // A pull to the right leads to the panel before. From panel 0 that is the last one, 2, and Next
  // leads from there back to 0.
  Drag({400, 960}, {800, 960}, 0.2);
  EXPECT_EQ(banners->Current(), 2);
  banners->Next();
  Run(1);
  EXPECT_EQ(banners->Current(), 0);
  EXPECT_NEAR(page->Find("Banners/Panels")->Child(0)->Position().x, 540, 0.5f);
  // A panel put in front moves the shown one from 0 to 1, and taking it out again moves it back;
  // the number changes, not the picture.
  banners->AddPanel(Node::Make("new"), 0);
  EXPECT_EQ(banners->Current(), 1) << "what is shown stays";
  banners->RemovePanel(0);
  EXPECT_EQ(banners->Current(), 0);
}

TEST_F(WidgetsTest, TogglesTellAndChooseThePanel) {
  Open(
      R"(<Image name="Banners" with="Carousel" content="Banners/Panels" dots="Pages" rect="center 0 0 800 300"><Node name="Panels"><Image/><Image/><Image/></Node></Image>
    <HorizontalLayout name="Pages" with="ToggleGroup" rect="center 0 -300 300 100"><Use template="checkbox" name="0"/><Use template="checkbox" name="1"/><Use template="checkbox" name="2"/></HorizontalLayout>)");
  const Ref<Carousel> banners = Find<Carousel>("Page/Banners");
  EXPECT_TRUE(Find<Toggle>("Page/Pages/0")->IsOn());
  // The dots work both ways: a tap on one chooses the panel, and a change of panel turns its
  // toggle on.
  Tap("Page/Pages/2");
  Frames();
  EXPECT_EQ(banners->Current(), 2);
  EXPECT_FALSE(Find<Toggle>("Page/Pages/0")->IsOn());
  banners->Next();
  Frames();
  EXPECT_TRUE(Find<Toggle>("Page/Pages/0")->IsOn());
  // The same drag changes the panel in the test above, so here it shows that swipes are off.
  banners->SetSwipes(false);
  Drag({400, 960}, {800, 960}, 0.2);
  EXPECT_EQ(banners->Current(), 0);
}

TEST_F(WidgetsTest, SkeletonsPlayWhatIsQueued) {
  WriteAsset("frog.xml", R"(<SkeletonData><parts name="body" sprite="round"/><parts name="eye" parent="body" sprite="dot" position="20 40"/>
    <animations name="idle" length="1"><tracks part="eye" change="Angle" keys="0 0; 1 90"/></animations><animations name="hit" length="0.5"/></SkeletonData>)");
  Open(R"(<SkeletonGraphic name="Frog" data="frog" startAnimation="idle" mix="0.2"/>)");
  const Ref<SkeletonGraphic> frog = Find<SkeletonGraphic>("Page/Frog");
  int ends = 0;
  frog->SetAnimation("hit", false, [&] { ends++; });
  // Queued behind "hit", which lasts 0.5 seconds: after 0.4 it still plays and its end isn't told,
  // after 0.6 the queue has moved on and the end was told once.
  frog->AddAnimation("idle", true);
  Run(0.4);
  EXPECT_EQ(frog->CurrentAnimation() + std::to_string(ends), "hit0");
  Run(0.2);
  EXPECT_EQ(frog->CurrentAnimation() + std::to_string(ends), "idle1");
  frog->SetAnimation("jump", false);
  ExpectLogged("no animation 'jump'");
  frog->Clear();
  EXPECT_EQ(frog->CurrentAnimation(), "");
  // The track names a part that the skeleton lacks. That gives two entries, one for the mistake in
  // the file and one for the graphic that asked for it.
  WriteAsset("snake.xml", R"(<SkeletonData><animations name="idle"><tracks part="tail"/></animations></SkeletonData>)");
  Open(R"(<SkeletonGraphic data="snake"/>)");
  ExpectLogged("snake.xml:1: 'idle' moves 'tail', but there is no such part");
  ExpectLogged("'snake' is not the path");
}
