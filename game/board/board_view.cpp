/*
 * Fits cameras, tray and banner lift to the screen, and carries nodes between the space of the
 * heap and that of the tray. Fit works out row, tilt and nearer, on which the carrying rests, so
 * it must have run before. OnUpdate compares the screen with what Fit stored and fits anew after a
 * change; the walls follow at once, the objects of the board a frame later.
 */
#include "game/board/board_view.h"

#include "engine/device/screen.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/board/above_banner.h"
#include "game/board/game_logic_controller.h"
#include "game/board/wall_manager.h"

DESCRIBE(BoardView, FIELDS(heap, tray, flight, trayCanvas, traySun, sunAngles, height, fieldOfView, rowHeight, turned, closer, bannerRoom))

void BoardView::Fit() {
  screen = {static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
  safe = Screen::SafeArea();
  lift = LiftOfBanner();
  for (const Ref<AboveBanner>& part : Scene::FindAll<AboveBanner>(Node::Hidden::Included)) part->Lift(lift);
  const float units = screen.y / Screen::Unit();
  // Keeps the size of things in interface units: at 1920 units of height the field stays 31
  // degrees, at 2400 it grows to about 38.
  const float field = 2 * Degrees(std::atan(std::tan(Radians(fieldOfView / 2)) * units / 1920));
  for (const Ref<Camera>& camera : {heap, tray, flight}) {
    camera->GetNode()->SetPose({0, height, 0}, Quat::Euler({90, 0, 0}));
    camera->SetFieldOfView(field);
  }
  const float plane = height - 0.5f;
  // Shrinks with windows narrower than 9:16: a ratio of 0.45 gives 0.86 * 0.8 = 0.688.
  nearer = closer * std::min(1.0f, screen.x / screen.y / 0.5625f);
  // The heap camera must have its new pose and field by now, and InTray below needs row, tilt and
  // nearer in turn.
  row = heap->ScreenToWorld({screen.x / 2, (rowHeight + lift) * Screen::Unit(), plane});
  tilt = Quat::Euler({-turned, 0, 0});
  tray->GetNode()->SetPose(InTray({0, height, 0}), tilt * Quat::Euler({90, 0, 0}));
  traySun->SetTurn(tilt * Quat::Euler(sunAngles));
  trayCanvas->SetPlaneDistance(plane * nearer);
}

float BoardView::LiftOfBanner() const {
  // With 150 units left to the banner, a room of 200 lifts by 50 and one of 120 not at all.
  return NoInternetController::IsInstanceValid() ? std::max(0.0f, NoInternetController::I()->RoomForBanner() - bannerRoom) : 0;
}

void BoardView::OnUpdate() {
  const Vec2 now = {static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
  if (screen == now && safe == Screen::SafeArea() && lift == LiftOfBanner()) return;
  Fit();
  if (const auto walls = WallManager::I()) walls->UpdateBoundsObject();
  StartRoutine(FollowTray());
}

Routine BoardView::FollowTray() {
  co_await NextFrame();   // by then the cells have found their places
  const auto board = GameLogicController::I();
  if (!board) co_return;
  board->OganizeHoldObjects();
  board->FetchStrays();   // a narrower window leaves some beyond its walls
}

bool BoardView::IsInTray(const Ref<Node>& node) const { return node->Layer() == trayCanvas->GetNode()->Layer(); }

void BoardView::TakeToTray(const Ref<Node>& node) const {
  Carry(node, tilt, nearer);
  node->SetLayerOfAll(trayCanvas->GetNode()->Layer());
}

void BoardView::TakeToBoard(const Ref<Node>& node) const {
  // Turn and scale are the inverse of those in TakeToTray, which holds as long as no Fit has
  // changed them in between.
  Carry(node, tilt.Inverse(), 1 / nearer);
  node->SetLayerOfAll(LayerOf("Flight"));
}

Vec3 BoardView::GroundOfCell(Vec3 middle) const {
  const Vec3 stands(0, 0.5f, 0.1f);
  return middle - tray->GetNode()->Forward() * (0.4f * nearer / closer) - stands;
}

Vec3 BoardView::WayToTray(Vec3 from, Vec3 cell) const {
  const Vec3 eye = tray->GetNode()->Position(), middle = from + (cell - from) * 0.5f;
  // Drawn from the middle of the way towards the tray's camera by 12 hundredths of the distance,
  // so the flight bows to the viewer.
  return middle + (eye - middle) * 0.12f;
}

void BoardView::Carry(const Ref<Node>& node, Quat by, float scale) const {
  node->SetLocalScale(node->LocalScale() * scale);
  // The row is the fixed point: a node standing on it keeps its position and only turns and
  // changes its size.
  node->SetPose(row + by * (node->Position() - row) * scale, by * node->Turn());
}
