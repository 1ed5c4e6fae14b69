#pragma once

#include "game/app/game_state.h"

class Button;
class Text;

// A title, a text and OK. The opener passes the texts as "title" and "description"; what is missing stays as in the template.
class StateNotify : public GameState {
  COMPONENT(StateNotify, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnClickedOkButton();

 protected:
  void OnCreate() override;

 private:
  void UpdateTexts();

  Ref<Text> textTitle, textDescription;
  Ref<Button> buttonOk;
};
