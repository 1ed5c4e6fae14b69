/*
 * Turns the pointer input of a frame into calls on the nodes' handlers. Run finds the topmost node
 * through Touches::At, tells which nodes were entered and left, then goes through press, drag and
 * release in that order, so a tap within a single frame still gets all its steps. These steps
 * share `state`, which carries the pressed and dragged nodes from frame to frame. Handlers may
 * call back into Select or Cancel, so shared fields are mostly changed before a handler is told.
 */
#include "engine/ui/touches.h"

#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/scene/frame.h"
#include "engine/time/time.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/scroll_rect.h"
#include "engine/ui/controls/touch_keyboard.h"
#include "engine/ui/interface_list.h"
#include "engine/ui/world_view.h"

namespace {

// Multiplied by the screen density: at 400 the finger must move 16 pixels before a drag begins.
constexpr float kDragInches = 0.04f;   // a finger never stands quite still
constexpr float kWheelPush = 400;      // units a second for each notch: the list glides on for half of that

struct State {
  PointerEvent event;
  std::vector<Ref<Node>> entered;   // what the finger is over, innermost first
  Ref<Node> pressHit, selected;
  // Set by a press and cleared once a drag begins or Cancel is called; Release clicks only while
  // it holds.
  bool clickable = false;
};
Static<State> state;

// ---------------------------------------------------------------- who is there

class HitTest : public InterfaceList::Visitor {
 public:
  // `point` in the space that `matrix` leads to from where the nodes are.
  HitTest(Vec2 point, const Mat4& matrix) : point(point), matrix(matrix) {}

  const Node* hit = nullptr;   // the last one drawn lies on top

  void Visit(const Graphic& graphic, const InterfaceList::Look& look) override {
    if (look.TakesTouches() && graphic.TakesTouches() && outside == 0 && Covers(*graphic.GetNode())) hit = graphic.GetNode().Get();
  }
  void EnterMask(const Node& node, const Graphic*) override {
    // Once outside, inner masks are counted without a test, because LeaveMask isn't told which
    // mask it leaves. Outside the outer of two masks the count runs 1, 2, 1, 0, and nothing in
    // between can be hit.
    if (outside || !Covers(node)) outside++;
  }
  void LeaveMask() override {
    if (outside) outside--;
  }

 private:
  bool Covers(const Node& node) const {
    // Which point (x, y) of the node's plane is seen at `point`? Two equations, also in perspective.
    const Mat4 all = matrix * node.World();
    const float* m = all.m;
    // The seen x is (m[0]x + m[4]y + m[12]) / (m[3]x + m[7]y + m[15]). Setting it equal to point.x
    // and multiplying by the divisor leaves ax*x + bx*y + cx = 0, and the same goes for y.
    const float ax = m[0] - point.x * m[3], bx = m[4] - point.x * m[7], cx = m[12] - point.x * m[15];
    const float ay = m[1] - point.y * m[3], by = m[5] - point.y * m[7], cy = m[13] - point.y * m[15];
    const float area = ax * by - ay * bx;
    // The plane is seen edge-on or is scaled to nothing, so no single point answers and the
    // division below would fail.
    if (area == 0) return false;
    // Cramer's rule. With an identity matrix and the point (3, 4), cx is -3, cy is -4 and area is
    // 1, which gives (3, 4) again.
    const Vec2 local = {(bx * cy - by * cx) / area, (ay * cx - ax * cy) / area};
    // A point behind the camera solves the equations too, but with a negative divisor.
    const bool isInFront = m[3] * local.x + m[7] * local.y + m[15] > 0;
    return isInFront && node.Rect().Contains(local);
  }

  Vec2 point;
  Mat4 matrix;
  int outside = 0;   // masks around that the point lies outside of, counted from the first one
};

// ---------------------------------------------------------------- who hears it

template <class Handler>
bool Hears(const Node& node) {
  // A component that isn't running doesn't count, so HandlerAbove goes on to the parent.
  for (const auto& c : node.ComponentList())
    if (c->IsRunning() && dynamic_cast<Handler*>(c.get())) return true;
  return false;
}

template <class Handler>
Ref<Node> HandlerAbove(const Ref<Node>& from) {
  for (Ref<Node> n = from; n; n = n->Parent())
    if (Hears<Handler>(*n)) return n;
  return nullptr;
}

// `Args` is deduced from the method alone, so the arguments merely have to convert. IsRunning is
// asked right before each call, so a component that an earlier handler has stopped is passed over.
template <class Handler, class... Args>
void Tell(const Ref<Node>& node, void (Handler::*method)(Args...), const std::type_identity_t<Args>&... args) {
  if (!node) return;
  for (const Ref<Component>& c : node->Components())
    if (c && c->IsRunning())
      if (auto* handler = dynamic_cast<Handler*>(c.Get())) Guard(c.Get(), "a touch", [&] { (handler->*method)(args...); });
}

void MoveOver(const Ref<Node>& hit) {
  std::vector<Ref<Node>> now;
  for (Ref<Node> n = hit; n; n = n->Parent()) now.push_back(n);
  // The new chain is stored before any handler runs. Moving from one button to another in the same
  // panel tells the first button exit and the second enter, while the panel is in both chains and
  // hears nothing.
  const std::vector<Ref<Node>> before = std::exchange(state->entered, now);
  const auto has = [](const std::vector<Ref<Node>>& all, const Ref<Node>& n) { return std::find(all.begin(), all.end(), n) != all.end(); };
  for (const Ref<Node>& n : before)
    if (n && !has(now, n)) Tell(n, &PointerExitHandler::OnPointerExit, state->event);
  for (const Ref<Node>& n : now)
    if (n && !has(before, n)) Tell(n, &PointerEnterHandler::OnPointerEnter, state->event);
}

// ---------------------------------------------------------------- what happens

void Press() {
  PointerEvent& e = state->event;
  e.pressPosition = e.position;
  e.pressTime = Time::Unscaled();
  e.isDragging = false;
  state->pressHit = e.hit;
  // A press where no SelectHandler is found selects nothing and so deselects the old node, unless
  // a SelectionKeeper lies above the hit.
  if (!HandlerAbove<SelectionKeeper>(e.hit)) Touches::Select(HandlerAbove<SelectHandler>(e.hit));
  e.pressed = HandlerAbove<PointerDownHandler>(e.hit);
  Tell(e.pressed, &PointerDownHandler::OnPointerDown, e);
  // Without a handler for the press itself, the nearest click handler becomes the pressed node. If
  // there is one, only that node can get the click later.
  if (!e.pressed) e.pressed = HandlerAbove<PointerClickHandler>(e.hit);
  state->clickable = true;
  e.dragged = HandlerAbove<DragHandler>(e.hit);
  Tell(e.dragged, &PotentialDragHandler::OnPotentialDrag, e);
}

void Drag() {
  PointerEvent& e = state->event;
  if (!e.dragged) return;
  if (!e.isDragging) {
    // Tested only until the drag has begun; after that the finger may come back to where it
    // started and still drags.
    if (Distance(e.position, e.pressPosition) < kDragInches * Screen::Density()) return;
    e.isDragging = true;
    state->clickable = false;
    Tell(e.dragged, &BeginDragHandler::OnBeginDrag, e);
    // `pressed` is emptied here, so Release sends it no second OnPointerUp.
    if (e.pressed != e.dragged) Tell(std::exchange(e.pressed, nullptr), &PointerUpHandler::OnPointerUp, e);   // a list moves on, its row is let go
  }
  if (e.delta != Vec2()) Tell(e.dragged, &DragHandler::OnDrag, e);
}

void Release() {
  PointerEvent& e = state->event;
  // Both are emptied before any handler runs, so one that calls Cancel meanwhile finds no node to
  // tell again.
  const Ref<Node> pressed = std::exchange(e.pressed, nullptr), dragged = std::exchange(e.dragged, nullptr);
  // Decided before OnPointerUp, so what that handler does to the nodes can't change the answer.
  const bool clicks = state->clickable && pressed && e.hit && e.hit->IsBelow(pressed);   // also on a button that has grown on it meanwhile
  Tell(pressed, &PointerUpHandler::OnPointerUp, e);
  if (clicks) Tell(pressed, &PointerClickHandler::OnPointerClick, e);
  if (e.isDragging) Tell(dragged, &EndDragHandler::OnEndDrag, e);
  e.isDragging = false;
}

void PushList(float notches) {
  for (Ref<Node> n = Touches::At(Input::PointerPosition()); n; n = n->Parent())
    if (const Ref<ScrollRect> list = n->TryGet<ScrollRect>(); list && list->IsRunning() && list->Vertical())
      return list->SetVelocity(list->Velocity() - Vec2{0, kWheelPush * notches});
}

void Run() {
  TouchKeyboard::TakeInput();   // a tap elsewhere ends an edit with all that was typed until then
  if (const float notches = Input::WheelTurned(); notches != 0) PushList(notches);
  const bool down = Input::PointerWentDown(), up = Input::PointerWentUp();
  if (!down && !up && !Input::PointerIsDown()) return;
  PointerEvent& e = state->event;
  const Vec2 now = Input::PointerPosition();
  // On a press the stored position is still that of the last touch, and the jump from there must
  // not count as movement.
  e.delta = down ? Vec2() : now - e.position;
  e.position = now;
  e.hit = Touches::At(now);
  MoveOver(e.hit);
  if (down) Press();
  Drag();
  if (!up) return;
  Release();
  // A lifted finger is over nothing, so all nodes it had entered now get their exit.
  e.hit = nullptr;
  MoveOver(nullptr);
}

const bool added = (Frame::Add(Frame::Stage::Touches, &Run), true);

}   // namespace

Ref<Node> Touches::At(Vec2 position) {
  HitTest test(position, {});
  // Canvases on the screen are asked first; those in the world get the touch only if none of these
  // takes it.
  for (Canvas* canvas : InterfaceList::ScreenCanvases()) canvas->Contents().Walk(*canvas, test);
  if (test.hit) return const_cast<Node*>(test.hit);

  const std::vector<WorldView> views = WorldView::All();
  const Vec2 screen = {static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
  for (size_t i = views.size(); i-- > 0;) {   // the last one drawn lies on top
    // From pixels to the view's -1 to 1: on a screen 1000 wide, x = 750 becomes 0.5.
    HitTest inWorld(position / screen * 2 - Vec2{1, 1}, views[i].matrix);
    for (Canvas* canvas : InterfaceList::WorldCanvases(views[i])) canvas->Contents().Walk(*canvas, inWorld);
    if (inWorld.hit) return const_cast<Node*>(inWorld.hit);
  }
  return nullptr;
}

bool Touches::IsOverInterface() { return IsOverInterface(Input::PointerPosition()); }
bool Touches::IsOverInterface(Vec2 position) { return static_cast<bool>(At(position)); }

Ref<Node> Touches::Selected() { return state->selected; }

void Touches::Select(Ref<Node> node) {
  if (state->selected == node) return;
  // The selection changes before OnDeselect runs. If that handler selects something else, the test
  // below keeps `node` from hearing OnSelect after it has already lost the selection.
  Tell(std::exchange(state->selected, node), &DeselectHandler::OnDeselect);
  if (state->selected == node) Tell(node, &SelectHandler::OnSelect);
}

void Touches::Cancel() {
  // Must come before Release, which would otherwise click if the finger is still on the pressed
  // node. The handlers still hear the up and the end of a drag.
  state->clickable = false;
  Release();
}
