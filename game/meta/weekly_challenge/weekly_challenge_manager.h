#pragma once

#include "engine/ui/sprite.h"
#include "game/core/singletons.h"
#include "game/meta/weekly_challenge/booster_data.h"

class StateWeeklyOffer : public Component {
  COMPONENT(StateWeeklyOffer, Component)

 public:
  List<ActionAmountBoosterData> rewardData;
};

ENUM(FetchConfigResult, success, pending, fail)

// The event that hides themed objects in levels. There is no challenge yet.
class WeeklyChallengeManager : public SceneSingleton<WeeklyChallengeManager> {
  COMPONENT(WeeklyChallengeManager, Component)

 public:
  virtual Shared<Sprite> GetObjectIcon() const { return nullptr; }           // of the theme's object; none without a challenge
  virtual Shared<Sprite> GetGameplayObjectIcon() const { return nullptr; }   // as it looks in levels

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
  bool _isValid = false, _animating = false, _doneCheck = false;
  int startLevel = 0;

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
