#include "game/social/mail/mail_manager.h"

DESCRIBE(MailManager)
DESCRIBE(MailInfo, FIELDS(senderName, mailType, description, title, content, isRead))
