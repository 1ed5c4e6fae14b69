#pragma once

#include "engine/base/base.h"

ENUM(PlayerDataEnum, RemainingLevelCategoryByNewPack, LastLevelUnlockPack, TotalPackUnlock, PackOffset, LevelProgressUnlockPack,
     NearestLevelUnlockPack, TimeUpCount, LastLevelPlayAnimationButtonPlay, TempDataLevelChest, TempDataStarChest, LevelChestValue,
     FreeFirstTimeContinue, LevelPreventShowTagHardReward, DidShowContinueAfterLoseGame, TestLevelDataGoodSort, UserProperty,
     LastLevelAutoShowMagicCauldron, CacheConfigLevelSetting, TeamOfferData, VipSubscriptionData, OpenGameCount, NotificationTrackData,
     NewUserByVersion, OpenedFeaturesByDeepLink, ContinueCount, IsAllowAppTrackingTransparency, UnclaimedStars, UnclaimedChestReward,
     PreBoostersOnTheWay, PaidForContinue)

// Small counters, marks and JSON records of the features. Each entry has one key, one type (int or text) and one default,
// and is read and reset with its own type.
class PlayerDataManager {
 public:
  static std::string GetPlayerPrefKey(PlayerDataEnum entry);
  template <class T>
  static T GetDefaultValue(PlayerDataEnum entry);
  static bool HasValue(PlayerDataEnum entry);
  static void DeleteValue(PlayerDataEnum entry);   // reads then give the default again

  template <class T>
  static T GetValue(PlayerDataEnum entry);
  template <class T>
  static void SetValue(PlayerDataEnum entry, T value);   // ints, floats and texts; anything else stores nothing
  template <class T>
  static void ResetValue(PlayerDataEnum entry) {
    SetValue<T>(entry, GetDefaultValue<T>(entry));
  }
  template <class T>
  static void PrintValue(PlayerDataEnum entry) {
    Log::Info(ToText(entry) + " value: " + ToText(GetValue<T>(entry)));
  }

  static bool IsValue(PlayerDataEnum entry, int value);
  static void IncreaseValue(PlayerDataEnum entry);   // stops at the largest int
  static void DecreaseValue(PlayerDataEnum entry);   // stops at 0
  static void AddValue(PlayerDataEnum entry, int value);
};

template <>
int PlayerDataManager::GetDefaultValue<int>(PlayerDataEnum entry);
template <>
float PlayerDataManager::GetDefaultValue<float>(PlayerDataEnum entry);
template <>
std::string PlayerDataManager::GetDefaultValue<std::string>(PlayerDataEnum entry);
template <>
int PlayerDataManager::GetValue<int>(PlayerDataEnum entry);
template <>
float PlayerDataManager::GetValue<float>(PlayerDataEnum entry);
template <>
std::string PlayerDataManager::GetValue<std::string>(PlayerDataEnum entry);
template <>
void PlayerDataManager::SetValue<int>(PlayerDataEnum entry, int value);
template <>
void PlayerDataManager::SetValue<float>(PlayerDataEnum entry, float value);
template <>
void PlayerDataManager::SetValue<std::string>(PlayerDataEnum entry, std::string value);
template <class T>
T PlayerDataManager::GetValue(PlayerDataEnum) {
  return T();
}
template <class T>
void PlayerDataManager::SetValue(PlayerDataEnum, T) {}
