#pragma once

#include "game/minigames/framework/mini_game_asset_data.h"

namespace MiniGames::M02GS {

// What goods sort remembers of the player.
class GameData {
 public:
  static int GetCurrentLevel();   // from 1
  static void SetCurrentLevel(int level);
  static bool IsTheFirstTimePlayingGame();
  static void SetTheFirstTimePlayingGameFlag(int value);   // 1 once the tutorial has ended
  static int GetCurrentCollectionInd();                    // the category of the last shelf; -1 before the first one
  static void SetCurrentCollectionInd(int index);
};

struct LevelData {
  int numberOfCellsInALayer = 0;   // boxes in a ring
  int numberOfLayers = 0;
  int numberOfPairs = 0;   // triples of goods, and boxes to close
  int timeLimit = 0;       // seconds
  void DecreaseNumberOfPairsBy(int n) { numberOfPairs -= n; }
  RECORD(LevelData)
};

// The levels. The first one is for beginners only: after the last one the second comes again.
class LevelDataManager {
 public:
  static Shared<LevelDataManager> GetInstance(const std::string& json);   // at the player's level; none without levels
  LevelData& GetCurrentLevelData() { return levelDatas.at(static_cast<size_t>(GetLevelIndex())); }
  int GetLevelIndex() const;
  void DecreaseNbOfPairsOfCurrLevelByOne() { GetCurrentLevelData().DecreaseNumberOfPairsBy(1); }
  void SetToNextLevel();
  int GetCurrentLevel() const { return currentLevel; }
  RECORD(LevelDataManager)

 private:
  std::vector<LevelData> levelDatas;
  int currentLevel = 1;
};

// What only this game has in its settings.
struct GSObjectData : MiniGameDataAssetBaseItem {
  std::vector<std::string> Categories;   // tags of the catalogue, one for each shelf in turn
  std::string objectScaleData;           // the path of a table: name,scale below a header
  RECORD(GSObjectData, MiniGameDataAssetBaseItem)
};

class GSObjectScaleTable {
 public:
  explicit GSObjectScaleTable(const std::string& text);
  float GetScale(const std::string& name) const;   // 1 for what isn't in it

 private:
  std::map<std::string, float> objectList;
};

}   // namespace MiniGames::M02GS
