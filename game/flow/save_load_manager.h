#pragma once

#include "engine/base/base.h"

class DragableObject;
class Node;

// The level in progress, kept while the player is away: one JSON text.
class SaveLoadManager {
 public:
  static void CheckAndSaveGame();   // if there is a level that can go on later
  static void UpdateGameData();     // the same without asking
  static void SaveGame();

  static void LoadGameData();   // before RestoreGame
  static void RestoreGame();    // builds clock, stars, tray and board anew
  static void ClearSaveGame(bool willShowContinue);
  static void CheckOldSaveGame();   // a level that an older version left can't be restored: it goes

  static bool IsRunningWeeklyChallenge();
  static bool CanRestoreWeeklyChallengeObject(Ref<Node> original);

 private:
  static void RestoreObject(const Value& saved);
  static void PrepareUndoTutorial();

  inline static Static<ValueMap> _currentGameData;   // last written or read
};
