#pragma once

#include "engine/base/base.h"

ENUM(BoosterType, Freeze, Hint, Magnet, ExtraTime, Undo, Shuffle, ExtraBox)

enum class TutorialItem : int;

// What is fixed for each inventory booster, and what the player owns of it. Magnet, ExtraTime and ExtraBox are chosen before a
// level and can also be owned for a time instead of by count.
class BoosterTypeExtensions {
 public:
  // ---- fixed
  static std::string PlayerPrefKey(BoosterType type);
  static std::string PlayerPrefUnlimitExpiryDateKey(BoosterType type);
  static std::string PlayerPrefKeyShowNotify(BoosterType type);
  static std::string Name(BoosterType type);
  static int DefaultValue(BoosterType type);       // owned at the start
  static int GetLevelRequired(BoosterType type);   // the level number that players see
  static TutorialItem GetTutorialItemEnum(BoosterType type);
  static std::string GetCurrencyString(BoosterType type);   // its reward code
  static std::string GetBoosterString(BoosterType type);    // in analytics
  static bool CanBeUnlimitableBooster(BoosterType type);
  static bool MeetLevelRequired(BoosterType type);

  // ---- owned by count
  static int GetTotal(BoosterType type);
  static void SetTotal(BoosterType type, int value);
  static void Increase(BoosterType type, int amount);   // a negative amount spends; callers check first
  static bool HasValue(BoosterType type);
  static void DeletePlayerPrefKey(BoosterType type);

  // ---- chosen for the next level
  static bool IsActive(BoosterType type);
  static void SetActive(BoosterType type, bool isActive, bool forceSave);
  static void CheckUsingBooster(BoosterType type);   // the level starts: spends it if it is chosen

  // ---- owned for a time
  static bool isUnlimitedTime(BoosterType type);
  static DateTime GetUnlimitedExpiryDate(BoosterType type);
  static void SetUnlimitedExpiryDate(BoosterType type, DateTime dateTime);
  static void IncreaseUnlimitedTime(BoosterType type, TimeSpan span);
  static std::string GetUnlimitedTime(BoosterType type);   // "59:05", "26:03:04"
  static TimeSpan GetRemainingTime(BoosterType type);

  // ---- the home screen's unlock notice, the shop, analytics
  static bool DidShowNotify(BoosterType type);
  static void SetDidShowNotify(BoosterType type);
  static std::string GetShopName(BoosterType type);   // also tells the booster shop what it is about
  inline static Static<BoosterType> InShop{BoosterType::Freeze};
  static void TrackStartLevel(BoosterType type);
  static void TrackResourceSpend(BoosterType type);
  static void TrackResourcesEarn(BoosterType type, const std::string& itemType, const std::string& item, int quantity, bool isTime);
};
