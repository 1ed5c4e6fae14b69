/*
 * Shows the amount of a reward and switches the panel between timed and counted boosters.
 */
#include "game/offers/special_offer/panel_pre_booster_reward.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/grid_layout.h"

namespace SpecialOffer {

DESCRIBE(PanelPreBoosterReward, FIELDS(gridLayoutGroup, panelTimeReward))

void PanelPreBoosterReward::SetQuantity(int quantity, bool isTime) { textQuantity->SetText(GetAmount(quantity, isTime)); }

// Amount, plate and padding all follow TimeConfig and are set both ways, so a panel can be filled
// again.
void PanelPreBoosterReward::UpdateUI(const InAppPurchaseConfig::RewardData& line) {
  SetQuantity(line.Quantity, line.TimeConfig);
  panelTimeReward->SetActive(line.TimeConfig);
  gridLayoutGroup->padding = line.TimeConfig ? Vec4{-20, 0, -25, 0} : Vec4{0, -14, 0, 0};
}

}   // namespace SpecialOffer
