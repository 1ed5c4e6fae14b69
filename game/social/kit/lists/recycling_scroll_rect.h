#pragma once

#include "game/social/kit/lists/infinite_scroll_binder_base.h"
#include "game/social/kit/lists/nested_scroll_rect.h"

// What the list and the grid below share. Only entries in sight have views; these are copies of templates, and show others while the
// player scrolls. Calls for an index that there isn't do nothing.
class RecyclingScrollRect : public NestedScrollRect {
  COMPONENT(RecyclingScrollRect, NestedScrollRect)

 public:
  struct ItemElement {
    int ItemID = 0;     // which template draws it
    float Height = 0;   // in a list
    Vec2 Position;      // in a grid: from the content's upper left corner, y down
    Value Data;
    int64_t Version = 0;   // grows when the data is replaced
  };

  void Init(std::vector<Ref<Node>> itemBases);   // the templates, once: later calls do nothing

  const std::vector<ItemElement>& ListItemElement() const { return items; }
  int ListItemElementCount() const { return static_cast<int>(items.size()); }
  const Value& GetItemData(int index) const { return items.at(static_cast<size_t>(index)).Data; }   // of one that there is
  Ref<Node> GetTemplate(int itemID) const { return _itemBases.at(static_cast<size_t>(itemID)); }
  // The first one with equal data, or -1. Records and Shareds are found when they are given as what they are, not inside a Value.
  template <class T>
  int GetIndexByData(const T& data) const;

  void UpdateItemData(int itemIndex, Value data);
  void RemoveItemByIndex(int index);   // those below close the gap
  template <class T>
  void RemoveItemByData(const T& data) {
    RemoveItemByIndex(GetIndexByData(data));
  }
  void DestroyAllItem();    // with all views
  void DeactiveAllItem();   // the views wait for the next entries

  std::vector<Ref<Node>> ViewsInSight() const;   // from the first corner to the last
  void PopUpViews(bool fromLast = false);        // in this order

  void DOVerticalNormalized(float endValue, float time);   // 1 is the top

  void OnPotentialDrag(const PointerEvent& event) override;

 protected:
  void OnStart() override;
  void OnLateUpdate() override;

  struct Range {
    int top = -1, bot = -1;
    bool operator==(const Range&) const = default;
  };
  virtual Range VisibleRange() const { return {}; }
  virtual float ContentHeight() const { return 0; }
  virtual void PlaceView(InfiniteScrollBinderBase& /*view*/, int /*index*/, bool /*anim*/) {}
  virtual void Shape(Node& /*view*/) const {}   // how a view lies in the content
  virtual void PrepareView(InfiniteScrollBinderBase& /*view*/) {}
  virtual void OnInit() {}
  virtual void OnCleared() {}
  virtual void OnResized() {}   // the view, by another screen or layout

  bool Has(int index) const { return index >= 0 && index < ListItemElementCount(); }
  float Offset() const { return Content()->AnchoredPosition().y; }   // how far it is scrolled down
  void Append(ItemElement item);
  void LayAgain();   // after something that moves entries
  void Rebind();

  std::vector<ItemElement> items;
  double heights = 0;   // of all of them: thousands may be added in one frame

 private:
  void OnScrolled(Vec2 normalised);
  void BindVisible();
  void Bind(int index, bool forced);
  Ref<InfiniteScrollBinderBase> PickView(int itemID, int index);
  void Clear();

  std::vector<Ref<Node>> _itemBases;
  std::vector<Ref<InfiniteScrollBinderBase>> _listPoolItem;   // all views, in the order of making
  bool _isInit = false;
  float _lastVertical = 2;   // where the last binding was
  Range bound;
  int removeIndex = -10;   // while those below a removed entry find their new places
  bool isBinding = false, mustBindAgain = false;
  int64_t versions = 0;
  Vec2 seenSize;
};

template <class T>
int RecyclingScrollRect::GetIndexByData(const T& data) const {
  const auto found = std::find_if(items.begin(), items.end(), [&](const ItemElement& item) {
    if constexpr (std::is_constructible_v<Value, T> && !std::is_class_v<T>)
      return item.Data.Same(Value(data));
    else if constexpr (std::is_same_v<T, Value>)
      return item.Data.Same(data);
    else
      return item.Data.template Is<T>() && item.Data.template Get<T>() == data;
  });
  return found == items.end() ? -1 : static_cast<int>(found - items.begin());
}
