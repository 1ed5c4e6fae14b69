#include "game/board/wall_manager.h"

#include "game/flow/constant.h"

DESCRIBE(WallManager, FIELDS(TopBoundary, BotBoundary, RightBoundary, LeftBoundary, RoofBoundary, leftOffset, rightOffset, topOffset))

float WallManager::RatioScale() { return Constant::RatioScale(); }
void WallManager::OnCreate() {}
void WallManager::UpdateBoundsObject() {}
float WallManager::TopLimit() const { return screenBounds.z - topOffset; }
float WallManager::BotLimit() const { return -screenBounds.z; }
Vec3 WallManager::GetRandomPosInBound(int index) const { return {0, 2 + 0.02f * static_cast<float>(index), 0}; }
bool WallManager::IsOutSizeOfBoard(const Ref<Node>&) const { return false; }
bool WallManager::IsNearWall(const Ref<Node>&) const { return false; }

float WallManager::GetDistance(const Ref<Node>& a, const Ref<Node>& b, float offset, bool checkVertical) {
  const Vec3 way = a->Position() - b->Position();
  return std::abs(checkVertical ? way.z : way.x) - offset;
}
