#pragma once

#include "game/social/chat/base_guild_message.h"

class Image;

// How a bundle's gift looks in the team's chat.
class TeamOfferGuildMessage : public BaseGuildMessage {
  COMPONENT(TeamOfferGuildMessage, BaseGuildMessage)

 public:
  void UpdateUITeamOffer(Ref<ItemTeamOffer> itemTeamOffer) override;
  std::string GetOfferName() override;
  List<DynamicReward::RewardData> GetRewardData() override;

 private:
  Ref<Image> imageImagePanel, imageRewardIcon;
};
