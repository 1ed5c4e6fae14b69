/*
 * Finds the row template whose list item carries the wanted ID, or null when none matches.
 */
#include "game/social/mail/ui_list_view_mail.h"

DESCRIBE(UIListViewMail)
DESCRIBE(SocialSendMailPopup, OPERATIONS(SendMail))

Ref<Node> UIListViewMail::getTemplates(int id) {
  for (const Ref<Node>& original : m_Templates)
    if (original && original->Get<UIListViewItem>()->ID() == id) return original;
  return nullptr;
}
