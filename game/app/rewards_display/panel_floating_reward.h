#pragma once

#include "engine/scene/component.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/player/rewards/reward_data.h"
#include "game/player/rewards/reward_type_manager.h"
#include "game/player/rewards/show_rewards.h"

class Canvas;
class FloatingReward;
class Graphic;
namespace DailyReward {
struct DailyRewardSpriteManager;
}   // namespace DailyReward

// Shows granted rewards as small items that rise and fade. It publishes what the whole game knows of rewards.
class PanelFloatingReward : public Component {
  COMPONENT(PanelFloatingReward, Component)

 public:
  using PlayAction = ShowRewardsAction;

  static Shared<DailyReward::RewardTypeManager> RewardTypeManager() { return DailyReward::RewardTypeManager::OfGame(); }
  inline static Static<Shared<DailyReward::DailyRewardSpriteManager>> SpriteManager;
  inline static Static<PlayAction>& OnPlayAnimation = ShowRewards;

  // World positions are screen pixels, local ones units from the panel's middle. The list is empty when all have appeared.
  void PlayAnimation(List<DailyReward::RewardData> rewards, Vec3 position, std::optional<Vec3> scale, bool hasOverlay, int bonus,
                     bool useLocalPosition, FloatingRewardLayout layout);
  void HideAnimation();   // the canvas goes off 2 s later
  void PlayTestAnimation();

  List<Vec3> GetListPositionByLayout(Vec3 position, Vec3 scale, int count, FloatingRewardLayout layout, bool useLocalPosition) const;
  static List<Vec3> GetPositionsInCircle(Vec3 center, float radius, int count);
  static Vec3 GetPositionInCircle(Vec3 center, float radius, float angle);   // 0 is above, and on counter-clockwise

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  Routine TestAtHome();
  Routine ShowOneByOne(List<DailyReward::RewardData> rewards, Vec3 position, Vec3 scale, int bonus, bool useLocalPosition,
                       FloatingRewardLayout layout);
  void SpawnFloatingReward(const DailyReward::RewardData& reward, Vec3 position, Vec3 scale, int bonus, bool useLocalPosition);
  Ref<FloatingReward> GetTemplate();     // one that is free
  Ref<FloatingReward> SpawnTemplate();   // a new one

  Ref<FloatingReward> _templateFloatingReward;
  Ref<Canvas> _canvas;
  Ref<Graphic> _imageOverlay;
  Shared<DailyReward::DailyRewardSpriteManager> _spriteManager;
  float _radius = 60;
  float _yOffset = 100;         // how far above the given point they appear
  float _spread = 1;            // of a zigzag column: more for large items
  bool TestAnimation = false;   // plays the test once home is there

  std::vector<Ref<FloatingReward>> _floatingRewards;
};
