#pragma once

#include "game/app/game_state.h"

class Button;
class Text;

namespace Features::VipSubscription {

// Sells the weekly subscription, and tells a VIP how long it still runs.
class StateVipSubscription : public GameState {
  COMPONENT(StateVipSubscription, GameState)

 public:
  static constexpr const char* KEY_VIP_SUB_LAST_TIME_SHOW = "VIP_SUB_LAST_TIME_SHOW";

  static bool IsSubscribed(bool skip = false);   // skip: also while it is not offered

  static Routine OnceSubscribed(Action<> call);   // at the start the store takes a while to tell; for a VIP it then calls

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnFocus(bool hasFocus) override;
  void OnCloseClicked();
  void OnPolicyClicked();
  void OnTermOfUseClicked();
  void OnBoughtSubscription();

 private:
  void UpdateUIButtonSubscription();
  Routine CheckRemainingTime();
  static Routine HideDelayed(Ref<GameState> popup);

  Ref<Text> txtSubscriptionDescription, txtSubscribe, txtPrice;
  Ref<Button> btnSubscribe;
  RoutineHandle _routineCheckRemainingTime;
};

// Congratulates on a new or renewed subscription and hands out what the period brings.
class StateVipSubscriptionRenewNotification : public GameState {
  COMPONENT(StateVipSubscriptionRenewNotification, GameState)

 public:
  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnClaimClicked();

 private:
  Ref<Text> title, textDescription;
  Ref<Node> team;   // what those of the player's team get
  bool isRenewing = false;
};

}   // namespace Features::VipSubscription

using Features::VipSubscription::StateVipSubscription;
