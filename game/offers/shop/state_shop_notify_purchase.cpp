/*
 * Gives a bought package and then shows it, as two separate steps. GivePackage books the rewards
 * and hands the same list to the popup as its parameter; the popup picks the complete or the
 * cancel panel from it, and on leaving lets the rewards fly and runs the callback that closes the
 * offer. After a purchase that was not made, leaving does neither.
 */
#include "game/offers/shop/state_shop_notify_purchase.h"

#include "engine/time/tween.h"
#include "engine/ui/graphics/text.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/state_manager.h"
#include "game/flow/state_game.h"
#include "game/offers/shop/state_shop.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/store/package_values.h"

DESCRIBE(StateShopNotifyPurchase, FIELDS(panelComplete, panelCancel, titleCancel) OPERATIONS(OnContinueClicked))

void StateShopNotifyPurchase::OnEnter(bool isAnim) {
  _parameter = Parameter().Get<RewardAnimationParameter>();
  panelComplete->SetActive(_parameter.Purchased);
  panelCancel->SetActive(!_parameter.Purchased);
  if (titleCancel) titleCancel->SetText(_parameter.Reason.empty() ? "MAYBE LATER" : _parameter.Reason);
  GameState::OnEnter(isAnim);
}

void StateShopNotifyPurchase::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  if (!_parameter.Purchased) return;
  if (const auto game = StateManager::I()->StateGame) game->UpdateBoosterUI();   // a level may go on below
  tween::Call(durationOut, [parameter = _parameter] {                            // the popup may be gone by then
    if (parameter.RewardDatas)
      GameData::PlayAnimationIncreaseReward(parameter.RewardDatas, {}, {}, false, 1, true, false, FloatingRewardLayout::Circle);
    if (parameter.Callback) parameter.Callback();
  });
}

void StateShopNotifyPurchase::OnContinueClicked() { Close(); }

void StateShopNotifyPurchase::Track(const List<DailyReward::RewardData>& rewards, const std::string& itemType, const std::string& item) {
  for (const auto& reward : rewards)
    GameEventLog::TrackResourceEarn(itemType, item, reward.Quantity, reward.RewardType ? reward.RewardType->AbbreviationName : "",
                                    GameData::GetCurrentLevel() + 1, "");
}

void StateShopNotifyPurchase::GivePackage(const std::string& package, const std::string& item, const Ref<Node>& from) {
  // A package without rewards ends here: nothing is tracked or given, no popup opens, and the
  // offer stays open.
  const auto rewards = InAppPurchaseConfig::InAppPurchaseValueManager::GetRewardData(package);
  if (!rewards) return;
  Track(rewards, "purchase", item);
  GameData::IncreaseRewards(rewards, 1);
  // Found now and carried along in the callback, which runs only after the popup has left. It may
  // be empty if the node stands in no GameState; CloseOffer checks for that.
  const auto offer = from->TryGetAbove<GameState>();
  StateManager::I()->LoadPopup("StateShopNotifyPurchase",
                               RewardAnimationParameter{.Purchased = true, .RewardDatas = rewards, .ShowPos = from->Position(), .Callback = [offer] {
                                                          // Both delays count from the callback: the coin
                                                          // texts are refreshed after 1 second and the offer
                                                          // closes after 1.5, so the new amount shows for half
                                                          // a second first.
                                                          tween::Call(1, [] { StateShop::OnUpdateCoin->Raise(); });
                                                          CloseOffer(offer);
                                                        }});
}

void StateShopNotifyPurchase::CloseOffer(const Ref<GameState>& offer) {
  // Tested when the delay ends and not before, since the offer may have gone in the meantime.
  tween::Call(1.5f, [offer] {
    if (offer) offer->Close();
  });
}
