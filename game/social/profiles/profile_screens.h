#pragma once

#include "engine/ui/graphics/text.h"
#include "game/app/game_state.h"

// The note of a popup, whose two lines are a player's name and level.
class MySocialConfirmNote : public Component {
  COMPONENT(MySocialConfirmNote, Component)

 public:
  void SetBodyText(const std::string& text);   // anything but two lines changes nothing

 private:
  Ref<Text> TextUserName, TextLevel;
};

class StateSetProfile : public GameState {
  COMPONENT(StateSetProfile, GameState)
};

// Boards and teams are for players with a name: whoever closes the question for it goes back home.
class SetUpProfileClose : public Component {
  COMPONENT(SetUpProfileClose, Component)

 public:
  void OnCloseClicked();
};

class PanelSetUpProfile : public Component {
  COMPONENT(PanelSetUpProfile, Component)
};
