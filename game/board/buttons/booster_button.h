#pragma once

#include "game/board/buttons/base_booster_button.h"

// Hint, Undo, Shuffle and Freeze while a level is played. Without any left it
// leads to the shop.
class BoosterButton : public BaseBoosterButton {
  COMPONENT(BoosterButton, BaseBoosterButton)

 public:
  void UpdateUI() override;
  void OnClicked() override;
  void SetInteractable(bool interactable) override;
  virtual bool CanEnableButton();
};
