/*
 * Dresses a team chat message as the bundle it came from. Picture, title and gift are each looked
 * up in TeamOfferConfigs by the message's offerName, so a bundle that is no longer configured has
 * to be coped with in each method.
 */
#include "game/offers/team_offer/team_offer_guild_message.h"

#include "engine/ui/graphics/image.h"
#include "game/offers/team_offer/team_offer_utilities.h"

DESCRIBE(TeamOfferGuildMessage, FIELDS(imageImagePanel, imageRewardIcon))

void TeamOfferGuildMessage::UpdateUITeamOffer(Ref<ItemTeamOffer> itemTeamOffer) {
  BaseGuildMessage::UpdateUITeamOffer(itemTeamOffer);
  const auto look = TeamOfferConfigs::Instance()->GetTeamOfferUIDataByName(offerName);
  // Without a look the message keeps its default pictures.
  if (!look) return;
  if (imageRewardIcon) imageRewardIcon->SetSprite(look->Icon);
  if (imageImagePanel) imageImagePanel->SetSprite(look->PanelMessage);
}
std::string TeamOfferGuildMessage::GetOfferName() {
  const auto offer = TeamOfferConfigs::Instance()->GetTeamOfferDataByName(offerName);
  // An unknown bundle shows its raw name as the title.
  return offer ? offer->OfferDisplayName : offerName;
}
List<DynamicReward::RewardData> TeamOfferGuildMessage::GetRewardData() {
  const auto offer = TeamOfferConfigs::Instance()->GetTeamOfferDataByName(offerName);
  return offer ? TeamOfferUtilities::ConvertToGesRewardDatas(offer->TeammateGift) : List<DynamicReward::RewardData>();
}
