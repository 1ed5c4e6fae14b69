/*
 * Picks the template that draws each kind of mail in a list, and raises the event that leads from
 * the mailbox to the team.
 */
#include "game/social/mail/mailbox/ui_list_view_mail.h"

#include "game/social/kit/social_advance_listener.h"

DESCRIBE(UIListViewMail)
DESCRIBE(SocialSendMailPopup, OPERATIONS(SendMail))
DESCRIBE(MailLayerAdvanced, OPERATIONS(OnCallShowGuild))

void MailLayerAdvanced::OnCallShowGuild() { SocialAdvanceListener::Guild::OnOpen->Raise(); }

// Empty slots are skipped; an id without a template gives null.
Ref<Node> UIListViewMail::getTemplates(int id) {
  for (const Ref<Node>& original : m_Templates)
    if (original && original->Get<UIListViewItem>()->ID() == id) return original;
  return nullptr;
}
