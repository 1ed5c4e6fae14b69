#pragma once

#include "engine/scene/node.h"

// A sheet of the system or the shop was answered: it slides away and is gone. Touches reach the game at once.
// False when it goes already: a second tap.
bool LetSheetGo(const Ref<Node>& sheet);
