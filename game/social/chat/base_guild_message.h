#pragma once

#include "engine/ui/graphics/text.h"
#include "game/app/buttons/g_button.h"
#include "game/events/rewards/game_event_reward_type_list.h"
#include "game/social/chat/chat_items.h"

struct ItemTeamOfferExtensions {
  static void HideUI(const Ref<ItemTeamOffer>& itemTeamOffer);   // its own texts
  static std::string GetSenderName(const Ref<ItemTeamOffer>& itemTeamOffer);
};

// What the feature that gives a gift says and shows in the team's chat. It lies on the row that it restyles; a feature derives from it and
// tells at least what is in the gift.
class BaseGuildMessage : public Component {
  COMPONENT(BaseGuildMessage, Component)

 public:
  virtual void UpdateUITeamOffer(Ref<ItemTeamOffer> itemTeamOffer);
  virtual void UpdateTextWhenButtonClaimDeActive(Ref<ItemTeamOffer> itemTeamOffer);
  virtual void UpdateTextWhenButtonClaimActive(Ref<ItemTeamOffer> itemTeamOffer);
  virtual std::string GetOfferName() { return offerName; }
  virtual void UpdateLayoutWhenButtonClaimDeActive();
  virtual void UpdateLayoutWhenButtonClaimActive();
  virtual std::string GetTextMessagePurchaserSendToGuild(const std::string& offerNameString);
  virtual std::string GetTextMessageTeammateGotBeforeClaimReward(const std::string& senderName, const std::string& offerNameString);
  virtual std::string GetTextMessageTeammateGotAfterClaimReward(const std::string& senderName, const std::string& offerNameString);
  virtual std::string GetTextDescriptionMessageTeammateGotBeforeClaimReward() { return "Claim your gift now!"; }
  virtual void OnInfoClicked();
  virtual List<DynamicReward::RewardData> GetRewardData() { return {}; }   // what a teammate gets

 protected:
  void OnCreate() override;

  Ref<ItemTeamOffer> targetItemTeamOffer;
  Ref<Text> textUserMessage, textDescription;
  Ref<GButton> infoButton;
  std::string offerName = "Mission Pass VIP";
};
