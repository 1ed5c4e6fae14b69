#pragma once

#include "game/app/home_buttons/home_button.h"

class Animator;
class Button;
class GButton;
class LayoutElement;
class Text;

// The home button "mini_game". It unlocks the playground, which from level 21 on opens by itself once a day.
class MiniGameButton : public HomeButton {
  COMPONENT(MiniGameButton, HomeButton)

 public:
  void SetActiveButton(bool isActive) override;
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonInteractable() override;
  bool IsButtonActive() override { return !isWrongConfig && HomeButton::IsButtonActive(); }
  void CheckAvailable() override;
  bool CheckAutoShow(bool hasAnim) override;
  int GetLevelRequired() override { return 9; }
  void PlayAnimation() override;
  void StopAnimation() override;
  void OnClicked();

 protected:
  void OnCreate() override;

 private:
  Ref<Button> button;
  Ref<LayoutElement> layoutElement;
  Ref<Animator> animator;
  Ref<Text> textButtonName;
  Ref<Node> lockIcon;
  Ref<GButton> gButton;
  bool isWrongConfig = false;
};
