#include "game/offers/shop/state_shop_notify_purchase.h"

#include "engine/time/tween.h"
#include "game/app/state_manager.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"

DESCRIBE(StateShopNotifyPurchase, FIELDS(panelComplete, panelCancel) OPERATIONS(OnContinueClicked))

void StateShopNotifyPurchase::OnEnter(bool isAnim) {
  _parameter = Parameter().Get<RewardAnimationParameter>();
  panelComplete->SetActive(_parameter.Purchased);
  panelCancel->SetActive(!_parameter.Purchased);
  GameState::OnEnter(isAnim);
}

void StateShopNotifyPurchase::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  if (!_parameter.Purchased) return;
  tween::Call(durationOut, [parameter = _parameter] {   // the popup may be gone by then
    if (parameter.RewardDatas)
      GameData::PlayAnimationIncreaseReward(parameter.RewardDatas, {}, {}, false, 1, true, false, FloatingRewardLayout::Circle);
    if (parameter.Callback) parameter.Callback();
  });
}

void StateShopNotifyPurchase::OnContinueClicked() { StateManager::I()->ExitPopUp(); }
