#include "game/social/mail/mailbox_ui_extension_manager.h"

DESCRIBE(MailboxUIExtensionManager)
