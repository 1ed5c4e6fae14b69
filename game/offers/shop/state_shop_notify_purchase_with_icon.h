/*
 * Declares a popup that presents rewards as icons and can be followed from outside: a shared flag
 * tells whether it is open, and a shared signal tells that the player went on.
 */
#pragma once

#include "game/app/game_state.h"
#include "game/app/home_buttons/reward_animation_parameter.h"
#include "game/events/rewards/game_event_reward_type_list.h"

class Button;

// What was bought, large and one after the other. Opened like StateShopNotifyPurchase.
class StateShopNotifyPurchaseWithIcon : public GameState {
  COMPONENT(StateShopNotifyPurchaseWithIcon, GameState)

 public:
  // Raised by OnContinue alone; a popup closed in another way does not raise it.
  inline static Static<Signal<>> OnContinueClicked;
  inline static Static<bool> IsOpen{false};

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnContinue();

 protected:
  void OnCreate() override;

 private:
  void BuildGrid();
  void Reveal();
  void ShowButtons();
  void RemoveIcons();

  std::vector<Ref<Button>> btnContinue;
  Ref<Node> title, secondTitle, appearEffect, gridContainer, coinContainer, rewardItemTemplate;
  // May be left unset: the first BuildGrid then takes the game's own list.
  Shared<KVTGameEvent::DynamicReward::GameEventRewardTypeList> rewardTypeList;
  Shared<Sprite> customCoinSprite;           // for very many
  Vec2 coinContainerPos, gridContainerPos;   // as designed
  std::vector<Ref<Node>> _spawnedItems;
  RewardAnimationParameter _parameter;
};
