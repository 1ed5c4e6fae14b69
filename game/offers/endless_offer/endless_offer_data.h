#pragma once

#include "game/offers/endless_offer/endless_offer_config.h"

namespace EndlessOfferPlugin {

struct ConstHandler {
  static constexpr const char *kSeason = "EO_currentEventSeason", *kKey = "EO_currentEventKey", *kFirstPack = "EO_firstPackStatusInfo",
                              *kEndPack = "EO_endPackStatusInfo", *kPendingUnlocks = "EndlessOffer_PendingUnlockCount";
};

// What the player has of the endless offer.
class DataManager {
 public:
  static void SavePackStatusInfo(const PackStatusInfoDto& cursor);   // the slot at the front of the row
  static PackStatusInfoDto LoadPackStatusInfo();                     // a fresh one when there is none, or none that can be read
  static void DeleteSavedData();

  // Slides that the player hasn't seen: purchases that were confirmed while the row was hidden.
  static void SavePendingUnlockCount(int count);   // 0 leaves no entry
  static int LoadPendingUnlockCount();
};

}   // namespace EndlessOfferPlugin
