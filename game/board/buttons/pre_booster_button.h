#pragma once

#include "game/board/buttons/base_booster_button.h"

// Magnet, ExtraTime and ExtraBox, chosen before a level. The choice is stored and spent when the level starts.
class PreBoosterButton : public BaseBoosterButton {
  COMPONENT(PreBoosterButton, BaseBoosterButton)

 public:
  void UpdateUI() override;
  void OnClicked() override;
  void SetStateActiveBooster() override;
  void SetStateUnlimitBooster() override;
  void SetStateOutOfBooster() override;
  void SetStateHasBooster() override;
  void SetStateTutorial() override;
  void SetStateLocked() override;
  void SetStateLockedWithoutLevelRequired() override;
  void Init() override;
  virtual void UpdatePerSecond();   // what is left of a time during which it is free

 protected:
  void OnStart() override;

 private:
  void ShowChoice(bool isActive, bool isUnlimited);
  void Choose(bool on);

  Ref<Node> UnlimitedPart, ActivePart;
  Ref<Text> UnlimitedTime;
};
