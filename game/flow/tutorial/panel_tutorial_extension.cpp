#include "game/flow/tutorial/panel_tutorial_extension.h"

#include "game/flow/tutorial/panel_tutorial.h"

void PanelTutorialExtension::SpawnTutorial(Ref<PanelTutorial>) { IndexCount = 0, CurrentPhase = 1; }
void PanelTutorialExtension::CheckUpdateTarget(Ref<PanelTutorial>) {}
