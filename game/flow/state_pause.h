#pragma once

#include "game/app/game_state.h"

// The popup "Pause": the level waits.
class StatePause : public GameState {
  COMPONENT(StatePause, GameState)

 public:
  void OnCloseClicked();
  void OnHomeClicked();
  void OnKeyBack() override { OnHomeClicked(); }
  void OnRestartClicked();
  void OnRatingClicked();
  void OnBoughtRemoveAdSpecial();
  void OnLeaderboardClicked() {}
  void OnClickRemove() {}
  void OnChangeTheme() {}
  void UpdateUIPanelRemoveAd();
  static void PrespawnObjects() {}
};
