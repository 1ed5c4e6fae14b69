#pragma once

#include "game/app/home_buttons/home_button.h"

class Button;
class LayoutElement;
class Text;

namespace DailyReward {

// The calendar at home. It shows once the calendar has opened by itself on that day, and glows while a claim is due.
class DailyRewardButton : public HomeButton {
  COMPONENT(DailyRewardButton, HomeButton)

 public:
  DailyRewardButton() : HomeButton({.id = "daily_reward"}) {}

  void SetActiveButton(bool isActive) override;
  void ForceSetActiveButton(bool) override {}
  bool IsButtonInteractable() override;
  bool IsButtonActive() override;
  void PlayAnimation() override;
  void StopAnimation() override {}

  virtual void OnClicked();
  virtual void UpdateTimeLeft();
  virtual void UpdateLightState();

  void SetDelegate();
  static bool AbleToShowButton();
  static void ShowPopup();

 protected:
  void OnCreate() override;
  void OnDestroy() override;
  bool IsAvailable() override;
  bool IsDue() override;
  void OpenByItself(bool hasAnim) override;

 private:
  void FollowHome(bool isOn);
  void OnHomeUpdate();
  void ShowLight(bool isOn);
  Routine CheckTimeServer(Action<> onStartCallback, Action<bool> callback);   // calls back with whether the trusted time is known

  Ref<Node> rectTransform, lightEffect, badge;
  Ref<Button> button;
  Ref<Text> textTimer;
  Ref<LayoutElement> layoutElement;
  bool followsHome = false;
};

}   // namespace DailyReward
