#pragma once

#include "game/social/mail/mailbox/item_mail_donate.h"
#include "game/social/mail/mailbox/mail_reward_icons.h"

// What the game adds to a row of the mailbox: pictures of the gifts, and what its button does. It lies on the row's template.
class BaseMailMessage : public Component {
  COMPONENT(BaseMailMessage, Component)

 public:
  using RewardItem = KVTGameEvent::DynamicReward::RewardItem;
  virtual void UpdateUI(Ref<ItemMailDonate> row);
  virtual Ref<RewardItem> GetRewardItem();
  virtual void LoadTemplateRewardItem();

 private:
  void ShowRewards(const List<SSGiftInfo>& gifts);

  Ref<ItemMailDonate> targetItemMailDonate;
  Ref<Node> scrollView, transformRewardParent;
  MailRewardIcons rewardItems;
  Ref<RewardItem> templateRewardItem;   // that of the events when there is none
  Ref<Node> dotNotify;
  Ref<Text> textButton;
  float heightWithout = 0;   // of a row that only tells something; 0: as high as the others
};
class CustomMailMessage : public BaseMailMessage {
  COMPONENT(CustomMailMessage, BaseMailMessage)
};
