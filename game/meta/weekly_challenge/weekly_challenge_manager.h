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

ENUM(FetchConfigResult, success, pending, fail)

// The event that hides themed objects in levels. There is no challenge yet.
class WeeklyChallengeManager : public SceneSingleton<WeeklyChallengeManager> {
  COMPONENT(WeeklyChallengeManager, Component)

 public:
  virtual bool IsInWeeklyChallenge() const { return false; }
  virtual bool IsComplete() const { return false; }                          // every checkpoint is
  virtual Shared<Sprite> GetObjectIcon() const { return nullptr; }           // of the theme's object; none without a challenge
  virtual Shared<Sprite> GetGameplayObjectIcon() const { return nullptr; }   // as it looks in levels
  virtual Shared<Sprite> GetWillLoseObjectIcon() const { return nullptr; }

  // ---------------------------------------------------------------- in levels
  virtual bool CanSpawnWeeklyObject() const { return false; }   // whether the level that starts holds some
  virtual int GetObjectCountToSpawn() { return 0; }
  virtual Ref<Node> GetCurrentWeeklyObject() const { return nullptr; }   // their template; none without a challenge
  virtual void OnStartLevel() {}
  virtual void IncreaseCollected(int /*amount*/) {}
  virtual void SetCollected(int /*count*/) {}   // a stored level comes back
  virtual void OnCompleteLevel() {}
  virtual void UpdateLoseObjectIcon() {}   // for who shows what a loss costs

  // ---------------------------------------------------------------- for home
  static void OnDeepLinked(const std::string& /*destination*/) {}
  virtual bool AutoShowPopupNotification() { return false; }
  virtual void UpdateHomeUI() {}
  virtual void EnterHomeScreen(bool /*entering*/) {}
  virtual bool CheckIfAnimationPending() { return false; }
  virtual bool CheckAutoShowOrStartAnimation() { return false; }   // whether it opened something
  virtual void StartAnimation() {}
  virtual void OnTogglePreventTouch(bool /*prevents*/) {}
  virtual bool NeedUpdate() { return false; }
  virtual void SetupChallengeData() {}
  virtual void ForceUpdate() {}
  virtual void TryToUpdate() {}
  virtual void OnOpenPopupWeeklyOffer(const Action<>& /*openPopup*/) {}
  bool _isValid = false, _animating = false, _doneCheck = false;
  int startLevel = 0;
  int startOfferLevel = 1;

  Ref<StateWeeklyOffer> popupWeeklyOffer;
};

struct WeeklyProgressManager {
  static bool HasSavedData() { return false; }
  inline static Static<int> _tempCollectedCount{0};
};

struct WeeklyChallengeConfigDataHandler {
  inline static Static<FetchConfigResult> _result{FetchConfigResult::pending};
  static void WaitToFetch() {}
  static void Fetch() {}
};
