#pragma once

#include "game/core/singletons.h"

// Keeps donations in the mailbox fresh.
class MailboxUIExtensionManager : public SingletonComponent<MailboxUIExtensionManager> {
  COMPONENT(MailboxUIExtensionManager, Component)

 public:
  void Initialize() {}
};
