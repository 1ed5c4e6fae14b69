#include "game/core/saves/save_game_manager.h"

#include "engine/device/store.h"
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

using Records = std::map<std::string, std::string>;

std::optional<Records> ReadRecords(const std::string& name) {   // none when the file is missing or damaged
  std::optional<std::string> bytes = Store::ReadFile(name);
  if (!bytes) return {};
  SimpleEncrypt(*bytes);
  NamedTexts texts;
  if (!FromJson(*bytes, texts) || texts._keys.size() != texts._values.size()) {
    Log::Error("The save file " + name + " is damaged");
    return {};
  }
  Records records;
  for (size_t i = 0; i < texts._keys.size(); i++) records[texts._keys[i]] = texts._values[i];
  return records;
}

}   // namespace

void SaveGameManager::Save(bool mandatory, bool optional, bool hasBackup) {
  if (mandatory) SaveFile(MANDATORY_SAVE_NAME, mMandatory, hasBackup);
  if (optional) SaveFile(OPTIONAL_SAVE_NAME, mOptional, hasBackup);
}

void SaveGameManager::SaveFile(const std::string& name, const Owners& owners, bool hasBackup) {
  if (std::none_of(owners.begin(), owners.end(), [](const auto& entry) { return entry.second && entry.second->DataChanged(); })) return;
  const auto stored = ReadRecords(name);
  Records records = stored ? *stored : ReadRecords("_" + name).value_or(Records());
  for (const auto& [record, owner] : owners)
    if (owner) Guard(nullptr, record.c_str(), [&, &record = record, &owner = owner] { records[record] = Json::Write(owner->GetData()); });

  NamedTexts texts;
  for (const auto& [record, text] : records) texts._keys.push_back(record), texts._values.push_back(text);
  std::string bytes = ToJson(texts);
  SimpleEncrypt(bytes);
  if (hasBackup && stored) Store::WriteFile("_" + name, *Store::ReadFile(name));   // a damaged file must not replace a good backup
  Store::WriteFile(name, bytes);
  for (const auto& [record, owner] : owners)
    if (owner) owner->SetDataChanged(false);
}

void SaveGameManager::Load(bool mandatory, bool optional) {
  if (mandatory) LoadFile(MANDATORY_SAVE_NAME, mMandatory);
  if (optional) LoadFile(OPTIONAL_SAVE_NAME, mOptional);
}

void SaveGameManager::LoadFile(const std::string& name, const Owners& owners) {
  std::optional<Records> records = ReadRecords(name);
  if (!records) records = ReadRecords("_" + name);
  for (const auto& [record, owner] : owners) {
    if (!owner) continue;
    const std::string text = records ? (*records)[record] : "";
    Guard(nullptr, record.c_str(), [&, &owner = owner] { owner->SetData(text); });   // one never costs the others theirs
  }
}

bool SaveGameManager::DeleteSave(const std::string& fileName) {
  for (const std::string& name : {fileName, "_" + fileName}) Store::DeleteFile(name);
  return Store::Save();
}

void SaveGameManager::DeleteAll() {
  DeleteSave(MANDATORY_SAVE_NAME);
  DeleteSave(OPTIONAL_SAVE_NAME);
  mMandatory.clear();
  mOptional.clear();
}
