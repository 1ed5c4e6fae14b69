/*
 * Keeps a pool of views and binds them to the entries in sight. Adding, removing, resizing and
 * scrolling lead to Rebind, which asks the subclass for the visible range, hides views outside it
 * and draws the entries inside. Init must come first, as it supplies the templates that views are
 * cloned from. Rows may call back into the list while they are drawn, so binding is guarded
 * against re-entry and repeated until nothing asks for it again.
 */
#include "game/social/kit/lists/recycling_scroll_rect.h"

#include "engine/ui/tweens.h"

DESCRIBE(RecyclingScrollRect)

namespace {
constexpr float kLeast = 0.001f;   // of the whole way: less is no scrolling,
constexpr float kUnseen = 4;       // unless it is more than that, in a list of thousands
}   // namespace

void RecyclingScrollRect::Init(std::vector<Ref<Node>> itemBases) {
  if (std::exchange(_isInit, true)) return;
  _itemBases = std::move(itemBases);
  // Pinned to the upper edge at full width, so that the content's y is the distance scrolled,
  // which Offset relies on.
  Anchoring top = Content()->Anchors();
  top.min = {0, 1};
  top.max = {1, 1};
  top.pivot = {0.5f, 1};
  top.position = {};
  top.sizeDelta.x = 0;
  Content()->SetAnchoring(top);
  seenSize = View()->Size();
  OnInit();
}

void RecyclingScrollRect::OnStart() { onValueChanged.Add(this, &RecyclingScrollRect::OnScrolled); }

void RecyclingScrollRect::OnLateUpdate() {
  NestedScrollRect::OnLateUpdate();
  // A new view size moves places and changes how many entries fit, even when nothing scrolls.
  if (!_isInit || seenSize == View()->Size()) return;
  seenSize = View()->Size();
  OnResized();
  LayAgain();
}

void RecyclingScrollRect::OnPotentialDrag(const PointerEvent& event) {
  tween::Of(Content()).Kill();   // the finger holds what scrolls by itself
  tween::Of(this).Kill();
  NestedScrollRect::OnPotentialDrag(event);
}

void RecyclingScrollRect::OnScrolled(Vec2 normalised) {
  const float room = std::max(Content()->Size().y - View()->Size().y, 0.0f), moved = std::abs(normalised.y - _lastVertical);
  // With 100000 to scroll, a step of 0.0005 is 50 units and binds; with 2000 it is 1 unit and is
  // skipped. Skipped steps add up, because the last position is stored only when binding.
  if (moved <= kLeast && moved * room <= kUnseen) return;
  _lastVertical = normalised.y;
  Rebind();
}

void RecyclingScrollRect::Append(ItemElement item) {
  // Numbers are shared by all entries and never reused, so one number tells both the entry and the
  // state of its data.
  item.Version = ++versions;
  heights += item.Height;
  items.push_back(std::move(item));
  Content()->SetSizeDelta({Content()->Anchors().sizeDelta.x, ContentHeight()});
  Rebind();
}

void RecyclingScrollRect::LayAgain() {
  // Entries may have moved within an unchanged range; without this reset BindVisible would return
  // early.
  bound = {};
  Content()->SetSizeDelta({Content()->Anchors().sizeDelta.x, ContentHeight()});
  Rebind();
}

// Rows that measure themselves change heights while they are bound.
void RecyclingScrollRect::Rebind() {
  mustBindAgain = true;
  // A call from inside a row only leaves the mark; the outer loop stops its pass and starts
  // another with the new heights.
  if (isBinding) return;
  isBinding = true;
  while (std::exchange(mustBindAgain, false)) BindVisible();
  isBinding = false;
  // Cleared after the last pass, so that repeated passes still slide the rows below a removed one.
  removeIndex = -10;
}

void RecyclingScrollRect::BindVisible() {
  const Range range = VisibleRange();
  if (range == bound) return;
  bound = range;
  // A copy, since a row's callback may change the pool during the loop.
  const auto views = _listPoolItem;
  for (const auto& view : views)
    if (view && (view->itemIndex < range.top || view->itemIndex > range.bot)) Guard(view.Get(), "leaving a list", [&] { view->Hide(); });
  for (int i = range.top; i <= range.bot && !mustBindAgain; i++) Bind(i, false);
}

void RecyclingScrollRect::Bind(int index, bool forced) {
  if (!Has(index)) return;
  // Copied, because drawing can add entries and so move the vector's storage.
  const ItemElement item = items[static_cast<size_t>(index)];
  const Ref<InfiniteScrollBinderBase> view = PickView(item.ItemID, index);
  Guard(view.Get(), "a row", [&] {
    view->SetActive(true);
    PlaceView(*view, index, removeIndex >= 0 && index >= removeIndex);
    // The place is renewed even when the entry is already drawn; its data is passed on only if
    // index or version differ, or when forced.
    if (!forced && view->itemIndex == index && view->shown == item.Version) return;
    view->shown = item.Version;
    view->UpdateItemData(item.Data, index, forced);
  });
}

Ref<InfiniteScrollBinderBase> RecyclingScrollRect::PickView(int itemID, int index) {
  Ref<InfiniteScrollBinderBase> free;
  for (const auto& view : _listPoolItem) {
    if (!view || view->itemID != itemID) continue;
    // The view that last showed this index comes first, even if hidden, so no two views hold the
    // same entry. Otherwise a hidden one of the same template serves, and only then is a new one
    // cloned.
    if (view->itemIndex == index) return view;
    if (!view->GetNode()->ActiveSelf()) free = view;
  }
  if (free) return free;
  const Ref<Node> made = Clone(GetTemplate(itemID), Content());
  Shape(*made);
  free = made->Ensure<InfiniteScrollBinderBase>();
  free->itemID = itemID;
  PrepareView(*free);
  free->SetItemPosition({}, false);
  _listPoolItem.push_back(free);
  return free;
}

void RecyclingScrollRect::UpdateItemData(int itemIndex, Value data) {
  if (!Has(itemIndex)) return;
  ItemElement& item = items[static_cast<size_t>(itemIndex)];
  item.Data = std::move(data);
  item.Version = ++versions;
  const Range range = VisibleRange();
  // Out of sight, nothing is drawn: the entry gets its new data when it is next bound.
  if (itemIndex >= range.top && itemIndex <= range.bot) Bind(itemIndex, true);
}

void RecyclingScrollRect::RemoveItemByIndex(int index) {
  if (!Has(index)) return;
  // Taken off before the erase, while the entry's height can still be read.
  heights -= items[static_cast<size_t>(index)].Height;
  items.erase(items.begin() + index);
  const auto views = _listPoolItem;
  for (const auto& view : views) {
    if (!view) continue;
    if (view->itemIndex == index) Guard(view.Get(), "a removed row", [&] { view->OnRemove(); });
    // After removing entry 3, the view of entry 4 becomes 3. Its version still matches, so it
    // slides up without being drawn again.
    if (view->itemIndex > index) view->itemIndex--;
  }
  // Set before LayAgain, whose binding animates entries from this index on.
  removeIndex = index;
  OnResized();
  LayAgain();
}

void RecyclingScrollRect::DestroyAllItem() {
  // The pool is emptied before the views are destroyed, so nothing can pick one of them meanwhile.
  for (const auto& view : std::exchange(_listPoolItem, {}))
    if (view) Destroy(view->GetNode());
  Clear();
}

void RecyclingScrollRect::DeactiveAllItem() {
  const auto views = _listPoolItem;
  for (const auto& view : views)
    if (view) Guard(view.Get(), "leaving a list", [&] { view->Hide(); });
  Clear();
}

void RecyclingScrollRect::Clear() {
  OnCleared();
  items.clear();
  heights = 0;
  bound = {};
  // A time of 0 goes to the top at once and also ends any scroll still running.
  DOVerticalNormalized(1, 0);
  Content()->SetSizeDelta({Content()->Anchors().sizeDelta.x, ContentHeight()});   // nothing is left to scroll through
}

std::vector<Ref<Node>> RecyclingScrollRect::ViewsInSight() const {
  std::vector<Ref<Node>> views;
  for (const Ref<Node>& view : Content()->Children())
    if (view->ActiveSelf()) views.push_back(view);
  // As y falls downwards, this adds the distances from the left and from the top: a cell at (20,
  // -135) counts 155 and comes before one at (140, -20) with 160.
  const auto distance = [](const Ref<Node>& view) { return view->AnchoredPosition().x - view->AnchoredPosition().y; };
  std::sort(views.begin(), views.end(), [&](const auto& a, const auto& b) { return distance(a) < distance(b); });
  return views;
}

// The list stops the tweens of views that it moves, so these belong to nobody.
void RecyclingScrollRect::PopUpViews(bool fromLast) {
  std::vector<Ref<Node>> views = ViewsInSight();
  if (fromLast) std::reverse(views.begin(), views.end());
  // Up to 10 views start 0.05 apart; 20 views start 0.025 apart, so the last begins within half a
  // second.
  const float pause = std::min(0.05f, 0.5f / static_cast<float>(std::max(views.size(), size_t{1})));
  for (size_t i = 0; i < views.size(); i++) {
    const auto scale = [view = views[i]](float size) {
      // A view may be destroyed while its tween still runs.
      if (view) view->SetLocalScale({size, size, 1});
    };
    // Hidden at once, or views would show at full size until their delay is over.
    scale(0);
    const bool hasRoom = views[i]->Size().x * 1.1f < View()->Size().x;   // else the list's edges would cut it
    tween::Number(0, 1, 0.25f, scale).Ease(hasRoom ? Ease::OutBack : Ease::OutCubic).Delay(pause * static_cast<float>(i)).Unscaled();
  }
}

void RecyclingScrollRect::DOVerticalNormalized(float endValue, float time) {
  tween::Of(Content()).Kill();
  tween::Of(this).Kill();
  tween::Scroll(this, {NormalisedPosition().x, endValue}, time);
}
