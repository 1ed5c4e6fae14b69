#pragma once

#include "engine/base/base.h"

struct TeamOfferBenefit {
  std::string RewardName;   // a reward code
  bool IsTime = false;
  int RewardQuantity = 0;
};

struct TeamOfferData {
  std::string OfferName;
  List<TeamOfferBenefit> Benefits;
};

// The bundles that a player buys for the whole team.
class TeamOfferConfigs {
 public:
  static Shared<TeamOfferConfigs> Instance() { return New<TeamOfferConfigs>(); }
  Shared<TeamOfferData> GetTeamOfferDataByName(const std::string&) const { return nullptr; }
};
