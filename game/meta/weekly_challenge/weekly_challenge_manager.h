#pragma once

#include "engine/ui/sprite.h"
#include "game/core/singletons.h"
#include "game/meta/weekly_challenge/booster_data.h"

class StateWeeklyOffer : public Component {
  COMPONENT(StateWeeklyOffer, Component)

 public:
  List<ActionAmountBoosterData> rewardData;
};

// Marks the theme's object in levels: it goes to the counter instead of the tray.
class WeeklyObject : public Component {
  COMPONENT(WeeklyObject, Component)
};

class WeeklyChallengeManager : public SceneSingleton<WeeklyChallengeManager> {
  COMPONENT(WeeklyChallengeManager, Component)

 public:
  // ---------------------------------------------------------------- levels
  virtual bool CanSpawnWeeklyObject() const { return false; }          // whether the level that starts holds some
  virtual int GetObjectCountToSpawn() { return 0; }
  virtual Ref<Node> GetCurrentWeeklyObject() const { return nullptr; }   // their template; none without a challenge
  virtual void OnStartLevel() {}
  virtual void IncreaseCollected(int /*amount*/) {}
  virtual void OnCompleteLevel() {}

  virtual Shared<Sprite> GetGameplayObjectIcon() const { return nullptr; }   // of the theme's object in levels; none without a challenge

  Ref<StateWeeklyOffer> popupWeeklyOffer;
};
