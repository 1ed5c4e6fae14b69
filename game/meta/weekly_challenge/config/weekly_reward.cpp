/*
 * Holds one reward as a kind and an amount, and gives the text and icon to show for it, asking
 * BoosterDataHandler about the kind.
 */
#include "game/meta/weekly_challenge/config/weekly_reward.h"

#include "game/meta/weekly_challenge/booster_data_handler.h"

WeeklyReward::WeeklyReward(std::string rewardType, int quantity) : _quantity(quantity), _rewardType(std::move(rewardType)) {
  // Looked up once, here. A reward made while there is no handler keeps None, and its formatted
  // quantity stays "Unavailable".
  if (const auto kinds = BoosterDataHandler::I()) _quantityType = kinds->GetRewardQuantityType(_rewardType);
}

std::string WeeklyReward::GetQuantityStringFormat() const {
  switch (_quantityType) {
    case RewardQuantityType::Minute: return Format("+{0}m", _quantity);
    case RewardQuantityType::Normal: return Format("{0}{1}", _rewardType == BoosterName::RewardTypeCoin ? "" : "x", _quantity);
    default: return "Unavailable";
  }
}
std::string WeeklyReward::GrandPrizeText() const {
  return _quantityType == RewardQuantityType::Minute ? GetQuantityStringFormat() : ToText(_quantity);
}

Shared<Sprite> WeeklyReward::GetIcon(IconType iconType) const {
  const auto kinds = BoosterDataHandler::I();
  return kinds ? kinds->GetRewardIcon(_rewardType, iconType) : nullptr;
}
