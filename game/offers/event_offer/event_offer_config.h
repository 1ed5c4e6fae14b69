#pragma once

#include "game/player/rewards/reward_data.h"

struct EventOfferValue {
  std::string RewardName;
  int Quantity = 0;
};

struct EventOfferValueList {
  List<EventOfferValue> EventOfferValues;
};

// What the packs of the season's offer hold.
class EventOfferConfig {
 public:
  static Shared<EventOfferConfig> GetConfig() { return nullptr; }   // none while no season runs
  List<EventOfferValueList> OfferValueLists;                        // by pack
};
