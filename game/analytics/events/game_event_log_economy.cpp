/*
 * Reports what the player earns and spends, in two families. The virtual currency events start
 * from the standard dictionary and go to the hub. The resource events are checked for
 * completeness, get their names from the code tables, are logged and go to Firebase. An incomplete
 * resource event is dropped without a message.
 */
#include "game/analytics/event_tracking.h"
#include "game/analytics/events/event_routes.h"
#include "game/analytics/events/game_event_log.h"

namespace {

// Several codes may share a name: "M" and "MTime" are both "magnet". For earned resources the item
// text then tells the timed form from the counted one.
const std::map<std::string, std::string> kCurrencyNames = {{"C", "coin"},
                                                           {"H", "hint"},
                                                           {"F", "freeze"},
                                                           {"M", "magnet"},
                                                           {"MTime", "magnet"},
                                                           {"E", "extra_time"},
                                                           {"U", "undo"},
                                                           {"ETime", "extra_time"},
                                                           {"B", "extra_box"},
                                                           {"S", "shuffle"},
                                                           {"BTime", "extra_box"},
                                                           {"ExtraBox", "extra_box"},
                                                           {"UFO", "ufo"},
                                                           {"OTime", "double_item"},
                                                           {"Continue", "continue"},
                                                           {"SkipLevel", "skip_level"}};
// Earned resources with these codes get the item type "booster", unless they were bought. "U", "S"
// and "B" are not among them and keep the caller's type.
const std::set<std::string> kBoosterCodes = {"F", "H", "M", "E", "ETime", "MTime", "OTime"};
// "BTime" is here but not in the set above, so it gets the timed item text and keeps the caller's
// type.
const std::set<std::string> kTimedCodes = {"ETime", "MTime", "OTime", "BTime"};   // their amount is minutes of unlimited use

// Level 0 passes, only negative ones fail. The amount is not looked at.
bool IsIncomplete(const std::string& item, const std::string& currencyId, int level) { return item.empty() || currencyId.empty() || level < 0; }

// Builds a new map for each event, so the callers can add their own entries. The level is a number
// here, while the standard dictionary holds it as text. An unknown code leaves resource_currency
// empty and does not stop the event.
ValueMap ResourceParameters(int level, const std::string& currencyId, const std::string& itemType) {
  return {{"level", level}, {"level_mode", "main"}, {"resource_currency", GameEventLog::GetCurrencyString(currencyId)}, {"item_type", itemType}};
}

void SendResource(const std::string& eventName, const std::string& operation, const ValueMap& parameters) {
  // Logged before sending, because the route may write into the map; the line shows the parameters
  // as they were built here.
  Log::Info(operation + ": " + EventTracking::ToDebugString(parameters));
  EventRoutes::Firebase(eventName, parameters);
}

}   // namespace

void GameEventLog::TrackSpendVirtualCurrency(const std::string& currencyName, int value, const std::string& itemName) {
  // -1 asks for the current level. The map is const only as a handle; its entries can still be
  // set.
  const ValueMap parameters = CreateStandardDictionary(-1);
  parameters.Set("virtual_currency_name", currencyName);
  parameters.Set("value", value);
  parameters.Set("item_name", itemName);
  EventRoutes::Hub("spend_virtual_currency", parameters);
}

void GameEventLog::TrackEarnVirtualCurrency(const std::string& currencyName, int value) {
  const ValueMap parameters = CreateStandardDictionary(-1);
  parameters.Set("virtual_currency_name", currencyName);
  parameters.Set("value", value);
  EventRoutes::Hub("earn_virtual_currency", parameters);
}

std::string GameEventLog::GetCurrencyString(const std::string& currency) {
  // The match is exact and minds upper and lower case.
  const auto found = kCurrencyNames.find(currency);
  return found == kCurrencyNames.end() ? "" : found->second;
}

// For example, "MTime" with amount 30 and type "gift" is sent as type "booster" with item
// "booster_immortal_30m" and no amount. "C" with amount 100 becomes type "reward" with amount 100
// and the caller's item. The last argument has no name because it is not used.
void GameEventLog::TrackResourceEarn(const std::string& itemType, const std::string& item, int amount, const std::string& currencyId, int level,
                                     const std::string&) {
  if (IsIncomplete(item, currencyId, level)) return;
  // A purchase keeps its type whatever the code, so bought coins are not reported as a reward.
  const bool byCode = itemType != "purchase";
  const ValueMap parameters = ResourceParameters(level, currencyId,
                                                 byCode && currencyId == "C"                    ? "reward"
                                                 : byCode && kBoosterCodes.contains(currencyId) ? "booster"
                                                                                                : itemType);
  // The minutes go into the item text, which replaces the caller's item. That item must still be
  // filled, or the check above has already ended the call.
  if (kTimedCodes.contains(currencyId)) {
    parameters.Set("item", "booster_immortal_" + ToText(amount) + "m");
  } else {
    if (amount > 0) parameters.Set("amount", amount);
    parameters.Set("item", item);
  }
  if (currencyId == "OTime") parameters.Set("booster", "non_spendable");
  SendResource("resource_earn", "TrackResourceEarn", parameters);
}

// Takes the caller's type and item as they are, without the rewriting done for earnings: "MTime"
// with amount 30 is sent with amount 30 and the given item.
void GameEventLog::TrackResourceSpend(const std::string& itemType, const std::string& item, int amount, const std::string& currencyId, int level,
                                      const std::string& booster) {
  if (IsIncomplete(item, currencyId, level)) return;
  const ValueMap parameters = ResourceParameters(level, currencyId, itemType);
  parameters.Set("item", item);
  if (amount > 0) parameters.Set("amount", amount);
  if (!booster.empty()) parameters.Set("booster", booster);
  SendResource("resource_spend", "TrackResourceSpend", parameters);
}
