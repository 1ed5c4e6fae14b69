#pragma once

#include "game/app/home_buttons/home_button.h"

class GButton;
class LayoutElement;
class WeeklyOfferButton;

struct IButtonWeeklyChallenge {
  virtual ~IButtonWeeklyChallenge() = default;
  virtual void OnCheckAvailable() = 0;
};

// Enters the week's offer into the right column of home buttons. Whether it shows the manager knows.
class ButtonWeeklyChallenge : public HomeButton, public IButtonWeeklyChallenge {
  COMPONENT(ButtonWeeklyChallenge, HomeButton)

 public:
  ButtonWeeklyChallenge() : HomeButton({.id = "weekly_challenge", .side = Side::Right}) {}

  void CheckAvailable() override {}   // the challenge says when
  void OnCheckAvailable() override { TakeItsPlace(); }
  bool IsButtonInteractable() override;
  bool IsButtonActive() override;
  int GetLevelRequired() override;
  void ForceSetActiveButton(bool isActive) override;
  void SetActiveByCanvasGroup(bool isActive) override;

 private:
  Ref<::GButton> GButton();

  Ref<LayoutElement> layoutElement;
  Ref<::GButton> gButton;
  Ref<WeeklyOfferButton> weeklyOfferButton;
};
