#pragma once

namespace gpu {
class Target;
}

// A whole frame as the player sees it.
namespace FrameDrawing {

void DrawTo(gpu::Target& target);   // one with depth, when there are cameras

struct Costs {
  int modelCalls = 0, pictureCalls = 0;   // draw calls of the last frame
};
Costs LastCosts();
void Forget();   // everything kept on the graphics chip; before the window closes

}   // namespace FrameDrawing
