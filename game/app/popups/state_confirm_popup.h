#pragma once

#include "game/app/game_state.h"

// Asks players who have just signed in to set up their profile. What its buttons do is set in its template.
class StateConfirmPopup : public GameState {
  COMPONENT(StateConfirmPopup, GameState)

 public:
  void OnExit(bool isAnim) override;

  // Each opens something, or closes it again.
  void ShowSetupProfileManagerPopup(bool showPopup);
  void ShowConfirmPopup(bool showPopup);
  void ShowLeaderBoardPopup(bool showPopup);
  void ShowLoadingPanel(bool showPopup);

 protected:
  void OnCreate() override;
  void OnStart() override;
};
