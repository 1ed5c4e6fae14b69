#pragma once

#include "game/core/pools/g_pool_manager.h"
#include "game/events/game_event_claiming_reward_position.h"
#include "game/events/rewards/reward_item.h"

class Button;
class Canvas;
class CanvasGroup;

namespace KVTGameEvent {

class GameEvent;

using GameEventObjectPool = GPoolManager;   // the events' name for it

// Hands out several rewards of an event at once: a full screen with one cell for each kind. The tap on its button gives them.
class GameEventClaimAllReward : public GameEventElement {
  COMPONENT(GameEventClaimAllReward, GameEventElement)

 public:
  using Rewards = List<DynamicReward::RewardData>;

  static Ref<GameEventClaimAllReward> Instance();   // or none, which is an error
  Shared<DynamicReward::GameEventRewardTypeList> RewardTypeList();

  // The event and the actions may be none. `onCompletedAction` comes when the rewards were taken and the panel has closed, `onGiven` in one
  // piece with the rewards: what it stores and they are both kept, or neither.
  void Show(Ref<GameEvent> fromGameEvent, const Rewards& rewardData, const std::string& description, Action<> onCompletedAction,
            Action<> onGiven = nullptr);
  void Show(Ref<GameEvent> fromGameEvent, const List<std::pair<std::string, int>>& rewardData, const std::string& description,
            Action<> onCompletedAction);
  void Hide();
  void OnClick();
  virtual void PlayAnimation();   // what stands around the rewards; panels of another kind have their own
  virtual void StopAnimation() {}
  void TestFunction();

  Ref<GameEvent> ShowFromGameEvent() const { return showFromGameEvent; }

  bool ShowFloatingRewardAnimationsAfterClaimed = true, ShowFloatingReward_UseLocalPosition = false;

 protected:
  void OnCreate() override;

 private:
  void SetRewardData(const Rewards& rewardData);   // each kind once; what nobody knows is left out
  void Open(bool isOpen);
  void SetActiveAllComponent(bool isActive);   // the layout of the cells
  Routine InitUI();
  void GiveRewards();

  Ref<Canvas> _canvas;
  Ref<Node> congratulationTitle, rectTransformRewardParent;
  Ref<Node> rewardTransform;   // where the floating rewards start
  Ref<Button> button;
  Ref<CanvasGroup> canvasGroup;
  Ref<Text> _description;
  float returnCallbackAfter = 0.5f;
  GameEventClaimingRewardPosition customPosition;

  Rewards _rewardData;
  Action<> _onCompletedAction, _onGiven;
  Ref<GameEvent> showFromGameEvent;
  std::vector<Ref<DynamicReward::RewardItem>> rewardItems;
  Ref<Node> _rewardItemTemplate;
  Shared<DynamicReward::GameEventRewardTypeList> _rewardTypeList;
};

}   // namespace KVTGameEvent
