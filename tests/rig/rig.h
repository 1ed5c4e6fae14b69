#pragma once

#include <gtest/gtest.h>

#include "engine/scene/scene.h"
#include "engine/time/time.h"

// Drives the game in the test process, with all clocks in hand and a data folder of its own.
// An error in the log that the test did not expect fails it.
class Rig : public testing::Test {
 public:
  static constexpr double kFrame = 1.0 / 60;

  void Run(double seconds);   // frames of 1/60 s until that much has passed
  void Frames(int count = 1);
  void Restart();   // the app's end and a new start; the data folder stays

  template <class T>
  Ref<T> Find(const std::string& path) {   // "Home/Panel/Title", from the roots of the scene
    const Ref<Node> node = Scene::TryFind(path);
    if (!node) throw MissingObject("the scene has no '" + path + "'");
    return node->Get<T>();
  }

  // ---------------------------------------------------------------- what a player does
  void Tap(const std::string& path);      // presses the middle of an object; fails when something else takes the touch, and says what
  void TapModel(const std::string& id);   // the topmost object of that kind on the board
  void TapAt(Vec2 pixels);
  void Drag(Vec2 from, Vec2 to, double seconds);
  void Back();                          // the device's back key
  void Shot(const std::string& name);   // draws what is to be seen into build/shots/NAME.png

  // A template or settings text, as if it were a file of the assets.
  void WriteAsset(const std::string& path, const std::string& text);

  std::vector<std::string> Logged();          // all levels, since the last call
  void ExpectLogged(std::string_view part);   // an entry that contains it was logged, and is no fault

 protected:
  void SetUp() override;
  void TearDown() override;

 private:
  void Collect();
  std::vector<LogEntry> log;
  std::string folder;
};
