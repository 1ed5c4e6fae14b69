#pragma once

#include "game/levels/objects/object_data.h"
#include "game/levels/objects/special_object_type.h"

ENUM(SpecialPackName, ThirdBirthDay2023, Halloween2023, Christmas2023)

// A seasonal set that is offered once, on fixed days.
struct SpecialPackData {
  SpecialPackName PackName;
  DateTime StartDay, EndDate;
  std::string EventData;
  ObjectManagement::Object::SpecialObjectType SpecialObjectType;
};

class SpecialPackDataExtension {
 public:
  static const std::vector<SpecialPackData>& SpecialPackList();
  static const SpecialPackData* GetSpecialPackData(ObjectManagement::Object::SpecialObjectType type);   // or none
  static bool CheckAutoShowSpecialPack();   // opens the popup of the first pack that is due
  static void UnlockPack();                 // after a restore: whatever was taken or has begun
};

class SpecialPackHelper {
 public:
  static constexpr int RequiredLevel = 5;

  static bool IsInTimeRange(DateTime start, DateTime end);
  static bool IsAfterStartDate(DateTime start);
  static bool DidUnlockSpecialPack(SpecialPackName name);
  static void SetUnlockSpecialPack(SpecialPackName name);
  static bool CheckUnlockPack(const SpecialPackData& pack);   // takes a pack that is due; true when it is to be shown
  static void UnlockPack(const SpecialPackData& pack);
};

// The kinds of the rule-based special levels, by the place that LevelManager's specialPackIndexes names.
struct SpecialPack {
  struct Pack {
    std::string packName;
    std::vector<ObjectCategory> categories;   // of its kinds
    List<Shared<ObjectData>> ObjectDatas;
    RECORD(Pack)
  };
  std::vector<Pack> Packs;
  RECORD(SpecialPack)
};
