/*
 * Declares a home button that follows the state of the special offer by overriding HomeButton's
 * hooks.
 */
#pragma once

#include "game/app/home_buttons/home_button.h"

class Button;
class Text;

namespace SpecialOffer {

// The home button "special_offer".
class ButtonSpecial : public HomeButton {
  COMPONENT(ButtonSpecial, HomeButton)

 public:
  ButtonSpecial();

  void SetActiveButton(bool isActive) override;
  bool IsButtonInteractable() override;
  void UpdateUI() override;
  std::string GetText() override;
  // Asks the conditions again instead of just hiding, because one of the two offers may still be
  // left.
  void OnPurchased() override { UpdateButtonState(); }
  bool MeetConditionToShow() override;
  void UpdateButtonState();
  void UpdatePrizeBoxSprite();

 protected:
  bool IsDue() override;
  void OpenByItself(bool hasAnim) override;

 private:
  Ref<Button> button;
  // Holds the name of the current offer, which GetText returns.
  Ref<Text> timeLeft;
  Ref<Node> bluePrizeBox, redPrizeBox;
};

}   // namespace SpecialOffer
