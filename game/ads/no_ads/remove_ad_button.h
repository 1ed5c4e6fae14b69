#pragma once

#include "game/app/home_buttons/home_button.h"

class Button;
class LayoutElement;

// Home's button that sells a life without ads. What is on it rocks.
class RemoveAdButton : public HomeButton {
  COMPONENT(RemoveAdButton, HomeButton)

 public:
  inline static Static<Ref<Node>> Instance;   // home makes it, once

  RemoveAdButton() : HomeButton({.id = "remove_ad", .side = Side::Left}) {}

  void SetActiveButton(bool isActive) override;
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonActive() override;
  bool IsButtonInteractable() override;
  void UpdateUI() override;
  void CheckAvailable() override;
  int GetLevelRequired() override { return 1; }
  void PlayAnimation() override;
  void StopAnimation() override;
  void OnNoAdsBought();   // of the purchase button on it

 protected:
  void OnEnable() override;

 private:
  Routine Rock();

  Ref<Button> button;
  Ref<LayoutElement> layoutElement;
  Ref<Node> icon;
  RoutineHandle _routine;
};
