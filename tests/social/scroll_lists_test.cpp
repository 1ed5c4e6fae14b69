/*
 * Exercises three kinds of list, a recycling one, a grid and a short plain one, in a scene built
 * from XML assets. A sideways pager holds the recycling list on its first page and the grid on its
 * second; the short list gets assets of its own. Tests add plain values as data, let frames pass,
 * and read back what the PlainRow views show and where they stand. The recycling list's scroll
 * offset, its computed row positions and the positions of its views have to agree: content moves
 * to a greater y on the way down, while a row's y is the negative of GetPositionAt.
 */
#include "engine/device/screen.h"
#include "engine/scene/assets.h"
#include "game/social/kit/lists/grid_view_scroll_rect.h"
#include "game/social/kit/lists/infinite_scroll_rect.h"
#include "game/social/kit/lists/ui_list_view.h"
#include "tests/rig/rig.h"

namespace {

// Shows its data, and notes what it is told.
class PlainRow : public UIListViewItem, public IInfiniteScrollItem {
  COMPONENT(PlainRow, UIListViewItem)

 public:
  void Hide() override {}
  void UpdateItemData(const Value& data) override {
    shown = data;
    drawn++;
    // Only float data reports a height, so rows given ints or strings keep the 100 of their
    // prefab.
    if (data.Is<float>()) Get<InfiniteScrollBinderBase>()->UpdateHeight(data.Get<float>());   // as rows do that measure their text
  }
  void updateUI(const Value& data) override { shown = data; }
  void OnRemove() override { removed = true; }
  Value shown;
  // Counts calls of UpdateItemData but not of updateUI, so a test can tell a view that merely
  // moved from one that was filled again.
  int drawn = 0;
  bool removed = false;
};
DESCRIBE(PlainRow)

class ScrollListsTest : public Rig {
 public:
  void SetUp() override {
    Rig::SetUp();
    // The assets are written before anything loads them. The row's height of 100 underlies figures
    // in the tests below, such as the content's height and the row's lower edge in the scrolling
    // loop.
    WriteAsset("Row.xml", R"(<PlainRow rect="center 0 0 400 100" with="Image"/>)");
    WriteAsset("Lists.xml", R"(
      <Canvas with="GraphicRaycaster">
        <ScrollRect name="Pager" rect="center 0 0 460 800" content="Pager/Pages" horizontal="yes" vertical="no" with="Image">
          <Node name="Pages" rect="left 460 0 920 800">
            <InfiniteScrollRect name="List" rect="left 230 0 460 800" content="Pager/Pages/List/Content" with="Image AnchoredInfiniteScroll" UsingAnchoredItem="yes"
                                anchoredInfiniteScroll="Pager/Pages/List" TopDisplay="Pager/Pages/List/Top" BotDisplay="Pager/Pages/List/Bottom">
              <Node name="Content" rect="fill 0 0 0 0"/>
              <Node name="Top" rect="top 0 -50 460 100"/>
              <Node name="Bottom" rect="bottom 0 50 460 100"/>
            </InfiniteScrollRect>
            <GridViewScrollRect name="Grid" rect="right -230 0 460 800" content="Pager/Pages/Grid/Content"><Node name="Content" rect="fill 0 0 0 0"/></GridViewScrollRect>
          </Node>
        </ScrollRect>
      </Canvas>)");
    Clone(Assets::Load<Node>("Lists"))->SetName("Lists");
    list = Find<InfiniteScrollRect>("Lists/Pager/Pages/List");
    list->Init({Assets::Load<Node>("Row")});
    Frames(2);
  }
  // Numbers start at 0 on every call, so a row's data equals its index only if the list was empty
  // before.
  void Fill(int count) {
    for (int i = 0; i < count; i++) list->AddItemData(i);
    Frames(2);
  }
  std::vector<Ref<PlainRow>> Rows(Node::Hidden hidden = Node::Hidden::Skipped) { return list->Content()->AllBelow<PlainRow>(hidden); }
  std::string Shown() {   // from above
    auto rows = Rows();
    // Views are reused while scrolling, so their order in the tree need not be their order on
    // screen. Sorting by descending y gives what a player reads from top to bottom.
    std::sort(rows.begin(), rows.end(), [](auto& a, auto& b) { return a->GetNode()->AnchoredPosition().y > b->GetNode()->AnchoredPosition().y; });
    std::string all;
    for (const auto& row : rows) all += row->shown.Text() + " ";
    return all;
  }
  // Searches active views only, so nullptr means that the row isn't on display. Data that is no
  // int reads as -1 and matches no row number.
  Ref<PlainRow> RowOf(int number) {
    for (const auto& row : Rows())
      if (row->shown.Get<int>(-1) == number) return row;
    return nullptr;
  }
  float Offset() { return list->Content()->AnchoredPosition().y; }
  Ref<InfiniteScrollRect> list;
};

}   // namespace

TEST_F(ScrollListsTest, AThousandRowsAreShownByNineViews) {
  Fill(1000);
  // A thousand rows of 100 take up 100000; the other 5270 are the space between and around them.
  EXPECT_EQ(list->Content()->Size().y, 105270);
  EXPECT_EQ(Shown(), "0 1 2 3 4 5 6 7 ");
  // Steps of 23 are much smaller than a row, so rows enter and leave at many different alignments.
  // The last step is at 399 * 23 = 9177, far enough for the views to be reused many times.
  for (int i = 0; i < 400; i++) {
    list->Content()->SetAnchoredPosition({0, static_cast<float>(i) * 23});
    Frames();
    const float above = Offset(), below = above + 800;   // nothing may be missing in between
    for (int row = 0; row < 1000; row++) {
      const float top = list->GetPositionAt(row);
      // A row has to be there if it reaches more than 5 into the view. At an offset of 230 that
      // means a lower edge beyond 235 and a top before 1025.
      if (top + 100 > above + 5 && top < below - 5) {
        ASSERT_TRUE(RowOf(row)) << row << " at " << above;
      }
      // Positions grow with the index, so no later row can be in view either.
      if (top > below) break;
    }
  }
  // Hidden views are counted too, which proves that scrolling reuses views instead of leaving
  // spare ones behind.
  EXPECT_LE(Rows(Node::Hidden::Included).size(), 9u);
  list->ScrollingToIndex(500, 0.3f);
  Run(0.5);
  EXPECT_EQ(Offset(), 52225);
  list->ScrollingToIndex(0, 0);
  EXPECT_EQ(Offset(), 0);
  list->DeactiveAllItem();
  // No frame passes before this check, so the views have to be gone at once. Filling again from 0
  // then shows that no old data or offset is left over.
  EXPECT_EQ(Shown(), "");
  Fill(3);
  EXPECT_EQ(Shown(), "0 1 2 ");
}

// Removing a row changes the indices at once, while the views below it take a moment to slide up.
// Row 4 is followed through that slide: it has index 3 immediately, is still too low after 0.1 s
// and has arrived after 0.3 s.
TEST_F(ScrollListsTest, RowsBelowARemovedOneSlideUp) {
  Fill(10);
  const Ref<PlainRow> third = RowOf(3), fourth = RowOf(4);
  const int drawn = fourth->drawn;
  list->RemoveItemByData(3);
  EXPECT_TRUE(third->removed);
  EXPECT_EQ(list->GetIndexByData(4), 3);
  Run(0.1);
  const float place = -list->GetPositionAt(3);
  EXPECT_LT(fourth->GetNode()->AnchoredPosition().y, place);
  Run(0.2);
  EXPECT_EQ(fourth->GetNode()->AnchoredPosition().y, place);
  EXPECT_EQ(fourth->drawn, drawn);   // it shows what it showed
  EXPECT_EQ(Shown(), "0 1 2 4 5 6 7 8 ");
  // Indices count what is left: after 3 has gone, index 8 holds the 9, which has no view on
  // display. Only the change at index 0 may therefore alter what is shown.
  list->UpdateItemData(8, 90);   // out of sight
  list->UpdateItemData(0, 91);
  EXPECT_EQ(Shown(), "91 1 2 4 5 6 7 8 ");
  // Index 20 lies beyond the nine rows and -1 before them. Both calls have to be ignored, leaving
  // the count as it is.
  list->RemoveItemByIndex(20);
  list->UpdateItemHeight(-1, 50);
  EXPECT_EQ(list->ListItemElementCount(), 9);
}

TEST_F(ScrollListsTest, RowsThatMeasureThemselvesLeaveNoGap) {
  // The heights go round 60, 100, 140, so a position computed from one common height would soon be
  // wrong.
  for (int i = 0; i < 12; i++) list->AddItemData(60.0f + 40.0f * static_cast<float>(i % 3));
  Frames(2);
  // A height is known once its row has been drawn, so only the first seven are checked. Together
  // they measure 660 of the view's 800.
  for (int i = 0; i < 7; i++) EXPECT_EQ(list->GetItemSize(i), 60.0f + 40.0f * static_cast<float>(i % 3));
  for (const auto& row : Rows()) {
    EXPECT_EQ(row->GetNode()->Size().y, row->shown.Get<float>());
    EXPECT_EQ(row->GetNode()->AnchoredPosition().y, -list->GetPositionAt(row->Get<InfiniteScrollBinderBase>()->ItemIndex()));
  }
}

// While the player's own row is out of view, a copy of it stands at the edge beyond which it lies:
// at the bottom first, at the top after scrolling to the end. Neither copy may show while the row
// itself is visible, or once the list is empty.
TEST_F(ScrollListsTest, TheOwnRowStaysInSight) {
  const Ref<Node> top = Scene::TryFind("Lists/Pager/Pages/List/Top"), bottom = Scene::TryFind("Lists/Pager/Pages/List/Bottom");
  for (int i = 0; i < 40; i++) {
    list->AddItemData(i);
    if (i == 20) list->SetAnchoredItemData("me", 0);
  }
  EXPECT_TRUE(bottom->IsActive() && !top->IsActive());
  EXPECT_EQ(bottom->TryGetBelow<PlainRow>()->shown.Text(), "me");
  list->Get<AnchoredInfiniteScroll>()->ScrollToMe();
  Run(0.6);
  EXPECT_FALSE(bottom->IsActive() || top->IsActive());
  list->DOVerticalNormalized(0, 0);
  Frames(2);
  EXPECT_TRUE(top->IsActive() && !bottom->IsActive());
  list->DeactiveAllItem();
  EXPECT_FALSE(bottom->IsActive() || top->IsActive());
}

// List and pager lie under the same finger, and the main direction of the drag decides which of
// them moves. Both drags are slightly oblique, so the one that loses has to ignore its share of
// the movement completely.
TEST_F(ScrollListsTest, ADragAcrossTheListMovesThePages) {
  Fill(40);
  const Ref<Node> pages = Scene::TryFind("Lists/Pager/Pages");
  const Vec2 middle = {static_cast<float>(Screen::Width()) / 2, static_cast<float>(Screen::Height()) / 2};
  const float before = pages->AnchoredPosition().x;
  Drag(middle, middle + Vec2{-150, 20}, 0.2);
  EXPECT_LT(pages->AnchoredPosition().x, before - 50);
  EXPECT_EQ(Offset(), 0);
  // Back to the first page, or the second drag would miss the list.
  Find<ScrollRect>("Lists/Pager")->SetNormalisedPosition({0, 1});
  Frames(2);
  const float there = pages->AnchoredPosition().x;
  Drag(middle, middle + Vec2{20, 150}, 0.2);
  EXPECT_EQ(pages->AnchoredPosition().x, there);
  EXPECT_GT(Offset(), 50);
}

TEST_F(ScrollListsTest, TheGridSpreadsItsColumns) {
  const auto grid = Find<GridViewScrollRect>("Lists/Pager/Pages/Grid");
  grid->Init({Assets::Load<Node>("Row")});
  for (int i = 0; i < 8; i++) grid->AddItemData(i);
  EXPECT_EQ(grid->Content()->Size().y, 370);
  // Columns start 112 apart, and 348 + 112 = 460 is the grid's full width, so the gap at the right
  // edge equals the 12 at the left.
  for (int i = 0; i < 4; i++) EXPECT_EQ(grid->GetPositionAt(i).x, (std::vector<float>{12, 124, 236, 348})[static_cast<size_t>(i)]);
  grid->RemoveItemByIndex(2);
  Run(0.5);
  for (const auto& cell : grid->Content()->AllBelow<PlainRow>()) {
    // Cells behind the removed one move up one place: the cell with 7 belongs at place 6, the one
    // with 1 stays at 1. This may carry a cell from the start of one line to the end of the line
    // above.
    const int place = cell->shown.Get<int>() - (cell->shown.Get<int>() > 2 ? 1 : 0);
    EXPECT_EQ(cell->GetNode()->AnchoredPosition(), Vec2(grid->GetPositionAt(place).x, -grid->GetPositionAt(place).y)) << place;
  }
}

// Items are addressed by their present place among the nodes, not by the order in which they were
// added. After 2 has moved to the front, getItem(0) is that same 2, and the place 99 is cut down
// to the end.
TEST_F(ScrollListsTest, AShortListKeepsTheOrderOfItsNodes) {
  WriteAsset("SocialServices/SSSetting.xml", R"(<SSSetting GuildSetting="SocialServices/Guilds"/>)");
  WriteAsset("SocialServices/Guilds.xml", R"(<SSGuildSetting ItemGuild="Row"/>)");
  WriteAsset("Short.xml", R"(<UIListView ItemType="Guild" Container="Rows"><Node name="Rows"/></UIListView>)");
  const auto shortList = Clone(Assets::Load<Node>("Short"))->Get<UIListView>();
  const auto All = [&] {
    std::string all;
    for (const auto& row : shortList->Find("Rows")->AllBelow<PlainRow>()) all += row->shown.Text();
    return all;
  };
  for (int i = 0; i < 3; i++) shortList->addItem(i);
  shortList->reOrder(shortList->getItem(2), 0);
  EXPECT_EQ(All(), "201");
  shortList->reOrder(shortList->getItem(0), 99);
  EXPECT_EQ(All(), "012");
  EXPECT_FALSE(shortList->getItem(-1) || shortList->getItem(3));
  shortList->removeItem(shortList->getItem(1));
  // A removed node leaves the tree only with the next frame.
  Frames();
  EXPECT_EQ(All(), "02");
  shortList->clearAll();
  Frames();
  // Text and count are joined, so "0" means no rows and a count of zero.
  EXPECT_EQ(All() + ToText(shortList->Count()), "0");
}
