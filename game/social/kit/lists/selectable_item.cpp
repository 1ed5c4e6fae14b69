/*
 * Keeps the look of pickable things in step with what is picked. A SelectingItem switches its
 * marks, a SelectableItem drives one of these under its button, and a SelectableGridItem spreads a
 * row of cells whose chosen index lives in the shared row data. An accepted click clears the group
 * first, then marks the cell and reports through OnSelect. A grid row needs its data before Init,
 * which counts the cells from it.
 */
#include "game/social/kit/lists/selectable_grid_item.h"

DESCRIBE(SelectingItem, FIELDS(SelectingObjects, LockedObject))
DESCRIBE(SelectableGroup)
DESCRIBE(SelectableItem, FIELDS(_selectButton))
DESCRIBE(SelectableGridItem)

void SelectingItem::Refresh() {
  for (const auto& mark : SelectingObjects) mark->SetActive(IsSelecting);
}
void SelectingItem::Select() {
  IsSelecting = true;
  Refresh();
}
void SelectingItem::Deselect() {
  IsSelecting = false;
  Refresh();
}
void SelectingItem::SetLockedItem(bool isLock) {
  // Without a LockedObject, IsLocking is left untouched as well, so OnClickCell goes on treating
  // the cell as before.
  if (!LockedObject) return;
  IsLocking = isLock;
  LockedObject->SetActive(isLock);
}

void SelectableGroup::Init() { Items = GetNode()->AllBelow<SelectableItem>(); }
void SelectableGroup::Refresh() {
  // Walks a copy, because an override of Refresh may register or unregister items, which would
  // break a loop over Items itself.
  for (const auto& item : std::vector(Items))
    if (item) item->Refresh();
}
void SelectableGroup::DeselectAll() {
  for (const auto& item : std::vector(Items))
    if (item) item->Deselect();
  OnDeselectAll.Raise();
}

void SelectableItem::OnStart() {
  Group = GetNode()->TryGetAbove<SelectableGroup>();
  if (Group) Group->Register(this);
}
void SelectableItem::UpdateItemData(const Value& data) { _itemData = data.Get<SelectableItemData>(); }
void SelectableItem::Init() {
  if (std::exchange(IsInitialized, true)) return;
  _selectingItem = _selectButton->GetNode()->TryGetBelow<SelectingItem>(Node::Hidden::Included);
  Refresh();
}
void SelectableItem::Refresh() {
  if (_selectingItem) _selectingItem->Refresh();
}
void SelectableItem::Select() {
  if (_selectingItem) _selectingItem->Select();
}
void SelectableItem::Deselect() {
  if (_selectingItem) _selectingItem->Deselect();
}

// ---------------------------------------------------------------- a row

void SelectableGridItem::Init() {
  if (std::exchange(IsInitialized, true)) return;
  const Ref<Node> first = _selectButton->GetNode();
  const Vec2 size = first->Size();
  first->SetAnchors({0, 0.5f}, {0, 0.5f});
  first->SetPivot({0, 0.5f});
  // Moving the anchors can change the size of a stretched node, so the size read beforehand is put
  // back.
  first->SetSize(size);
  const auto count = _gridItemData->Items.size();
  // With a row 500 wide and four cells of 100, gap is (500 - 400) / 5 = 20: the cells start at 20,
  // 140, 260 and 380, and 20 remains on the right.
  const float gap = (GetNode()->Size().x - size.x * static_cast<float>(count)) / static_cast<float>(count + 1);
  for (size_t i = 0; i < count; i++) {
    const auto button = i == 0 ? _selectButton : Clone(_selectButton, first->Parent());
    button->GetNode()->SetAnchoredPosition({gap + (size.x + gap) * static_cast<float>(i), 0});
    button->onClick.Add(Action<>([this, i] { OnClickCell(static_cast<int>(i)); }).With(this));
    _selectButtons.push_back(button);
    _selectingItems.push_back(button->GetNode()->TryGetBelow<SelectingItem>(Node::Hidden::Included));
    if (const Value& choice = _gridItemData->Items[i]; choice && _gridItemData->OnInit) _gridItemData->OnInit(choice, _selectingItems[i]);
  }
  Refresh();
}

void SelectableGridItem::Draw(size_t cell) {
  static_cast<int>(cell) == _gridItemData->SelectingIndex ? _selectingItems[cell]->Select() : _selectingItems[cell]->Deselect();
  const Value choice = _gridItemData->Items[cell];
  if (choice && _gridItemData->OnUpdate) _gridItemData->OnUpdate(choice, _selectingItems[cell], _selectButtons[cell]->GetNode());
}

void SelectableGridItem::Refresh() {
  if (!_gridItemData) return;
  for (size_t i = 0; i < _selectButtons.size(); i++) Draw(i);
}

void SelectableGridItem::UpdateItemData(const Value& data) {
  _gridItemData = data.Get<Shared<SelectableGridItemData>>();
  Init();
  // The number of cells stays that of the first data, so later Items need an entry for each of
  // them; an empty one hides its cell.
  for (size_t i = 0; i < _selectButtons.size(); i++) {
    const bool isThere = static_cast<bool>(_gridItemData->Items[i]);
    _selectButtons[i]->SetActive(isThere);
    if (isThere) Draw(i);
  }
}

void SelectableGridItem::Select() {
  for (const auto& cell : _selectingItems) cell->Select();
}
void SelectableGridItem::Deselect() {
  for (const auto& cell : _selectingItems) cell->Deselect();
  if (_gridItemData) _gridItemData->SelectingIndex = -1;
}

void SelectableGridItem::OnClickCell(int cell) {
  const auto at = static_cast<size_t>(cell);
  const Value choice = _gridItemData->Items[at];
  if (!choice) return;
  const auto tell = [&](bool isLocked) {
    if (_gridItemData->OnSelect) _gridItemData->OnSelect(choice, _selectingItems[at], _selectButtons[at]->GetNode(), isLocked);
  };
  // A refused choice is still reported, but the group and the marks stay as they are.
  if (!_gridItemData->canSelect(choice)) return tell(false);
  if (_selectingItems[at]->IsLocking) return tell(true);
  if (Group) Group->DeselectAll();
  // Set only after DeselectAll, which reaches this row too if it is registered and puts its index
  // back to -1.
  _gridItemData->SelectingIndex = cell;
  _selectingItems[at]->Select();
  tell(false);
}
