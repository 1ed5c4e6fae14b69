#pragma once

#include "game/levels/level_data_with_category.h"

// Values of the game that can be changed from afar; these are in effect until an answer comes.
class FirebaseRemoteConfigMgr {
 public:
  inline static Static<bool> isFinish{true};   // no fetch is awaited: this device has only its own values

  inline static Static<std::optional<std::string>> currencyRateData;   // none: as shipped in assets/settings/currency_rates.json

  inline static Static<int> ButterflyLevel{6}, ButterflyPairInLevel{3};
  inline static Static<int> minLevelFailCount{1}, bonusTime{0};
  inline static Static<int> levelShowUFO{31}, BoosterByComboStreak{0};   // from which level on; 0: never
  inline static Static<std::string> specialLevel{"5|10"};
  inline static Static<float> timeScaleSpecialLevel{1.0f};
  inline static Static<bool> UseCsvConfig{false}, UseLocalCsv{false};
  inline static Static<std::string> ConfigLevelSetting;
  inline static Static<bool> ShowDecor{false}, EnableInternetWarning{false};
  inline static Static<Shared<CustomLevel>> CustomLevelData;
  inline static Static<Shared<::LevelDataWithCategory>> LevelDataWithCategory;
};
