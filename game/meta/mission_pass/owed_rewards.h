#pragma once

#include "game/meta/mission_pass/mission_pass_config.h"

namespace MetaLayer::MissionPass {

// What a season still owed when it ended. Its progress says "claimed" from the moment on in which the player is shown the list, so the list
// stays here until he has taken it, whatever happens in between.
struct OwedRewards {
  static constexpr const char* kKey = "MissionPassOwedRewards";

  static List<RewardData> Get();
  static bool Any() { return !Get().Empty(); }
  static void Add(const List<RewardData>& rewards);
  static void Clear();
};

}   // namespace MetaLayer::MissionPass
