#pragma once

#include "game/app/game_state.h"

class GButton;
class LevelDifficultyTagUI;
class Text;

// The popup "StateBoosterSelect" before a level: what to take along, and Play. Who opens it says first what for; Play forgets that again.
class StateBoosterSelection : public GameState {
  COMPONENT(StateBoosterSelection, GameState)

 public:
  inline static Static<bool> IsFromHome{false}, OpenWhenRestart{false}, IsSkipLevel{false};
  inline static Static<std::string> LastScreen;   // that asked for the restart: "Fail" or "Pause"
  static std::string GetOpenLocation();

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;

  void OnPlayClicked();
  void OnCloseClicked();
  void UpdatePreBoosterUI();
  void UpdatePerSeconds();

 protected:
  Ref<Node> GetParentTransformForMessage() override { return RtPanelMain; }

 private:
  void PreventTagOfTutorialLevels();
  void ShowTitle();
  void CheckTutorial();
  void ReportStart();

  Ref<Text> LevelText, LevelDifficultyText;
  Ref<GButton> ButtonPlay;
  Ref<Node> PanelHardLevel, RtPanelMain, ButtonClose;
  Ref<LevelDifficultyTagUI> difficultyTagUI;
  RoutineHandle refresh;
};
