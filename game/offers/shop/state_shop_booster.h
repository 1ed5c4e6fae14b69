#pragma once

#include "game/board/booster_type.h"

// The popup "ShopBooster", which sells one booster for coins.
class StateShopBooster {
 public:
  inline static Static<::BoosterType> BoosterType{::BoosterType::Freeze};   // the one on offer; set before it opens
};
