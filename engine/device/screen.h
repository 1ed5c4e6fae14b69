#pragma once

#include "engine/base/geometry.h"

// The screen, in pixels, y up. The window, tests and tools set it.
namespace Screen {

int Width();
int Height();
float Density();   // dots per inch, never 0
Rect SafeArea();   // what no notch or system bar covers

// Screen pixels per interface unit: canvases never have less than 1080 x 1920 units, and taller phones gain height.
float Unit();

void Set(int width, int height, float density = 420);
void SetInsets(float left, float top, float right, float bottom);   // what the safe area leaves out

}   // namespace Screen
