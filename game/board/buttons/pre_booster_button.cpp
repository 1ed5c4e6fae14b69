#include "game/board/buttons/pre_booster_button.h"

#include "engine/ui/text.h"

DESCRIBE(PreBoosterButton, FIELDS(UnlimitedPart, ActivePart, UnlimitedTime))

void PreBoosterButton::UpdateUI() {}
void PreBoosterButton::OnClicked() {}
void PreBoosterButton::Init() {}
void PreBoosterButton::UpdatePerSecond() {}
