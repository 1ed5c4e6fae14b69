/*
 * Registers the play button with DelegateButtonManager as "play_button" when it is created, and
 * answers the calls for it. The button's own node is switched on and off by SetActiveButton, and
 * UpdateUI switches it on.
 */
#include "game/flow/button_play.h"

#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/delegate_button_manager.h"

DESCRIBE(ButtonPlay, FIELDS(buttonPlay) OPERATIONS(UpdateLevelDifficulty))

void ButtonPlay::OnCreate() { DelegateButtonManager::SetDelegate("play_button", this); }

void ButtonPlay::PlayAnimation() {}
void ButtonPlay::StopAnimation() {}
void ButtonPlay::SetActiveButton(bool active) { buttonPlay->SetActive(active); }
bool ButtonPlay::IsButtonInteractable() { return buttonPlay && buttonPlay->Interactable(); }
void ButtonPlay::UpdateUI() { SetActiveButton(true); }
Ref<Node> ButtonPlay::GetTransform() { return GetNode(); }
// Changes only the alpha, so the node stays active, unlike with SetActiveButton.
void ButtonPlay::SetActiveByCanvasGroup(bool active) { CanvasGroup()->SetAlpha(active ? 1 : 0); }

void ButtonPlay::UpdateLevelUI() {}
void ButtonPlay::UpdateLevelDifficulty() {}
void ButtonPlay::UpdateLevelNormal() {}
void ButtonPlay::ResetColor() { GButton()->SetTint(false); }
void ButtonPlay::PlayAnimationIcon() {}

// The leading :: is needed here and below: inside the class the method hides the type of the same
// name.
Ref<GButton> ButtonPlay::GButton() { return buttonPlay->Get<::GButton>(); }
Ref<CanvasGroup> ButtonPlay::CanvasGroup() { return GetNode()->Ensure<::CanvasGroup>(); }
