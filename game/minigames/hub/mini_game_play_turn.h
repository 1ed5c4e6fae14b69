#pragma once

#include "engine/base/base.h"

// How often each side game may be played today. `key` is the game's key of StateMiniGames.
class MiniGamePlayTurn {
 public:
  enum class PlayTurnType { Free, Ad };
  static constexpr int PlayTurnPerDay = 3, PlayTurnRVPerDay = 1;

  static std::string GetStoreKey(PlayTurnType type, const std::string& key);
  static int GetRemainingTurn(PlayTurnType type, const std::string& key);
  static void SetRemainingTurn(PlayTurnType type, const std::string& key, int turns);
  static void AddPlayingTurn(PlayTurnType type, const std::string& key) { SetRemainingTurn(type, key, GetRemainingTurn(type, key) + 1); }
  static void SubtractPlayingTurn(PlayTurnType type, const std::string& key);
  static void ResetRemainingTurn(PlayTurnType type, const std::string& key);
};
