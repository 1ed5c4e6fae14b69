#include "game/flow/lose_items/panel_lose_items.h"

#include "engine/ui/layout_element.h"

namespace LoseItem {

DESCRIBE(PanelLoseItems, FIELDS(mainPanel, layoutElements) INTERFACE)

void PanelLoseItems::UpdateUI() {}
void PanelLoseItems::Show() { SetVisibleSize(); }
bool PanelLoseItems::WillShow(bool checkSize) { return !(checkSize && GetNode()->Size().y != 0) && AnyCollectedItem(); }
bool PanelLoseItems::AnyCollectedItem() { return false; }
int PanelLoseItems::ItemCount() const { return static_cast<int>(layoutElements.size()); }
void PanelLoseItems::SetSizeDelta(float width, float height) { GetNode()->SetSizeDelta({width, height}); }

}   // namespace LoseItem
