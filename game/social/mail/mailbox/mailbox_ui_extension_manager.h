#pragma once

#include "game/core/singletons.h"

class BaseMailMessage;
class ItemMailDonate;

// Tells each row of the mailbox that was drawn what the game adds to it.
class MailboxUIExtensionManager : public SingletonComponent<MailboxUIExtensionManager> {
  COMPONENT(MailboxUIExtensionManager, Component)

 public:
  void Initialize();
  void UpdateUIItemMail(Ref<ItemMailDonate> row);
  void UpdateRegisterMessages();   // for looking at them

 private:
  std::map<uint64_t, Ref<BaseMailMessage>> mailMessages;   // by their rows
  std::vector<std::string> registeredMessages;
};
