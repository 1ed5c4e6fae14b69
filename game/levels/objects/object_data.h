#pragma once

#include "game/levels/objects/object_tags.h"
#include "game/levels/objects/ss_object_type.h"

// One kind of object. The catalogue's records are shared; nobody changes them.
struct ObjectData {
  std::string PackID;
  std::string ID;           // within its pack; also the path of its template
  std::string FindObject;   // the name of its model
  ObjectRarity Rarity = ObjectRarity::Normal;
  std::vector<ObjectColor> Color;
  std::vector<ObjectCategory> Category;
  std::vector<ObjectShape> Shapes;
  SSObjectType SpecialObjectType = SSObjectType::None;
  Vec3 Angle;

  std::string UniqueID() const { return PackID + "_" + ID; }   // how saves and levels name it
  std::string ToString() const { return UniqueID(); }
  bool Has(ObjectTag tag) const;   // Null is no tag to be found by

  // From ";"-separated names; what is no name becomes Null.
  void GetColor(const std::string& text);
  void GetCategory(const std::string& text);
  void GetShape(const std::string& text);
};
