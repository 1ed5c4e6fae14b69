/*
 * Keeps the fixed list of seasonal packs and decides when one is unlocked and shown.
 * CheckAutoShowSpecialPack walks the list in order and asks CheckUnlockPack about each pack; the
 * first that passes hands its season to StateSpecialPack and has the popup loaded. Both this path
 * and the bulk UnlockPack end in the helper's UnlockPack, which leaves a flag in the Store. That
 * flag keeps a pack from being offered a second time.
 */
#include "game/levels/packs/special_pack.h"

#include "engine/device/store.h"
#include "engine/time/time.h"
#include "game/app/state_manager.h"
#include "game/levels/objects/special_object_manager.h"
#include "game/levels/packs/state_special_pack.h"
#include "game/player/game_data.h"

DESCRIBE(SpecialPack::Pack, FIELDS(packName, categories))
DESCRIBE(SpecialPack, FIELDS(Packs))

using Type = ObjectManagement::Object::SpecialObjectType;

const std::vector<SpecialPackData>& SpecialPackDataExtension::SpecialPackList() {
  static const std::vector<SpecialPackData> packs = {
      {SpecialPackName::ThirdBirthDay2023, {2023, 9, 1}, {2023, 10, 1}, "10/01/2023,Birthday2023", Type::Birthday},
      {SpecialPackName::Halloween2023, {2023, 10, 15}, {2023, 11, 1}, "11/01/2023,Halloween2023", Type::Halloween_2023},
      {SpecialPackName::Christmas2023, {2023, 12, 1}, {2024, 1, 1}, "01/01/2024,Christmas2023", Type::Christmas_2023},
  };
  return packs;
}

const SpecialPackData* SpecialPackDataExtension::GetSpecialPackData(Type type) {
  for (const SpecialPackData& pack : SpecialPackList())
    if (pack.SpecialObjectType == type) return &pack;
  return nullptr;
}

bool SpecialPackDataExtension::CheckAutoShowSpecialPack() {
  for (const SpecialPackData& pack : SpecialPackList()) {
    if (!SpecialPackHelper::CheckUnlockPack(pack)) continue;
    Log::Info("Able to show Special Pack");
    StateSpecialPack::SpecialObjectType = pack.SpecialObjectType;
    StateManager::I()->LoadPopup("SpecialPack");
    return true;
  }
  Log::Info("Not able to show Special Pack");
  return false;
}

// Asks neither for a level nor for the end date, and opens no popup. Packs already flagged go
// through again too, so that an event that is not unlocked yet gets set.
void SpecialPackDataExtension::UnlockPack() {
  for (const SpecialPackData& pack : SpecialPackList())
    if (SpecialPackHelper::DidUnlockSpecialPack(pack.PackName) || SpecialPackHelper::IsAfterStartDate(pack.StartDay))
      SpecialPackHelper::UnlockPack(pack);
}

// Both ends count as inside the range.
bool SpecialPackHelper::IsInTimeRange(DateTime start, DateTime end) {
  const DateTime now = Time::Now();
  return start <= now && now <= end;
}

bool SpecialPackHelper::IsAfterStartDate(DateTime start) { return Time::Now() >= start; }

bool SpecialPackHelper::DidUnlockSpecialPack(SpecialPackName name) { return Store::GetInt("special_pack_" + ToText(name)) == 1; }
void SpecialPackHelper::SetUnlockSpecialPack(SpecialPackName name) { Store::SetInt("special_pack_" + ToText(name), 1); }

bool SpecialPackHelper::CheckUnlockPack(const SpecialPackData& pack) {
  if (!IsAfterStartDate(pack.StartDay) || DidUnlockSpecialPack(pack.PackName)) return false;
  // With RequiredLevel 5, a current level of 4 gives 5 >= 5 and is refused, while 5 gives 5 >= 6
  // and goes on.
  if (RequiredLevel >= GameData::GetCurrentLevel() + 1) return false;
  // Comes before the look at the end date: a player who arrives after it still gets the pack, only
  // without the popup.
  UnlockPack(pack);
  return IsInTimeRange(pack.StartDay, pack.EndDate);
}

void SpecialPackHelper::UnlockPack(const SpecialPackData& pack) {
  SetUnlockSpecialPack(pack.PackName);
  const std::string eventName = ToText(pack.SpecialObjectType);
  if (SpecialEventPackManager::IsUnlockedSpecialEventPack(eventName)) return;
  Log::Info("Set UnlockSpecialEventPack: " + eventName);
  SpecialEventPackManager::SetEvent(eventName, pack.EventData);
}
