#pragma once

#include "game/core/remote_config/remote_config_defaults.h"
#include "game/core/singletons.h"

class CustomLevel;
class LevelDataWithCategory;

ENUM(TaskStatus, Created, WaitingForActivation, WaitingToRun, Running, WaitingForChildrenToComplete, RanToCompletion, Canceled, Faulted)

// Values of the game that can be changed from afar. Features read the static fields: they hold their built-in defaults until the
// first answer is applied. Work that needs applied values goes through WaitForLoaded.
class FirebaseRemoteConfigMgr : public SceneSingleton<FirebaseRemoteConfigMgr> {
  COMPONENT(FirebaseRemoteConfigMgr, Component)

 public:
  void WaitForLoaded(Action<> callback);   // at once when values are applied; those that had to wait run again after every later fetch
  void CheckToFetchData();                 // also after sign-in; one fetch at a time
  void UpdateConfigWinGameBackHome();      // at every home entry
  static void UpdateObjectSize();          // at every level start

  // ---------------------------------------------------------------- any key, for features with keys of their own
  static std::string GetStringValue(const std::string& key);
  static bool GetBooleanValue(const std::string& key, bool otherwise);
  static int GetIntValue(const std::string& key, int defaultValue);
  static float GetFloatValue(const std::string& key, float defaultValue);
  static bool TryGetIntValue(const std::string& key, int defaultValue, int& result);
  static bool TryGetFloatValue(const std::string& key, float defaultValue, float& result);
  static ValueMap GetCampaign();
  static bool UseCcRemoteConfig();   // whether the values for the player's campaign go before the usual ones

  // ---------------------------------------------------------------- the fetch
  inline static Static<bool> isFinish{false};   // the first one ended
  inline static Static<::TaskStatus> TaskStatus{::TaskStatus::Canceled};

  // ---------------------------------------------------------------- levels
  inline static Static<std::string> specialLevel{"5|10"};   // the first one, and the step to the next
  inline static Static<float> timeScaleSpecialLevel{1.0f};
  inline static Static<int> skipSpecialLevelOption{1};   // 1: by video once a day, 3: by video, else by coins
  inline static Static<std::string> customLevel{RemoteConfigDefaults::kCustomLevel}, CustomLevelWithCategory{""};
  inline static Static<std::string> ConfigLevelSetting{RemoteConfigDefaults::kConfigLevelSetting};
  inline static Static<int> LeaderboardEnable{5};
  inline static Static<int> levelShowUFO{31}, BoosterByComboStreak{0};   // from which level on; 0: never
  inline static Static<std::string> levelShowRating{"10|5"};             // the first level, and the interval after it
  inline static Static<std::string> optionLevelFail{"3|15|1"}, ButterflyLevelData{"6,3"};
  inline static Static<int> ObjectSize{100};   // percent
  inline static Static<bool> EnableCombo{true}, showTime{true}, WinGameBackHome{true}, ResetSelectPrebooster{false};

  // ---------------------------------------------------------------- continues
  inline static Static<int> optionLimitContinueVideo{0}, BonusTimeContinueVideo{60}, ObjectReturnOOB{8};

  // ---------------------------------------------------------------- advertising
  inline static Static<bool> showBanner{true}, bannerManualEnable{false};
  inline static Static<int> bannerManualRefreshRate{15}, optionNoAds{0}, LevelStartShowAdBreak{7}, TimeShowSplashAd{0};
  inline static Static<std::string> audioAdSettings{R"({"enable":false,"start_level":12,"pacing":120})"};
  inline static Static<std::string> AdValueRanges{RemoteConfigDefaults::kAdValueRanges}, customSegment{""};

  // ---------------------------------------------------------------- offers, rewards, home
  inline static Static<std::string> eventOffer{RemoteConfigDefaults::kEventOffer}, DailyReward{""}, ExtraBoxCondition{""};
  inline static Static<int> optionShowSpecialOffer{1}, progressBarOption{0}, AutoShowLimit{-1};
  inline static Static<bool> DailyOffer{true}, ShowChestMulti{true}, IsMoreOfferNew{true}, IsEnableVip{true}, EnableDoubleChestReward{false};
  inline static Static<bool> ShowDecor{false};

  // ---------------------------------------------------------------- the app
  inline static Static<int> ForceUpdate{0}, PercentageOfDurationOffline{100};
  inline static Static<bool> EnableInternetWarning{false}, EnableEmbrace{false}, EnableDelAcc{true};
  inline static Static<std::string> customData{""};
  inline static Static<std::optional<std::string>> currencyRateData;   // none: as shipped in assets/settings/currency_rates.json

  // ---------------------------------------------------------------- worked out from the texts above
  inline static Static<int> minLevelFailCount{1}, bonusTime{0};
  inline static Static<bool> enableSkip{false};
  inline static Static<int> ButterflyLevel{6}, ButterflyPairInLevel{3};
  inline static Static<bool> audioAdEnable{false};
  inline static Static<int> audioAdStartLevel{12}, audioAdPacing{120};
  inline static Static<Shared<CustomLevel>> CustomLevelData;
  inline static Static<Shared<::LevelDataWithCategory>> LevelDataWithCategory;
  inline static Static<bool> CustomLevelDataLoaded{false}, CustomLevelDataWithCategoryLoaded{false};
  inline static Static<bool> UseCsvConfig{false}, UseLocalCsv{false};   // set with the level table

  void UpdatePara();
  static void UpdateButterflyLevelData();
  static void ApplyAudioAdConfig();

 protected:
  void OnCreate() override;

 private:
  void StartFetch() { StartRoutine(FetchData()); }
  Routine FetchData();
  static ValueMap Defaults();
  void ApplyConfig();

  bool _isFetchingData = false;
  Signal<> OnFinishFetchData;
};
