#pragma once

#include "game/app/game_state.h"

namespace OfferBanner {

// Leads to the device's settings, and rewards the player who allows tracking there.
class StateAppTrackingTransparencyRequest : public GameState {
  COMPONENT(StateAppTrackingTransparencyRequest, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnOpenAppTrackingClicked();
  void OnCloseClicked();

 protected:
  void OnFocus(bool hasFocus) override;

 private:
  Ref<Node> transformReward;
};

}   // namespace OfferBanner
