/*
 * Holds nothing but the component descriptions of three manager classes.
 */
#include "game/online/placeholder_services.h"

DESCRIBE(ShareManager)
DESCRIBE(FriendManager)
DESCRIBE(RealtimeDatabaseManager)
