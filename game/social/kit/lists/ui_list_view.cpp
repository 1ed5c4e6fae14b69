/*
 * Builds short lists by copying a row template for each piece of data, filling the copy and
 * keeping it in m_ListUIItems, whose order the nodes follow. Adding ends in Append and removal in
 * Drop, so the two kinds of list differ in where rows come from and go: one clones and destroys,
 * the other borrows from a pool and gives back. Init looks up the templates once, on creation or
 * at the first addItem, whichever comes first.
 */
#include "game/social/kit/lists/ui_list_view.h"

#include "engine/time/tween.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/social/kit/ss_setting.h"

DESCRIBE(UIListViewItem, FIELD_NAMED("ID", _id) OPERATIONS(onClick))
DESCRIBE(UIListViewBase, FIELD_NAMED("Container", m_Container))
DESCRIBE(UIListView, FIELDS(ItemType))
DESCRIBE(UIListViewCustom, FIELDS(ItemTypes))
DESCRIBE(ItemLoading, FIELDS(loading))

namespace {
Ref<Node> TemplateOf(GuildItemType type) {
  const auto settings = SSSetting::I();
  return settings && settings->GuildSetting ? settings->GuildSetting->GetItemTemplate(type) : SSGuildSetting().GetItemTemplate(type);
}
}   // namespace

void UIListViewItem::onClick() {
  if (OnClick) OnClick(this);
}

// ---------------------------------------------------------------- lists

int UIListViewBase::getOrder(const Ref<UIListViewItem>& item) const {
  const auto found = std::find(m_ListUIItems.begin(), m_ListUIItems.end(), item);
  return item && found != m_ListUIItems.end() ? static_cast<int>(found - m_ListUIItems.begin()) : -1;
}

Ref<UIListViewItem> UIListViewBase::getItem(int index) const {
  return index >= 0 && index < Count() ? m_ListUIItems[static_cast<size_t>(index)] : nullptr;
}

void UIListViewBase::reOrder(Ref<UIListViewItem> item, int newOrder) {
  const int order = getOrder(item);
  if (order < 0) return;
  // Count() is taken before the erase, so its last index is also the furthest valid place for the
  // insert: with A, B, C, D, moving A to 9 gives place 3 and B, C, D, A.
  const int place = newOrder < 0 ? 0 : std::min(newOrder, Count() - 1);
  m_ListUIItems.erase(m_ListUIItems.begin() + order);
  m_ListUIItems.insert(m_ListUIItems.begin() + place, item);
  // Sending each row to the end in turn leaves the nodes in list order.
  for (const auto& row : m_ListUIItems)
    if (row) row->GetNode()->SetAsLast();
}

void UIListViewBase::removeItem(Ref<UIListViewItem> uiItem) {
  const int order = getOrder(uiItem);
  if (order < 0) return;
  m_ListUIItems.erase(m_ListUIItems.begin() + order);
  Drop(uiItem->GetNode());
}

void UIListViewBase::clearFrom(int index) {
  // Takes rows from the back, so those before index keep their places: of five rows, clearFrom(2)
  // drops 4, 3 and 2.
  while (Count() > std::max(index, 0)) {
    const auto row = m_ListUIItems.back();
    m_ListUIItems.pop_back();
    if (row) Drop(row->GetNode());
  }
}

void UIListViewBase::ActiveObj(const Ref<Node>& obj, bool active) {
  if (obj->ActiveSelf() != active) obj->SetActive(active);
}

void UIListViewBase::Drop(const Ref<Node>& row) { Destroy(row); }

Ref<UIListViewItem> UIListViewBase::Append(const Ref<Node>& row, const Value& data) {
  const auto item = row->Get<UIListViewItem>();
  // HideTemplate may have switched off the original, and the copy can start out the same way.
  row->SetActive(true);
  item->updateUI(data);
  m_ListUIItems.push_back(item);
  return item;
}

void UIListViewBase::HideTemplate(const Ref<Node>& original) {
  if (original && m_Container && original->IsBelow(m_Container)) ActiveObj(original, false);
}

void UIListView::Init() {
  if (std::exchange(m_IsInitialized, true)) return;
  m_Template = TemplateOf(ItemType);
  HideTemplate(m_Template);
}

Ref<UIListViewItem> UIListView::addItem(const Value& item) {
  Init();
  return Append(Clone(m_Template, m_Container), item);
}

void UIListViewCustom::Init() {
  if (std::exchange(m_IsInitialized, true)) return;
  for (const GuildItemType type : ItemTypes) {
    m_Templates.push_back(TemplateOf(type));
    HideTemplate(m_Templates.back());
  }
}

Ref<UIListViewItem> UIListViewCustom::addItem(const Value& item, int id) {
  Init();
  const Ref<Node> original = getTemplates(id);
  if (!original) return nullptr;
  const Ref<Node> row = GPoolManager::I()->Spawn(original, m_Container);
  // A row from the pool can still have the scale of its former use.
  row->SetLocalScale({1, 1, 1});
  return Append(row, item);
}

void UIListViewCustom::Drop(const Ref<Node>& row) { GPoolManager::I()->Despawn(row); }

// ---------------------------------------------------------------- the loading row

void ItemLoading::UpdateItemData(const Value& data) {
  // The row may be updated again while it is visible; a turn that is already running is kept, or
  // several would add up.
  if (!tween::Of(loading).Any()) tween::TurnBy(loading, {0, 0, -360}, 2).Ease(Ease::Linear).Loops(-1, LoopKind::Incremental);
  updateUI(data);
}

void ItemLoading::Hide() {
  tween::Of(loading).Kill();
  SetActive(false);
}
