#pragma once

#include "game/store/base_item.h"

class GridLayout;

namespace SpecialOffer {

// The boosters that are chosen before a level, side by side. Those that are endless for a time have one plate that tells it.
class PanelPreBoosterReward : public Quinberry::Screen::Shop::BaseItem {
  COMPONENT(PanelPreBoosterReward, Quinberry::Screen::Shop::BaseItem)

 public:
  void UpdateUI(const InAppPurchaseConfig::RewardData& line) override;
  void SetQuantity(int quantity, bool isTime) override;
  InAppPurchaseConfig::RewardType GetRewardType() override { return InAppPurchaseConfig::RewardType::PreBooster; }

 private:
  Ref<GridLayout> gridLayoutGroup;
  Ref<Node> panelTimeReward;
};

}   // namespace SpecialOffer
