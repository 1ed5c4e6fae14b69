/*
 * Describes three components whose methods, where they have some, do nothing.
 */
#include "game/online/backend/placeholder_services.h"

DESCRIBE(ShareManager)
DESCRIBE(FriendManager)
DESCRIBE(RealtimeDatabaseManager)
