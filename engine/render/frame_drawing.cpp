#include "engine/render/frame_drawing.h"

#include <memory>

#include "engine/device/screen.h"
#include "engine/render/gpu/painter.h"
#include "engine/render/gpu/screen.h"
#include "engine/ui/interface_drawing.h"

static std::unique_ptr<gpu::Painter> painter;

void FrameDrawing::DrawTo(gpu::Target& target) {
  if (!painter) painter = std::make_unique<gpu::Painter>(InterfaceDrawing::Fonts());
  target.Clear(Colour::Hex(0x8CCBF3));
  painter->Begin(target, Screen::Unit());
  InterfaceDrawing::DrawScreen(*painter);
  painter->End();
  painter->NextFrame();
}

void FrameDrawing::Forget() { painter.reset(); }
