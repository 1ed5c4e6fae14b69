#pragma once

#include "engine/base/base.h"

namespace KVTGameEvent {

struct GameEventClaimingRewardCase {
  std::vector<Vec2> Positions;
  RECORD(GameEventClaimingRewardCase)
};

// Where rewards lie, by how many there are: the first case is for one. More than there are cases for lie as in the last.
struct GameEventClaimingRewardPosition {
  bool IsEnable = false;
  std::vector<GameEventClaimingRewardCase> Cases;
  RECORD(GameEventClaimingRewardPosition)

  std::vector<Vec2> GetCases(int arrayLenght) const;   // none for none, or while it is off
};

}   // namespace KVTGameEvent
