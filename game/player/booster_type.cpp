/*
 * Holds the fixed facts of each booster in one table and keeps what the player owns in the
 * device's store, under keys built from the table's key. A booster has a count, a flag for being
 * chosen and, for some, an expiry date; while that date lies ahead, the booster counts as chosen
 * and its count isn't touched. CheckUsingBooster brings these together when a level starts: it
 * handles the free first use, the spending and the analytics.
 */
#include "game/player/booster_type.h"

#include "engine/device/store.h"
#include "game/analytics/events/game_event_log.h"
#include "game/analytics/tracking_manager.h"
#include "game/core/expiry.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"

namespace {

// A null startEvent also switches off everything about owning the booster for a time, as
// CanBeUnlimitableBooster looks at nothing else.
struct Row {
  const char* key;
  const char* name;
  int atStart, level;
  TutorialItem tutorial;
  const char* code;
  const char* inAnalytics;
  const char* startEvent;   // of those that are chosen before a level, which can also be owned for a time
};

// RowOf uses the enum's value as the index, so the rows must keep the order of BoosterType, one
// for each. The first column names stored values: changing it would lose what players own.
constexpr Row kRows[] = {
    {"freeze", "Freeze", 5, 10, TutorialItem::Freeze, "F", "freeze", nullptr},
    {"hint", "Hint", 5, 3, TutorialItem::Hint, "H", "hint", nullptr},
    {"magnet", "Magnet", 3, 12, TutorialItem::Magnet, "M", "magnet", "startWithMagnet"},
    {"timeBooster", "Extra Time", 3, 15, TutorialItem::ExtraTime, "E", "extra_time", "startWithExtraTime"},
    {"undo", "Undo", 5, 5, TutorialItem::Undo, "U", "undo", nullptr},
    {"shuffle", "Shuffle", 5, 7, TutorialItem::Shuffle, "S", "shuffle", nullptr},
    {"extraBox", "Extra Box", 3, 17, TutorialItem::ExtraBox, "B", "extra_box", "startWithExtraBox"},
};
// Stands in for values outside the enum, which would otherwise read past the table.
constexpr Row kUnknown = {"non", "non", 0, 0, TutorialItem::None_, "", "", nullptr};

const Row& RowOf(BoosterType type) { return IsNamed(type) ? kRows[static_cast<size_t>(type)] : kUnknown; }
std::string ActiveKey(BoosterType type) { return std::string(RowOf(type).key) + "IsActive"; }

}   // namespace

std::string BoosterTypeExtensions::PlayerPrefKey(BoosterType type) { return RowOf(type).key; }
std::string BoosterTypeExtensions::PlayerPrefUnlimitExpiryDateKey(BoosterType type) { return PlayerPrefKey(type) + "UnlimitExpiryDate"; }
std::string BoosterTypeExtensions::PlayerPrefKeyShowNotify(BoosterType type) { return PlayerPrefKey(type) + "ShowNotify"; }
std::string BoosterTypeExtensions::Name(BoosterType type) { return RowOf(type).name; }
int BoosterTypeExtensions::DefaultValue(BoosterType type) { return RowOf(type).atStart; }
int BoosterTypeExtensions::GetLevelRequired(BoosterType type) { return RowOf(type).level; }
TutorialItem BoosterTypeExtensions::GetTutorialItemEnum(BoosterType type) { return RowOf(type).tutorial; }
std::string BoosterTypeExtensions::GetCurrencyString(BoosterType type) { return RowOf(type).code; }
std::string BoosterTypeExtensions::GetBoosterString(BoosterType type) { return RowOf(type).inAnalytics; }
bool BoosterTypeExtensions::CanBeUnlimitableBooster(BoosterType type) { return RowOf(type).startEvent != nullptr; }
// The stored level counts from 0: at 9 the player is on level 10, which is enough for Freeze.
bool BoosterTypeExtensions::MeetLevelRequired(BoosterType type) { return GameData::GetCurrentLevel() + 1 >= GetLevelRequired(type); }

// As long as nothing is stored, the starting amount counts. So the first Increase of Magnet by 2
// stores 5.
int BoosterTypeExtensions::GetTotal(BoosterType type) { return Store::GetInt(PlayerPrefKey(type), DefaultValue(type)); }
void BoosterTypeExtensions::SetTotal(BoosterType type, int value) { Store::SetInt(PlayerPrefKey(type), value); }
// Stops at the limits of int instead of wrapping round, but has no floor at zero.
void BoosterTypeExtensions::Increase(BoosterType type, int amount) { SetTotal(type, AddSaturated(GetTotal(type), amount)); }
bool BoosterTypeExtensions::HasValue(BoosterType type) { return Store::Has(PlayerPrefKey(type)); }
// Afterwards GetTotal gives the starting amount again, not zero.
void BoosterTypeExtensions::DeletePlayerPrefKey(BoosterType type) {
  Store::Delete(PlayerPrefKey(type));
  Store::Delete(PlayerPrefUnlimitExpiryDateKey(type));
}

// The level comes first: below it neither the flag nor time left makes a booster active.
bool BoosterTypeExtensions::IsActive(BoosterType type) {
  return MeetLevelRequired(type) && (isUnlimitedTime(type) || Store::GetInt(ActiveKey(type)) == 1);
}
void BoosterTypeExtensions::SetActive(BoosterType type, bool isActive, bool forceSave) {
  // While time is left the flag isn't changed unless forced, so the earlier choice counts again
  // when the time runs out.
  if (forceSave || !isUnlimitedTime(type)) Store::SetInt(ActiveKey(type), isActive);
}

void BoosterTypeExtensions::CheckUsingBooster(BoosterType type) {
  // The free first use ends here too, with nothing spent and nothing sent to analytics.
  if (!IsActive(type)) return;
  if (const TutorialItem tutorial = GetTutorialItemEnum(type); TutorialData::WillEnableTutorial(tutorial))
    return TutorialData::SetDidShow(tutorial);   // the first one is free
  TrackStartLevel(type);
  if (!isUnlimitedTime(type)) Increase(type, -1);
  TrackResourceSpend(type);
}

bool BoosterTypeExtensions::isUnlimitedTime(BoosterType type) { return GetRemainingTime(type) > TimeSpan(); }

DateTime BoosterTypeExtensions::GetUnlimitedExpiryDate(BoosterType type) {
  // Midnight today is never ahead of now, so such a booster has no time left.
  if (!CanBeUnlimitableBooster(type)) return Time::Now().Date();
  // Text that can't be read gives the earliest date, which counts as long expired.
  return DateTime::FromBinaryText(Store::GetText(PlayerPrefUnlimitExpiryDateKey(type), "0")).value_or(DateTime::kMin);
}

void BoosterTypeExtensions::SetUnlimitedExpiryDate(BoosterType type, DateTime dateTime) {
  if (CanBeUnlimitableBooster(type)) Store::SetText(PlayerPrefUnlimitExpiryDateKey(type), dateTime.ToBinaryText());
}

void BoosterTypeExtensions::IncreaseUnlimitedTime(BoosterType type, TimeSpan span) {
  // Does nothing for boosters that can't be owned for a time, as the setter ignores them.
  SetUnlimitedExpiryDate(type, Expiry::Extended(GetUnlimitedExpiryDate(type), span));
}

TimeSpan BoosterTypeExtensions::GetRemainingTime(BoosterType type) {
  return CanBeUnlimitableBooster(type) ? Expiry::Left(GetUnlimitedExpiryDate(type)) : TimeSpan();
}

std::string BoosterTypeExtensions::GetUnlimitedTime(BoosterType type) {
  const TimeSpan left = GetRemainingTime(type);
  if (left.TotalHours() < 1) return Format("{0:00}:{1:00}", left.Minutes(), left.Seconds());
  // Days are folded into the hours: 1 day, 2 hours, 3 minutes and 4 seconds give 2 + 24 = 26, so
  // "26:03:04".
  return Format("{0:00}:{1:00}:{2:00}", left.Hours() + 24 * left.Days(), left.Minutes(), left.Seconds());
}

bool BoosterTypeExtensions::DidShowNotify(BoosterType type) { return Store::GetInt(PlayerPrefKeyShowNotify(type)) == 1; }
void BoosterTypeExtensions::SetDidShowNotify(BoosterType type) { Store::SetInt(PlayerPrefKeyShowNotify(type), 1); }

std::string BoosterTypeExtensions::GetShopName(BoosterType type) {
  InShop = type;
  return "ShopBooster";
}

void BoosterTypeExtensions::TrackStartLevel(BoosterType type) {
  if (const char* event = RowOf(type).startEvent) TrackingManager::I()->TrackEvent(event);
}

void BoosterTypeExtensions::TrackResourceSpend(BoosterType type) {
  const bool unlimited = isUnlimitedTime(type);
  // Use during owned time is still reported, but with quantity 0, because the count stays the
  // same.
  GameEventLog::TrackResourceSpend(unlimited ? "booster" : "spend_booster", unlimited ? "play_booster_immortal" : "play_spend_booster",
                                   unlimited ? 0 : 1, GetCurrencyString(type), GameData::GetCurrentLevel() + 1);
}

void BoosterTypeExtensions::TrackResourcesEarn(BoosterType type, const std::string& itemType, const std::string& item, int quantity, bool isTime) {
  // Time and count are told apart by the code: Magnet is "M" by count and "MTime" by time.
  GameEventLog::TrackResourceEarn(itemType, item, quantity, GetCurrencyString(type) + (isTime ? "Time" : ""), GameData::GetCurrentLevel() + 1);
}
