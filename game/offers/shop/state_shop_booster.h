#pragma once

#include "game/player/booster_type.h"

// The popup "ShopBooster", which sells one booster for coins.
class StateShopBooster {
 public:
  inline static Static<::BoosterType>& BoosterType = BoosterTypeExtensions::InShop;   // the one on offer; set before it opens
  inline static Static<std::string> LastScreenType;                                   // the popup to go back to, if any
};
