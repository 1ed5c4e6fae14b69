#pragma once

#include "game/app/game_state.h"
#include "game/app/home_buttons/reward_animation_parameter.h"

class Text;

// The popup after a purchase, or after one that was not made. Opened with a RewardAnimationParameter, whose rewards were given already:
// they only fly when it closes.
class StateShopNotifyPurchase : public GameState {
  COMPONENT(StateShopNotifyPurchase, GameState)

 public:
  // For offers that are popups themselves: grants a package, shows it, and then closes the offer.
  static void GivePackage(const std::string& package, const std::string& item, const Ref<Node>& from);
  static void CloseOffer(const Ref<GameState>& offer);   // when its rewards have flown; not what else shows after a late payment
  static void Track(const List<DailyReward::RewardData>& rewards, const std::string& itemType, const std::string& item);

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnContinueClicked();

 private:
  Ref<Node> panelComplete, panelCancel;
  Ref<Text> titleCancel;
  RewardAnimationParameter _parameter;
};
