#pragma once

#include "game/app/home_buttons/home_button.h"

class Button;
class GButton;
class LayoutElement;
class Text;

// The home button "mini_game". It unlocks the playground, which from level 21 on opens by itself once a day.
class MiniGameButton : public HomeButton {
  COMPONENT(MiniGameButton, HomeButton)

 public:
  MiniGameButton();

  void SetActiveButton(bool isActive) override;
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonInteractable() override;
  bool IsButtonActive() override { return !isWrongConfig && HomeButton::IsButtonActive(); }
  int GetLevelRequired() override { return 9; }
  void OnClicked() { OnClick(); }

 protected:
  void OnCreate() override;
  bool IsAvailable() override;
  bool IsDue() override;

 private:
  Ref<Button> button;
  Ref<LayoutElement> layoutElement;
  Ref<Text> textButtonName;
  Ref<Node> lockIcon;
  Ref<GButton> gButton;
  bool isWrongConfig = false;
};
