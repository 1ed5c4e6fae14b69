#pragma once

#include "game/levels/tables/config_data_table.h"

// A row of the object table.
struct ConfigObjectsRecord {
  std::string PackID, ID;
  std::string FindObject;   // the name of its model
  std::string Rarity, Color, Category, SpecialObjectType, Shape, Angle;

  COLUMNS(ConfigObjectsRecord, PackID, ID, FindObject, Rarity, Color, Category, SpecialObjectType, Shape, Angle)

  std::string UniqueID() const { return PackID + "_" + ID; }
  static std::string GetValue(const std::string& text) { return std::string(Trim(text, "\"")); }   // without quotes around it
};

class ConfigObjects : public ConfigDataTable<ConfigObjectsRecord> {
 public:
  const List<Shared<ConfigObjectsRecord>>& GetAllConfig() const { return Records(); }

 protected:
  void RebuildIndex() override { RebuildIndexByField<std::string>("FindObject"); }
};
