#pragma once

#include "engine/ui/graphics/graphic.h"

class CanvasGroup;
class GraphicRaycaster;
class Mask;
struct WorldView;

// The visible nodes of one canvas in the order of drawing. Drawing and touches both walk it, so that a touch reaches what is seen.
// It is made anew only when something came, went or was resized.
class InterfaceList {
 public:
  struct Look {
    float alpha = 1;
    bool groupsBlock = true, canvasListens = true;
    bool TakesTouches() const { return groupsBlock && canvasListens; }
  };
  class Visitor {
   public:
    virtual ~Visitor() = default;
    virtual void Visit(const Graphic& graphic, const Look& look) = 0;
    virtual void EnterMask(const Node& node, const Graphic* shape) = 0;
    virtual void LeaveMask() = 0;
    // Around a branch that is half faded. Who says true fades it as one picture; else each part comes with its own share.
    virtual bool EnterFaded() { return false; }
    virtual void LeaveFaded(float) {}
  };

  void Walk(const Canvas& canvas, Visitor& visitor);

  // All that sort by themselves and are visible, rear ones first.
  static std::vector<Canvas*> ScreenCanvases();
  static std::vector<Canvas*> WorldCanvases(const WorldView& view);

 private:
  struct Entry {
    const Node* node;
    const Graphic* graphic;
    const CanvasGroup* group;
    const Mask* mask;
    const Canvas* canvas;
    const GraphicRaycaster* raycaster;
    size_t end;   // of its branch
  };
  void Add(const Node& node, bool isTop);
  void Visit(size_t from, size_t to, Look look, Visitor& visitor) const;

  std::vector<Entry> entries;
  uint32_t made = 0;
};
