/*
 * Turns the condition's text into a daily number of videos and a price, and keeps the box's
 * counters in Store. Reading the remaining videos runs the daily refill first, so callers needn't
 * ask for it.
 */
#include "game/board/extra_box/extra_box_config.h"

#include "engine/base/regex.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/time_from_event_helper.h"

namespace {

const std::string kFreeUse = "ExtraBoxFreeUse", kQuantity = "ExtraBoxQuantity", kRemaining = "ExtraBoxRemainingActive",
                  kRefill = "KeyExtraBoxRefreshNewDay";

}   // namespace

// Both values drop to -1 first, so a text that is empty or doesn't parse leaves the box off.
// "0|50" is valid and leaves only coins; "3|0" fails the pattern, which wants a nonzero digit in
// the price.
void ExtraBoxConfig::UpdateParameters(const std::string& config) {
  ActivePerDay = CoinToUse = -1;
  if (config.empty()) return;
  if (!Regex(RegexPattern).IsIn(config)) return ExtraBoxUtilities::DebugLogError(config + " is incorrect format");
  const auto parts = Split(config, "|");
  ActivePerDay = ParseInt(parts[0]).value_or(-1);
  CoinToUse = ParseInt(parts[1]).value_or(-1);
  ExtraBoxUtilities::DebugLog(Format("ActivePerDay: {0}, \nCoinToUse: {1}", *ActivePerDay, *CoinToUse));
}

void ExtraBoxConfig::UpdateRemainingFreeActiveExtraBox() {
  if (!IsActive() || !TimeFromEventHelper::MeetConditionToExecuteNextEvent(kRefill)) return;
  // Overwrites what is left: with 3 a day and 1 unused, the new count is 3, not 4.
  Store::SetInt(kRemaining, ActivePerDay);
  TimeFromEventHelper::OnEventExecute(kRefill);
  ExtraBoxUtilities::DebugLog("SetRemainingActiveExtraBox: " + ToText(*ActivePerDay));
}

bool ExtraBoxUtilities::DidUseFree() { return Store::GetInt(kFreeUse) == 1; }
void ExtraBoxUtilities::SetDidUseFree() { Store::SetInt(kFreeUse, 1); }

int ExtraBoxUtilities::GetExtraBoxQuantity() { return Store::GetInt(kQuantity); }
void ExtraBoxUtilities::SetExtraBoxQuantity(int value) { Store::SetInt(kQuantity, value); }
void ExtraBoxUtilities::AddExtraBoxQuantity(int value) { SetExtraBoxQuantity(std::max(GetExtraBoxQuantity() + value, 0)); }

int ExtraBoxUtilities::GetRemainingFreeActiveExtraBox() {
  ExtraBoxConfig::UpdateRemainingFreeActiveExtraBox();
  return Store::GetInt(kRemaining);
}
void ExtraBoxUtilities::SetRemainingFreeActiveExtraBox(int value) { Store::SetInt(kRemaining, value); }
// Adds to the count after any refill, so -1 on a new day turns a fresh 3 into 2. It never falls
// below 0.
void ExtraBoxUtilities::AddTimeFreeActiveExtraBox(int value) {
  SetRemainingFreeActiveExtraBox(std::max(GetRemainingFreeActiveExtraBox() + value, 0));
}

Vec2 ExtraBoxUtilities::WorldToCanvasPosition(const Ref<Node>& canvas, const Ref<Camera>& camera, Vec3 world) {
  return ExtensionMethods::WorldToCanvasPosition(world, canvas, camera);
}
