#pragma once

#include "game/core/singletons.h"
#include "game/meta/weekly_challenge/check_point_manager.h"
#include "game/meta/weekly_challenge/config/weekly_challenge_config_data_handler.h"
#include "game/meta/weekly_challenge/event_assets.h"
#include "game/meta/weekly_challenge/progress/weekly_data_processor.h"
#include "game/meta/weekly_challenge/weekly_theme_getters.h"

class HomeRewardAnimator;
class Image;
class StateOpenWeeklyOffer;
class StateWeeklyChallenge;
class StateWeeklyNotification;
class StateWeeklyOffer;
class Text;
class WeeklyButton;
class WeeklyOfferButton;
class WeeklyPlayButton;
class WeeklyProgress;

// Runs the weekly challenge: which one it is, in what theme, what levels hold for it, how far the player is, and all of it at home.
class WeeklyChallengeManager : public SceneSingleton<WeeklyChallengeManager>, public WeeklyThemeGetters {
  COMPONENT(WeeklyChallengeManager, Component)

 public:
  static constexpr const char* KEY_WEEKLY_CHALLENGE_LAST_LEVEL_SHOW = "WEEKLY_CHALLENGE_LAST_LEVEL_SHOW";

  // ---------------------------------------------------------------- the running challenge (weekly_challenge_manager.cpp)
  void SetupChallengeData();   // chooses it
  void ForceUpdate();
  void TryToUpdate();
  bool NeedUpdate() const;   // other configurations have come
  void ResetState();
  void ClearAll();

  bool IsValid() const { return _isValid; }
  bool IsInWeeklyChallenge() const { return DuringChallenge(); }
  bool DuringChallenge() const { return _isValid && _currentDataProcessor && _currentDataProcessor->DuringChallenge(); }
  bool DuringDelay() const { return _isValid && _currentDataProcessor && _currentDataProcessor->DuringDelay(); }
  bool IsComplete() const { return checkPointManager && checkPointManager->IsCompleteAll(); }   // every checkpoint is full
  WeeklyReward GetLastReward() const;                                                           // the grand prize
  int StartLevel() const { return startLevel; }                                                 // as players count
  int StartOfferLevel() const { return startOfferLevel; }
  bool EndChallengeEventPending() const { return _endChallengeEventPending; }
  bool EndIntervalPending() const { return _endIntervalPending; }

  void OnEndChallenge();   // a season, or all of it
  void OnEndInterval();    // the pause before the next season
  bool CheckAndHandleEndEvent();
  void OnEndEvent();

  int GetCurrentIndexPopupWeeklyChallenge() const;   // the theme's, from 0; -1 without one
  std::string GetThemeName(int index) const;
  const ThemeData* GetTheme(int index) const;
  const ThemeData* GetCurrentTheme() const;
  const ThemeData* LoadedTheme() const override { return _isValid ? GetCurrentTheme() : nullptr; }
  std::optional<bool> GetPopupWeeklyNotificationPopupFrameBehidePopup() const override;

  // ---------------------------------------------------------------- in levels (weekly_challenge_manager_levels.cpp)
  bool CanSpawnWeeklyObject() const;   // whether the level that starts holds some
  int GetObjectCountToSpawn();
  Ref<Node> GetCurrentWeeklyObject() const;   // their template; none without a challenge
  void OnStartLevel();
  void IncreaseCollected(int amount) { SetCollected(_tempCollected + amount); }
  void DecreaseCollected(int amount) { SetCollected(_tempCollected - amount); }
  void SetCollected(int amount);   // also when a stored level comes back
  int GetCollected() const { return _tempCollected; }
  void UpdateLoseObjectIcon();   // for who shows what a loss costs
  void OnCompleteLevel();
  void IncreaseProgress(int amount);

  // ---------------------------------------------------------------- at home (weekly_challenge_manager_home.cpp)
  void EnterHomeScreen(bool entering);
  void UpdateHomeUI();
  void ShowOfflineUIHome();
  void TryActivateOfferButton();
  bool CheckAutoShowOrStartAnimation();   // whether something opened, or will play
  bool AutoShowPopupNotification();
  bool AutoShowWeeklyOffer();
  bool AutoShowWeeklyChallenge();
  static bool IsAutoShowAfterXLevel();
  static int GetLastLevelAutoShow();
  static void SetLastLevelAutoShow();
  static void OnDeepLinked(const std::string& destination);
  void UpdateTimeLeft(const Ref<Text>& textTime) const;
  static void UpdateTimeLeft(const Ref<Text>& timerText, TimeSpan timeLeft);
  void UpdateConnectivityStatus();
  void StopUpdateConnectivity();
  bool DoneCheck() const { return _doneCheck; }   // home has looked at it, at or above the first level
  void SetDoneCheck(bool done) { _doneCheck = done; }

  // ---------------------------------------------------------------- its popups (weekly_challenge_manager_popups.cpp)
  // `openPopup` is called once it is open.
  void OnOpenPopupWeeklyChallenge(const Action<>& openPopup);
  void OnOpenPopupWeeklyNotification(const Action<>& openPopup);
  void OnOpenPopupWeeklyOffer(const Action<>& openPopup);
  void OnOpenPopupOpenWeeklyOffer(const Action<>& openPopup);

  // ---------------------------------------------------------------- progress comes home (weekly_challenge_manager_animation.cpp)
  bool CheckIfAnimationPending() const;
  void StartAnimation();
  bool Animating() const { return _animating; }
  void OnTogglePreventTouch(bool prevents);
  void GenerateCheckPointUI();
  void OnClaimReward(WeeklyReward reward);
  void RoutingHomeRewardAnimatorAnim(int step);
  void RoutingWeeklyProgressAnim(bool isTransition);
  void InitWeeklyProgress();
  void SetEmptyWeeklyProgress();
  void SetupWeeklyProgressAnimationData();
  void SetupHomeRewardAnimatorData();
  void UpdateProgress();
  void UpdateIcon();
  void SetActiveDoubleCollect(bool isActive);
  void CheatIncreaseObject();
  const std::vector<Ref<WeeklyProgress>>& WeeklyProgresses() const { return weeklyProgresses; }

  Ref<StateWeeklyNotification> popupWeeklyNotification;
  Ref<StateWeeklyOffer> popupWeeklyOffer;
  Ref<StateOpenWeeklyOffer> popupOpenWeeklyOffer;
  Ref<StateWeeklyChallenge> popupWeeklyChallenge;
  Ref<WeeklyButton> weeklyButton;
  Ref<WeeklyOfferButton> offerButton;
  Ref<WeeklyPlayButton> playButton;

 protected:
  void OnEnable() override { Listen(true); }
  void OnDisable() override { Listen(false); }
  void OnPause(bool paused) override;

 private:
  void Listen(bool on);
  bool BuildProcessors(const WeeklyChallengeConfigDataHandler::ConfigList& configs);
  void BuildProcessorsFromCache();
  int BestProcessor() const;   // its place, or -1
  bool TakeBestProcessor();
  void BeginAnew();
  void LeaveChallenge();
  bool RestoreChallenge();   // false: what is stored says nothing of the running one
  void ChooseTheme();
  Routine C_OnEndEvent();
  Routine C_UpdateConnectivityStatus();
  Routine C_WaitToSetAppResume();
  Routine C_WaitToStartAnimation();
  bool IsAnnounced() const;   // the notification was shown in this challenge
  void SetAnnounced(bool isAnnounced) const;
  void SaveProgress();
  CheckPointManager::Step FirstUnclaimed() const { return checkPointManager ? checkPointManager->GetFirstNotClaimedCheckPoint() : nullptr; }

  int startLevel = 11, startOfferLevel = 25;
  Shared<WeeklyRewardGameEvent> onHomeRewardAnimatorClaimReward;
  Shared<IntGameEvent> onHomeRewardAnimatorDoneAnim;
  Shared<BoolGameEvent> onWeeklyProgressDoneAnim;
  Shared<PlainGameEvent> onEndChallenge, onEndInterval;
  Shared<BoolVariable> congratulate;
  Ref<CheckPointManager> checkPointManager;
  std::vector<Ref<WeeklyProgress>> weeklyProgresses;   // all bars that show the current checkpoint
  Ref<HomeRewardAnimator> homeRewardAnimator;
  Ref<Image> imageProgressbarHolder, imageProgressbarHolderAdditive, imageTimerBox;

  std::vector<Shared<WeeklyDataProcessor>> _weeklyDataProcessors;   // one for each configuration
  Shared<WeeklyDataProcessor> _currentDataProcessor;
  RoutineHandle _updateConnectivityStatus, _waitToSetAppResume;
  int _objectIndex = 0;      // the theme's
  int _enterHomeCount = 0;   // enters and leaves
  int _tempCollected = 0;    // in this level
  bool _isInitialized = false, _isValid = false, _inHomeScreen = false, _animating = false;
  bool _endChallengeEventPending = false, _endIntervalPending = false;
  bool _firstInit = true;   // the ladder has yet to be built
  bool _appPause = false, _doneCheck = false;
  inline static Static<bool> _deepLinkShowNotification{false};
};
