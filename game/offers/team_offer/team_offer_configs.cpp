/*
 * Reads the team offer's two sources of settings. The schedule, level and purchase limit come from
 * the remote config as JSON and are checked before use, while the bundles and their looks come
 * from an asset. Lookups go by offer name, and a bundle's look is found through its position in
 * the offer list.
 */
#include "game/offers/team_offer/team_offer_configs.h"

#include "engine/scene/assets.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/offers/team_offer/team_offer_utilities.h"

DESCRIBE(TeamOfferEventConfig, FIELDS(LevelRequired, PurchaseLimit))
DESCRIBE(TeamOfferReward, FIELDS(RewardName, RewardQuantity, IsTime))
DESCRIBE(TeamOfferData, FIELDS(OfferName, OfferDisplayName, Benefits, TeammateGift, DefaultPrice))
DESCRIBE(TeamOfferUIData, FIELDS(PanelMessage, PanelBundle, PanelTeamChat, Label, RewardFrame, Icon, IconCoin))
DESCRIBE(TeamOfferConfigs, FIELDS(ListTeamOfferData, ListTeamOfferUIData))

Shared<TeamOfferEventConfig> TeamOfferEventConfig::FetchConfig() {
  // Before the remote fetch has completed there is no config, and callers have to cope with null.
  if (FirebaseRemoteConfigMgr::TaskStatus != TaskStatus::RanToCompletion) return nullptr;
  const Shared<TeamOfferEventConfig> config = New<TeamOfferEventConfig>();
  // The object is filled first and judged after, so text that fails to parse or breaks a rule
  // yields null, not a half-filled config.
  return FromJson(FirebaseRemoteConfigMgr::GetStringValue(ConfigName), *config) && config->IsValid() ? config : nullptr;
}

bool TeamOfferEventConfig::IsValid() const {
  // Evaluated up front, so the schedule is checked even when the level or the limit is already
  // wrong.
  const bool isScheduled = DefaultEventConfig::IsValid();
  if (LevelRequired < 0)
    TeamOfferUtilities::Log("LevelRequired must be equal or greater than 0");
  else if (PurchaseLimit <= 0)
    TeamOfferUtilities::Log("PurchaseLimit must be greater than 0");
  return isScheduled && LevelRequired >= 0 && PurchaseLimit > 0;
}

bool TeamOfferEventConfig::operator==(const TeamOfferEventConfig& other) const {
  // The loops are compared by content, since two fetches make separate objects.
  return Key() == other.Key() && startDate == other.startDate && endDate == other.endDate && LevelRequired == other.LevelRequired &&
         PurchaseLimit == other.PurchaseLimit && loop && other.loop && loop->type == other.loop->type && loop->delay == other.loop->delay &&
         loop->value == other.loop->value;
}

Shared<TeamOfferConfigs> TeamOfferConfigs::Instance() { return Assets::Load<TeamOfferConfigs>("Events/TeamOffer/TeamOfferConfig"); }

Shared<TeamOfferData> TeamOfferConfigs::GetTeamOfferDataByName(const std::string& offerName) const {
  for (const auto& offer : ListTeamOfferData)
    if (offer->OfferName == offerName) return offer;
  return nullptr;
}
Shared<TeamOfferUIData> TeamOfferConfigs::GetTeamOfferUIDataByName(const std::string& offerName) const {
  // Looks have no name of their own. With three offers and two looks, the third offer has index 2
  // and gets null.
  const int index = ListTeamOfferData.FindIndex([&](const auto& offer) { return offer->OfferName == offerName; });
  return index >= 0 && index < ListTeamOfferUIData.Count() ? ListTeamOfferUIData[index] : nullptr;
}
