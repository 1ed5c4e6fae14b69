#include "services/level_play/level_play_sdk.h"

namespace {
class LocalLevelPlaySdk : public LevelPlaySdk {};
SERVICE(LevelPlaySdk, LocalLevelPlaySdk, "local")
}   // namespace
