#pragma once

#include "engine/device/store.h"
#include "game/flow/constant.h"

class ChestUtilities {
 public:
  static int GetStarChestProgress() { return Store::GetInt("StarChestProgress"); }
  static void SetStarChestProgress(int progress) { Store::SetInt("StarChestProgress", std::min<int>(progress, Constant::STAR_CHEST_REWARD_TIME)); }
};
