/*
 * Gives level tests short ways to write tables, load them and reach the results. The Given methods
 * write the asset files, so they must run before Load or OpenLoader. A test that calls neither of
 * them reads the tables of the game itself.
 */
#pragma once

#include "engine/device/store.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/levels/tables/config_manager.h"
#include "game/player/game_data.h"
#include "tests/rig/rig.h"

// Small tables of its own, or those of the game.
class LevelsFixture : public Rig {
 protected:
  // The rows follow the header's order of columns, and each has to end with a line break of its
  // own. A second call replaces the whole table.
  void GivenLevels(const std::string& rows) {
    WriteAsset("Configs/ConfigLevels.csv",
               "Level,Prefix,LevelType,Tag,TotalPair,Time,Difficulty,PoolSize,MaxLoop,HiddenPercent,FirstTryReward,WinReward,SpecialObject\n" + rows);
  }
  // Plain levels with their own number as size.
  void GivenPlainLevels(const std::vector<int>& numbers, const std::set<int>& from) {
    std::string rows;
    // The size equals the number, so a test can tell from TotalPair which row answered.
    for (const int n : numbers) rows += Format("{0},{1},Normal,,{0},100,0,0,0,0,0,0,\n", n, from.contains(n) ? "From" : "None");
    GivenLevels(rows);
  }
  // "Pack00,4_apple,Red,Fruit" each
  void GivenObjects(const std::vector<std::string>& objects) {
    std::string rows = "PackID,ID,FindObject,Rarity,Color,Category,SpecialObjectType,Shape,Angle\n";
    for (const std::string& object : objects) {
      const auto cells = Split(object, ",");
      // The second cell serves as both ID and model name. Several colours or categories are joined
      // with semicolons, since a comma would start a new cell.
      rows += Format("{0},{1},{1},Normal,{2},{3},,Null,\n", cells[0], cells[1], cells[2], cells[3]);
    }
    WriteAsset("Configs/ConfigObjects.csv", rows);
  }

  static void Load() { LocalModelManager::Instance()->Init(); }
  static Ref<ObjectLoader> OpenLoader() {
    // The loader builds its templates from the loaded tables, so they have to be there before it
    // is added.
    Load();
    return Node::Make("ObjectLoader")->Add<ObjectLoader>();
  }
  static ObjectDataModel& Catalogue() { return *LocalModelManager::Instance()->ObjectDataModel; }
  static LevelDataModel& Levels() { return *LocalModelManager::Instance()->LevelDataModel; }

  // Keeps the order of the list. A missing list and an empty one both give an empty text, so a
  // test that cares about the difference must check the list itself.
  static std::string Ids(const List<Shared<ObjectData>>& objects) {
    std::vector<std::string> ids;
    if (objects)
      for (const auto& object : objects) ids.push_back(object->ID);
    return Join(ids, " ");
  }
};
