#pragma once

#include "engine/scene/component.h"
#include "game/social/mail/mail_message.h"
#include "services/documents/documents.h"

// A mail that brings hearts.
struct GiftMailMessage : MailMessageAdvance {
  explicit GiftMailMessage(const Document& snapshot = {});
  ValueMap Stored() const override;

  std::string message;
  int heart = 0;
};

// A tab of the social samples: the mailbox as it is now. Receiving a heart deletes its mail, and gives nothing.
class SocialMailDemo : public Component {
  COMPONENT(SocialMailDemo, Component)

 protected:
  void OnStart() override;

 private:
  void OnReloadedMails(bool failed, std::string error, ValueMap parameters, Value mails);

  bool _autoListen = true;
  Ref<Node> _mailContent, _mailItem;
};
