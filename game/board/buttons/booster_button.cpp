#include "game/board/buttons/booster_button.h"

DESCRIBE(BoosterButton)

void BoosterButton::UpdateUI() {}
void BoosterButton::OnClicked() {}
void BoosterButton::SetInteractable(bool) {}
bool BoosterButton::CanEnableButton() { return false; }
