#pragma once

#include "game/app/rewards_display/rising_reward.h"
#include "game/events/game_event_claiming_reward_position.h"
#include "game/events/rewards/reward_item.h"

class Canvas;
class GraphicRaycaster;

namespace KVTGameEvent {

class GameEvent;

// One reward of an event on its way up.
class GameEventFloatingRewardItem : public GameEventElement, public RisingReward {
  COMPONENT(GameEventFloatingRewardItem, GameEventElement)

 public:
  void Init(const DynamicReward::RewardData& rewardData, Vec3 showPosition, int bonus, bool useLocalPosition);

 protected:
  void OnEnable() override { PlayAnimation(); }

 private:
  void PlayAnimation();

  std::vector<Ref<Graphic>> decorImages;   // fade with it
  Shared<DynamicReward::GameEventRewardTypeList> _rewardTypeList;
};

// Shows what the player just got from an event, where he got it.
class GameEventFloatingReward : public GameEventElement {
  COMPONENT(GameEventFloatingReward, GameEventElement)

 public:
  static Ref<GameEventFloatingReward> Instance();   // or none

  // Amounts are given and shown times `bonus`. Local positions are units from the canvas's middle, others screen pixels.
  // With addData the rewards are the player's at once; the event may be none.
  void PlayAnimation(Ref<GameEvent> gameEvent, const List<DynamicReward::RewardData>& rewards, Vec3 position, bool hasOverlay, int bonus,
                     bool useLocalPosition, bool addData);
  void HideAnimation();
  void PlayTestAnimation();

  List<Vec3> GetPositions(Vec3 position, int count, bool useLocalPosition) const;
  static Vec3 GetPositionInCircle(Vec3 center, float radius, float angle);   // 0 is above, and on counter-clockwise

 protected:
  void OnCreate() override;

 private:
  Routine ShowOneByOne(List<DynamicReward::RewardData> rewards, Vec3 position, int bonus, bool useLocalPosition);
  void SpawnFloatingReward(const DynamicReward::RewardData& rewardData, Vec3 position, bool setAction, int bonus, bool useLocalPosition);
  Ref<GameEventFloatingRewardItem> GetTemplate();     // one that is free
  Ref<GameEventFloatingRewardItem> SpawnTemplate();   // a new one

  Ref<Canvas> _canvas;
  Ref<GraphicRaycaster> _graphicRaycaster;   // only while an overlay is there
  Ref<Graphic> _imageOverlay;
  float _radius = 60, _yOffset = 100;
  GameEventClaimingRewardPosition customPosition;

  Ref<Node> _templateGameEventFloatingRewardItem;
  std::vector<Ref<GameEventFloatingRewardItem>> _floatingRewards;
  int _animationCount = 0;
};

}   // namespace KVTGameEvent
