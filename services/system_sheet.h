#pragma once

#include "engine/scene/node.h"

// A sheet of the system or the shop was answered: it slides away and is gone. Touches reach the game at once.
void LetSheetGo(const Ref<Node>& sheet);
