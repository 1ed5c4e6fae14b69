/*
 * Describes the campaign record's fields for the engine and gives them as a map or as one line of
 * text.
 */
#include "game/analytics/attribution/appsflyer_property.h"

DESCRIBE(AppsflyerProperty, FIELDS(adgroup_id, adset, adset_id, campaign, campaign_id, is_first_launch))

Map<std::string, std::string> AppsflyerProperty::GetConversionData() const {
  return {{"adgroup_id", adgroup_id}, {"adset", adset}, {"adset_id", adset_id}, {"campaign", campaign}, {"campaign_id", campaign_id}};
}

// One empty text is enough: a filled campaign with an empty adset gives true. is_first_launch is
// not in the map, so it has no say.
bool AppsflyerProperty::IsNullOrEmpty() const {
  for (const auto& [name, text] : GetConversionData())
    if (IsNullOrEmptyString(text)) return true;
  return false;
}

std::string AppsflyerProperty::ToString() const {
  return Format("adgroup_id: {0}, adset: {1}, adset_id: {2}, campaign: {3}, campaign_id: {4}, is_first_launch: {5}", adgroup_id, adset, adset_id,
                campaign, campaign_id, is_first_launch);
}
