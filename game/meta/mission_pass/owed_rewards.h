#pragma once

#include "game/meta/mission_pass/mission_pass_config.h"

namespace MetaLayer::MissionPass {

// What seasons still owed when they ended, of the pass and of whatever else runs in seasons. It waits here until the player has taken it,
// whatever happens in between.
struct OwedRewards {
  static constexpr const char* kKey = "MissionPassOwedRewards";

  static List<RewardData> Get();
  static bool Any() { return !Get().Empty(); }
  static void Add(const List<RewardData>& rewards);
  static void Clear();
};

}   // namespace MetaLayer::MissionPass
