/*
 * Keeps a list of the enabled controllers and, once a frame or on demand, arranges those that have
 * news. Each round gathers them, sorts them by depth and runs all widths before all heights. A
 * gathered controller is still skipped along an axis whose measured inputs equal those its last
 * arrangement left behind. As one arrangement can change what another has measured, rounds repeat
 * until there is no more news or the limit is reached.
 */
#include "engine/ui/layout/layout.h"

#include "engine/scene/frame.h"
#include "engine/ui/layout/content_size_fitter.h"
#include "engine/ui/layout/layout_element.h"
#include "engine/ui/layout/layout_group.h"

DESCRIBE(LayoutController, INTERFACE)
DESCRIBE(LayoutElement, FIELDS(ignoreLayout, minWidth, minHeight, preferredWidth, preferredHeight, flexibleWidth, flexibleHeight))
DESCRIBE(ContentSizeFitter, FIELDS(horizontalFit, verticalFit))

LayoutSize MeasureNode(const Node& node, LayoutAxis axis) {
  LayoutSize size;
  const LayoutElement* element = nullptr;
  for (const auto& c : node.ComponentList()) {
    if (!c->IsEnabled()) continue;
    if (const auto* source = dynamic_cast<const LayoutSource*>(c.get())) {
      const LayoutSize own = source->Measure(axis);
      size = {std::max(size.min, own.min), std::max(size.preferred, own.preferred), std::max(size.flexible, own.flexible)};
    } else if (const auto* found = dynamic_cast<const LayoutElement*>(c.get())) {
      element = found;
    }
  }
  // The element has the last word wherever it stands among the components, and may lower a value
  // too: a text that prefers 120 under a preferredWidth of 80 gives 80. A negative field leaves
  // the measured value.
  if (element) {
    const bool across = axis == LayoutAxis::Horizontal;
    const auto overrule = [](float& what, float by) { what = by >= 0 ? by : what; };
    overrule(size.min, across ? element->minWidth : element->minHeight);
    overrule(size.preferred, across ? element->preferredWidth : element->preferredHeight);
    overrule(size.flexible, across ? element->flexibleWidth : element->flexibleHeight);
  }
  // A raised minimum lifts the preferred size with it. LineLayout::Arrange clamps between the two
  // and needs them in this order.
  size.preferred = std::max(size.preferred, size.min);
  return size;
}

void LayoutElement::Arrange(LayoutAxis) { GetNode()->MarkChange(); }

void LayoutElement::ListSettings(std::vector<float>& s) const {
  s.insert(s.end(), {ignoreLayout ? 1.0f : 0.0f, minWidth, minHeight, preferredWidth, preferredHeight, flexibleWidth, flexibleHeight});
}

// ---------------------------------------------------------------- fitting to the content

void ContentSizeFitter::Arrange(LayoutAxis axis) {
  const bool across = axis == LayoutAxis::Horizontal;
  const FitMode fit = across ? horizontalFit : verticalFit;
  if (fit == FitMode::Unconstrained) return;
  // A layout group on the same node is one of the sources measured here, so a fitter beside a row
  // takes on the length of the whole row.
  const LayoutSize needed = MeasureNode(*GetNode(), axis);
  Vec2 size = GetNode()->Size();
  (across ? size.x : size.y) = fit == FitMode::MinSize ? needed.min : needed.preferred;
  GetNode()->SetSize(size);
}

void ContentSizeFitter::ListSettings(std::vector<float>& settings) const {
  settings.insert(settings.end(), {static_cast<float>(horizontalFit), static_cast<float>(verticalFit)});
}

// ---------------------------------------------------------------- the pass

namespace {

Static<std::vector<Ref<LayoutController>>> controllers;

int Depth(const Node& node) {
  int depth = 0;
  for (const Node* n = node.Parent().TryGet(); n; n = n->Parent().TryGet()) depth++;
  return depth;
}

}   // namespace

void LayoutController::OnEnable() {
  seen = 0;
  controllers->push_back(this);
}
void LayoutController::OnDisable() {
  std::erase_if(*controllers, [&](const Ref<LayoutController>& c) { return c.Id() == Id(); });
}

class LayoutPass {
 public:
  // Widths before heights, as texts break by their width; outer ones before inner ones. What one changes may concern others, so it
  // goes on until all is at rest.
  static void Run(const Node* below) {
    // Two controllers that keep changing each other's sizes would never come to rest; the limit
    // ends their exchange for this run.
    constexpr int kMostRounds = 6;
    for (int round = 0; round < kMostRounds; round++) {
      std::vector<std::pair<int, LayoutController*>> due;
      for (const Ref<LayoutController>& ref : *controllers) {
        LayoutController* const c = ref.TryGet();
        if (!c || !c->IsRunning() || (below && !c->GetNode()->IsBelow(const_cast<Node*>(below)))) continue;
        // Doubling the depth leaves room for an order within one node: at depth 3 a fitter gets 6
        // and a group 7, so the node has its size before its children are placed in it.
        if (HasNews(*c)) due.emplace_back(Depth(*c->GetNode()) * 2 + (dynamic_cast<ContentSizeFitter*>(c) ? 0 : 1), c);
      }
      if (due.empty()) return;
      std::stable_sort(due.begin(), due.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
      for (const LayoutAxis axis : {LayoutAxis::Horizontal, LayoutAxis::Vertical})
        for (const auto& [depth, c] : due) Guard(c, "the layout", [&, c = c] { Arrange(*c, axis); });
    }
  }

  static void Forget(const Node& below) {
    for (const Ref<LayoutController>& c : *controllers)
      if (c && c->GetNode()->IsBelow(const_cast<Node*>(&below))) c->seen = 0, c->inputs[0].clear(), c->inputs[1].clear();
  }

 private:
  static bool HasNews(LayoutController& c) {
    static std::vector<float> now;
    now.clear();
    c.ListSettings(now);
    const uint32_t changes = c.GetNode()->Changes();
    const Vec2 size = c.GetNode()->Size();
    // Asking has an effect: a new change count is stored while it is compared, so the same change
    // is not news again in the next round.
    const bool changed = std::exchange(c.seen, changes) != changes || std::exchange(c.seenSize, size) != size || now != c.settings;
    // Settings such as the spacing or the start corner need not show in the measured inputs.
    // Clearing these makes sure that Arrange does not skip the controller.
    if (now != c.settings) c.settings = now, c.inputs[0].clear(), c.inputs[1].clear();
    return changed;
  }

  static void Arrange(LayoutController& c, LayoutAxis axis) {
    std::vector<float>& known = c.inputs[static_cast<int>(axis)];
    if (Inputs(c, axis) == known) return;
    c.Arrange(axis);
    // Measured again, since arranging may have resized the node or its children. Keeping the
    // values from before would make the controller's own work look like a change from outside.
    known = Inputs(c, axis);
  }

  static std::vector<float> Inputs(const LayoutController& c, LayoutAxis axis) {
    const auto along = [&](Vec2 v) { return axis == LayoutAxis::Horizontal ? v.x : v.y; };
    const Node& node = *c.GetNode();
    const LayoutSize own = MeasureNode(node, axis);
    std::vector<float> inputs = {1, along(node.Size()), own.min, own.preferred, own.flexible};
    // Only groups depend on their children. The children's positions are left out on purpose of
    // the comparison, so moving a child does not by itself make the group put it back.
    if (dynamic_cast<const LayoutGroup*>(&c))
      for (const auto& child : node.ChildList()) {
        if (!child->IsActive()) continue;
        const LayoutSize size = MeasureNode(*child, axis);
        // The id makes a swap of two equally large children count as a change. Its low 24 bits are
        // kept because a float holds whole numbers of that size exactly.
        inputs.insert(inputs.end(), {static_cast<float>(child->Id() & 0xFFFFFF), along(child->Size()), size.min, size.preferred, size.flexible});
      }
    return inputs;
  }
};

void RebuildLayout(NodeArgument node) {
  // Without this, controllers whose inputs are unchanged would be skipped, and children that were
  // moved by hand would stay where they are.
  LayoutPass::Forget(*node);
  LayoutPass::Run(node.Get());
}

static const bool added = (Frame::Add(Frame::Stage::Layout, [] { LayoutPass::Run(nullptr); }), true);
