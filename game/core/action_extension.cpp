/*
 * Lists the two fields of ActionNamable that data can name.
 */
#include "game/core/action_extension.h"

DESCRIBE(ActionNamable, FIELDS(actionName, action))
