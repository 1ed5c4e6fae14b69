#pragma once

#include "game/app/game_state.h"

namespace MetaLayer::MissionPass {
struct IPopup;
}

// The popup "PanelNotEnoughLevel". The mission pass fills it, for players who haven't come far enough.
class StateNotEnoughLevel : public GameState {
  COMPONENT(StateNotEnoughLevel, GameState)

 public:
  using IPopup = MetaLayer::MissionPass::IPopup;
  inline static Static<bool> ShouldShowWithoutAnim{false};   // for the next opening

  void Constructor(Ref<IPopup> mainPopup);
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;

 private:
  Ref<IPopup> _delegatePopupNotEnoughLevel;
};
