#pragma once

#include "game/events/rewards/reward_item.h"
#include "game/player/rewards/ss_gift_info.h"

// The icons of what lies in a mail. They are made once and used again.
class MailRewardIcons {
 public:
  using RewardItem = KVTGameEvent::DynamicReward::RewardItem;

  void Hide();
  void Show(const List<SSGiftInfo>& gifts, float scale, const std::function<Ref<RewardItem>()>& next);
  Ref<RewardItem> Next(const Ref<RewardItem>& original, const Ref<Node>& parent);   // one that is free; throws without an original

 private:
  std::vector<Ref<RewardItem>> rewardItems;
};
