#pragma once

#include "game/app/game_state.h"

class GButton;
class LevelDifficultyTagUI;
namespace LoseItem {
class PanelLoseItems;
}

// The popup "ConfirmRestart": starting over costs what was collected. With nothing to lose it offers boosters instead.
class StateConfirmRestart : public GameState {
  COMPONENT(StateConfirmRestart, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;

  void OnCloseClicked();
  void OnRestartClicked();
  void OnRestart();   // at once, with what was chosen here
  void UpdatePreBoosterUI();
  void UpdatePerSeconds();

 protected:
  Ref<Node> GetParentTransformForMessage() override { return PanelPreBooster->Parent(); }

 private:
  void LoseAndRestart();

  Ref<LoseItem::PanelLoseItems> PanelLoseItem;
  Ref<Node> PanelPreBooster;
  Ref<LevelDifficultyTagUI> difficultyTagUI;
  RoutineHandle refresh;
  bool isLeaving = false;
};
