/*
 * Passes the rig's gestures on to Player and turns a reason that it returns into a failure of the
 * test, which still runs on to its end.
 */
#include "tools/drive/player.h"

#include "tests/rig/rig.h"

// What the rig does with the player's finger and eyes.

void Rig::Tap(const std::string& path) {
  if (const std::string why = Player::Tap(path); !why.empty()) ADD_FAILURE() << why;
}

void Rig::TapModel(const std::string& id) {
  if (const std::string why = Player::TapModel(id); !why.empty()) ADD_FAILURE() << why;
}

void Rig::TapAt(Vec2 pixels) { Player::TapAt(pixels); }
void Rig::Drag(Vec2 from, Vec2 to, double seconds) { Player::Drag(from, to, seconds); }
void Rig::Back() { Player::Back(); }

void Rig::Shot(const std::string& name) {
  if (const std::string why = Player::Shot("build/shots/" + name + ".png"); !why.empty()) ADD_FAILURE() << why;
}
