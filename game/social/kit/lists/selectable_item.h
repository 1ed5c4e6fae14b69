#pragma once

#include "engine/ui/controls/button.h"
#include "game/social/kit/lists/infinite_scroll_item.h"

// What the player picks one of: each choice, rows of them in a recycling list, and the group in which only one is chosen.

// The marks of a choice: chosen, locked.
class SelectingItem : public Component {
  COMPONENT(SelectingItem, Component)

 public:
  virtual void Refresh();
  virtual void Select();
  virtual void Deselect();
  virtual void SetLockedItem(bool isLock);   // nothing without a sign for it
  bool IsSelecting = false, IsLocking = false;
  Vec3 LockPosition() const { return LockedObject ? LockedObject->Position() : GetNode()->Position(); }

 private:
  std::vector<Ref<Node>> SelectingObjects;
  Ref<Node> LockedObject;
};

class SelectableItem;

class SelectableGroup : public Component {
  COMPONENT(SelectableGroup, Component)

 public:
  void Init();   // with all below
  void Register(Ref<SelectableItem> item) { Items.push_back(std::move(item)); }
  void Unregister(const Ref<SelectableItem>& item) { std::erase(Items, item); }
  void Refresh();
  void DeselectAll();
  const std::vector<Ref<SelectableItem>>& AllItems() const { return Items; }
  Signal<> OnDeselectAll;

 private:
  std::vector<Ref<SelectableItem>> Items;
};

struct SelectableItemData {
  Value Item;
  bool IsSelecting = false;
  Action<Value, Ref<Node>> OnUpdate, OnSelect;
};

class SelectableItem : public Component, public IInfiniteScrollItem {
  COMPONENT(SelectableItem, Component)

 public:
  void Hide() override { SetActive(false); }
  void UpdateItemData(const Value& data) override;
  virtual void Init();
  virtual void Refresh();
  virtual void Select();
  virtual void Deselect();
  bool IsSelecting() const { return _selectingItem && _selectingItem->IsSelecting; }
  bool IsInitialized = false;

 protected:
  void OnStart() override;

  Ref<SelectableGroup> Group;   // the nearest one above
  Ref<Button> _selectButton;

 private:
  SelectableItemData _itemData;
  Ref<SelectingItem> _selectingItem;
};
