/*
 * Keeps the streak in the device store and raises it on a win. The registered rule calls CountWin,
 * which saves the old level in BeforeLastWin before counting, so that the step can be shown
 * afterwards.
 */
#include "game/meta/win_streak/ufo_data.h"

#include "engine/device/store.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/levels/level_rule.h"
#include "game/player/game_data.h"

namespace VormelLibs::UFO {

// The cap is applied on reading: a fourth win stores 3 + 1 = 4, which still reads as 3.
int UFOData::GetUFOLevel() { return std::min(Store::GetInt(UFOConstant::KeyUFOLevel), static_cast<int>(UFOConstant::SetsToTake.size())); }
void UFOData::SetUFOLevel(int value) { Store::SetInt(UFOConstant::KeyUFOLevel, value); }

static void CountWin(const LevelRule::Won& level) {
  UFOData::BeforeLastWin = UFOData::GetUFOLevel();
  if (level.number >= FirebaseRemoteConfigMgr::levelShowUFO) UFOData::IncreaseUFOLevel();
}
static bool HasStreak() { return GameData::GetCurrentLevel() + 1 >= FirebaseRemoteConfigMgr::levelShowUFO && UFOData::GetUFOLevel() > 0; }
static const Registry<LevelRule>::Entry kStreak("win streak", {.OnWon = &CountWin, .HasToLose = &HasStreak});

}   // namespace VormelLibs::UFO
