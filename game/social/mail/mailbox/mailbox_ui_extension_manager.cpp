/*
 * Listens for mailbox rows being drawn and hands each one to the BaseMailMessage on its node, if
 * it has one. What it finds is remembered by the node's id.
 */
#include "game/social/mail/mailbox/mailbox_ui_extension_manager.h"

#include "game/social/kit/social_advance_listener.h"
#include "game/social/mail/mailbox/base_mail_message.h"

DESCRIBE(MailboxUIExtensionManager)

void MailboxUIExtensionManager::Initialize() {
  const Action<Ref<ItemMailDonate>> listener(this, &MailboxUIExtensionManager::UpdateUIItemMail);
  // Initialize may run more than once; a second listener would dress each row twice.
  if (!SocialAdvanceListener::Mail::OnUpdateUIItemMail->Has(listener)) SocialAdvanceListener::Mail::OnUpdateUIItemMail->Add(listener);
}

void MailboxUIExtensionManager::UpdateUIItemMail(Ref<ItemMailDonate> row) {
  // A row without the component gets an empty entry here, so it is searched again at its next
  // drawing.
  Ref<BaseMailMessage>& message = mailMessages[row->GetNode()->Id()];
  if (!message) message = row->TryGet<BaseMailMessage>();
  if (message) message->UpdateUI(row);
}

void MailboxUIExtensionManager::UpdateRegisterMessages() {
  registeredMessages.clear();
  for (const auto& [key, message] : mailMessages)
    registeredMessages.push_back(Format("[{0}, {1}]", static_cast<int64_t>(key), message ? message->Path() : ""));
}
