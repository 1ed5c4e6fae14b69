#pragma once

#include "game/levels/level_bean.h"
#include "game/levels/objects/object_data_model.h"

namespace DataTable {

// The kinds that one play of a level was given.
struct LevelData {
  int mLevel = 0;
  List<Shared<ObjectData>> mGObject;
  int mTime = 0;
};

}   // namespace DataTable

// Answers for every level number, also far beyond the table's end: its last range of levels repeats for ever.
class LevelDataModel {
 public:
  void Init();
  Shared<LevelBean> GetBean(int level) const;     // never none; below the table an empty one
  DataTable::LevelData GetLevelData(int level);   // drawn anew at each call

  // Takes over the level table that ConfigManager now holds, in the next frame. False, and nothing changes, when a level could not
  // be played by it; the log says why.
  bool OverrideDataModel();

  static std::vector<SpecialObjectData> GetSpecialObject(const std::string& text);   // "Freeze:1;Magnet2:1"

 private:
  using Objects = List<Shared<ObjectData>>;
  struct Range {
    int start, end;   // both belong to it
  };
  struct Levels {
    std::map<int, Shared<LevelBean>> table;
    std::vector<Range> ranges;
  };

  static Levels Build(const ConfigLevels& rows);
  static void GenMissingRecord(Levels& levels);

  // level_data_model_content.cpp
  DataTable::LevelData GetNewPackData(const LevelBean& record);
  DataTable::LevelData GetSpecialLevelData(const LevelBean& record);
  Objects DrawLoopKinds(const LevelBean& record, const Objects& source);
  Objects DrawUniqueKinds(const LevelBean& record, const Objects& source);

  std::map<int, Shared<LevelBean>> _levelsDataTable;
  std::vector<Range> _levelRangeIndex;
  bool _initialize = false;
};
