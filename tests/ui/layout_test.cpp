/*
 * Opens small pages and compares the places and sizes that layouts, fitters and texts arrive at
 * with numbers worked out by hand. The fixture's Open returns the first node inside the canvas,
 * while `page` remains the canvas itself. Opening runs two frames, so a page is laid out before a
 * test looks at it. Later changes need another frame or a call of RebuildLayout.
 */
#include "engine/device/screen.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "engine/ui/layout/line_layout.h"
#include "tests/ui/ui_rig.h"

namespace {

class LayoutTest : public UiRig {
 public:
  Ref<Node> Open(const std::string& inside) { return UiRig::Open(inside)->Child(0); }
  // Left, top, width and height of each child, in units from the parent's upper left corner.
  static std::string Places(const Ref<Node>& parent) {
    std::string all;
    for (const Ref<Node>& child : parent->Children()) {
      // A local position is that of the pivot, so the way from there to the middle is added: with
      // pivot 0,1 and size 100x50 the middle lies 50 to the right and 25 below.
      const Vec2 size = child->Size(), middle = child->LocalPosition().XY() + (Vec2{0.5f, 0.5f} - child->Anchors().pivot) * size;
      const Rect in = parent->Rect();
      // Heights grow upwards in nodes but are told downwards here, hence the parent's upper edge
      // minus the child's. In a parent 500 wide around its middle, a child of 100 at -200 has its
      // left edge at -200 - 50 + 250 = 0.
      all += Format("{0:0},{1:0} {2:0}x{3:0}; ", middle.x - size.x / 2 - in.x, in.Max().y - middle.y - size.y / 2, size.x, size.y);
    }
    return all;
  }
};

}   // namespace

TEST_F(LayoutTest, ScreensAreMeasuredInUnits) {
  struct Case {
    int width, height;
    Vec2 units;
  };
  // The smaller ratio to 1080x1920 decides, so that at least that much fits. For 1170x2532 the
  // ratios are 1.083 and 1.319, which gives 1080 by 2532 / 1.083 = 2337 units; for 1536x2048 the
  // height decides, and the width grows to 1440.
  for (const Case& c : {Case{1080, 1920, {1080, 1920}}, Case{1170, 2532, {1080, 2337.23f}}, Case{1536, 2048, {1440, 1920}}}) {
    Screen::Set(c.width, c.height);
    const Ref<Node> low = Open(R"(<Image rect="bottom-left 0 0 100 100"/>)");
    EXPECT_NEAR(Distance(page->Size(), c.units), 0, 0.1f) << c.width;
    EXPECT_NEAR(Distance(low->Position(), Vec3()), 0, 1e-2) << "world positions are pixels";
  }
  Screen::Set(1080, 2160);
  Frames();
  EXPECT_EQ(page->Size(), Vec2({1080, 2160})) << "follows the screen";
  Screen::Set(1080, 1920);
}

TEST_F(LayoutTest, LinesAndGridsPlaceTheirChildren) {
  struct Case {
    const char *layout, *children, *places;
  };
  const char* three = R"(<Image rect="center 0 0 100 50"/><Image rect="center 0 0 50 80"/><Image rect="center 0 0 100 50"/>)";
  // Lines add up sizes and gaps: 100 + 10 = 110, then 110 + 50 + 10 = 170. Centred with gaps of
  // -10 the row is 230 wide and starts at (500 - 230) / 2 = 135. A grid breaks when the next cell
  // doesn't fit: three cells of 200 with gaps need 620 of 500. A last line with one cell is
  // centred by itself at 150. In the last case the inactive child and the one that ignores the
  // layout keep their own places.
  for (const Case& c : std::initializer_list<Case>{
           {R"(HorizontalLayout spacing="10")", three, "0,0 100x50; 110,0 50x80; 170,0 100x50; "},
           {R"(HorizontalLayout spacing="-10" childAlignment="Centre")", three, "135,75 100x50; 225,60 50x80; 265,75 100x50; "},
           {R"(HorizontalLayout controlWidth="yes" expandWidth="yes" controlHeight="yes" expandHeight="yes" padding="20 10 0 0")", three,
            "20,10 160x190; 180,10 160x190; 340,10 160x190; "},
           {R"(VerticalLayout childAlignment="BottomRight" reversed="yes")", three, "400,150 100x50; 450,70 50x80; 400,20 100x50; "},
           {R"(GridLayout cellSize="200 60" spacing="10 10")", three, "0,0 200x60; 210,0 200x60; 0,70 200x60; "},
           {R"(GridLayout cellSize="200 60" childAlignment="Top" alignLastLine="yes")", three, "50,0 200x60; 250,0 200x60; 150,60 200x60; "},
           {R"(GridLayout cellSize="100 60" constraint="Rows" count="2" startsDown="yes" startCorner="BottomLeft")", three,
            "0,60 100x60; 0,0 100x60; 100,60 100x60; "},
           {R"(HorizontalLayout)",
            R"(<Image rect="center 0 0 10 10"/><Image active="no"/><Image with="LayoutElement" ignoreLayout="yes" rect="left 9 0 2 2"/>)",
            "0,0 10x10; 0,0 500x200; 8,99 2x2; "},
       })
    EXPECT_EQ(Places(Open(std::string("<") + c.layout + R"( rect="center 0 0 500 200">)" + c.children + "</" + Split(c.layout, " ")[0] + ">")),
              c.places)
        << c.layout;
}

TEST_F(LayoutTest, ParentsFitTheirContent) {
  const Ref<Node> row = Open(R"(<HorizontalLayout with="ContentSizeFitter" horizontalFit="PreferredSize" spacing="8" rect="center 0 0 9 60">
    <Image rect="center 0 0 50 50"/><Text with="ContentSizeFitter" horizontalFit="PreferredSize" text="5" style="violet" rect="center 0 0 9 50"/></HorizontalLayout>)");
  const float one = row->Size().x;
  // With the width of 9 that is written for the text, the row would be 50 + 8 + 9 = 67 wide, so
  // more than 70 shows that the text has been measured.
  EXPECT_GT(one, 70);
  row->Child(1)->Get<Text>()->SetText("5000");
  // No frame runs here. The row's width depends on the text's, so one call has to fit the text
  // before the row.
  RebuildLayout(row);
  EXPECT_GT(row->Size().x, one + 60) << "inside the call";
}

TEST_F(LayoutTest, LayoutsLearnWhatTheirChildrenNeed) {
  const Ref<Node> row = Open(R"(<HorizontalLayout controlWidth="yes" rect="center 0 0 900 100"><Image sprite="sign-gear" with="LayoutElement"/>
    <Text text="Play" style="green" wrap="no"/><Image/></HorizontalLayout>)");
  const Ref<LayoutElement> gear = row->Child(0)->Get<LayoutElement>();
  const Ref<Text> text = row->Child(1)->Get<Text>();
  const auto lastAt = [&] {
    Frames();
    // The row is 900 wide around its middle, so 450 turns the position into a distance from its
    // left edge. The last image has no sprite and no width at first, so its middle is where the
    // others end.
    return std::round(row->Child(2)->LocalPosition().x + 450);
  };
  const float before = lastAt();
  // 96 is the width that the gear's sprite asks for.
  EXPECT_EQ(before, std::round(96 + text->PreferredSize().x));
  gear->preferredWidth = 196;
  EXPECT_EQ(lastAt(), before + 100);
  // The gear now drops out with its preferred width of 196 and leaves the text alone in front of
  // the last image.
  gear->ignoreLayout = true;
  EXPECT_EQ(lastAt(), before - 96);
  text->SetStyle("violet");
  EXPECT_GT(lastAt(), before - 96);
  text->SetActive(false);
  // With both neighbours gone the image starts at 0, and the gear's sprite makes it 96 wide.
  row->Child(2)->Get<Image>()->SetSprite("sign-gear");
  EXPECT_EQ(lastAt(), 48) << "its own middle";
}

TEST_F(LayoutTest, ChildrenFlyWhileNothingChanges) {
  const Ref<Node> row = Open(R"(<HorizontalLayout rect="center 0 0 500 200"><Image rect="center 0 0 50 50"/></HorizontalLayout>)");
  // Moving a child doesn't ask for a new layout, so a tween can carry it out of its row. A changed
  // property of the layout does ask, and the child returns to 25, half its width from the edge.
  row->Child(0)->SetAnchoredPosition({300, 0});
  Frames(3);
  EXPECT_EQ(row->Child(0)->AnchoredPosition().x, 300);
  // A gap means nothing to a single child; the change is there to start the layout.
  row->Get<HorizontalLayout>()->spacing = 1;
  Frames();
  EXPECT_EQ(row->Child(0)->AnchoredPosition().x, 25);
}

TEST_F(LayoutTest, LongTextsShrinkAndMayBreak) {
  const Ref<Text> text = Open(R"(<Text text="OK" style="green" rect="center 0 0 200 70"/>)")->Get<Text>();
  EXPECT_EQ(text->ShownFontSize(), 60);
  text->SetText("Unbelievable");
  EXPECT_LT(text->ShownFontSize(), 60);
  EXPECT_EQ(text->LineCount(), 1);
  // Tags don't count as shown text, and a br becomes a line break.
  text->SetText("<color=#FF0000>a</color><br>b");
  EXPECT_EQ(text->ShownText(), "a\nb");
  EXPECT_EQ(text->LineCount(), 2);
  const Ref<Text> written =
      Open(R"(<Text text="Supercalifragilisticexpialidocious" style="body" size="42" plain="yes" rect="center 0 0 300 200"/>)")->Get<Text>();
  // The word is too long for 300 units at size 42, so it shrinks instead of breaking.
  EXPECT_EQ(written->LineCount(), 1) << "a name isn't torn apart";
  EXPECT_LE(written->ShownSize().x, 300);
  EXPECT_GT(written->ShownFontSize(), 31);
  written->SetText("欢迎加入我们的团队一起玩互相帮助每天都有礼物");
  // Seven characters of 42 units fill 294 of the 300, so 22 characters need four lines and the
  // size can stay.
  EXPECT_EQ(written->LineCount(), 4) << "without blanks a line may end anywhere";
  EXPECT_EQ(written->ShownFontSize(), 42);
  Open(R"(<Text style="gren"/>)");
  ExpectLogged("page.xml:1: there is no text style 'gren' (did you mean 'green'?)");
}
