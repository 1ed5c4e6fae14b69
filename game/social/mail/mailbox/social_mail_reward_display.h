#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/layout/line_layout.h"
#include "game/social/mail/mailbox/mail_reward_icons.h"

class SocialPopupMailContent;
class Text;
struct SocialPopupMailContentData;

// What the game adds to an opened mail: pictures of the gifts, and the buttons that suit it.
class SocialMailRewardDisplay : public Component {
  COMPONENT(SocialMailRewardDisplay, Component)

 public:
  using RewardItem = KVTGameEvent::DynamicReward::RewardItem;
  static float GetRewardScale(int rewardCount);
  static float GetLayoutSpacing(int rewardCount);   // in the units of the icons' row

  void OnUpdateRewardUI(Shared<SocialPopupMailContentData> data);
  void OnCloseClicked();

 protected:
  void OnCreate() override;

 private:
  void ShowRewards(const List<SSGiftInfo>& gifts);

  Ref<SocialPopupMailContent> socialPopupMailContent;
  Ref<Node> transformParent;
  Ref<HorizontalLayout> horizontalLayoutGroup;
  MailRewardIcons rewardItems;
  Ref<RewardItem> templateRewardItem;
  List<Ref<Node>> itemsToHide;   // of the reader itself
  Ref<Node> panelMailContent;
  float heightWithGifts = 352.2f, heightWithout = 606.2f;   // of that panel
  Ref<Node> buttonClose;                                    // of a mail with gifts
  Ref<Node> buttonDeleteMail, buttonCloseMail;              // of one without
  Ref<Node> titleParent;
  Ref<Text> claimText;
};
