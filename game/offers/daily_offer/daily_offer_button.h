/*
 * Declares the home button of the daily offer, which fills in the hooks of HomeButton and leaves
 * the rules of the offer to DailyOfferUtilities.
 */
#pragma once

#include "game/app/home_buttons/home_button.h"

class Button;
class GButton;
class Text;

namespace NewFeature::DailyOffer {

// The home button "daily_offer" counts down the day's window.
class DailyOfferButton : public HomeButton {
  COMPONENT(DailyOfferButton, HomeButton)

 public:
  DailyOfferButton();

  void SetActiveButton(bool isActive) override;
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonInteractable() override;
  // An incomplete button counts as inactive, which also makes UpdateUI return before it touches
  // the missing timer.
  bool IsButtonActive() override { return !isWrongConfig && HomeButton::IsButtonActive(); }
  void UpdateUI() override;
  void OnPurchased() override;   // the starter pack, which unlocks it
  int GetLevelRequired() override;

 protected:
  void OnCreate() override;
  bool IsAvailable() override;
  bool IsDue() override;
  void OpenByItself(bool hasAnim) override;

 private:
  Ref<Button> button;
  Ref<GButton> gButton;
  Ref<Text> textTimer;
  Ref<Node> lockIcon;
  // Set in OnCreate when the button or its timer text is missing; SetActiveButton then does
  // nothing.
  bool isWrongConfig = false;
};

}   // namespace NewFeature::DailyOffer
