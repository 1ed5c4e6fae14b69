#pragma once

#include "engine/base/log.h"
#include "engine/device/store.h"

namespace EventOffer {

// The screen of a season's offer.
class StateEventOffer {
 public:
  static void OnBoughtPack(const std::string& eventData) {   // all packs of that season
    Log::Info("Database eventData:" + eventData);
    Store::SetInt(eventData, 3);
  }
};

}   // namespace EventOffer
