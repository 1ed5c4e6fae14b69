#include "game/core/saves/save_game_manager.h"

#include "engine/device/files.h"
#include "engine/scene/assets.h"

// What disguises the save files. Another key makes those that players have unreadable.
struct SaveGameSettings {
  std::string key;
  RECORD(SaveGameSettings)
};
DESCRIBE(SaveGameSettings, FIELDS(key))

namespace {

struct NamedTexts {
  std::vector<std::string> _keys, _values;
  RECORD(NamedTexts)
};
DESCRIBE(NamedTexts, FIELDS(_keys, _values))

void SimpleEncrypt(std::string& bytes) {   // twice gives the bytes back
  const auto settings = Assets::Load<SaveGameSettings>("settings/save_game");
  if (!settings || settings->key.empty()) throw DataError("assets/settings/save_game.xml has no key");
  for (size_t i = 0; i < bytes.size(); i++) bytes[i] = static_cast<char>(bytes[i] ^ settings->key[i % settings->key.size()]);
}

std::optional<NamedTexts> ReadTexts(const std::string& name) {   // none when the file is missing or damaged
  std::optional<std::string> bytes = Files::Read(name);
  if (!bytes) return {};
  SimpleEncrypt(*bytes);
  NamedTexts texts;
  if (FromJson(*bytes, texts) && texts._keys.size() == texts._values.size()) return texts;
  Log::Error("The save file " + name + " is damaged");
  return {};
}

}   // namespace

void SaveGameManager::Save(bool mandatory, bool optional, bool hasBackup) {
  if (mandatory) SaveFile(MANDATORY_SAVE_NAME, mMandatory, hasBackup);
  if (optional) SaveFile(OPTIONAL_SAVE_NAME, mOptional, hasBackup);
}

void SaveGameManager::SaveFile(const std::string& name, const Owners& owners, bool hasBackup) {
  if (std::none_of(owners.begin(), owners.end(), [](const auto& entry) { return entry.second->DataChanged(); })) return;
  NamedTexts texts;
  for (const auto& [record, owner] : owners) {
    texts._keys.push_back(record);
    texts._values.push_back(Json::Write(owner->GetData()));
  }
  std::string bytes = ToJson(texts);
  SimpleEncrypt(bytes);

  // A damaged file must not replace a good backup.
  if (hasBackup && Files::Exists(name) && ReadTexts(name) && !Files::Write("_" + name, Files::Read(name).value_or("")))
    return Log::Error("The backup of the save file " + name + " can't be written");
  if (!Files::Write(name, bytes)) return Log::Error("The save file " + name + " can't be written");
  for (const auto& [record, owner] : owners) owner->SetDataChanged(false);
}

void SaveGameManager::Load(bool mandatory, bool optional) {
  if (mandatory) LoadFile(MANDATORY_SAVE_NAME, mMandatory);
  if (optional) LoadFile(OPTIONAL_SAVE_NAME, mOptional);
}

void SaveGameManager::LoadFile(const std::string& name, const Owners& owners) {
  std::optional<NamedTexts> texts = ReadTexts(name);
  if (!texts) texts = ReadTexts("_" + name);
  std::map<std::string, std::string> stored;
  for (size_t i = 0; texts && i < texts->_keys.size(); i++) stored[texts->_keys[i]] = texts->_values[i];
  for (const auto& [record, owner] : owners)
    Guard(nullptr, record.c_str(), [&] { owner->SetData(stored[record]); });   // one never costs the others theirs
}

bool SaveGameManager::DeleteSave(const std::string& fileName) {
  bool deleted = true;
  for (const std::string& name : {fileName, "_" + fileName})
    if (Files::Exists(name) && !Files::Delete(name)) {
      Log::Error("The save file " + name + " can't be deleted");
      deleted = false;
    }
  return deleted;
}

void SaveGameManager::DeleteAll() {
  DeleteSave(MANDATORY_SAVE_NAME);
  DeleteSave(OPTIONAL_SAVE_NAME);
  mMandatory.clear();
  mOptional.clear();
}
