#pragma once

#include "engine/ui/controls/button.h"
#include "game/social/mail/mailbox/item_mail_donate.h"

// What the reader shows, and who claims it.
struct SocialPopupMailContentData {
  Shared<MailMessageAdvance> MailMessage;
  Action<Shared<MailMessageAdvance>, bool> OnClickCollect;   // true: thrown away
};

// One mail, opened. It lies in the mailbox and marks the mail as read.
class SocialPopupMailContent : public Component {
  COMPONENT(SocialPopupMailContent, Component)

 public:
  void OnEnter(const SocialPopupMailContentData& next);
  void OnExit() { FadeOut(); }
  virtual void OnClickCollect() { End(false); }
  virtual void OnClickDelete() { End(true); }
  virtual void OnClickClose() { FadeOut(); }
  bool IsShow() const { return mainPanel->IsActive(); }

 private:
  void End(bool isDelete);
  virtual void FadeIn();
  virtual void FadeOut() { mainPanel->SetActive(false); }
  virtual void InitUI();
  virtual void UpdateRead();

  virtual void SetDefaultOldVersion(const std::string& nameGift);

  Ref<Node> mainPanel, panel, panelRewards, btnCollect, btnDelete;
  Ref<Text> txtTitle, txtSendTime, txtExpireIn, txtContent;
  Ref<Text> txtReward, txtSubReward;   // a line of gifts, where the game shows no pictures of them; or none
  Ref<Image> icon, iconGround;
  std::string prefixSendTime = "Send time:", prefixExpireIn = "Expire in: ", DefaultExpireTime = "Expire Soon";
  Shared<SocialPopupMailContentData> data;
};
