#pragma once

#include "game/core/singletons.h"

// All advertising goes through here. This device shows none.
class AdsManager : public SingletonComponent<AdsManager> {
  COMPONENT(AdsManager, Component)

 public:
  inline static Static<bool> HandleNoInternet{false};   // what it does offline

  bool IsAdsRemoved() const;    // for good or for a while
  void SubscriptionExpired();   // ends what a subscription removed
};
