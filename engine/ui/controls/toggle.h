#pragma once

#include "engine/ui/controls/control.h"

class ToggleGroup;

// A switch. One of two nodes shows, depending on its state, and the knob slides to the other side.
class Toggle : public Control, public PointerClickHandler {
  COMPONENT(Toggle, Control)

 public:
  Event<bool> onValueChanged;

  bool IsOn() const { return isOn; }
  void SetIsOn(bool on);
  void SetIsOnQuietly(bool on);   // tells nobody, except the others of its group

  void OnPointerClick(const PointerEvent& event) override;

 protected:
  void OnEnable() override;

 private:
  bool isOn = false;
  Ref<Node> shownOn, shownOff, knob;
  Ref<ToggleGroup> group;
};

// To the right when it is on. It rests as far from the middle as it was placed.
void SlideKnob(const Ref<Node>& knob, bool on, float seconds);

// At most one of its toggles is on.
class ToggleGroup : public Component {
  COMPONENT(ToggleGroup, Component)

 public:
  bool allowSwitchOff = false;   // whether a tap may leave none on
  Ref<Toggle> Active() const;

 private:
  friend class Toggle;
  void Join(Ref<Toggle> toggle);

  std::vector<Ref<Toggle>> toggles;
};
