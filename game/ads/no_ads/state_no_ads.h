#pragma once

#include "game/app/game_state.h"

// Offers to remove ads when one can't come because the device is offline.
class StateNoAds : public GameState {
  COMPONENT(StateNoAds, GameState)

 public:
  inline static Static<Action<bool>> callback;   // of the interstitial that didn't come: it gets false when the offer closes

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnKeyBack() override { OnCloseClicked(); }
  void OnCloseClicked();

  // Of the purchase button.
  void OnClicked();
  void OnPurchaseFail();
  void OnBoughtRemoveAds();
};
