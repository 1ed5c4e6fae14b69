#pragma once

#include <array>
#include <string>

namespace KVTGameEvent {

// What a scheduled event is known by.
struct GameEventInfo {
  std::string Id;   // its type word in the list of events, and the name of its state file
  std::string Name;

  bool IsSameId(const GameEventInfo* other) const { return other && Id == other->Id; }
};

struct GameEventConstant {
  inline static const GameEventInfo MISSION_PASS{"missionpass", "Mission Pass"};
  inline static const GameEventInfo WEEKLY_CHALLENGE{"collectobject", "Weekly Challenge"};
  inline static const GameEventInfo TOURNAMENT{"tournamentV2", "Tournament"};
  inline static const GameEventInfo MAGIC_CAULDRON{"magiccauldron", "Magic Cauldron"};
  inline static const std::array<GameEventInfo, 3> GameEvents{MISSION_PASS, WEEKLY_CHALLENGE, TOURNAMENT};
};

}   // namespace KVTGameEvent
