/*
 * Keeps how many plays are left for each game in the device store, with one entry for free turns
 * and another for ad turns. A missing entry reads as the full daily allowance, so deleting it
 * refills the count.
 */
#include "game/minigames/hub/mini_game_play_turn.h"

#include "engine/device/store.h"

std::string MiniGamePlayTurn::GetStoreKey(PlayTurnType type, const std::string& key) {
  return key + (type == PlayTurnType::Free ? "_remaining_turn" : "_remaining_turn_rv");
}

int MiniGamePlayTurn::GetRemainingTurn(PlayTurnType type, const std::string& key) {
  return Store::GetInt(GetStoreKey(type, key), type == PlayTurnType::Free ? PlayTurnPerDay : PlayTurnRVPerDay);
}

void MiniGamePlayTurn::SetRemainingTurn(PlayTurnType type, const std::string& key, int turns) { Store::SetInt(GetStoreKey(type, key), turns); }
void MiniGamePlayTurn::ResetRemainingTurn(PlayTurnType type, const std::string& key) { Store::Delete(GetStoreKey(type, key)); }

void MiniGamePlayTurn::SubtractPlayingTurn(PlayTurnType type, const std::string& key) {
  // Stops at zero: from 3 it stores 2, from 0 it stores 0 again.
  const int left = std::max(0, GetRemainingTurn(type, key) - 1);
  SetRemainingTurn(type, key, left);
  Log::Info(Format("Remaining Turn of {0}: {1}", type == PlayTurnType::Free ? "Free" : "Ad", left));
}
