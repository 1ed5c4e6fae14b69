#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/core/singletons.h"
#include "game/player/rewards/reward_data.h"

class Canvas;
class Particles;
namespace OpenChest {
class RewardCard;
struct RewardConfig;
}   // namespace OpenChest

// Cards of rewards that the player just got, over the home screen: coins fly to their counter, all others to the Play button.
// It grants nothing.
class ClaimChestAnimation : public SceneSingleton<ClaimChestAnimation> {
  COMPONENT(ClaimChestAnimation, Component)

 public:
  void InitRewards(const List<DailyReward::RewardData>& rewards);
  void InitRewards(const Map<std::string, int>& rewards);   // by code
  void Show();
  void Hide();
  Shared<Sprite> GetSpriteByKey(const std::string& key) const;

 protected:
  void OnCreate() override;

 private:
  void FlyToPlay(const Ref<OpenChest::RewardCard>& card, int index, Vec3 target) const;
  void BurstIntoCoins(const Ref<OpenChest::RewardCard>& card) const;
  void Sparkle(Vec3 target) const;

  Ref<Canvas> canvas;
  Ref<Particles> particleImage;
  std::string particlePath;
  Shared<OpenChest::RewardConfig> rewardConfig;
  std::vector<Ref<OpenChest::RewardCard>> rewardCards;
  Map<std::string, int> _rewardData;
};
