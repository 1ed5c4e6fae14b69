#pragma once

#include "engine/scene/node.h"

// Opens what lies over the game like another app. The back key is its own: it presses the button at `closing`, if that shows.
Ref<Node> OpenOverGame(const std::string& path, const std::string& closing = "");

// A sheet of the system or the shop was answered: it slides away and is gone. Touches reach the game at once.
// False when it goes already: a second tap.
bool LetSheetGo(const Ref<Node>& sheet);
