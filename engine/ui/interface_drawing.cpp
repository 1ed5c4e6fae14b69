/*
 * Draws the canvases by walking their lists with a Drawer, which turns each graphic, mask and
 * faded group into calls on the painter. One Drawer serves all canvases of a call, so its notion
 * of still being at the backdrop carries over from one canvas to the next.
 */
#include "engine/ui/interface_drawing.h"

#include "engine/device/screen.h"
#include "engine/render/gpu/painter.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/interface_list.h"

namespace {

class Drawer : public InterfaceList::Visitor {
 public:
  using Share = InterfaceDrawing::Share;
  explicit Drawer(gpu::Painter& painter, Share share = Share::All) : painter(painter), share(share) {}

  void Visit(const Graphic& graphic, const InterfaceList::Look& look) override {
    if (look.alpha <= 0) return;
    // Once false it stays false: the first visible graphic that isn't large ends the backdrop, and
    // large ones after it belong to the rest. Both shares walk the same order, so they split at
    // the same graphic.
    atBackdrop = atBackdrop && IsLarge(*graphic.GetNode());
    if (share == (atBackdrop ? Share::Rest : Share::Backdrop)) return;
    painter.SetMatrix(graphic.GetNode()->World());
    Guard(&graphic, "drawing", [&] { graphic.Show(painter, look.alpha); });
  }
  void EnterMask(const Node& node, const Graphic* shape) override {
    atBackdrop = false;
    const auto* image = dynamic_cast<const Image*>(shape);
    const bool shaped = image && image->ShownSprite();
    painter.SetMatrix(node.World());
    if (shaped)
      painter.PushMask(image->ShownSprite()->Picture(), node.Rect(), image->Shape());
    else
      painter.PushClip(node.Rect());
    // Masks nest, so LeaveMask needs to know which kind the innermost one was to undo the right
    // call.
    shapes.push_back(shaped);
  }
  void LeaveMask() override {
    if (shapes.back())
      painter.PopMask();
    else
      painter.PopClip();
    shapes.pop_back();
  }
  bool EnterFaded() override {
    atBackdrop = false;
    // Nothing inside belongs to the backdrop, so that share needs no layer. After false the walk
    // calls no LeaveFaded.
    return share != Share::Backdrop && painter.BeginLayer();
  }
  void LeaveFaded(float alpha) override { painter.EndLayer(alpha); }

 private:
  static bool IsLarge(const Node& node) {
    const Vec2 size = node.Size();
    // Measured after scaling: on a screen of 1000 by 2000, more than 500000 pixels count as large.
    const float pixels = node.World().Direction({size.x, 0, 0}).Length() * node.World().Direction({0, size.y, 0}).Length();
    return pixels > static_cast<float>(Screen::Width() * Screen::Height()) / 4;
  }

  gpu::Painter& painter;
  const Share share;
  bool atBackdrop = true;
  std::vector<bool> shapes;
};

}   // namespace

void InterfaceDrawing::DrawScreen(gpu::Painter& painter, Share share) {
  Drawer drawer(painter, share);
  for (Canvas* canvas : InterfaceList::ScreenCanvases()) canvas->Contents().Walk(*canvas, drawer);
}

void InterfaceDrawing::DrawWorld(gpu::Painter& painter, const WorldView& view, Part part) {
  Drawer drawer(painter);
  for (Canvas* canvas : InterfaceList::WorldCanvases(view))
    if ((canvas->SortingOrder() < 0) == (part == Part::Background)) canvas->Contents().Walk(*canvas, drawer);
}
