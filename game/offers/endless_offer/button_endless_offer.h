#pragma once

#include "game/app/home_buttons/home_button.h"
#include "game/offers/endless_offer/hooks/endless_offer_sync_io.h"

class GButton;
class Text;

// The endless offer among the buttons of home. It holds a button for each look, of which the offer shows one.
class ButtonEndlessOffer : public HomeButton, public IButtonEndlessOffer {
  COMPONENT(ButtonEndlessOffer, HomeButton)

 public:
  ButtonEndlessOffer() : HomeButton({.id = "endless_offer", .side = Side::Right}) {}

  void CheckAvailable() override {}   // the offer says when it locks and unlocks
  void SetActiveButton(bool isActive) override { SetActive(isActive); }
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonInteractable() override;
  int GetLevelRequired() override { return _levelRequired; }
  void SetActiveByCanvasGroup(bool isActive) override;

  void OnLock(const ValueMap& data) override { Show(data, true); }
  void OnUnlock(const ValueMap& data) override { Show(data, false); }

 private:
  void Show(const ValueMap& data, bool isLocked);

  Ref<Node> lockIcon;
  Ref<GButton> gButton;
  Ref<Text> textTimer, textTitle;
  int _levelRequired = -1;
};
