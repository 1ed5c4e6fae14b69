#pragma once

#include "game/app/home_buttons/i_button.h"

class CanvasGroup;
class GButton;
class LayoutElement;
class WeeklyOfferButton;

struct IButtonWeeklyChallenge {
  virtual ~IButtonWeeklyChallenge() = default;
  virtual void OnCheckAvailable() = 0;
};

// Enters the week's offer into the right column of home buttons. Whether it shows the manager knows.
class ButtonWeeklyChallenge : public Component, public CoreLogic::IButton, public IButtonWeeklyChallenge {
  COMPONENT(ButtonWeeklyChallenge, Component)

 public:
  void OnCheckAvailable() override;
  bool IsButtonInteractable() override;
  bool IsButtonActive() override;
  int GetLevelRequired() override;
  Ref<Node> GetTransform() override { return GetNode(); }
  void ForceSetActiveButton(bool isActive) override;
  void SetActiveByCanvasGroup(bool isActive) override;

 protected:
  void OnCreate() override;

 private:
  Ref<::GButton> GButton();
  Ref<::CanvasGroup> CanvasGroup();

  Ref<LayoutElement> layoutElement;
  Ref<::GButton> gButton;
  Ref<WeeklyOfferButton> weeklyOfferButton;
  Ref<::CanvasGroup> canvasGroup;
};
