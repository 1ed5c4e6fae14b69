#include "game/flow/tutorial/panel_tutorial.h"

#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphic_raycaster.h"
#include "engine/ui/image.h"
#include "game/core/helpers/component_holder.h"
#include "game/flow/tutorial/panel_message_tutorial.h"

DESCRIBE(PanelTutorial, FIELDS(objectTransform, overlay, hole, canvas, touchShield, canvasGroup, handTutorial, glowPoint, panelMessageTutorial))

namespace {
Static<Ref<PanelTutorial>> instance;
}   // namespace

Ref<PanelTutorial> PanelTutorial::Instance() { return instance; }
Ref<PanelTutorial> PanelTutorial::Shown() { return instance; }
void PanelTutorial::Hide() {}
void PanelTutorial::StopAnimations() {}
bool PanelTutorial::IsPlayingTutorial() { return false; }
bool PanelTutorial::IsValidTapObject(const Ref<Node>&) { return !IsRunningTutorial; }
void PanelTutorial::Show(Ref<Node> target, TutorialItem item, int) { UpdateTarget(target, item); }
void PanelTutorial::UpdateTarget(Ref<Node> target, TutorialItem item) { targetItem = target, currentTutorialItem = item; }
void PanelTutorial::PlayAnimationHand() {}
void PanelTutorial::HideHand() {}
void PanelTutorial::OnContinueClicked() { IsRunningTutorial = false; }
