#pragma once

#include "game/core/singletons.h"

// The way to the mailbox in the cloud. The game doesn't ask for it yet.
class MailManager : public Component {
  COMPONENT(MailManager, Component)

 public:
  inline static Static<Ref<MailManager>> instance;

 protected:
  void OnCreate() override { instance = this; }
};
