#pragma once

#include "engine/scene/reference_data.h"
#include "game/meta/weekly_challenge/config/weekly_reward.h"

// A kind of reward of the weekly challenge.
struct BoosterName {
  static constexpr const char* RewardTypeNone = "none";
  static constexpr const char* RewardTypeCoin = "coin";
  static constexpr const char* RewardTypeDoubleCollect = "doubleCollectMinute";
  static constexpr const char* RewardTypeHeartMinute = "unlimitedHeart";
  static constexpr const char* RewardTypeHeart = "heart";

  std::string fullName;          // "doubleCollectMinute"; of timed kinds also the key under which their end is stored
  std::string abbreviatedName;   // its reward code, "OTime"
  RECORD(BoosterName)
};

struct SORewardIcon {
  List<Shared<Sprite>> spriteRewardIcon;   // by IconType
  RECORD(SORewardIcon)
};

using GrantAction = Event<std::string, int>;   // the kind's full name, and how much or how many minutes

struct BoosterData {
  GrantAction rewardAction;
  Shared<SORewardIcon> rewardIcon;
  RewardQuantityType rewardQuantityType = RewardQuantityType::Normal;
  BoosterName boosterName;
  RECORD(BoosterData)
};

// What the scene says of a kind that the package knows itself.
struct ActionIconBoosterData {
  GrantAction rewardAction;
  Shared<SORewardIcon> rewardIcon;
  RECORD(ActionIconBoosterData)
};

// One line of what an offer holds.
struct ActionAmountBoosterData {
  GrantAction rewardAction;
  int amount = 0;
  BoosterName boosterName;
  RECORD(ActionAmountBoosterData)
};
