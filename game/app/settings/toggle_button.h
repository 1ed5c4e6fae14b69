#pragma once

#include "game/app/game_state.h"

class Button;
class Sprite;

// A switch of the player's settings. It tells the new state on the popup that it lies in.
class ToggleButton : public Component {
  COMPONENT(ToggleButton, Component)

 public:
  void UpdateStatus(bool isToggleOn);   // only what is shown

 protected:
  void OnEnable() override;
  void OnDisable() override;
  virtual void Toggle() {}
  virtual void OnClicked();
  virtual bool IsOn() const { return false; }
  virtual void ShowMessage() {}

  Ref<GameState> ParentState();   // none outside of the popups "Pause" and "Setting"

  Ref<Image> image;
  Ref<Button> button;
  Ref<Node> knob;
  Shared<Sprite> onSprite, offSprite;
  bool isOn = false;   // as last shown
  Ref<GameState> parentState;
};

class ButtonSound : public ToggleButton {
  COMPONENT(ButtonSound, ToggleButton)
  void Toggle() override;
  bool IsOn() const override;
  void ShowMessage() override;
};

class ButtonVibrate : public ToggleButton {
  COMPONENT(ButtonVibrate, ToggleButton)
  void Toggle() override;
  bool IsOn() const override;
  void ShowMessage() override;
};

// Music is a looped sound: there is nothing of its own to switch.
class ButtonMusic : public ToggleButton {
  COMPONENT(ButtonMusic, ToggleButton)
};
