/*
 * Describes the component to the engine; it lists no fields.
 */
#include "game/board/decoration_manager.h"

DESCRIBE(DecorationManager)
