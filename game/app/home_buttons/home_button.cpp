#include "game/app/home_buttons/home_button.h"

#include "engine/ui/canvas_group.h"
#include "game/home/auto_show_popup_handler.h"
#include "game/player/game_data.h"

DESCRIBE(HomeButton, INTERFACE)

int CoreLogic::IButton::GetHomeCount() { return AutoShowPopupHandler::GetShowHomeCount(); }

void HomeButton::ForceSetActiveButton(bool isActive) { SetActive(isActive); }
bool HomeButton::MeetConditionToShow() { return GetLevelRequired() >= 0 && GameData::GetCurrentLevel() + 1 >= GetLevelRequired(); }

void HomeButton::SetActiveByCanvasGroup(bool isActive) {
  const Ref<CanvasGroup> group = GetNode()->Ensure<CanvasGroup>();
  group->SetAlpha(isActive ? 1.0f : 0.0f);
  group->SetInteractable(isActive);
  group->SetBlocksTouches(isActive);
}
