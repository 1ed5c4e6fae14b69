#include "game/flow/state_game.h"

DESCRIBE(StateGame, FIELDS(TRButton))

Routine StateGame::SetUp() { co_await NextFrame(); }

void StateGame::ShowTopRightFunctionButton() {
  if (TRButton) TRButton->SetActive(true);
}
void StateGame::HideTopRightFunctionButton() {
  if (TRButton) TRButton->SetActive(false);
}
