#pragma once

#include "game/app/home_buttons/i_button.h"
#include "game/core/singletons.h"

class Animator;
class Button;
class CanvasGroup;
class GButton;
class Particles;

// Home's Play button, "play_button" for others. It wears the difficulty of the level that comes next; the first time that this is a hard
// one, it changes before the player's eyes.
class ButtonPlay : public SceneSingleton<ButtonPlay>, public CoreLogic::IButton {
  COMPONENT(ButtonPlay, Component)

 public:
  void PlayAnimation() override;
  void StopAnimation() override;
  void SetActiveButton(bool active) override;
  void ForceSetActiveButton(bool) override {}
  bool IsButtonInteractable() override;
  void UpdateUI() override;
  Ref<Node> GetTransform() override;
  void SetActiveByCanvasGroup(bool active) override;

  void UpdateLevelUI();           // only its look
  void UpdateLevelDifficulty();   // called by the change itself
  void UpdateLevelNormal();
  void ResetColor();
  void PlayAnimationIcon();

  Ref<::Button> Button() const { return buttonPlay; }
  Ref<::GButton> GButton();
  Ref<::CanvasGroup> CanvasGroup();

 protected:
  void OnCreate() override;

 private:
  bool ShowDifficulty();   // whether a level of the table comes that is not like others

  Ref<::Button> buttonPlay;
  Ref<::GButton> gButton;
  Ref<::CanvasGroup> canvasGroup;
  Ref<Particles> particleExplosion;
  Ref<Animator> animator, iconAnimation;
  std::string TriggerStateWillRun;
};
