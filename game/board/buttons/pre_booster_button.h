#pragma once

#include "game/board/buttons/base_booster_button.h"

// Magnet, ExtraTime and ExtraBox, chosen before a level.
class PreBoosterButton : public BaseBoosterButton {
  COMPONENT(PreBoosterButton, BaseBoosterButton)

 public:
  void UpdateUI() override;
  void OnClicked() override;
  void Init() override;
  virtual void UpdatePerSecond();   // what is left of a time during which it is free

 private:
  Ref<Node> UnlimitedPart, ActivePart;
  Ref<Text> UnlimitedTime;
};
