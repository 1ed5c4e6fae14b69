/*
 * Holds the seasonal objects and season texts in memory and mirrors them as one JSON text in the
 * store. Instance loads that text on first use, and the methods that add or unlock objects or
 * record a season end in SaveData. A new LoadData puts a fresh object in place of the old one, so
 * callers should ask Instance again afterwards. A separate fixed table links the board's boosters
 * to their catalogue ids and short codes.
 */
#include "game/levels/objects/special_object_manager.h"

#include "engine/device/store.h"

using ObjectManagement::Object::SpecialEvent;
using ObjectManagement::Object::SpecialObject;

DESCRIBE(SpecialObject, FIELDS(SpecialObjectType, UniqueId, IsUnlocked))
DESCRIBE(SpecialEvent, FIELDS(EventName, EventData))
DESCRIBE(SpecialObjectManager, FIELDS(SpecialObjects, EventDatas))

namespace {

const std::string kKey = "special_objects";

struct BoosterObject {
  SSObjectType type;
  const char *uniqueId, *code;
};
// Searched from top to bottom by type and by code, so both must stay unique: the first match wins.
constexpr BoosterObject kBoosterObjects[] = {
    {SSObjectType::Shuffle, "BoosterObjects_1437_Booster_Shuffle", "S"},
    {SSObjectType::Freeze, "BoosterObjects_1432_Booster_Freeze", "F"},
    {SSObjectType::Hint, "BoosterObjects_1428_Booster_Bulb", "H"},
    {SSObjectType::Undo, "BoosterObjects_1438_Booster_Undo", "U"},
    {SSObjectType::Magnet1, "BoosterObjects_1434_Booster_Magnet_lv1", "M1"},
    {SSObjectType::Magnet2, "BoosterObjects_1435_Booster_Magnet_lv2", "M2"},
    {SSObjectType::Magnet3, "BoosterObjects_1436_Booster_Magnet_lv3", "M3"},
    {SSObjectType::ExtraTime1, "BoosterObjects_1429_Booster_ExtraTime_lv1", "E1"},
    {SSObjectType::ExtraTime2, "BoosterObjects_1430_Booster_ExtraTime_lv2", "E2"},
    {SSObjectType::ExtraTime3, "BoosterObjects_1431_Booster_ExtraTime_lv3", "E3"},
    {SSObjectType::Lightning, "BoosterObjects_1433_Booster_Lightning", "L"},
};

}   // namespace

// A type without a row, such as None, gives an empty id.
std::string SpecialObjectManager::BoosterObjectsUID(SSObjectType type) {
  for (const BoosterObject& booster : kBoosterObjects)
    if (booster.type == type) return booster.uniqueId;
  return "";
}

// Compares the whole code, case included: "E1" gives ExtraTime1, "e1" gives None.
SSObjectType SSObjectTypeExtension::GetObjectTypeKey(const std::string& code) {
  for (const BoosterObject& booster : kBoosterObjects)
    if (booster.code == code) return booster.type;
  return SSObjectType::None;
}

Shared<SpecialObjectManager> SpecialObjectManager::Instance() {
  if (!*instance) LoadData();
  return instance;
}

void SpecialObjectManager::LoadData() {
  const std::string text = GetData();
  Log::Info("Special Object: " + text);
  const auto loaded = New<SpecialObjectManager>();
  // An empty text is a normal first start and skips the parser, so the warning is kept for text
  // that can't be read.
  if (!text.empty() && !FromJson(text, *loaded)) Log::Warning("the stored seasonal objects are damaged and start anew");
  instance = loaded;
}

std::string SpecialObjectManager::GetData() { return Store::GetText(kKey); }
void SpecialObjectManager::SetData(const std::string& json) { Store::SetText(kKey, json); }

void SpecialObjectManager::SaveData() const {
  // With no objects listed nothing is written, and the text already in the store stays as it was.
  if (!SpecialObjects.empty()) SetData(ToJson(*this));
}

// Ids are unique across the whole list, whatever their type. The insert also catches repeats
// within the call: with "a" listed, adding a, b, b appends one locked "b".
void SpecialObjectManager::AddObjectToList(Type type, const std::vector<std::string>& uniqueIds) {
  Log::Info("AddObjectToList: " + ToText(type));
  std::set<std::string> known;
  for (const SpecialObject& object : SpecialObjects) known.insert(object.UniqueId);
  for (const std::string& id : uniqueIds)
    if (known.insert(id).second) SpecialObjects.push_back({type, id, false});
  SaveData();
}

// Reaches just the objects listed at this moment; one added later under the same type starts
// locked until this runs again.
void SpecialObjectManager::SetUnlockObjectByType(Type type) {
  Log::Info("SetUnlockObjectByType: " + ToText(type));
  for (SpecialObject& object : SpecialObjects)
    if (object.SpecialObjectType == type) object.IsUnlocked = true;
  SaveData();
}

std::vector<std::string> SpecialObjectManager::GetUnlockedObjectByType(Type type) const {
  std::vector<std::string> ids;
  for (const SpecialObject& object : SpecialObjects)
    if (object.IsUnlocked && object.SpecialObjectType == type && !object.UniqueId.empty()) ids.push_back(object.UniqueId);
  return ids;
}

// The name must be that of a SpecialObjectType value. An unknown name or a season already recorded
// returns before anything is changed or saved.
void SpecialObjectManager::SetEventData(const std::string& eventName, const std::string& eventData) {
  const auto type = ParseEnum<Type>(eventName);
  if (!type) return;
  for (const SpecialEvent& event : EventDatas)
    if (event.EventName == *type) return;
  EventDatas.push_back({*type, eventData});
  SaveData();
}

std::string SpecialObjectManager::GetEventData(const std::string& eventName) const {
  const auto type = ParseEnum<Type>(eventName);
  // For an unknown name type is empty and equals no EventName, so the result is the same empty
  // text as for an unrecorded season.
  for (const SpecialEvent& event : EventDatas)
    if (event.EventName == type) return event.EventData;
  return "";
}

// Reads the store directly with the event's name as key, past the JSON text and the loaded
// instance.
std::string SpecialEventPackManager::GetEventOld(const std::string& eventName) { return Store::GetText(eventName); }
