/*
 * Turns the pointer's movement into carried goods and a turning shelf. OnUpdate runs a small state
 * machine: a press decides whether the drag holds an item or the shelf, the frames in between go
 * to CarryItem or TurnShelf, and the release drops the item or lets a swipe run on. These handlers
 * don't turn the shelf themselves but leave a state and a speed or step behind, which AdvanceShelf
 * adds to the angle y at the end of the frame. Goods that find no free slot go back to the place
 * their box still records for them.
 */
#include "engine/device/input.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "engine/time/time.h"
#include "game/minigames/framework/mini_game_services.h"
#include "game/minigames/goods_sort/m02gs.h"
#include "game/minigames/goods_sort/tutorial_manager.h"

// The finger turns the shelf and carries goods. Beyond the shelf's edge goods turn it, too.
namespace MiniGames::M02GS {

namespace {

constexpr float kStep = 15;         // degrees of an accelerated turn
constexpr float kFlick = 2;         // pixels in the last frame of a swipe that goes on by itself
constexpr float kDragSpeed = -14;   // degrees a second for a pixel in a frame

}   // namespace

// ---------------------------------------------------------------- looking

Vec3 M02GS::PointerAt(float depth) const { return _camera->ScreenToWorld(Vec3(Input::PointerPosition(), depth)); }

std::optional<Ref<Node>> M02GS::InputRaycast(int layer) const {
  const Ray ray = _camera->ScreenRay(Input::PointerPosition());
  const auto hit = Physics::Raycast(ray.from, ray.direction, maxDistanceToRay, 1u << layer);
  return hit ? std::optional(hit->collider->GetNode()) : std::nullopt;
}

// Gives 0 when no place is free or each free one is 10 or more away, so the caller has to check
// the slot again. With places -1, 0 and 1, the last one taken, and the pointer at 0.8, the
// distances 1.8 and 0.8 count and the result is 1.
int M02GS::FindNearestPos(const std::array<float, 3>& places, float pointer, const std::array<bool, 3>& isFree) {
  int best = 0;
  float nearest = 10;
  for (size_t i = 0; i < places.size(); i++)
    if (const float distance = std::abs(places[i] - pointer); isFree[i] && distance < nearest) nearest = distance, best = static_cast<int>(i);
  return best;
}

// Works for a carried item because Press leaves it recorded in its slot. Without a box or slot,
// both position and angle come back as zero.
Vec3 M02GS::GetOriginalPosInCell(const Ref<Node>& item, float& angle) const {
  angle = 0;
  const Ref<ShelfCell> cell = CellOf(item);
  const int slot = cell ? cell->GetIndexOfItemInCell(item) : ShelfCell::kSlots;
  if (slot == ShelfCell::kSlots) return {};
  angle = cell->rotOfItems[static_cast<size_t>(slot)];
  return cell->posOfItems[static_cast<size_t>(slot)];
}

// ---------------------------------------------------------------- placing

void M02GS::PlaceItemAtPosition(const Ref<Node>& item, Vec3 position, float angle) {
  const Quat turned = shelfParent->Turn();
  // The pose is set in the world while the shelf stands at zero. Putting the turn back afterwards
  // carries along whatever hangs below the shelf, so the item ends up in its place on the turned
  // shelf.
  shelfParent->SetTurn({});   // places are known for the shelf as it was drawn
  const Vec3 rest = MiniGameObjectHelper::GetTemplateOriginEulerAngle(item->Name());
  item->SetPose(position + Vec3(0, item->Get<DragAndDrop>()->BottomOffset, 0), Quat::Euler({rest.x, rest.y + angle + 90, rest.z}));
  shelfParent->SetTurn(turned);
}

void M02GS::HandleDroppingInCell(Ref<Node> cellObject, Ref<ShelfCell> cell, Ref<Node> item, int slot, bool playsSound) {
  // The old slot is emptied before the new one is filled, so a move within one box leaves the item
  // recorded once and the match test below sees the final contents.
  if (const Ref<ShelfCell> from = CellOf(item))
    if (const int old = from->GetIndexOfItemInCell(item); old < ShelfCell::kSlots) from->AddItemInPosition(nullptr, old);
  PlaceItemAtPosition(item, cell->posOfItems.at(static_cast<size_t>(slot)), cell->rotOfItems.at(static_cast<size_t>(slot)));
  cell->AddItemInPosition(item, slot);
  item->SetParent(cellObject);
  if (playsSound) MiniGameAudioManager::PlaySound("Dropping sound");
  if (cell->CheckTrippleMatch()) StartRoutine(HandleMatching(cell));
}

// The item must already lie in a box, as its old slot receives whatever was in the target slot. If
// that was free, the old slot becomes free and nothing else is placed.
void M02GS::SwapPosOfItemsToCell(Ref<Node> item, const Ref<ShelfCell>& cell, int slot, bool trims) {
  const Ref<ShelfCell> from = CellOf(item);
  const int oldSlot = from->GetIndexOfItemInCell(item);
  const Ref<Node> other = cell->itemsInCell.at(static_cast<size_t>(slot));
  if (other == item) return;
  const auto put = [&](const Ref<Node>& what, const Ref<ShelfCell>& where, int at) {
    where->AddItemInPosition(what, at);
    if (!what) return;
    PlaceItemAtPosition(what, where->posOfItems.at(static_cast<size_t>(at)), where->rotOfItems.at(static_cast<size_t>(at)));
    what->SetParent(where->GetNode());
  };
  put(other, from, oldSlot);
  put(item, cell, slot);
  if (from->CheckTrippleMatch()) TrimAfterGen(from);
  if (trims && cell->CheckTrippleMatch()) TrimAfterGen(cell);
}

// ---------------------------------------------------------------- the finger

void M02GS::OnUpdate() {
  // The tutorial projects its start and end to the screen once, so the view must not be fitted
  // anew while it runs.
  if (shelfParent && fittedAspect != _camera->Aspect() && !tutorialManager->IsTutorial()) FitToScreen();
  if (mouseState == State::disable || !shelfParent) return;
  if (Input::PointerWentDown() && mouseState != State::drag)
    Press();
  else if (Input::PointerWentUp() && mouseState == State::drag)
    Release();
  else if (mouseState == State::drag)
    draggingElement == Dragging::cell ? TurnShelf() : CarryItem();
  // Last, so that a turn asked for above shows in the same frame. While the state is disable this
  // isn't reached and the shelf stands still.
  AdvanceShelf();
}

void M02GS::Press() {
  // In the tutorial a press can only take hold of the shelf, because TutorialManager carries the
  // item itself.
  const auto touched = tutorialManager->IsTutorial() ? std::nullopt : InputRaycast(LayerOf("MiniGameTouch"));
  if (!touched) {
    draggingElement = Dragging::cell;
    rotatingState = ShelfState::stable;
    preMousePos = Input::PointerPosition();
    mouseState = State::drag;
    return;
  }
  const auto goods = (*touched)->TryGetAbove<DragAndDrop>();
  const Ref<ShelfCell> cell = CellOf(*touched);
  // Leaving here keeps the state out of drag, so the rest of this touch moves nothing.
  if (!goods || goods->WillDestroy || !cell || !IsFacingToCamera(cell->GetNode()->Angles().y)) return;
  mouseState = State::drag;
  draggingElement = Dragging::item;
  carriedItem = goods->GetNode();
  rotateItem = carriedItem->Angles();
  // Kept for ReleaseItem, which compares the pointer with the slots at this same depth.
  itemDepth = _camera->WorldToScreen(carriedItem->Position()).z;
  clickedMousePos = Input::PointerPosition();
  MiniGameAudioManager::PlaySound("Choosing sound");
}

void M02GS::Release() {
  mouseState = State::up;
  // Must come before the calls below: they may start an accelerated turn, which this line would
  // cancel.
  rotatingState = ShelfState::stable;
  if (draggingElement == Dragging::item) ReleaseItem();
  // TurnShelf moved preMousePos along in each frame, so the difference is the last frame's
  // movement and not the whole swipe. Five pixels to the right exceed kFlick and give a step of
  // -15 degrees, the same direction as the drag.
  if (draggingElement == Dragging::cell)
    if (const float moved = Input::PointerPosition().x - preMousePos.x; std::abs(moved) > kFlick) Accelerate(moved > 0 ? -kStep : kStep);
  draggingElement = Dragging::none;
  rotatedAngle = 0;
}

void M02GS::ReleaseItem() {
  const Ref<Node> item = std::exchange(carriedItem, nullptr);
  const auto hit = InputRaycast(LayerOf("MiniGame"));
  if (const Ref<ShelfCell> cell = hit ? CellOf(*hit) : nullptr) {
    // Slots are a third of a box's angle apart. With 6 boxes in a ring that is 60 / 3 = 20
    // degrees, so the outer slots lie 0.342 * (radius + 0.1) to either side of the middle.
    const float middle = cell->GetNode()->Position().x, apart = (radius + 0.1f) * std::sin(2 * kPi / static_cast<float>(numberOfCellsInALayer) / 3);
    const int slot =
        FindNearestPos({middle - apart, middle, middle + apart}, PointerAt(itemDepth).x, {cell->IsFree(0), cell->IsFree(1), cell->IsFree(2)});
    if (cell->IsFree(slot)) return HandleDroppingInCell(cell->GetNode(), cell, item, slot, true);
  }
  float angle = 0;
  const Vec3 home = GetOriginalPosInCell(item, angle);
  MiniGameAudioManager::PlaySound("Dropping sound");
  PlaceItemAtPosition(item, home, angle);
  if (!hit && std::exchange(accelerationFlag, false)) Accelerate(PointerAt(std::abs(_camera->GetNode()->Position().z)).x > 0 ? kStep : -kStep);
}

// The speed is in degrees a second: 10 pixels to the right give -140, which AdvanceShelf turns
// into -2.8 degrees in a frame of 0.02 seconds. A tween still running from an accelerated turn
// would set the angle as well, so it is ended first.
void M02GS::TurnShelf() {
  tween::Of(shelfParent).Kill();
  const float x = Input::PointerPosition().x;
  angleToRotate = (x - preMousePos.x) * kDragSpeed;
  preMousePos = Input::PointerPosition();
  if (angleToRotate != 0) rotatingState = ShelfState::rotating;
}

void M02GS::CarryItem() {
  // Takes the shelf's axis to stand at z 0, so the camera's distance from there is the depth of
  // the axis.
  const float axis = std::abs(_camera->GetNode()->Position().z);
  const Vec3 before = PointerAt(axis - (radius + 1));   // in front of the shelf
  const float across = PointerAt(axis).x;
  carriedItem->SetPosition(before);
  rotateItem.y += 60 * Time::Delta();
  if (rotateItem.y > 360) rotateItem.y = 0;
  carriedItem->SetAngles(rotateItem);

  const float beyond = std::abs(across) - radius, x = Input::PointerPosition().x;
  // The pointer must also be farther out than where the press began. Goods picked up near the edge
  // don't turn the shelf until they are pulled outward.
  if (beyond >= 0 && (across > 0 ? x > clickedMousePos.x : x < clickedMousePos.x)) {
    tween::Of(shelfParent).Kill();
    const float pull = 10 * beyond;
    rotatingState = ShelfState::rotating;
    // The farther out, the faster: 0.5 beyond the edge is a pull of 5 and a factor of 7.5, while 1
    // beyond is a pull of 10 and, being above 8, a factor of 20.
    angleToRotate = static_cast<float>(DragObjectToRotateSpeed) * (before.x > 0 ? pull : -pull) * (pull > 8 ? 2 : 1.5f);
    accelerationFlag = angleToRotate > 45;
  } else if (beyond < 0 && std::exchange(accelerationFlag, false)) {
    Accelerate(before.x > 0 ? kStep : -kStep);
  }
}

// ---------------------------------------------------------------- the shelf

void M02GS::Accelerate(float degrees) {
  accelerationDegrees = degrees;
  rotatingState = ShelfState::accelerating;
}

void M02GS::AdvanceShelf() {
  if (rotatingState == ShelfState::accelerating) {
    // y takes the new angle at once while the tween needs half a second to show it. The state
    // returns to stable right away, so one request makes one step.
    y += accelerationDegrees;
    tween::TurnLocal(shelfParent, {0, y, 0}, 0.5f);
    rotatingState = ShelfState::stable;
  } else if (rotatingState == ShelfState::rotating) {
    const float angle = Time::Delta() * angleToRotate;
    y += angle;
    rotatedAngle += angle;
    shelfParent->SetLocalAngles({0, y, 0});
    // Goes on until the shelf has turned by more than one second's worth of the present speed,
    // unless a handler changes the state first.
    if (std::abs(rotatedAngle) <= std::abs(angleToRotate)) return;
    rotatingState = ShelfState::stable;
    rotatedAngle = 0;
    // Keeps y within one turn without a visible jump: 370 becomes 10 and -365 becomes -5.
    if (std::abs(y) >= 360) y += y > 0 ? -360.0f : 360.0f;
  }
}

}   // namespace MiniGames::M02GS
