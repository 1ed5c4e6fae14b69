#pragma once

#include "game/app/game_state.h"

namespace MetaLayer::MissionPass {
struct IPopup;
}

// The frame around the ladder of the mission pass, which fills the whole screen.
class StateMissionPass : public GameState {
  COMPONENT(StateMissionPass, GameState)

 public:
  void Constructor(Ref<MetaLayer::MissionPass::IPopup> mainPopup) { _delegateMainPopup = mainPopup; }
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnCloseClicked();

  Signal<> OnShow, OnHide;

 private:
  Ref<MetaLayer::MissionPass::IPopup> _delegateMainPopup;
};
