#pragma once

#include "game/social/kit/lists/ui_list_view.h"
#include "game/social/kit/popups/social_pop_up_manager.h"

// A short list of mails of several kinds, each drawn by the template that has its id.
class UIListViewMail : public UIListViewCustom {
  COMPONENT(UIListViewMail, UIListViewCustom)

 public:
  Ref<Node> getTemplates(int id) override;
};

// From the mailbox to the team.
class MailLayerAdvanced : public Component {
  COMPONENT(MailLayerAdvanced, Component)

 public:
  void OnCallShowGuild();
};

// Players write no mails yet.
class SocialSendMailPopup : public SocialPopUp {
  COMPONENT(SocialSendMailPopup, SocialPopUp)

 public:
  SocialPopUpType PopUpType() const override { return SocialPopUpType::SendMailPopup; }
  void SendMail() {}
};
