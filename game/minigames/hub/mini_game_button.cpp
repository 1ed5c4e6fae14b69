#include "game/minigames/hub/mini_game_button.h"

#include "engine/time/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/text.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_button_extensions.h"
#include "game/app/home_buttons/home_button_hierarchy_organizer.h"
#include "game/app/state_manager.h"
#include "game/core/time_from_event_helper.h"
#include "game/home/state_home.h"
#include "game/minigames/hub/state_mini_games.h"
#include "game/player/game_data.h"

DESCRIBE(MiniGameButton, FIELDS(button, layoutElement, animator, textButtonName, lockIcon) OPERATIONS(OnClicked))

namespace {
constexpr const char *kUnlocked = "Unlocked", *kDefaultState = "ButtonMiniGameAnimationDefault";
constexpr int kLevelToAutoShow = 21;   // as players count
constexpr float kRoomForLock = 45;     // left of the text
}   // namespace

void MiniGameButton::OnCreate() {
  isWrongConfig = !button || !layoutElement;
  if (isWrongConfig) return Log::Error("Mini Game Button have some wrong config!!!");
  gButton = button->TryGet<GButton>();
  DelegateButtonManager::SetDelegate("mini_game", this);
  button->onClick.Add(this, &MiniGameButton::OnClicked);
  SetActiveButton(true);
}

void MiniGameButton::SetActiveButton(bool isActive) {
  if (isWrongConfig) return;
  layoutElement->ignoreLayout = false;
  button->SetActive(true);
  if (gButton) gButton->SetInteractableUntilInitialized(isActive);
  if (!isActive)
    StopAnimation();
  else if (StateMiniGames::AnyPlayTurnForAllMiniGames())
    PlayAnimation();
  textButtonName->SetText(isActive ? "PLAYGROUND" : Format("LEVEL {0}", GetLevelRequired()));
  textButtonName->SetMargins({isActive ? 0 : kRoomForLock, 0, 0, 0});
  lockIcon->SetActive(!isActive);
}

void MiniGameButton::ForceSetActiveButton(bool isActive) {
  HomeButton::ForceSetActiveButton(isActive);
  layoutElement->ignoreLayout = !isActive;
  lockIcon->SetActive(false);
}

bool MiniGameButton::IsButtonInteractable() { return gButton && gButton->Interactable(); }

void MiniGameButton::CheckAvailable() {
  if (!HomeButtonExtensions::CanCheckAvailable(this)) return;
  HomeButtonExtensions::UpdateCheckAvailableCount(this);
  StateMiniGames::CheckToResetRemainingTurnForAllMiniGames();
  SetActiveButton(MeetConditionToShow());
  HomeButtonHierarchyOrganizer::Instance().RegisterLeftSideButton("mini_game", this);
}

bool MiniGameButton::CheckAutoShow(bool) {
  if (!HomeButtonExtensions::CanCheckAutoShow(this)) return false;
  HomeButtonExtensions::UpdateCheckAutoShowCount(this);
  if (GameData::GetCurrentLevel() + 1 < kLevelToAutoShow || !IsButtonActive()) return false;
  if (!TimeFromEventHelper::MeetConditionToExecuteNextEvent(StateMiniGames::KeyUserDataAutoShow)) return false;
  StateManager::I()->LoadPopup("PopupMiniGame");
  return true;
}

void MiniGameButton::OnClicked() {
  StateHome::ShouldCheckAutoShow = false;
  StateManager::I()->LoadPopup("PopupMiniGame");
}

void MiniGameButton::PlayAnimation() {
  if (!animator->GetFlag(kUnlocked)) animator->SetFlag(kUnlocked, true);
}

void MiniGameButton::StopAnimation() {
  if (!animator->GetFlag(kUnlocked)) return;
  animator->SetFlag(kUnlocked, false);
  animator->Play(kDefaultState);
}
