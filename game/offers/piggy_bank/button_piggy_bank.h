#pragma once

#include "game/app/home_buttons/home_button.h"

class Animator;
class Button;
class Text;

namespace PiggyBank {

// The home button "piggy_bank": what it holds, or from which level on.
class ButtonPiggyBank : public HomeButton {
  COMPONENT(ButtonPiggyBank, HomeButton)

 public:
  void SetActiveButton(bool isActive) override;
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonInteractable() override;
  void UpdateUI() override;
  void CheckAvailable() override;
  bool CheckAutoShow(bool hasAnim) override;
  int GetLevelRequired() override;
  bool MeetConditionToShow() override;
  void SetLastLevelAutoShow() override;
  int GetLastLevelAutoShow() override;
  bool ShouldAutoShowAfterLevelInterval() override;
  void PlayAnimation() override;
  void StopAnimation() override;
  void OnClick();

 protected:
  void OnCreate() override;

 private:
  Ref<Button> button;
  Ref<Text> textTitle;
  Ref<Animator> animator;
  Ref<Node> imageCoin, imageLock;
};

}   // namespace PiggyBank
