#pragma once

#include "game/core/saves/i_save_data.h"
#include "game/core/singletons.h"

// Keeps named records in two files of the data folder, each with a backup, in a disguise that keeps curious players out.
// Their owners are components.
class SaveGameManager : public Singleton<SaveGameManager> {
 public:
  static constexpr const char* MANDATORY_SAVE_NAME = "mwovjtpamcjaytifnhyqlbprths";
  static constexpr const char* OPTIONAL_SAVE_NAME = "nalgowuthvnapqyewngoapwvz";

  void RegisterMandatoryData(const std::string& name, Ref<ISaveData> data) { mMandatory[name] = data; }
  void RegisterOptionalData(const std::string& name, Ref<ISaveData> data) { mOptional[name] = data; }

  // The files that hold a changed record. They reach the disk with whatever else the frame stores. Records whose owners are gone
  // or not there yet stay as they are.
  void Save(bool mandatory = true, bool optional = true, bool hasBackup = true);
  void Load(bool mandatory = true, bool optional = true);   // hands all owners their texts
  bool DeleteSave(const std::string& fileName);             // with its backup, at once
  void DeleteAll();                                         // and forgets the owners

 private:
  using Owners = std::map<std::string, Ref<ISaveData>>;
  static void SaveFile(const std::string& name, const Owners& owners, bool hasBackup);
  static void LoadFile(const std::string& name, const Owners& owners);

  Owners mMandatory, mOptional;
};
