#pragma once

#include "game/core/singletons.h"
#include "game/player/rewards/reward_data.h"

class Canvas;

// Cards of rewards that the player just got, over the home screen: coins fly to their counter, all others to the Play button.
// It grants nothing.
class ClaimChestAnimation : public SceneSingleton<ClaimChestAnimation> {
  COMPONENT(ClaimChestAnimation, Component)

 public:
  void InitRewards(const List<DailyReward::RewardData>& rewards);
  void InitRewards(const Map<std::string, int>& rewards);   // by code
  void Show();
  void Hide();

 private:
  Ref<Canvas> canvas;
};
