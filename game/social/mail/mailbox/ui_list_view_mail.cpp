#include "game/social/mail/mailbox/ui_list_view_mail.h"

#include "game/home/home_bottom_manager.h"

DESCRIBE(UIListViewMail)
DESCRIBE(SocialSendMailPopup, OPERATIONS(SendMail))
DESCRIBE(MailLayerAdvanced, OPERATIONS(OnCallShowGuild))

void MailLayerAdvanced::OnCallShowGuild() {
  if (const auto bar = HomeBottomManager::Instance()) bar->OpenGuild();
}

Ref<Node> UIListViewMail::getTemplates(int id) {
  for (const Ref<Node>& original : m_Templates)
    if (original && original->Get<UIListViewItem>()->ID() == id) return original;
  return nullptr;
}
