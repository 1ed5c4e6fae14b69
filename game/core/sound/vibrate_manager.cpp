#include "game/core/sound/vibrate_manager.h"

#include "game/core/game_data.h"

DESCRIBE(VibrateManager)

void VibrateManager::Haptic(HapticKind kind) {
  if (GameData::GetIsVibrate()) Haptics::Play(kind);
}
