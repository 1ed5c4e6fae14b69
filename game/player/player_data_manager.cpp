/*
 * Maps each entry of PlayerDataEnum to a key and a default, and reads or writes it in Store by
 * type. RowOf is the one table behind this: it lists the entries with a key or default of their
 * own, and the rest get a key made from their name with 0 and empty text as defaults. The counting
 * methods at the end read through GetValue, so a missing entry starts from its default, and write
 * back through SetValue.
 */
#include "game/player/player_data_manager.h"

#include "engine/device/store.h"

namespace {

struct Row {
  const char* key;   // none: "PlayerData" and the entry's name
  int number = 0;
  const char* text = "";
};

constexpr const char* kGoodSortLevels = R"({"levelDatas":[)"
                                        R"({"numberOfCellsInALayer":8,"numberOfLayers":4,"numberOfPairs":20,"timeLimit":330},)"
                                        R"({"numberOfCellsInALayer":8,"numberOfLayers":5,"numberOfPairs":30,"timeLimit":310},)"
                                        R"({"numberOfCellsInALayer":8,"numberOfLayers":4,"numberOfPairs":25,"timeLimit":250},)"
                                        R"({"numberOfCellsInALayer":8,"numberOfLayers":6,"numberOfPairs":40,"timeLimit":400},)"
                                        R"({"numberOfCellsInALayer":8,"numberOfLayers":7,"numberOfPairs":45,"timeLimit":430},)"
                                        R"({"numberOfCellsInALayer":8,"numberOfLayers":4,"numberOfPairs":30,"timeLimit":360},)"
                                        R"({"numberOfCellsInALayer":8,"numberOfLayers":5,"numberOfPairs":35,"timeLimit":300},)"
                                        R"({"numberOfCellsInALayer":8,"numberOfLayers":7,"numberOfPairs":40,"timeLimit":300},)"
                                        R"({"numberOfCellsInALayer":8,"numberOfLayers":6,"numberOfPairs":30,"timeLimit":250}]})";

// Entries not listed are keyed by name, OpenGameCount as "PlayerDataOpenGameCount". Renaming such
// an entry changes its key, and what players have stored under the old one is no longer found;
// giving it a row with the old key avoids that.
Row RowOf(PlayerDataEnum entry) {
  switch (entry) {
    case PlayerDataEnum::LastLevelUnlockPack: return {"lastLevelUnlockPack"};
    case PlayerDataEnum::TotalPackUnlock: return {"totalPack"};
    case PlayerDataEnum::LevelProgressUnlockPack: return {"levelProgressUnlockPack"};
    // The default of -10 applies until a value is stored, so the first IncreaseValue of this entry
    // gives -9.
    case PlayerDataEnum::NearestLevelUnlockPack: return {"NearestLevelUnlockPack", -10};
    case PlayerDataEnum::TimeUpCount: return {"TimeUpCount"};
    case PlayerDataEnum::ContinueCount: return {"ContinueCount"};
    case PlayerDataEnum::TestLevelDataGoodSort: return {"GSTestLevelData", 0, kGoodSortLevels};
    default: return {nullptr};
  }
}

}   // namespace

std::string PlayerDataManager::GetPlayerPrefKey(PlayerDataEnum entry) {
  // A number that is no entry of the enumeration gets an empty key, not one made up from the
  // number.
  if (!IsNamed(entry)) return "";
  const char* key = RowOf(entry).key;
  return key ? key : "PlayerData" + ToText(entry);
}

template <>
int PlayerDataManager::GetDefaultValue<int>(PlayerDataEnum entry) {
  return RowOf(entry).number;
}
template <>
float PlayerDataManager::GetDefaultValue<float>(PlayerDataEnum) {
  return 0;
}
template <>
std::string PlayerDataManager::GetDefaultValue<std::string>(PlayerDataEnum entry) {
  return RowOf(entry).text;
}

// Looks for the key, not the value: after ResetValue this is true, as the default was written,
// while after DeleteValue it is false although both read the same.
bool PlayerDataManager::HasValue(PlayerDataEnum entry) { return Store::Has(GetPlayerPrefKey(entry)); }
void PlayerDataManager::DeleteValue(PlayerDataEnum entry) { Store::Delete(GetPlayerPrefKey(entry)); }

template <>
int PlayerDataManager::GetValue<int>(PlayerDataEnum entry) {
  // The default is handed to the store for a missing key, and reading does not write it.
  return Store::GetInt(GetPlayerPrefKey(entry), GetDefaultValue<int>(entry));
}
template <>
float PlayerDataManager::GetValue<float>(PlayerDataEnum entry) {
  return Store::GetFloat(GetPlayerPrefKey(entry));
}
template <>
std::string PlayerDataManager::GetValue<std::string>(PlayerDataEnum entry) {
  return Store::GetText(GetPlayerPrefKey(entry), GetDefaultValue<std::string>(entry));
}

// These three are the types that get stored. The header declares them so that callers pick them
// instead of the general template, which compiles for any other type and does nothing.
template <>
void PlayerDataManager::SetValue<int>(PlayerDataEnum entry, int value) {
  Store::SetInt(GetPlayerPrefKey(entry), value);
}
template <>
void PlayerDataManager::SetValue<float>(PlayerDataEnum entry, float value) {
  Store::SetFloat(GetPlayerPrefKey(entry), value);
}
template <>
void PlayerDataManager::SetValue<std::string>(PlayerDataEnum entry, std::string value) {
  Store::SetText(GetPlayerPrefKey(entry), std::move(value));
}

bool PlayerDataManager::IsValue(PlayerDataEnum entry, int value) { return GetValue<int>(entry) == value; }
void PlayerDataManager::IncreaseValue(PlayerDataEnum entry) { SetValue<int>(entry, AddSaturated(GetValue<int>(entry), 1)); }
// Raising to 1 before subtracting gives the floor of 0 and avoids an overflow at the smallest int:
// 5 becomes 4, while 0 and -10 both become 0.
void PlayerDataManager::DecreaseValue(PlayerDataEnum entry) { SetValue<int>(entry, std::max(GetValue<int>(entry), 1) - 1); }
// A negative value subtracts, down to 0: 3 and -5 give 0. The sum is saturated first, so a large
// addition cannot wrap into a negative and be cut to 0.
void PlayerDataManager::AddValue(PlayerDataEnum entry, int value) { SetValue<int>(entry, std::max(AddSaturated(GetValue<int>(entry), value), 0)); }
