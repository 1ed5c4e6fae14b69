/*
 * Keeps the player's progress in the device store and turns the level text and the scale table
 * into lookups. Store keys get the mini game's prefix from Key. A level list takes the stored
 * level when it is made and writes it back in SetToNextLevel, while cuts to a level's pairs stay
 * in memory.
 */
#include "game/minigames/goods_sort/game_data.h"

#include "engine/device/store.h"
#include "game/minigames/framework/mini_game_utilities.h"

namespace MiniGames::M02GS {

DESCRIBE(LevelData, FIELDS(numberOfCellsInALayer, numberOfLayers, numberOfPairs, timeLimit))
DESCRIBE(LevelDataManager, FIELDS(levelDatas, currentLevel))
DESCRIBE(GSObjectData, FIELDS(Categories, objectScaleData))

namespace {
std::string Key(const char* name) { return MiniGameUtilities::GetStoreKeyPrefix() + name; }
}   // namespace

int GameData::GetCurrentLevel() { return Store::GetInt(Key("_currentlevel"), 1); }
void GameData::SetCurrentLevel(int level) { Store::SetInt(Key("_currentlevel"), level); }
bool GameData::IsTheFirstTimePlayingGame() { return Store::GetInt(Key("_isTheFirstTimePlayingGS")) == 0; }
void GameData::SetTheFirstTimePlayingGameFlag(int value) { Store::SetInt(Key("_isTheFirstTimePlayingGS"), value); }
int GameData::GetCurrentCollectionInd() { return Store::GetInt(Key("_currentCollectionInd"), -1); }
void GameData::SetCurrentCollectionInd(int index) { Store::SetInt(Key("_currentCollectionInd"), index); }

Shared<LevelDataManager> LevelDataManager::GetInstance(const std::string& json) {
  const auto levels = New<LevelDataManager>();
  if (!FromJson(json, *levels) || levels->levelDatas.empty()) return nullptr;
  // Comes after the parsing, because currentLevel is a described field and the text could set it
  // too.
  levels->currentLevel = GameData::GetCurrentLevel();
  return levels;
}

int LevelDataManager::GetLevelIndex() const {
  const int count = static_cast<int>(levelDatas.size());
  if (currentLevel < 1 || count == 1) return 0;
  // With 5 levels, level 5 gives 1 + 3 % 4 = 4 and level 6 gives 1 + 4 % 4 = 1, the second entry.
  // The check above keeps the divisor from being zero.
  return 1 + (currentLevel - 2) % (count - 1);   // level 1 comes out as 0
}

void LevelDataManager::SetToNextLevel() { GameData::SetCurrentLevel(++currentLevel); }

GSObjectScaleTable::GSObjectScaleTable(const std::string& text) {
  bool isHeader = true;
  for (const std::string& line : Split(ReplaceAll(text, "\r", "\n"), "\n")) {
    // An empty line leaves the flag alone, so the header is the first line with text.
    if (line.empty() || std::exchange(isHeader, false)) continue;
    const auto fields = Split(line, ",");
    if (fields.size() < 2) {
      MiniGameUtilities::LogError("The scale table has a line without a scale: " + line);
      continue;
    }
    // A name listed twice keeps its last scale; an unreadable number counts as 1.
    objectList[fields[0]] = ParseFloat(fields[1]).value_or(1.0f);
  }
}

float GSObjectScaleTable::GetScale(const std::string& name) const {
  const auto found = objectList.find(name);
  return found == objectList.end() ? 1 : found->second;
}

}   // namespace MiniGames::M02GS
