#include "game/meta/win_streak/ufo_data.h"

#include "engine/device/store.h"

namespace VormelLibs::UFO {

int UFOData::GetUFOLevel() { return std::min(Store::GetInt(UFOConstant::KeyUFOLevel), static_cast<int>(UFOConstant::SetsToTake.size())); }
void UFOData::SetUFOLevel(int value) { Store::SetInt(UFOConstant::KeyUFOLevel, value); }

}   // namespace VormelLibs::UFO
