#pragma once

// The level in progress, kept while the player is away.
class SaveLoadManager {
 public:
  static void ClearSaveGame(bool willShowContinue);
};
