/*
 * Names the fields of ActionNamable, its name and its event.
 */
#include "game/core/helpers/action_extension.h"

DESCRIBE(ActionNamable, FIELDS(actionName, action))
