/*
 * Checks that a level in progress is written as JSON text and comes back after the app has ended.
 * The usual path is Play(), something that makes the game save, Store::Kill() and Restart(), then
 * GoOn(), which takes the level up again. Other tests hand the reader broken texts and absurd
 * numbers, or put the board into states in which no save may be written.
 */
#include "game/flow/save_load_manager.h"

#include "engine/device/store.h"
#include "game/player/game_data.h"
#include "tests/flow/flow_rig.h"

class SaveLoadManagerTest : public FlowRig {
 public:
  // Joins the ids in tray order, so comparing two results compares the order as well as the toys.
  static std::string Tray() {
    std::string kinds;
    for (const auto& object : Board()->holdObjects) kinds += object->UniqueID + " ";
    return kinds;
  }
  // Starts no new level itself: OnPlayClicked() has to find the save and resume from it.
  void GoOn() {   // Play at home
    StartGame(kLevel);
    StateManager::I()->LoadState("Game");
    Run(0.5);
    Root().OnPlayClicked();
  }
};

TEST_F(SaveLoadManagerTest, AnInterruptedLevelComesBackAsItWas) {
  Play();
  // A reference into the board of the first run. What is compared later is therefore copied into
  // locals before Restart(), and Board() is asked afresh afterwards.
  auto& objects = Board()->dragableObjects;
  // Another order than that of the pour.
  for (const int number : {9, 2, 5}) Board()->AddObjectToHolder(objects[static_cast<size_t>(number)], false, true);
  objects[20]->ObjectType = GameLogicController::Role::Hidden;
  Board()->ExtraBoxActivated = true;
  Board()->ContinueCount = 2;
  Display()->StarCount = 7;
  Run(1);
  objects[21]->GetNode()->SetPosition({0, 0, -11});   // a magnet carries it away
  // Nothing here calls for a save directly; the text has to be there once the game is paused.
  Tap("Game/Panel/TopRight/Pause");
  Run(1);
  const std::string text = GameData::GetGameData(), tray = Tray(), hidden = objects[20]->UniqueID;
  EXPECT_TRUE(text.starts_with("{\"remainTime\":")) << text.substr(0, 100);
  const float seconds = Clock().remainTime, full = Clock().maxTime;
  const size_t count = objects.size();
  const Vec3 place = objects[0]->GetNode()->Position();

  Store::Kill();
  Restart();
  GoOn();
  EXPECT_EQ(Clock().remainTime, seconds);
  EXPECT_EQ(Clock().maxTime, full);
  EXPECT_EQ(Tray(), tray);
  EXPECT_EQ(Display()->StarCount, 7);
  EXPECT_EQ(Board()->ContinueCount, 2);
  EXPECT_TRUE(Board()->ExtraBoxActivated);
  ASSERT_EQ(Board()->dragableObjects.size(), count);
  // A place may shift by up to 0.2, whereas clock, tray and counters have to match exactly.
  EXPECT_LT((Board()->dragableObjects[0]->GetNode()->Position() - place).Length(), 0.2f);
  // Toy 21 was saved while it was being carried off and must come back within reach.
  EXPECT_FALSE(Board()->dragableObjects[21]->IsOut());
  // Looked up by its role, not by index 20, and then matched by its id.
  const auto box = std::find_if(Board()->dragableObjects.begin(), Board()->dragableObjects.end(),
                                [](const auto& object) { return object->ObjectType == GameLogicController::Role::Hidden; });
  ASSERT_NE(box, Board()->dragableObjects.end());
  EXPECT_EQ((*box)->UniqueID, hidden);
  EXPECT_TRUE(Contains((*box)->Name(), "hidden")) << (*box)->Name();
  Run(1);
  EXPECT_LT(Clock().remainTime, seconds);
  EXPECT_TRUE(Root().isStarted && !Root().disableTouch);
}

TEST_F(SaveLoadManagerTest, WhatABoosterDidOutlivesACrash) {
  Play();
  const size_t count = Board()->dragableObjects.size();
  Tap("Game/Boosters/Hint");
  Run(3);
  // The hint takes three toys off the board. No pause follows, so using the booster must itself
  // bring about the save that is read after the restart.
  ASSERT_EQ(Board()->dragableObjects.size(), count - 3);
  Store::Kill();
  Restart();
  GoOn();
  EXPECT_EQ(Board()->dragableObjects.size(), count - 3);
}

TEST_F(SaveLoadManagerTest, BrokenTextsNeverStopTheGame) {
  for (const char* text : {"{", "[]", "7", R"({"dragableObjs":[{"posx":1}]})"}) {
    GameData::SaveGame(text);
    StartGame(kLevel);
    EXPECT_EQ(GameData::GetGameData(), "") << text;
    Restart();
  }
  // This text is accepted as a level, but none of its entries makes a toy: one has a single field,
  // one is a bare number, one has a word for a place. The level starts with an empty board.
  GameData::SaveGame(R"({"saveGameCategory":false,"dragableObjs":[{"posx":1},5,{"posx":"far"}]})");
  GoOn();
  EXPECT_TRUE(Root().isStarted && Board()->dragableObjects.empty());
  ExpectLogged("can't be read");
  ExpectLogged("can't be read");
  ExpectLogged("can't be read");
}

// A finger can reach every toy, however odd its stored numbers are.
TEST_F(SaveLoadManagerTest, PlacesOutOfThisWorldLieOnTheBoard) {
  Play();
  SaveLoadManager::CheckAndSaveGame();
  Value level = Json::Parse(GameData::GetGameData());
  const auto objects = level["dragableObjs"].Get<ValueList>();
  int at = 0;
  // Spoils one field in each of the first four toys: posx in toy 0, posy in 1, rotz in 2 and index
  // in 3. A float ends near 3.4e38, so 1e300 doesn't fit and has to be brought into range on
  // loading.
  for (const char* key : {"posx", "posy", "rotz", "index"}) objects[at++].Get<ValueMap>().Set(key, 1e300);
  Restart();
  // Stored after Restart(), so that ending the first run can't write over the changed text.
  GameData::SaveGame(Json::Write(level));
  GoOn();
  Run(3);
  // No toy may be dropped for its bad numbers: a missing one could leave a triple that can't be
  // completed.
  EXPECT_EQ(static_cast<int>(Board()->dragableObjects.size()), objects.Count());
  for (const auto& object : Board()->dragableObjects) EXPECT_TRUE(!object->IsOut() && std::isfinite(object->GetNode()->Angles().z)) << object->Name();
}

TEST_F(SaveLoadManagerTest, OnlyALevelThatCanGoOnIsSaved) {
  Play();
  struct Case {
    const char* name;
    std::function<void(bool)> set;
  };
  // Each setter puts one hindrance up with true and takes it away with false. Levels are counted
  // from zero here, so the first is 0 and kLevel is stored as kLevel - 1.
  const Case cases[] = {{"not started", [](bool on) { Root().isStarted = !on; }},
                        {"won", [](bool on) { Board()->SetCompleteLevel(on); }},
                        {"tray full", [](bool on) { Board()->SetOutOfBox(on); }},
                        {"pouring", [](bool on) { Board()->SetSpawningObjects(on); }},
                        {"first level", [](bool on) { Root().currentLevel = on ? 0 : kLevel - 1; }}};
  for (const Case& c : cases) {
    // Clears the save first, so that whatever is found afterwards was written in this round.
    GameData::SaveGame("");
    c.set(true);
    SaveLoadManager::CheckAndSaveGame();
    EXPECT_FALSE(GameData::HasSaveGame()) << c.name;
    c.set(false);
  }
  // The counter-check: with all hindrances taken away the same call does save.
  SaveLoadManager::CheckAndSaveGame();
  EXPECT_TRUE(GameData::HasSaveGame());
}
