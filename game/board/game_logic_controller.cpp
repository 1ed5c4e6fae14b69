#include "game/board/game_logic_controller.h"

DESCRIBE(GameLogicController)
