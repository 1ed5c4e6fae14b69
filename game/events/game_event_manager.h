#pragma once

#include "engine/base/base.h"

struct GameEventInfo {
  std::string Id, Name;
};

struct GameEventConstant {
  inline static const GameEventInfo MAGIC_CAULDRON{"magiccauldron", "Magic Cauldron"};
};

// Tells the scheduled events of the game what happens in it. None runs until their list has come.
class GameEventManager {
 public:
  static void OnCompleteLevel(const ValueMap& /*parameters*/) {}   // for each event that wants more, an entry under its id
};
