#pragma once

#include "game/app/game_state.h"

namespace MetaLayer::MissionPass {
struct IPopup;
}

// The frame around what a season of the mission pass has left to claim.
class StateClaimAllReward : public GameState {
  COMPONENT(StateClaimAllReward, GameState)

 public:
  void Constructor(MetaLayer::MissionPass::IPopup* mainPopup);
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void Exit();   // once the rewards have flown

 private:
  Ref<Component> _delegatePanelClaimAllReward;
};
