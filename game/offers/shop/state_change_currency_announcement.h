#pragma once

#include "game/app/game_state.h"

class Button;
class ChangeCurrencyAnimation;

// The popup "ChangeCurrency": the old currency has become coins, which fly to their counter. Shown once.
class StateChangeCurrencyAnnouncement : public GameState {
  COMPONENT(StateChangeCurrencyAnnouncement, GameState)

 public:
  void Init(bool isLazyLoading) override;
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;

 private:
  void OnConfirmed();

  Ref<Button> button;
  Ref<ChangeCurrencyAnimation> changeCurrencyAnimation;
};
