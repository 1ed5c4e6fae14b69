#include "game/meta/win_streak/ufo_manager.h"

namespace VormelLibs::UFO {

DESCRIBE(UFOManager)

void UFOManager::PlayAnimationUFO() {}

}   // namespace VormelLibs::UFO
