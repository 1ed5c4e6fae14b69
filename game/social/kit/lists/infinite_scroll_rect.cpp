/*
 * Stacks rows of differing heights and finds those in sight by adding the heights up from the top.
 * A row that changes its height passes through UpdateItemHeight, which corrects the running sum
 * and lays the list again. For the player's own row, two copies outside the content are fed with
 * the same data, and each frame the row's place is compared with the scroll offset to decide which
 * copy shows, if any. The copies need their template's ID before they are first made.
 */
#include "game/social/kit/lists/infinite_scroll_rect.h"

#include "engine/time/tween.h"

DESCRIBE(InfiniteScrollRect, FIELDS(UsingAnchoredItem, anchoredInfiniteScroll, isScaleWidth, itemSpacing, topSpacing, botSpacing, standsAtBottom))
DESCRIBE(AnchoredInfiniteScroll, FIELDS(TopDisplay, BotDisplay) OPERATIONS(ScrollToMe))

void InfiniteScrollRect::OnInit() {
  if (UsingAnchoredItem) anchoredInfiniteScroll->Init();
}

void InfiniteScrollRect::Shape(Node& view) const {
  Anchoring place = view.Anchors();
  const Vec2 size = view.Size();
  // Stretched anchors with a width delta of 0 give the content's width; otherwise the row is
  // centred and keeps the width it had.
  place.min = {isScaleWidth ? 0.0f : 0.5f, 1};
  place.max = {isScaleWidth ? 1.0f : 0.5f, 1};
  place.pivot = {0.5f, 1};
  place.position.x = 0;
  place.sizeDelta = {isScaleWidth ? 0 : size.x, size.y};
  view.SetAnchoring(place);
}

void InfiniteScrollRect::AddItemData(Value data, int itemID, float itemHeight) {
  // A height of zero or less means the template's own, and then an itemID without a template
  // throws here.
  Append({.ItemID = itemID, .Height = itemHeight > 0 ? itemHeight : GetTemplate(itemID)->Size().y, .Position = {}, .Data = std::move(data)});
}

void InfiniteScrollRect::SetAnchoredItemData(const Value& myInfor, int itemID) {
  if (!UsingAnchoredItem) return;
  // Stored first, because MakeCopy picks its template by it. In an empty list the index below is
  // -1, which hides both copies.
  anchoredItemID = itemID;
  anchoredInfiniteScroll->SetMyItemData(ListItemElementCount() - 1, myInfor);
}

float InfiniteScrollRect::GetItemSize(int index) const {
  if (items.empty()) return 0;
  return items[Has(index) ? static_cast<size_t>(index) : 0].Height;
}

float InfiniteScrollRect::GetPositionAt(int index) const {
  if (!Has(index)) return 0;
  // Walks all rows above, so the cost grows with the index.
  float place = FirstRowAt() + itemSpacing * static_cast<float>(index);
  for (int i = 0; i < index; i++) place += items[static_cast<size_t>(i)].Height;
  return place;
}

float InfiniteScrollRect::ContentHeight() const { return standsAtBottom ? std::max(RowsHeight(), View()->Size().y) : RowsHeight(); }
// Usually just topSpacing. Standing at the bottom, a single row of 100 in a view of 800 needs 25 +
// 250 + 100 = 375, so the missing 425 goes above it and it starts at 450.
float InfiniteScrollRect::FirstRowAt() const { return topSpacing + ContentHeight() - RowsHeight(); }
float InfiniteScrollRect::RowsHeight() const {
  return topSpacing + botSpacing + itemSpacing * static_cast<float>(std::max(ListItemElementCount() - 1, 0)) + static_cast<float>(heights);
}

RecyclingScrollRect::Range InfiniteScrollRect::VisibleRange() const {
  const float from = Offset(), to = from + View()->Size().y;
  Range range{-1, ListItemElementCount() - 1};
  float edge = FirstRowAt();
  for (int i = 0; i < ListItemElementCount(); i++) {
    // The edge is where the next row begins. With rows of 100 the edges are 130, 235 and 340, so a
    // view from 150 to 250 shows rows 1 to 2.
    edge += itemSpacing + items[static_cast<size_t>(i)].Height;
    if (from <= edge && range.top < 0) range.top = i;
    if (to > edge) continue;
    range.bot = i;
    break;
  }
  range.top = std::max(range.top, 0);
  return range;
}

void InfiniteScrollRect::PlaceView(InfiniteScrollBinderBase& view, int index, bool anim) {
  view.SetHeight(items[static_cast<size_t>(index)].Height);
  view.SetItemPosition({view.LayoutRect()->AnchoredPosition().x, -GetPositionAt(index)}, anim);
}

void InfiniteScrollRect::UpdateItemHeight(int index, float height) {
  // An unchanged height ends here, so a row may report its height at every drawing without causing
  // another layout.
  if (!Has(index) || items[static_cast<size_t>(index)].Height == height) return;
  // Must be read before the new layout, which changes the content's height and with it the
  // normalised position.
  const bool isAtEnd = standsAtBottom && std::abs(NormalisedPosition().y) < 0.001f;   // and stays there: rows grow once they are in sight
  // The exchange stores the new height and returns the old one, so the sum moves by the
  // difference.
  heights += height - std::exchange(items[static_cast<size_t>(index)].Height, height);
  LayAgain();
  if (isAtEnd) SetNormalisedPosition({NormalisedPosition().x, 0});
}

void InfiniteScrollRect::ScrollingToIndex(int index, float duration) {
  if (!Has(index)) return;
  const float view = View()->Size().y;
  // Brings the row's lower edge to the middle of the view: for a view of 600, a row at 1000 with a
  // height of 100 gives 800. A row near the start would give a negative offset, which becomes 0.
  const float middle = GetPositionAt(index) + GetItemSize(index) - view / 2;
  const float last = GetPositionAt(ListItemElementCount() - 1) + botSpacing - view;
  // Leftover momentum and an earlier scroll would otherwise pull the content against the new
  // motion.
  StopMovement();
  tween::Of(Content()).Kill();
  tween::MoveAnchoredAlong(Content(), tween::Axis::Y, std::max(std::min(middle, last), 0.0f), duration);
}

void InfiniteScrollRect::OnCleared() {
  if (UsingAnchoredItem) anchoredInfiniteScroll->OnClear();
}

// ---------------------------------------------------------------- the own row

void AnchoredInfiniteScroll::Init() {
  infiniteScroll = Get<InfiniteScrollRect>();
  Show(false, false);
}

Ref<IInfiniteScrollItem> AnchoredInfiniteScroll::MakeCopy(const Ref<Node>& holder) {
  const Ref<Node> copy = Clone(infiniteScroll->GetAnchoredTemplate(), holder);
  // Shaped before its height is read, since the holder takes that height over.
  infiniteScroll->ShapeView(*copy);
  holder->SetSizeDelta({holder->Anchors().sizeDelta.x, copy->Size().y});
  copy->SetAnchoredPosition({});
  copy->SetSiblingIndex(1);   // between the holder's own ground and what lies over the row
  copy->SetActive(true);
  return copy->Get<IInfiniteScrollItem>();
}

void AnchoredInfiniteScroll::SetMyItemData(int index, const Value& myInfor) {
  // Copies are made at the first call and reused, so later calls only replace their data.
  if (!topItem) topItem = MakeCopy(TopDisplay);
  if (!botItem) botItem = MakeCopy(BotDisplay);
  myIndex = index;
  if (index < 0) return Show(false, false);
  topItem->UpdateItemData(myInfor);
  botItem->UpdateItemData(myInfor);
  // Decides at once which copy shows, without waiting for the frame's late update.
  OnLateUpdate();
}

// Looked at every frame: not only scrolling moves the row, but also rows above it that come, go or grow.
void AnchoredInfiniteScroll::OnLateUpdate() {
  if (myIndex < 0 || !infiniteScroll) return;
  const float from = infiniteScroll->Offset(), view = infiniteScroll->View()->Size().y, row = infiniteScroll->GetPositionAt(myIndex);
  // True while the row's lower edge is at or under the view's. In a view of 600, a row at 1000
  // with a height of 100 shows the bottom copy up to offset 500, the top copy from 1000, and
  // neither in between.
  const bool isBelow = from <= row + infiniteScroll->GetItemSize(myIndex) - view;
  Show(!isBelow && from >= row, isBelow);
}

void AnchoredInfiniteScroll::Show(bool top, bool bottom) {
  TopDisplay->SetActive(top);
  BotDisplay->SetActive(bottom);
}

void AnchoredInfiniteScroll::ScrollToMe() { infiniteScroll->ScrollingToIndex(myIndex, 0.4f); }

void AnchoredInfiniteScroll::OnClear() {
  // Keeps OnLateUpdate from showing a copy again until new data is set.
  myIndex = -1;
  Show(false, false);
}
