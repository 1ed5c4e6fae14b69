#include "game/social/mail/mail_manager.h"

DESCRIBE(MailManager)
