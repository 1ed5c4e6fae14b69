#pragma once

#include "game/core/singletons.h"
#include "game/online/firestore_manager.h"
#include "game/social/mail/mail_message.h"

// The way to the mailbox in the cloud. Nothing is sent yet.
class MailManager : public Component {
  COMPONENT(MailManager, Component)

 public:
  inline static Static<Ref<MailManager>> instance;

  // To the player whose id the mail names; it is gone after so many seconds.
  void Send(Shared<MailMessageAdvance> /*message*/, double /*expireTime*/, const Action<FirestoreQueryResult>& callback = nullptr) {
    if (callback) callback(FirestoreQueryResult{});
  }

 protected:
  void OnCreate() override { instance = this; }
};
