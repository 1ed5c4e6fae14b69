#pragma once

#include "game/levels/objects/object_data.h"

// The catalogue of all kinds, built once from the object table.
class ObjectDataModel {
 public:
  using Objects = List<Shared<ObjectData>>;

  void Init();

  Shared<ObjectData> GetObjectByUniqueID(const std::string& uniqueID) const { return dictObject.Get(uniqueID); }   // or none
  Shared<ObjectData> GetObjectByID(const std::string& name) const;   // the first one, in any letter case
  Shared<ObjectData> GetObjectFollowLevel(int level) const;
  Objects GetObjectsByPackedName(const std::string& packName) const;
  Objects GetObjectsByTag(ObjectTag tag);   // shared by all callers: don't change it
  // Only of unlocked packs, and without those that are never drawn at random.
  Objects GetObjectsByEnum(ObjectTag tag, bool includeSpecialObject);

  // ---------------------------------------------------------------- tags by chance and by level
  static bool IsInExcludedTag(ObjectTag tag);   // never drawn
  static ObjectTag GetRandomObjectEnumType();
  static ObjectTag GetRandomObjectEnumTypeByColor() { return GetRandomValue<ObjectColor>(); }
  static ObjectTag GetObjectEnumTypeByLevel(int level);
  template <class T>
  static T GetRandomValue() {
    const auto values = DrawnValues<T>();
    return values[static_cast<size_t>(GameRandom().Range(0, static_cast<int>(values.size()) - 1))];   // never the last one
  }
  template <class T>
  static T GetNextEnumValue(int level) {
    const auto values = DrawnValues<T>();
    return values[static_cast<size_t>(std::max(level, 0)) % values.size()];
  }

  static List<ObjectTag> GetListEnum(const std::vector<std::string>& names);   // what is no tag is left out; none for no names
  template <class T>
  static List<ObjectTag> GetListEnum(const std::vector<T>& values) {
    if (values.empty()) return nullptr;
    return std::vector<ObjectTag>(values.begin(), values.end());
  }
  static Vec3 StringToVector3(const std::string& text);   // "(0_90_0)"

 private:
  template <class T>
  static std::vector<T> DrawnValues() {
    auto values = ValuesOf<T>(EnumOrder::Numeric);
    std::erase_if(values, [](T value) { return IsInExcludedTag(value); });
    return values;
  }

  Objects _listObject;
  std::map<ObjectTag, Objects> _queryDict;
  Map<std::string, Shared<ObjectData>> dictObject;
  bool _initialize = false;
};
