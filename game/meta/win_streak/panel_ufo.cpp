#include "game/meta/win_streak/panel_ufo.h"

namespace VormelLibs::UFO {

DESCRIBE(PanelUFO, OPERATIONS(OnButtonInfoClicked) INTERFACE)

void PanelUFO::InitUI(const ValueMap&) {}
void PanelUFO::ShowPanel(const ValueMap&) {}
void PanelUFO::HidePanel() {}
void PanelUFO::SetActiveOutline(bool) {}
void PanelUFO::OnButtonInfoClicked() {}

}   // namespace VormelLibs::UFO
