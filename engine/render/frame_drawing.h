#pragma once

namespace gpu {
class Target;
}

// A whole frame as the player sees it.
namespace FrameDrawing {

void DrawTo(gpu::Target& target);   // one with depth, when there are cameras

// The same for the window, frame after frame: draws only what has changed. False when nothing has: then the window stays as it is.
bool DrawWindow(gpu::Target& window);
void ForgetWindow();   // something else has covered it: the next frame is drawn

// 2 is what the device can do; with 1 heaps get the coarse shadows of devices without a graphics chip.
void SetQuality(int level);

struct Costs {
  int modelCalls = 0, pictureCalls = 0;   // draw calls of the last frame; halos before a heap at rest don't count
};
Costs LastCosts();
void Forget();   // everything kept on the graphics chip; before the window closes

}   // namespace FrameDrawing
