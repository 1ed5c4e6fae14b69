#pragma once

#include "game/social/kit/lists/selectable_item.h"

// One row of choices. All rows of a list have the same number of cells; a choice that is none leaves its cell empty.
struct SelectableGridItemData {
  std::vector<Value> Items;
  int SelectingIndex = -1;
  Action<Value, Ref<SelectingItem>> OnInit;                      // once for each cell
  Action<Value, Ref<SelectingItem>, Ref<Node>> OnUpdate;         // whenever one is drawn; the last is its button
  Action<Value, Ref<SelectingItem>, Ref<Node>, bool> OnSelect;   // tapped; true: it is locked
  Action<> OnSave;
  Func<bool, Value> canSelect;   // false: a tap is told, but chooses nothing
};

// Draws such a row, given as a Shared. Its cells are copies of the one in the template, spread over its width.
class SelectableGridItem : public SelectableItem {
  COMPONENT(SelectableGridItem, SelectableItem)

 public:
  void UpdateItemData(const Value& data) override;
  void Init() override;
  void Refresh() override;
  void Select() override;
  void Deselect() override;

 private:
  void OnClickCell(int cell);
  void Draw(size_t cell);

  Shared<SelectableGridItemData> _gridItemData;
  std::vector<Ref<Button>> _selectButtons;
  std::vector<Ref<SelectingItem>> _selectingItems;
};
