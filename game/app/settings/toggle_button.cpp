/*
 * Connects a switch on the screen with a stored setting. OnEnable shows the stored value at once;
 * a click runs Toggle, which in the sound and vibration buttons writes GameData and redraws, and
 * then slides the knob and reports the state. The base class holds this flow, and those subclasses
 * supply the setting and its message.
 */
#include "game/app/settings/toggle_button.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/image.h"
#include "game/app/state_manager.h"
#include "game/player/game_data.h"

DESCRIBE(ToggleButton, FIELDS(image, button, knob, onSprite, offSprite, parentState))
DESCRIBE(ButtonSound)
DESCRIBE(ButtonVibrate)
DESCRIBE(ButtonMusic)

void ToggleButton::OnEnable() {
  UpdateStatus(IsOn());
  SlideKnob(knob, isOn, 0);
  // Paired with the removal in OnDisable, so a button enabled again doesn't hear each click twice.
  button->onClick.Add(this, &ToggleButton::OnClicked);
}
void ToggleButton::OnDisable() { button->onClick.Remove(this, &ToggleButton::OnClicked); }

void ToggleButton::UpdateStatus(bool isToggleOn) {
  isOn = isToggleOn;
  image->SetSprite(isOn ? onSprite : offSprite);
  image->SetNativeSize();
}

void ToggleButton::OnClicked() {
  // Has to come first: it refreshes isOn, which the knob and the message read.
  Toggle();
  SlideKnob(knob, isOn, 0.2f);
  ShowMessage();
}

Ref<GameState> ToggleButton::ParentState() {
  const auto navigator = StateManager::I();
  for (const char* popup : {"Pause", "Setting"}) {
    // A popup once found is kept, and later calls search no more.
    if (parentState) break;
    const Ref<GameState> state = navigator->FindPopupByName(popup);
    if (state && GetNode()->IsBelow(state->GetNode())) parentState = state;
  }
  return parentState;
}

bool ButtonSound::IsOn() const { return GameData::GetIsSound(); }
void ButtonSound::Toggle() {
  GameData::SetIsSound(!IsOn());
  UpdateStatus(IsOn());
}
void ButtonSound::ShowMessage() {
  if (const auto state = ParentState()) state->ShowMessage(std::string("Sound is ") + (isOn ? "on" : "off"));
}

bool ButtonVibrate::IsOn() const { return GameData::GetIsVibrate(); }
void ButtonVibrate::Toggle() {
  GameData::SetIsVibrate(!IsOn());
  UpdateStatus(IsOn());
}
void ButtonVibrate::ShowMessage() {
  if (const auto state = ParentState()) state->ShowMessage(std::string("Vibrations are ") + (isOn ? "on" : "off"));
}
