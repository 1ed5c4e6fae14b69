#pragma once

#include "engine/ui/canvas.h"
#include "engine/ui/world_view.h"

namespace gpu {
class Fonts;
class Painter;
}   // namespace gpu

// How the interface gets onto the screen. The renderer calls it.
namespace InterfaceDrawing {

const gpu::Fonts& Fonts();   // give them to the painter

// Between painter.Begin(target, Screen::Unit()) and End: all canvases of the screen, rear ones first. The backdrop are the large pictures
// behind everything else.
enum class Share { All, Backdrop, Rest };
void DrawScreen(gpu::Painter& painter, Share share = Share::All);

// Between painter.Begin(target, view.matrix, pixels for a world unit) and End, after the models: canvases that stand in the world,
// farthest first. Those with an order below 0 are backgrounds: draw them before the models.
enum class Part { Background, Rest };
void DrawWorld(gpu::Painter& painter, const WorldView& view, Part part);

}   // namespace InterfaceDrawing
