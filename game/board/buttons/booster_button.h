#pragma once

#include "game/board/buttons/base_booster_button.h"

// Hint, Undo, Shuffle and Freeze while a level is played. Without any left it leads to the shop.
class BoosterButton : public BaseBoosterButton {
  COMPONENT(BoosterButton, BaseBoosterButton)

 public:
  void UpdateUI() override;
  void OnClicked() override;
  void SetStateOutOfBooster() override;
  void SetStateHasBooster() override;
  void SetStateTutorial() override;
  void SetStateLocked() override;
  void SetStateLockedWithoutLevelRequired() override;
  void SetInteractable(bool interactable) override;
  virtual bool CanEnableButton();

 private:
  bool CanUse() const;
  void Act() const;
  void Use();
  void OfferShop();
  void Enable(bool on);
};
