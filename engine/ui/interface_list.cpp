/*
 * Decides which canvases are drawn, in what order, and leads a visitor through the graphics of
 * each. Root canvases and those with their own sorting are sorted and walked separately; other
 * nested ones are part of the list above them. Walk flattens the tree into entries, rebuilds them
 * when the node's change count differs, and passes alpha and touch settings down through Visit.
 */
#include "engine/ui/interface_list.h"

#include "engine/scene/running.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphic_raycaster.h"
#include "engine/ui/graphics/mask.h"
#include "engine/ui/world_view.h"

namespace {

template <class T>
T* First(const Node& node) {
  for (const auto& c : node.ComponentList())
    if (T* found = dynamic_cast<T*>(c.get())) return found;
  return nullptr;
}

// What the groups and canvases above a nested canvas leave of it; none when one of them is off.
std::optional<InterfaceList::Look> LookFromAbove(const Node& node) {
  InterfaceList::Look look;
  // A group that ignores its parents still counts itself, but none above it does. Canvases higher
  // up are checked all the same.
  bool groupsCount = true;
  for (const Node* n = &node; n; n = n->Parent().TryGet()) {
    // The node's own canvas and group are left to Visit, which meets them as the first entry;
    // counting them here would apply the alpha twice.
    if (n != &node) {
      if (const Canvas* canvas = First<Canvas>(*n); canvas && !canvas->IsRunning()) return {};
      const CanvasGroup* group = groupsCount ? First<CanvasGroup>(*n) : nullptr;
      if (group && group->IsRunning()) {
        look.alpha *= group->Alpha();
        look.groupsBlock &= group->BlocksTouches();
      }
    }
    if (const CanvasGroup* group = First<CanvasGroup>(*n); group && group->IgnoresParentGroups()) groupsCount = false;
  }
  return look;
}

// Where it stands in the tree, from the root down.
std::vector<int> PlaceOf(const Canvas& canvas, const std::vector<Ref<Node>>& roots) {
  // Compared number by number, these paths give the order of the tree: {0, 2} comes before its
  // child {0, 2, 0}, and that before {0, 3}.
  std::vector<int> place;
  Ref<Node> node = canvas.GetNode();
  for (; node->Parent(); node = node->Parent()) place.push_back(node->SiblingIndex());
  place.push_back(static_cast<int>(std::find(roots.begin(), roots.end(), node) - roots.begin()));
  std::reverse(place.begin(), place.end());
  return place;
}

enum class Where { OnScreen, InWorld };

std::vector<Canvas*> Sorted(Where where) {
  std::vector<Canvas*> all = Running<Canvas>::All();
  std::erase_if(all, [&](Canvas* canvas) {
    // Drops nested canvases without their own sorting, as their parent's list contains them. Which
    // space a canvas is in is decided by its root.
    return !(canvas->OverridesSorting() || canvas->IsRoot()) || (canvas->RootCanvas()->Space() == CanvasSpace::Screen) != (where == Where::OnScreen);
  });
  const std::vector<Ref<Node>> roots = Scene::Roots();
  std::vector<std::pair<std::vector<int>, Canvas*>> places;
  for (Canvas* canvas : all) places.emplace_back(PlaceOf(*canvas, roots), canvas);
  std::stable_sort(places.begin(), places.end(), [](const auto& a, const auto& b) {
    return a.second->SortingOrder() != b.second->SortingOrder() ? a.second->SortingOrder() < b.second->SortingOrder() : a.first < b.first;
  });
  std::transform(places.begin(), places.end(), all.begin(), [](const auto& p) { return p.second; });
  return all;
}

}   // namespace

std::vector<Canvas*> InterfaceList::ScreenCanvases() { return Sorted(Where::OnScreen); }

std::vector<Canvas*> InterfaceList::WorldCanvases(const WorldView& view) {
  std::vector<Canvas*> all = Sorted(Where::InWorld);
  std::erase_if(all, [&](const Canvas* canvas) { return !view.Sees(*canvas->GetNode()); });
  const auto depth = [&](const Canvas* canvas) { return view.matrix.Point(canvas->GetNode()->Position()).z; };
  std::stable_sort(all.begin(), all.end(), [&](const Canvas* a, const Canvas* b) {
    // Within one sorting order the larger depth comes first. At equal depth the stable sort keeps
    // the order of the tree.
    return a->SortingOrder() != b->SortingOrder() ? a->SortingOrder() < b->SortingOrder() : depth(a) > depth(b);
  });
  return all;
}

// Puts a node before its children, with `end` just past its last descendant. Inactive children are
// left out; whether a component runs is asked only during the walk.
void InterfaceList::Add(const Node& node, bool isTop) {
  Entry entry{&node, nullptr, nullptr, nullptr, nullptr, nullptr, 0};
  for (const auto& c : node.ComponentList()) {
    if (const auto* graphic = dynamic_cast<const Graphic*>(c.get())) {
      if (!entry.graphic) entry.graphic = graphic;
    } else if (const auto* group = dynamic_cast<const CanvasGroup*>(c.get())) {
      entry.group = group;
    } else if (const auto* mask = dynamic_cast<const Mask*>(c.get())) {
      entry.mask = mask;
    } else if (const auto* canvas = dynamic_cast<const Canvas*>(c.get())) {
      // Returns before anything is added, so the whole branch stays out of this list. The top node
      // is exempt, or such a canvas would have an empty list itself.
      if (!isTop && canvas->OverridesSorting()) return;   // has a list of its own
      entry.canvas = canvas;
    } else if (const auto* raycaster = dynamic_cast<const GraphicRaycaster*>(c.get())) {
      entry.raycaster = raycaster;
    }
  }
  // An index, not a reference: adding children may move the entries in memory.
  const size_t at = entries.size();
  entries.push_back(entry);
  for (const auto& child : node.ChildList())
    if (child->IsActive()) Add(*child, false);
  entries[at].end = entries.size();
}

void InterfaceList::Walk(const Canvas& canvas, Visitor& visitor) {
  const Node& node = *canvas.GetNode();
  if (made != node.Changes()) {
    entries.clear();
    Add(node, true);
    made = node.Changes();
  }
  auto look = LookFromAbove(node);
  if (!look) return;
  const float alpha = look->alpha;
  // A half-transparent whole is drawn opaque into a layer and faded once, so overlapping parts
  // don't shine through each other. If the visitor declines, the alpha is passed down to each
  // graphic instead.
  const bool whole = alpha > 0 && alpha < 1 && visitor.EnterFaded();
  if (whole) look->alpha = 1;
  Visit(0, entries.size(), *look, visitor);
  if (whole) visitor.LeaveFaded(alpha);
}

void InterfaceList::Visit(size_t from, size_t to, Look outer, Visitor& visitor) const {
  // Steps from sibling to sibling. With ends 4, 3, 3, 4, a visit from 1 to 4 takes entries 1 and
  // 3, and reaches 2 through the inner call.
  for (size_t i = from; i < to; i = entries[i].end) {
    const Entry& e = entries[i];
    Look look = outer;
    if (e.canvas) {
      // Skips the canvas with everything below it, as the loop goes on at its `end`.
      if (!e.canvas->IsRunning()) continue;
      look.canvasListens = e.raycaster && e.raycaster->IsRunning();
    }
    bool whole = false;
    if (e.group && e.group->IsRunning()) {
      // Must precede the group's own values, which are then applied to a fresh start.
      if (e.group->IgnoresParentGroups()) look.alpha = 1, look.groupsBlock = true;
      const float alpha = e.group->Alpha();
      // A node without children needs no layer, as nothing of it can overlap; its alpha is simply
      // multiplied: 0.5 in 0.8 gives 0.4.
      whole = e.end > i + 1 && alpha > 0 && alpha < 1 && look.alpha > 0 && visitor.EnterFaded();
      if (!whole) look.alpha *= alpha;
      look.groupsBlock &= e.group->BlocksTouches();
    }
    const bool shows = e.graphic && e.graphic->IsRunning(), masks = e.mask && e.mask->IsRunning();
    // Comes before EnterMask, so a mask's own graphic isn't cut by it, only what lies below.
    if (shows && (!masks || e.mask->showsGraphic)) visitor.Visit(*e.graphic, look);
    // No layer can be open here, since `whole` requires children.
    if (e.end == i + 1) continue;
    if (masks) visitor.EnterMask(*e.node, e.graphic);
    Visit(i + 1, e.end, look, visitor);
    // Closed in the reverse order of opening: the mask lies inside the layer.
    if (masks) visitor.LeaveMask();
    if (whole) visitor.LeaveFaded(e.group->Alpha());
  }
}
