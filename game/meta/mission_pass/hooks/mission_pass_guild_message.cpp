#include "game/meta/mission_pass/hooks/mission_pass_initializer.h"
#include "game/social/chat/base_guild_message.h"

namespace MetaLayer::MissionPass {

// The row of the team's chat in which somebody who bought the pass gives his teammates something.
class MissionPassGuildMessage : public BaseGuildMessage {
  COMPONENT(MissionPassGuildMessage, BaseGuildMessage)

 public:
  List<DynamicReward::RewardData> GetRewardData() override { return MissionPassInitializer::RewardDataList(); }
};
DESCRIBE(MissionPassGuildMessage)

}   // namespace MetaLayer::MissionPass
