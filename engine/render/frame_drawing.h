#pragma once

namespace gpu {
class Target;
}

// A whole frame as the player sees it.
namespace FrameDrawing {

void DrawTo(gpu::Target& target);
void Forget();   // everything kept on the graphics chip; before the window closes

}   // namespace FrameDrawing
