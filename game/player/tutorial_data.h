#pragma once

#include "game/player/tutorial_item.h"

// The registry of one-time tutorials: which were shown, when each is due, and what starts them.
class TutorialData {
 public:
  static std::string GetStorageKey(TutorialItem item);
  static bool DidShow(TutorialItem item);
  static void SetDidShow(TutorialItem item);
  static void DeleteData(TutorialItem item);
  static int GetLevelToShow(TutorialItem item);        // the level number that players see; -999 when no level decides
  static bool WillEnableTutorial(TutorialItem item);   // whether it is due now
};
