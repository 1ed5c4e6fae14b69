#pragma once

#include "game/levels/objects/special_object_type.h"
#include "game/levels/objects/ss_object_type.h"

namespace ObjectManagement::Object {

struct SpecialObject {
  ObjectManagement::Object::SpecialObjectType SpecialObjectType = ObjectManagement::Object::SpecialObjectType::None;
  std::string UniqueId;
  bool IsUnlocked = false;
  RECORD(SpecialObject)
};

// The player took part in a season once it has a text.
struct SpecialEvent {
  SpecialObjectType EventName = SpecialObjectType::None;
  std::string EventData;
  RECORD(SpecialEvent)
};

}   // namespace ObjectManagement::Object

// Which seasonal objects the player has, and which seasons took place: one JSON text in the store, copied by the cloud save.
class SpecialObjectManager {
 public:
  using Type = ObjectManagement::Object::SpecialObjectType;

  static Shared<SpecialObjectManager> Instance();
  static void LoadData();   // anew from the store
  static std::string GetData();
  static void SetData(const std::string& json);
  void SaveData() const;

  void AddObjectToList(Type type, const std::vector<std::string>& uniqueIds);
  void SetUnlockObjectByType(Type type);
  std::vector<std::string> GetUnlockedObjectByType(Type type) const;
  void SetEventData(const std::string& eventName, const std::string& eventData);   // the first text of a season stays
  std::string GetEventData(const std::string& eventName) const;

  static std::string BoosterObjectsUID(SSObjectType type);   // the catalogue's id of a booster that lies on the board

  std::vector<ObjectManagement::Object::SpecialObject> SpecialObjects;
  std::vector<ObjectManagement::Object::SpecialEvent> EventDatas;
  RECORD(SpecialObjectManager)

 private:
  inline static Static<Shared<SpecialObjectManager>> instance;
};

// Seasons by name.
class SpecialEventPackManager {
 public:
  static std::string GetEvent(const std::string& eventName) { return SpecialObjectManager::Instance()->GetEventData(eventName); }
  static void SetEvent(const std::string& eventName, const std::string& eventData) {
    SpecialObjectManager::Instance()->SetEventData(eventName, eventData);
  }
  static void UnlockSpecialEventPack(const std::string& eventName, const std::string& eventData) { SetEvent(eventName, eventData); }
  static bool IsUnlockedSpecialEventPack(const std::string& eventName) { return !GetEvent(eventName).empty(); }
  static std::string GetEventOld(const std::string& eventName);   // where the first versions kept it
};
