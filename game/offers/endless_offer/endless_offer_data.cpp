/*
 * Keeps two things on the device under the keys of ConstHandler: the slot at the front of the row
 * as JSON text, and the number of unseen slides as an integer.
 */
#include "game/offers/endless_offer/endless_offer_data.h"

#include "engine/device/store.h"

namespace EndlessOfferPlugin {

void DataManager::SavePackStatusInfo(const PackStatusInfoDto& cursor) { Store::SetText(ConstHandler::kFirstPack, ToJson(cursor)); }
PackStatusInfoDto DataManager::LoadPackStatusInfo() {
  PackStatusInfoDto cursor;
  // A failed read may have filled part of cursor, so a new one is returned instead.
  return FromJson(Store::GetText(ConstHandler::kFirstPack), cursor) ? cursor : PackStatusInfoDto();
}
void DataManager::DeleteSavedData() {
  Store::Delete(ConstHandler::kFirstPack);
  Store::Delete(ConstHandler::kEndPack);   // of older versions
}

void DataManager::SavePendingUnlockCount(int count) {
  if (count > 0)
    Store::SetInt(ConstHandler::kPendingUnlocks, count);
  else
    Store::Delete(ConstHandler::kPendingUnlocks);
}
int DataManager::LoadPendingUnlockCount() { return Store::GetInt(ConstHandler::kPendingUnlocks); }

}   // namespace EndlessOfferPlugin
