#include "tests/board/board_rig.h"

#include "engine/physics/physics.h"
#include "game/board/wall_manager.h"

class BoardHeapTest : public BoardRig {
 public:
  static void ExpectAllInside() {
    const auto walls = WallManager::I();
    constexpr float kWall = 2.5f, kSlack = 0.1f;
    for (const auto& object : Board()->dragableObjects) {
      if (Board()->IsObjectOnTray(object)) continue;
      const Vec3 at = object->GetNode()->Position();
      EXPECT_TRUE(at.x > walls->LeftLimit() + kWall - kSlack && at.x < walls->RightLimit() - kWall + kSlack &&
                  at.z > walls->BotLimit() + kWall - kSlack && at.z < walls->TopLimit() - kWall + kSlack && at.y > -0.6f && at.y < 8)
          << object->UniqueID << " lies at " << at.x << " " << at.y << " " << at.z;
    }
  }
};

TEST_F(BoardHeapTest, ALevelIsPouredAndComesToRestBetweenTheWalls) {
  StartLevel(24);
  EXPECT_GT(Board()->dragableObjects.size(), 100u);
  EXPECT_EQ(Board()->pairCount * 3, static_cast<int>(Board()->dragableObjects.size()));
  RunUntil(&Physics::IsSleeping, 6);
  ExpectAllInside();
}
