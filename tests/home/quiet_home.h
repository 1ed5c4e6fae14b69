#pragma once

#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "tests/rig/remote_values.h"

// For tests of other things, before the game starts: home announces no booster, and nothing opens by itself.
inline void KeepHomeQuiet() {
  FirebaseRemoteConfigMgr::AutoShowLimit = 0;
  SetRemoteValue("AutoShowLimit", 0);
  GameData::SetChangedCoinValue();   // else home has news about the old currency
  for (const BoosterType type : ValuesOf<BoosterType>()) BoosterTypeExtensions::SetDidShowNotify(type);
}
