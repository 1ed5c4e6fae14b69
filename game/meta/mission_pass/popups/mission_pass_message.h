#pragma once

#include "game/meta/mission_pass/season/mission_pass_config.h"

namespace MetaLayer::MissionPass {

// Tells at a tapped gift what it holds, or why it is closed. The next touch anywhere hides it.
struct MissionPassMessage {
  static void ShowMessage(Vec3 position, const std::string& message);
  static void ShowMessage(Vec3 position, const List<RewardData>& rewards);
};

}   // namespace MetaLayer::MissionPass
