#pragma once

#include "engine/ui/graphics/sprite.h"

ENUM(RewardQuantityType, None, Normal, Minute)   // Normal: a count
ENUM(IconType, Normal, DropShadow)

// What a step of the ladder gives.
struct WeeklyReward {
  WeeklyReward() = default;
  WeeklyReward(std::string rewardType, int quantity);

  int Quantity() const { return _quantity; }                      // minutes of a timed kind
  const std::string& RewardType() const { return _rewardType; }   // the kind's full name, "none" for an unknown one
  RewardQuantityType QuantityType() const { return _quantityType; }

  std::string GetQuantityStringFormat() const;   // x3, 250 coins, +45m
  std::string GrandPrizeText() const;            // the same without the "x"
  Shared<Sprite> GetIcon(IconType iconType) const;
  bool operator==(const WeeklyReward&) const = default;

 private:
  int _quantity = 0;
  std::string _rewardType = "none";
  RewardQuantityType _quantityType = RewardQuantityType::None;
};
