#pragma once

#include "engine/ui/text.h"
#include "game/app/buttons/g_button.h"
#include "game/events/rewards/game_event_reward_type_list.h"

// A gift's row in the team's chat.
class ItemTeamOffer : public Component {
  COMPONENT(ItemTeamOffer, Component)
};

// What the feature that gives it says and shows there. It lies on the row that it restyles.
class BaseGuildMessage : public Component {
  COMPONENT(BaseGuildMessage, Component)

 public:
  virtual void UpdateUITeamOffer(Ref<ItemTeamOffer> /*itemTeamOffer*/) {}
  virtual std::string GetOfferName() { return offerName; }
  virtual List<DynamicReward::RewardData> GetRewardData() { return {}; }   // what a teammate gets

 protected:
  Ref<ItemTeamOffer> targetItemTeamOffer;
  Ref<Text> textUserMessage, textDescription;
  Ref<GButton> infoButton;
  std::string offerName = "Mission Pass VIP";
};
