/*
 * Looks up where a given number of rewards lie.
 */
#include "game/events/game_event_claiming_reward_position.h"

namespace KVTGameEvent {

DESCRIBE(GameEventClaimingRewardCase, FIELDS(Positions))
DESCRIBE(GameEventClaimingRewardPosition, FIELDS(IsEnable, Cases))

std::vector<Vec2> GameEventClaimingRewardPosition::GetCases(int arrayLenght) const {
  if (arrayLenght < 1 || !IsEnable || Cases.empty()) return {};
  // With three cases, 2 rewards take Cases[1] and 5 take Cases[2]. The check above keeps the
  // subtraction from wrapping.
  return Cases[std::min(static_cast<size_t>(arrayLenght), Cases.size()) - 1].Positions;
}

}   // namespace KVTGameEvent
