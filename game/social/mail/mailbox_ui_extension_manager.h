#pragma once

#include "game/core/singletons.h"
#include "game/social/mail/item_mail_donate.h"

class Text;
struct SocialPopupMailContentData;

// The game's pictures of what lies in a mail.
class MailGifts : public Component {
  COMPONENT(MailGifts, Component)

 public:
  void Show(const List<SSGiftInfo>& gifts);

 private:
  Ref<Node> templateRewardItem;   // its first child; the others are copies
};

// What the game adds to a row of the mailbox. It lies on the row's template.
class BaseMailMessage : public Component {
  COMPONENT(BaseMailMessage, Component)

 public:
  virtual void UpdateUI(const Ref<ItemMailDonate>& row);

 private:
  Ref<ItemMailDonate> targetItemMailDonate;
  Ref<MailGifts> scrollView;
  Ref<Node> dotNotify;
  Ref<Text> textButton;
};
class CustomMailMessage : public BaseMailMessage {
  COMPONENT(CustomMailMessage, BaseMailMessage)
};

// Tells each row that was drawn.
class MailboxUIExtensionManager : public SingletonComponent<MailboxUIExtensionManager> {
  COMPONENT(MailboxUIExtensionManager, Component)

 public:
  void Initialize();
  void UpdateUIItemMail(Ref<ItemMailDonate> row);
};

// The same for the opened mail.
class SocialMailRewardDisplay : public Component {
  COMPONENT(SocialMailRewardDisplay, Component)

 public:
  static float GetRewardScale(int rewardCount);

 protected:
  void OnCreate() override;

 private:
  void OnUpdateRewardUI(Shared<SocialPopupMailContentData> data);

  Ref<MailGifts> transformParent;
  Ref<Node> panelMailContent;
  float heightWithGifts = 1370, heightWithout = 1060;
  Ref<Text> claimText;
};
