#include "game/offers/vip_subscription/vip_subscription_data.h"
#include "game/social/chat/base_guild_message.h"

// The row of the team's chat in which a new subscriber gives his teammates something.
class VipSubscriptionGuildMessage : public BaseGuildMessage {
  COMPONENT(VipSubscriptionGuildMessage, BaseGuildMessage)

 public:
  List<DynamicReward::RewardData> GetRewardData() override { return Features::VipSubscription::VipSubscriptionManager::RewardForTeammate(); }
};
DESCRIBE(VipSubscriptionGuildMessage)
