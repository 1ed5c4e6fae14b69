#pragma once

#include <string>

#include "engine/base/geometry.h"

// What the player does in this frame, as plain state. Widgets consume none of it.
namespace Input {

// The one finger, or the mouse. Positions are screen pixels, y up.
bool PointerWentDown();
bool PointerIsDown();
bool PointerWentUp();
Vec2 PointerPosition();

float WheelTurned();                        // notches of the mouse's wheel in this frame; upwards is positive
bool BackWentDown();                        // the device's back key: true in one frame
bool TakeBack();                            // the same, and nobody else sees it in this frame: for what lies over the whole game
bool KeyWentDown(const std::string& key);   // "1", "left", "return": for tools

// ---- for the window, tests and tools. What is reported counts in the next frame; a down and an up of one frame are both seen.
void ReportPointer(Vec2 position, bool down);
void ReportWheel(float notches);
void ReportBack();
void ReportKey(const std::string& key);
void ReportText(const std::string& text);   // typed with a keyboard
std::string TypedText();                    // in this frame

}   // namespace Input
