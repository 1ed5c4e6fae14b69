/*
 * Helpers of the team offer for logging, for time texts and for turning its rewards into the form
 * that the general reward code takes.
 */
#include "game/offers/team_offer/team_offer_utilities.h"

#include "game/core/helpers/extension_methods.h"
#include "game/events/schedule/event_season.h"

void TeamOfferUtilities::Log(const std::string& message) { ExtensionMethods::LogCustom(message, "Team Offer", "orange"); }
std::string TeamOfferUtilities::FormatTime(TimeSpan left) { return KVTGameEvent::SeasonTimeText(left); }

std::string TeamOfferUtilities::GetFormatTime(int minutes) {
  const TimeSpan time = TimeSpan::FromMinutes(minutes);
  const auto part = [](int count, const char* unit) { return count < 1 ? "" : ToText(count) + unit; };
  // Whole days are told in hours, other times by their parts: 2880 minutes give "48h", 1500 give
  // "1d1h" and 90 give "1h30m". Parts below 1 are dropped, so 0 minutes give an empty text.
  if (minutes % 1440 == 0) return part(time.Days() * 24, "h");
  return part(time.Days(), "d") + part(time.Hours(), "h") + part(time.Minutes(), "m");
}

List<DynamicReward::RewardData> TeamOfferUtilities::ConvertToGesRewardDatas(const List<TeamOfferReward>& rewards) {
  List<DynamicReward::RewardData> converted;
  for (const TeamOfferReward& reward : rewards) converted.Add({reward.Code(), reward.RewardQuantity, false, ""});
  return converted.Empty() ? List<DynamicReward::RewardData>(nullptr) : converted;
}
