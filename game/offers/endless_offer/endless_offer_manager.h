#pragma once

#include "game/core/singletons.h"

// The endless row of paid and free packs. It isn't open yet.
class EndlessOfferManager : public SingletonComponent<EndlessOfferManager> {
  COMPONENT(EndlessOfferManager, Component)

 public:
  void SetBlockTouch(bool /*on*/) {}   // while a purchase runs
};
