/*
 * Declares the pause popup, in which the back key does the same as the home button rather than
 * closing it.
 */
#pragma once

#include "game/app/game_state.h"

class RemoveAdsOffer;

// The popup "Pause": the level waits.
class StatePause : public GameState {
  COMPONENT(StatePause, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnKeyBack() override { OnHomeClicked(); }

  void OnCloseClicked();
  void OnHomeClicked();
  void OnRestartClicked();
  void OnRatingClicked();
  void OnBoughtRemoveAdSpecial();
  // DESCRIBE names this as an operation, so it has to exist even though it does nothing.
  void OnLeaderboardClicked() {}
  void OnClickRemove() {}
  void OnChangeTheme() {}
  void UpdateUIPanelRemoveAd();
  static void PrespawnObjects() {}

 protected:
  // The panel needs at least one child.
  Ref<Node> GetParentTransformForMessage() override { return moveablePanel->Child(0); }

 private:
  Ref<RemoveAdsOffer> PanelNoAds;
};
