#pragma once

#include <string>

#include "engine/base/geometry.h"

// What a player does with one finger and sees. Touches go through hit testing, so shields and disabled buttons are met like on a
// phone. Frames of 1/60 s pass meanwhile.
namespace Player {

inline constexpr double kFrame = 1.0 / 60;

void SetFrame(void (*run)());   // how a frame is run; without it, undrawn and simulated
void Frames(int count = 1);
void Run(double seconds);

// What can go wrong returns why, else nothing.
[[nodiscard]] std::string Tap(const std::string& path);      // the middle of an object, unless something else takes the touch
[[nodiscard]] std::string TapModel(const std::string& id);   // a visible point of the topmost object of that name
void TapAt(Vec2 pixels);
std::string Uncover();   // presses the close sign of what lies over the middle of the screen, if anything does; returns its name
std::string Onward();    // presses what leads a player on who wants to see levels, not offers; returns which button
void Drag(Vec2 from, Vec2 to, double seconds);
void Back();
[[nodiscard]] std::string OpenEyes();                      // whoever draws needs it
[[nodiscard]] std::string Shot(const std::string& file);   // a PNG of the whole screen

// What happens during so many seconds, as pictures side by side: of the whole screen, or of the place of one object.
[[nodiscard]] std::string Series(const std::string& file, double seconds, int count, const std::string& path);

}   // namespace Player
