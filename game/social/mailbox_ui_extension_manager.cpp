/*
 * Registers the component with the engine and defines no behaviour here.
 */
#include "game/social/mailbox_ui_extension_manager.h"

DESCRIBE(MailboxUIExtensionManager)
