#pragma once

#include "engine/base/log.h"
#include "engine/device/store.h"
#include "game/offers/event_offer/event_offer_config.h"

namespace EventOffer {

// The screen of a season's offer.
class StateEventOffer {
 public:
  static void OnBoughtPack(const std::string& eventData) {   // all packs of that season
    Log::Info("Database eventData:" + eventData);
    Store::SetInt(eventData, 3);
  }
  static List<DailyReward::RewardData> GetRewardData(const List<EventOfferValue>&) { return {}; }
};

}   // namespace EventOffer
