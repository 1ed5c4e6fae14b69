#include "engine/ui/canvas.h"

#include "engine/device/screen.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/canvas_scaler.h"
#include "engine/ui/graphic_raycaster.h"
#include "engine/ui/interface_list.h"
#include "engine/ui/mask.h"
#include "engine/ui/world_view.h"

DESCRIBE(Canvas, FIELDS(space, planeDistance, sortingOrder, overrideSorting) INTERFACE)
DESCRIBE(CanvasScaler, NEEDS(Canvas) INTERFACE)
DESCRIBE(GraphicRaycaster, NEEDS(Canvas) INTERFACE)
DESCRIBE(CanvasGroup, FIELDS(alpha, interactable, blocksTouches, ignoreParentGroups) INTERFACE)
DESCRIBE(Mask, FIELDS(showsGraphic) INTERFACE)

namespace {

Static<std::vector<Ref<Canvas>>> canvases;   // in the order of creation

template <class T>
T* First(const Node& node) {
  for (const auto& c : node.ComponentList())
    if (T* found = dynamic_cast<T*>(c.get())) return found;
  return nullptr;
}

// What the groups and canvases above a nested canvas leave of it; none when one of them is off.
std::optional<InterfaceList::Look> LookFromAbove(const Node& node) {
  InterfaceList::Look look;
  bool groupsCount = true;
  for (const Node* n = &node; n; n = n->Parent().TryGet()) {
    if (n != &node) {
      if (const Canvas* canvas = First<Canvas>(*n); canvas && !canvas->IsRunning()) return {};
      const CanvasGroup* group = groupsCount ? First<CanvasGroup>(*n) : nullptr;
      if (group && group->IsRunning()) {
        look.alpha *= group->Alpha();
        look.touchable &= group->BlocksTouches();
      }
    }
    if (const CanvasGroup* group = First<CanvasGroup>(*n); group && group->IgnoresParentGroups()) groupsCount = false;
  }
  return look;
}

enum class Where { OnScreen, InWorld };

std::vector<Canvas*> Sorted(Where where) {
  std::vector<Canvas*> all;
  for (const Ref<Canvas>& ref : *canvases) {
    Canvas* const canvas = ref.TryGet();
    if (!canvas || !canvas->IsRunning() || canvas->GetNode()->IsDestroyed()) continue;
    if ((canvas->OverridesSorting() || canvas->IsRoot()) && (canvas->RootCanvas()->Space() == CanvasSpace::Screen) == (where == Where::OnScreen))
      all.push_back(canvas);
  }
  std::stable_sort(all.begin(), all.end(), [](const Canvas* a, const Canvas* b) { return a->SortingOrder() < b->SortingOrder(); });
  return all;
}

}   // namespace

void Canvas::OnCreate() {
  contents = std::make_shared<InterfaceList>();
  CoverScreen();
}

void Canvas::OnEnable() {
  CoverScreen();
  const auto place = std::lower_bound(canvases->begin(), canvases->end(), Id(), [](const Ref<Canvas>& c, uint64_t id) { return c.Id() < id; });
  canvases->insert(place, this);
}

void Canvas::OnDisable() {
  std::erase_if(*canvases, [&](const Ref<Canvas>& c) { return c.Id() == Id(); });
}

void Canvas::SetOverrideSorting(bool on) {
  overrideSorting = on;
  GetNode()->MarkChange();
}

bool Canvas::IsRoot() const {
  const Ref<Node> above = GetNode()->Parent();
  return !above || !above->TryGetAbove<Canvas>();
}

Ref<Canvas> Canvas::RootCanvas() {
  Ref<Canvas> root = this;
  for (Ref<Node> above = GetNode()->Parent(); above; above = above->Parent())
    if (const Ref<Canvas> found = above->TryGet<Canvas>()) root = found;
  return root;
}

float Canvas::ScaleFactor() const { return Screen::Unit(); }
Rect Canvas::PixelRect() const { return GetNode()->WorldRect(); }

void Canvas::CoverScreen() {
  if (space != CanvasSpace::Screen || !IsRoot()) return;
  const Vec2 pixels = {static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
  Node& node = *GetNode();
  const Anchoring whole = {.sizeDelta = pixels / Screen::Unit()};
  if (!node.HasRect() || node.Size() != whole.sizeDelta) node.SetAnchoring(whole);
  node.SetPosition(pixels / 2);
  node.SetLocalScale(Vec3::All(Screen::Unit()));
}

void Canvas::CoverView(const WorldView& view) {
  const Node& camera = *view.camera;
  const Vec3 middle = camera.Position() + camera.Forward() * planeDistance;
  const Mat4 back = view.matrix.Inverse();
  const float depth = view.matrix.Point(middle).z;
  const float height = Distance(back.Point({0, -1, depth}), back.Point({0, 1, depth}));
  Node& node = *GetNode();
  const Vec2 units = Vec2{static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())} / Screen::Unit();
  if (!node.HasRect() || node.Size() != units) node.SetAnchoring({.sizeDelta = units});
  node.SetPose(middle, camera.Turn());
  node.SetLocalScale(Vec3::All(height / units.y));
}

float CanvasScaler::ScaleFactor() const { return Screen::Unit(); }

// ---------------------------------------------------------------- cameras

static std::vector<WorldView> (*listViews)() = nullptr;

void WorldView::SetSource(std::vector<WorldView> (*list)()) { listViews = list; }
std::vector<WorldView> WorldView::All() { return listViews ? listViews() : std::vector<WorldView>(); }

// ---------------------------------------------------------------- what a canvas shows

std::vector<Canvas*> InterfaceList::ScreenCanvases() { return Sorted(Where::OnScreen); }

std::vector<Canvas*> InterfaceList::WorldCanvases(const WorldView& view) {
  std::vector<Canvas*> all = Sorted(Where::InWorld);
  std::erase_if(all, [&](const Canvas* canvas) { return !view.Sees(*canvas->GetNode()); });
  const auto depth = [&](const Canvas* canvas) { return view.matrix.Point(canvas->GetNode()->Position()).z; };
  std::stable_sort(all.begin(), all.end(), [&](const Canvas* a, const Canvas* b) {
    return a->SortingOrder() != b->SortingOrder() ? a->SortingOrder() < b->SortingOrder() : depth(a) > depth(b);
  });
  return all;
}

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
      if (!isTop && canvas->OverridesSorting()) return;   // has a list of its own
      entry.canvas = canvas;
    } else if (const auto* raycaster = dynamic_cast<const GraphicRaycaster*>(c.get())) {
      entry.raycaster = raycaster;
    }
  }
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
  if (const auto look = LookFromAbove(node)) Visit(0, entries.size(), *look, visitor);
}

void InterfaceList::Visit(size_t from, size_t to, Look outer, Visitor& visitor) const {
  for (size_t i = from; i < to; i = entries[i].end) {
    const Entry& e = entries[i];
    Look look = outer;
    if (e.canvas) {
      if (!e.canvas->IsRunning()) continue;
      look.touchable &= e.raycaster && e.raycaster->IsRunning();
    }
    if (e.group && e.group->IsRunning()) {
      if (e.group->IgnoresParentGroups()) look.alpha = 1;
      look.alpha *= e.group->Alpha();
      look.touchable &= e.group->BlocksTouches();
    }
    const bool shows = e.graphic && e.graphic->IsRunning(), masks = e.mask && e.mask->IsRunning();
    if (shows && (!masks || e.mask->showsGraphic)) visitor.Visit(*e.graphic, look);
    if (e.end == i + 1) continue;
    if (masks) visitor.EnterMask(*e.node, e.graphic);
    Visit(i + 1, e.end, look, visitor);
    if (masks) visitor.LeaveMask();
  }
}

namespace {

void FitToScreen() {
  static float width = 0, height = 0;
  const Vec2 now = {static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
  if (std::exchange(width, now.x) == now.x && std::exchange(height, now.y) == now.y) return;
  height = now.y;
  for (const Ref<Canvas>& canvas : Scene::FindAll<Canvas>(Node::Hidden::Included)) canvas->CoverScreen();
}

void FitToCameras() {
  std::vector<WorldView> views;
  for (const Ref<Canvas>& ref : *canvases) {
    Canvas* const canvas = ref.TryGet();
    if (!canvas || canvas->Space() != CanvasSpace::Camera || !canvas->IsRoot()) continue;
    if (views.empty()) views = WorldView::All();
    const auto view = std::find_if(views.begin(), views.end(), [&](const WorldView& v) { return v.Sees(*canvas->GetNode()); });
    if (view != views.end()) canvas->CoverView(*view);
  }
}

const bool added = (Frame::Add(Frame::Stage::Answers, &FitToScreen), Frame::Add(Frame::Stage::Late, &FitToCameras), true);

}   // namespace
