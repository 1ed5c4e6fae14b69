#pragma once

#include "engine/scene/node.h"
#include "game/social/kit/guild_item_type.h"
#include "game/social/kit/lists/infinite_scroll_item.h"

// A row of a list; a list can be one of another list.
class UIListViewItem : public Component {
  COMPONENT(UIListViewItem, Component)

 public:
  virtual void updateUI(const Value& /*data*/) {}
  virtual void onClick();
  int ID() const { return _id; }
  Action<Ref<UIListViewItem>> OnClick;

 protected:
  int _id = 0;
};

// Short lists whose rows all stand there at once, in the order of their nodes. Long ones recycle: see InfiniteScrollRect.
class UIListViewBase : public UIListViewItem {
  COMPONENT(UIListViewBase, UIListViewItem)

 public:
  virtual void Init() {}
  const std::vector<Ref<UIListViewItem>>& ListUIItems() const { return m_ListUIItems; }
  int Count() const { return static_cast<int>(m_ListUIItems.size()); }
  int getOrder(const Ref<UIListViewItem>& item) const;   // or -1
  Ref<UIListViewItem> getItem(int index) const;          // or none
  virtual void reOrder(Ref<UIListViewItem> item, int newOrder);
  virtual void removeItem(Ref<UIListViewItem> uiItem);
  void clearAll() { clearFrom(0); }
  void clearFrom(int index);
  static void ActiveObj(const Ref<Node>& obj, bool active);

 protected:
  void OnCreate() override { Init(); }
  virtual void Drop(const Ref<Node>& row);
  Ref<UIListViewItem> Append(const Ref<Node>& row, const Value& data);
  void HideTemplate(const Ref<Node>& original);   // one that lies in the list itself

  std::vector<Ref<UIListViewItem>> m_ListUIItems;
  Ref<Node> m_Container;
  bool m_IsInitialized = false;
};

// Rows of one kind, made and destroyed as they come and go.
class UIListView : public UIListViewBase {
  COMPONENT(UIListView, UIListViewBase)

 public:
  void Init() override;
  virtual Ref<UIListViewItem> addItem(const Value& item);

 private:
  GuildItemType ItemType = GuildItemType::AskCoin;
  Ref<Node> m_Template;
};

// Rows of several kinds, which wait in a pool while they aren't needed.
class UIListViewCustom : public UIListViewBase {
  COMPONENT(UIListViewCustom, UIListViewBase)

 public:
  void Init() override;
  virtual Ref<Node> getTemplates(int /*id*/) { return nullptr; }   // what draws that id; without one nothing is added
  virtual Ref<UIListViewItem> addItem(const Value& item, int id = 0);

 protected:
  void Drop(const Ref<Node>& row) override;

  List<GuildItemType> ItemTypes;
  std::vector<Ref<Node>> m_Templates;
};

// The last row while more is on its way, also in recycling lists.
class ItemLoading : public UIListViewItem, public IInfiniteScrollItem {
  COMPONENT(ItemLoading, UIListViewItem)

 public:
  void Hide() override;
  void UpdateItemData(const Value& data) override;

 private:
  Ref<Node> loading;
};
