/*
 * Runs the home button of the playground: its lock, its animation while play turns are left, and
 * the question whether the popup is due. OnCreate checks the configuration before anything else,
 * and a button that fails the check stays inactive.
 */
#include "game/minigames/hub/mini_game_button.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "game/app/buttons/g_button.h"
#include "game/minigames/hub/state_mini_games.h"
#include "game/player/game_data.h"

DESCRIBE(MiniGameButton, FIELDS(button, layoutElement, textButtonName, lockIcon) OPERATIONS(OnClicked))

namespace {
constexpr int kLevelToAutoShow = 21;   // as players count
}   // namespace

MiniGameButton::MiniGameButton()
    : HomeButton({.id = "mini_game", .side = Side::Left, .popup = "PopupMiniGame", .dayKey = StateMiniGames::KeyUserDataAutoShow}) {}

void MiniGameButton::OnCreate() {
  isWrongConfig = !button || !layoutElement;
  if (isWrongConfig) return Log::Error("Mini Game Button have some wrong config!!!");
  gButton = button->TryGet<GButton>();
  HomeButton::OnCreate();
  button->onClick.Add(this, &MiniGameButton::OnClicked);
  SetActiveButton(true);
}

void MiniGameButton::SetActiveButton(bool isActive) {
  if (isWrongConfig) return;
  // A locked button keeps its place in the layout and shows the lock. ForceSetActiveButton(false)
  // takes it out of the layout instead.
  layoutElement->ignoreLayout = false;
  button->SetActive(true);
  if (!isActive)
    StopAnimation();
  else if (StateMiniGames::AnyPlayTurnForAllMiniGames())
    PlayAnimation();
  textButtonName->SetText("PLAYGROUND");
  ShowLock(!isActive, gButton, lockIcon, textButtonName, 45);
}

void MiniGameButton::ForceSetActiveButton(bool isActive) {
  HomeButton::ForceSetActiveButton(isActive);
  layoutElement->ignoreLayout = !isActive;
  lockIcon->SetActive(false);
}

bool MiniGameButton::IsButtonInteractable() { return gButton && gButton->Interactable(); }

bool MiniGameButton::IsAvailable() {
  // The turns are brought up to date whenever availability is asked for, so this query can change
  // state.
  StateMiniGames::CheckToResetRemainingTurnForAllMiniGames();
  return MeetConditionToShow();
}
// The stored level counts from 0: at 20 the player sees 21, which meets kLevelToAutoShow.
bool MiniGameButton::IsDue() { return HomeButton::IsDue() && GameData::GetCurrentLevel() + 1 >= kLevelToAutoShow; }
