/*
 * Fits root canvases to what they are shown on. A screen canvas covers the screen when created,
 * when enabled and whenever the screen's size changes; a camera canvas is placed anew in each late
 * stage, in front of the first view that sees it. Nested canvases are left alone. The views come
 * from a function that is set from outside, and the frame stages are joined when the program
 * starts.
 */
#include "engine/ui/canvas.h"

#include "engine/device/screen.h"
#include "engine/scene/frame.h"
#include "engine/scene/running.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/canvas_scaler.h"
#include "engine/ui/graphic_raycaster.h"
#include "engine/ui/graphics/mask.h"
#include "engine/ui/interface_list.h"
#include "engine/ui/world_view.h"

DESCRIBE(Canvas, FIELDS(space, planeDistance, sortingOrder, overrideSorting) INTERFACE)
DESCRIBE(CanvasScaler, NEEDS(Canvas) INTERFACE)
DESCRIBE(GraphicRaycaster, NEEDS(Canvas) INTERFACE)
DESCRIBE(CanvasGroup, FIELDS(alpha, interactable, blocksTouches, ignoreParentGroups) INTERFACE)
DESCRIBE(Mask, FIELDS(showsGraphic) INTERFACE)

static Vec2 ScreenSize() { return {static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())}; }

void Canvas::OnCreate() {
  contents = std::make_shared<InterfaceList>();
  CoverScreen();
}

void Canvas::OnEnable() {
  // Its parent may have changed since it was created, and with it whether it is a root.
  CoverScreen();
  Running<Canvas>::Enter(this);
}

void Canvas::OnDisable() { Running<Canvas>::Leave(this); }

void Canvas::SetOverrideSorting(bool on) {
  overrideSorting = on;
  GetNode()->MarkChange();
}

bool Canvas::IsRoot() const {
  const Ref<Node> above = GetNode()->Parent();
  return !above || !above->TryGetAbove<Canvas>();
}

// Climbs to the top and keeps the last canvas found: with A above B above C, C gets A. Without one
// above, it is its own root.
Ref<Canvas> Canvas::RootCanvas() {
  Ref<Canvas> root = this;
  for (Ref<Node> above = GetNode()->Parent(); above; above = above->Parent())
    if (const Ref<Canvas> found = above->TryGet<Canvas>()) root = found;
  return root;
}

float Canvas::ScaleFactor() const { return Screen::Unit(); }
// For a screen canvas the world rectangle is already in pixels, thanks to the scale that
// CoverScreen sets.
Rect Canvas::PixelRect() const { return space == CanvasSpace::Camera ? Rect::Between({}, ScreenSize()) : GetNode()->WorldRect(); }

// Sized in units and scaled by pixels per unit, so one world unit is one pixel: 1920 x 1080 at 2
// pixels per unit gives size 960 x 540, scale 2 and middle (960, 540).
void Canvas::CoverScreen() {
  if (space != CanvasSpace::Screen || !IsRoot()) return;
  const Vec2 pixels = ScreenSize();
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
  // The height the camera sees at that distance, from the lower to the upper edge of the view
  // taken back into the world. This needs no case for the kind of projection.
  const float height = Distance(back.Point({0, -1, depth}), back.Point({0, 1, depth}));
  Node& node = *GetNode();
  const Vec2 units = ScreenSize() / Screen::Unit();
  if (!node.HasRect() || node.Size() != units) node.SetAnchoring({.sizeDelta = units});
  node.SetPose(middle, camera.Turn());
  // If 10 world units are visible and the canvas is 500 units high, the scale is 0.02.
  node.SetLocalScale(Vec3::All(height / units.y));
}

float CanvasScaler::ScaleFactor() const { return Screen::Unit(); }

// ---------------------------------------------------------------- cameras

static std::vector<WorldView> (*listViews)() = nullptr;

// Returns the former source, so that a caller can put it back.
WorldView::Source WorldView::SetSource(Source list) { return std::exchange(listViews, list); }
std::vector<WorldView> WorldView::All() { return listViews ? listViews() : std::vector<WorldView>(); }

namespace {

// The screen size at the last fitting.
Static<Vec2> fitted{};

void FitToScreen() {
  if (std::exchange(*fitted, ScreenSize()) == ScreenSize()) return;
  // Hidden ones too, so that they have the right size before they are shown.
  for (const Ref<Canvas>& canvas : Scene::FindAll<Canvas>(Node::Hidden::Included)) canvas->CoverScreen();
}

void FitToCameras() {
  std::vector<WorldView> views;
  for (Canvas* canvas : Running<Canvas>::All()) {
    if (canvas->Space() != CanvasSpace::Camera || !canvas->IsRoot()) continue;
    // Fetched only when a camera canvas turns up, and then shared by the rest.
    if (views.empty()) views = WorldView::All();
    const auto view = std::find_if(views.begin(), views.end(), [&](const WorldView& v) { return v.Sees(*canvas->GetNode()); });
    // A canvas that no view sees keeps its last place.
    if (view != views.end()) canvas->CoverView(*view);
  }
}

// The variable is there for its initializer, which registers both functions.
const bool added = (Frame::Add(Frame::Stage::Answers, &FitToScreen), Frame::Add(Frame::Stage::Late, &FitToCameras), true);

}   // namespace
