#pragma once

#include "engine/scene/component.h"

// How rows, columns and grids find their places. It runs once a frame, after OnLateUpdate, for what has changed; also for hidden
// canvases and without a window.
enum class LayoutAxis { Horizontal, Vertical };

struct LayoutSize {
  float min = 0, preferred = 0;
  float flexible = 0;   // its share of what is left over
};

// Components that know how much room their node needs: texts, images, layouts. LayoutElement overrules them.
struct LayoutSource {
  virtual ~LayoutSource() = default;
  virtual LayoutSize Measure(LayoutAxis axis) const = 0;
};

// Components that place nodes.
class LayoutController : public Component {
  COMPONENT(LayoutController, Component)

 public:
  virtual void Arrange(LayoutAxis axis) = 0;
  virtual void ListSettings(std::vector<float>& settings) const = 0;   // when one changes, it arranges anew

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class LayoutPass;
  // What the last arrangement came from. As long as that stays, children may fly where they like.
  std::vector<float> settings, inputs[2];
  uint32_t seen = 0;
  Vec2 seenSize;
};

// Now, without waiting for the frame's end: all layouts from this node down, and what they need from above.
void RebuildLayout(NodeArgument node);

LayoutSize MeasureNode(const Node& node, LayoutAxis axis);
