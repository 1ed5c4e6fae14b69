#include "game/board/buttons/base_booster_button.h"

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/buttons/g_button.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/player/tutorial_data.h"

DESCRIBE(BaseBoosterButton, FIELDS(boosterType, LockedPart, UnlockedPart, FreePart, OutOfStockPart, QuantityPart, TransformIcon, Quantity,
                                   TextLevelRequired, Button, ImageLockIcon) OPERATIONS(OnClicked))

void BaseBoosterButton::OnEnable() { BoosterButtonManager::Add(boosterType, this); }
void BaseBoosterButton::OnDestroy() { BoosterButtonManager::Remove(boosterType, this); }

void BaseBoosterButton::CheckToShowTutorial() {}
bool BaseBoosterButton::IsUnlimitedTime() {
  return BoosterTypeExtensions::isUnlimitedTime(boosterType) && !BoosterButtonManager::WillEnableTutorial(boosterType);
}
void BaseBoosterButton::UpdateState(int) {}
void BaseBoosterButton::SetStateActiveBooster() {}
void BaseBoosterButton::SetStateUnlimitBooster() {}
void BaseBoosterButton::SetStateOutOfBooster() {}
void BaseBoosterButton::SetStateHasBooster() {}
void BaseBoosterButton::SetStateTutorial() {}
void BaseBoosterButton::SetStateLocked() {}
void BaseBoosterButton::SetStateLockedWithoutLevelRequired() {}
bool BaseBoosterButton::WillEnableTutorial() { return TutorialData::WillEnableTutorial(BoosterTypeExtensions::GetTutorialItemEnum(boosterType)); }
void BaseBoosterButton::SetDidShowTutorial() { TutorialData::SetDidShow(BoosterTypeExtensions::GetTutorialItemEnum(boosterType)); }
