/*
 * Places the walls from the visible area and answers questions about the board's limits.
 * UpdateBoundsObject must run first, since screenBounds feeds the top and side limits.
 */
#include "game/board/wall_manager.h"

#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "game/board/board_view.h"
#include "game/core/constant.h"
#include "game/flow/game_manager.h"

DESCRIBE(WallManager, FIELDS(TopBoundary, BotBoundary, RightBoundary, LeftBoundary, RoofBoundary, leftOffset, rightOffset, topOffset))

float WallManager::RatioScale() { return Constant::RatioScale(); }

void WallManager::OnCreate() {
  UpdateBoundsObject();
  RoofBoundary->SetActive(false);
}

void WallManager::UpdateBoundsObject() {
  // The view is fitted first because the corner is then read through the camera.
  if (const auto view = BoardView::I()) view->Fit();
  const auto camera = GameManager::I()->CameraMain;
  screenBounds = camera->ScreenToWorld({static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height()), camera->GetNode()->Position().y});
  TopBoundary->SetPosition({0, 0, TopLimit()});
  BotBoundary->SetPosition({0, 0, BotLimit()});
  LeftBoundary->SetPosition({LeftLimit(), 0, 0});
  RightBoundary->SetPosition({RightLimit(), 0, 0});
}

float WallManager::TopLimit() const {
  constexpr float kLeast = 0.4f;
  const float height = static_cast<float>(Screen::Height()), notch = height - Screen::SafeArea().Max().y;
  // With a height of 2000, a notch of 100 and screenBounds.z at 10, the notch costs 1 unit and the
  // limit is 8.5. A notch of 20 would cost 0.2, which is raised to 0.4.
  return screenBounds.z - topOffset - (notch > 0 ? std::max(kLeast, notch / height * 2 * screenBounds.z) : 0);   // as far as the counters move down
}
float WallManager::BotLimit() const { return BoardView::I()->Row().z - 0.5f * BotBoundary->LocalScale().z + 0.8f; }

Vec3 WallManager::GetRandomPosInBound(int index) const {
  // The 3 is taken off after the draw, so z lies between BotLimit + 5 and TopLimit - 3.
  return {GameRandom().Range(-5.0f, 5.0f), 2 + 0.02f * static_cast<float>(index), GameRandom().Range(BotLimit() + 8, TopLimit()) - 3};
}

bool WallManager::IsOutSizeOfBoard(const Ref<Node>& object) const {
  const Vec3 at = object->Position();
  // An object that has fallen below -10 counts as out, even within the walls.
  return at.x > RightLimit() || at.x < LeftLimit() || at.z > TopLimit() || at.z < BotLimit() || at.y < -10;
}

bool WallManager::IsNearWall(const Ref<Node>& object) const {
  constexpr float kHalfWall = 2.5f, kNear = 0.3f;
  return GetDistance(object, TopBoundary, kHalfWall, true) < kNear || GetDistance(object, BotBoundary, kHalfWall, true) < kNear ||
         GetDistance(object, LeftBoundary, kHalfWall, false) < kNear || GetDistance(object, RightBoundary, kHalfWall, false) < kNear;
}

float WallManager::GetDistance(const Ref<Node>& a, const Ref<Node>& b, float offset, bool checkVertical) {
  const Vec3 way = a->Position() - b->Position();
  // Measured from the wall's face on either side: 2.7 from its centre leaves 0.2, which IsNearWall
  // counts as near.
  return std::abs(checkVertical ? way.z : way.x) - offset;
}
