#pragma once

// The level in progress, kept while the player is away.
class SaveLoadManager {
 public:
  static void ClearSaveGame(bool willShowContinue);
  static void CheckOldSaveGame();   // a level that an older version left can't be restored: it goes
};
