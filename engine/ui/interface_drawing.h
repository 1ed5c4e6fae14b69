#pragma once

#include "engine/ui/canvas.h"

namespace gpu {
class Fonts;
class Painter;
}   // namespace gpu

// How the interface gets onto the screen. The renderer calls it.
namespace InterfaceDrawing {

const gpu::Fonts& Fonts();   // give them to the painter

// Between painter.Begin(target, Screen::Unit()) and End: all canvases of the screen, rear ones first.
void DrawScreen(gpu::Painter& painter);

// Between painter.Begin(target, camera, pixels for a world unit) and End: canvases that stand in the world, farthest first.
void DrawWorld(gpu::Painter& painter, uint32_t layers, const Mat4& camera);

}   // namespace InterfaceDrawing
