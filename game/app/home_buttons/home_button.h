#pragma once

#include "engine/scene/component.h"
#include "game/app/home_buttons/i_button.h"

// What the home buttons of all features have in common. A derived class registers itself in OnCreate:
//
//   DelegateButtonManager::SetDelegate("daily_offer", this);
class HomeButton : public Component, public CoreLogic::IButton {
  COMPONENT(HomeButton, Component)

 public:
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonInteractable() override { return MeetConditionToShow(); }
  bool IsButtonActive() override { return IsActive(); }
  Ref<Node> GetTransform() override { return GetNode(); }
  bool MeetConditionToShow() override;   // the player's level suffices
  void SetActiveByCanvasGroup(bool isActive) override;
};
