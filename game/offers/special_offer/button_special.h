#pragma once

#include "game/app/home_buttons/home_button.h"

class Animator;
class Button;
class Text;

namespace SpecialOffer {

// The home button "special_offer".
class ButtonSpecial : public HomeButton {
  COMPONENT(ButtonSpecial, HomeButton)

 public:
  void SetActiveButton(bool isActive) override;
  bool IsButtonInteractable() override;
  void UpdateUI() override;
  void CheckAvailable() override;
  std::string GetText() override;
  bool CheckAutoShow(bool hasAnim) override;   // once a day
  void OnPurchased() override { UpdateButtonState(); }
  bool MeetConditionToShow() override;
  void UpdateButtonState();
  void UpdatePrizeBoxSprite();
  void PlayAnimation() override;
  void StopAnimation() override;
  void OnClick();

 protected:
  void OnCreate() override;

 private:
  Ref<Button> button;
  Ref<Text> timeLeft;
  Ref<Node> bluePrizeBox, redPrizeBox;
  Ref<Animator> animator;
};

}   // namespace SpecialOffer
