#pragma once

#include <cstdint>
#include <deque>

#include "engine/base/random.h"
#include "engine/scene/node.h"

ENUM(PlayEnd, Won, TimeUp, TrayFull, Stuck, Covered)

// Plays a level through touches, like a person: it looks at a few places of the heap at a time, remembers for a moment what it saw there,
// and needs 1 to 1.5 seconds for a toy. It knows the names of what it sees and nothing else, and uses no booster but those on the board.
// The numbers of its skill stay as they are: the level table was tuned by it.
class Bot {
 public:
  struct Game {
    PlayEnd end = PlayEnd::Stuck;
    double secondsLeft = 0, seconds = 0;
    int fullestTray = 0, taps = 0;
    std::string covered;   // what lay over the board at the end and could not be closed
  };

  explicit Bot(uint64_t seed) : random(seed), framesOfTap(36 + 6 * static_cast<int>(seed % 5)) {}
  static void Become(int level);   // a player who has come that far and knows all tutorials; levels count from 1
  static void Begin(int level);    // pours that level for him
  Game Play();                     // the level that has begun, until it is won or lost

 private:
  struct Sight {
    Ref<Node> thing;
    std::string name;
    Vec2 pixel;
    double time;
  };

  void Look();
  std::optional<Sight> LookAt(Vec2 pixel) const;
  std::optional<Sight> Choose() const;
  int InTray(const std::string& name) const;
  bool Tap(const Sight& sight);

  Random random;
  int framesOfTap;   // some hands are quicker than others; the eyes follow them, and nothing is forgotten meanwhile
  std::deque<Sight> memory;
  std::vector<std::string> tray;
  double now = 0, lastTap = 0;
};
