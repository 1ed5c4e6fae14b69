#pragma once

#include "game/app/game_state.h"
#include "game/flow/continue_type.h"

class OfferBannerManager;
class SlideOfferBannerHelper;

// Offers to go on when the time is over or the tray is full.
class StateTimeUp : public GameState {
  COMPONENT(StateTimeUp, GameState)

 public:
  inline static Static<bool> IsTimeUp{false};   // else the tray is full; who opens the popup says so first
  inline static const std::string FREE_CONTINUE = "dailyFree";

  void OnVideoRewardClicked();
  void OnCoinClicked();
  void OnVipContinueClicked();
  void OnFreeContinueClicked();
  void OnNoThanksClicked();
  void OnContinue(Quinberry::UI::Continue::ContinueType type);
  bool ShouldShowFreeFirstContinue();
};
