#pragma once

#include "game/app/home_buttons/home_button.h"

class Button;
class Text;

namespace PiggyBank {

// The home button "piggy_bank": what it holds, or from which level on.
class ButtonPiggyBank : public HomeButton {
  COMPONENT(ButtonPiggyBank, HomeButton)

 public:
  ButtonPiggyBank();

  void SetActiveButton(bool isActive) override;
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonInteractable() override;
  void UpdateUI() override;
  int GetLevelRequired() override;
  bool MeetConditionToShow() override;

 protected:
  bool IsDue() override;
  void OpenByItself(bool hasAnim) override;

 private:
  Ref<Button> button;
  Ref<Text> textTitle;
  Ref<Node> imageCoin, imageLock;
};

}   // namespace PiggyBank
