#pragma once

#include <optional>

#include "engine/base/base.h"
#include "game/player/tutorial_item.h"

class DragableObject;

// The registry of one-time tutorials: which were shown, when each is due, and what starts them.
class TutorialData {
 public:
  static const std::vector<TutorialItem> Items;             // those of a level, the more urgent first
  static const std::vector<TutorialItem> ExcludeTutorial;   // these wait until they are the level's booster tutorial

  static std::string GetStorageKey(TutorialItem item);
  static bool DidShow(TutorialItem item);
  static void SetDidShow(TutorialItem item);
  static void DeleteData(TutorialItem item);
  static int GetLevelToShow(TutorialItem item);   // the level number that players see; -999 when no level decides

  // Whether it is due now; of several the first one that is.
  static bool WillEnableTutorial(TutorialItem item);
  static std::optional<TutorialItem> WillEnableTutorial(bool isRestoreGame);
  static std::optional<TutorialItem> WillEnableTutorial(const std::vector<TutorialItem>& items);

  // The one booster tutorial of a level: what is recorded first for a level stays.
  struct BoosterTutorial {
    TutorialItem item = TutorialItem::None_;
    int level = -1;   // the number that players see
    bool operator==(const BoosterTutorial&) const = default;
  };
  static BoosterTutorial CurrentTutorialBooster();
  static void SetCurrentTutorialBooster(const BoosterTutorial& next);
  static void CheckCurrentTutorial(const std::vector<TutorialItem>& items);   // records the first that is due
  static void UpdateCurrentTutorial(TutorialItem item);

  // ---------------------------------------------------------------- what starts them (game/flow/tutorial/tutorial_start.cpp)
  // `data` may hold "delayTime" (a float) and the object to point at: "buttonContinue", "comboBar" or "tagUI" (a Ref<Node>).
  static void CheckToShowTutorial(TutorialItem item, const ValueMap& data = nullptr);
  static void CheckToShowTutorial(bool isRestoreGame,
                                  const Action<>& callBack = nullptr);   // the first due one, else calls back
  static Ref<DragableObject> CompareFunction(const Ref<DragableObject>& t1,
                                             const Ref<DragableObject>& t2);   // the one further up
};
