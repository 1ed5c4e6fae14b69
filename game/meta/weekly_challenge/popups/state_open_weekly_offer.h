#pragma once

#include "game/meta/weekly_challenge/booster_data.h"
#include "game/meta/weekly_challenge/popups/game_popup.h"

// The offer was bought: all of it, until a touch.
class StateOpenWeeklyOffer : public GamePopup {
  COMPONENT(StateOpenWeeklyOffer, GamePopup)

 public:
  void InitUI(const Ref<Node>& rewardUI);
  void OnEnter(bool isAnim) override;
  void OnClaimClick();
  static void CheckAddTime(const ActionAmountBoosterData& reward, TimeSpan elapsed);   // gives back the time that the popup took

 private:
  void FlyOut(const List<ActionAmountBoosterData>& contents);

  Ref<CanvasGroup> canvasGroupReward;
  Ref<Node> touchScreen, rewardParent;
  DateTime _lastTimeBuy;
  Ref<Node> _rewardUI;   // the theme's
};
