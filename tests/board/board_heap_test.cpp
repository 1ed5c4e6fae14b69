/*
 * Pours a whole level into the board and lets the physics settle, then checks that the heap lies
 * between the walls and that nothing floats. The second test disturbs the heap by taking objects
 * from below, renewing the physics, shuffling and moving some to the holder. Positions are only
 * judged after a rest or a fixed time, as objects on the move prove nothing.
 */
#include "tests/board/board_rig.h"

#include "engine/physics/physics.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/wall_manager.h"
#include "game/meta/weekly_challenge/weekly_collect_ui.h"

class BoardHeapTest : public BoardRig {
 public:
  static void ExpectAllInside() {
    const auto walls = WallManager::I();
    // Positions must lie 2.5 inside the limits the manager gives, with 0.1 of tolerance for
    // objects pressed against a wall.
    constexpr float kWall = 2.5f, kSlack = 0.1f;
    for (const auto& object : Board()->dragableObjects) {
      // Objects on the tray have left the heap, so the walls don't apply to them.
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
  const auto& all = Board()->dragableObjects;
  const auto ofTheWeek = std::count_if(all.begin(), all.end(), [](const auto& object) { return object->template TryGet<WeeklyObject>(); });
  // A "pair" stands for three objects here. The objects of the weekly challenge come on top and
  // have to be counted apart.
  EXPECT_EQ(Board()->pairCount * 3 + ofTheWeek, static_cast<int>(all.size()));
  RunUntil(&Physics::IsSleeping, 6);
  ExpectAllInside();
}

TEST_F(BoardHeapTest, NothingHangsInTheAirOrLeavesTheBoard) {
  StartLevel(24);
  RunUntil(&Physics::IsSleeping, 6);
  // The loop walks a copy, so that removing objects from the board can't disturb it.
  for (const auto& object : std::vector(Board()->dragableObjects))   // from below, the worst that can happen
    if (object->GetNode()->Position().y < 0.4f) Board()->ManualRemoveObject(object);
  RunUntil(&Physics::IsSleeping, 8);
  const auto heights = [] {
    std::vector<float> all;
    for (const auto& object : Board()->dragableObjects) all.push_back(object->GetNode()->Position().y);
    return all;
  };
  const auto before = heights();
  Physics::Renew();   // there nothing remembers what held it
  Run(0.2);           // what hung falls by 0.5 meanwhile, what leant on others only begins to slide
  const auto after = heights();
  // Heights are compared by index, so the list must not change between the two readings. The limit
  // of 0.2 lies well below the fall of a hanging object and still allows a little sliding.
  for (size_t i = 0; i < before.size(); i++) EXPECT_LT(before[i] - after[i], 0.2f) << Board()->dragableObjects[i]->UniqueID;

  EXPECT_TRUE(BoosterManager::I()->OnShuffle());
  Run(5);
  // The first five are copied out before any of them moves to the holder, so the loop doesn't
  // depend on what the move does to the board's list.
  const auto held = std::vector(Board()->dragableObjects.begin(), Board()->dragableObjects.begin() + 5);
  for (const auto& object : held) Board()->AddObjectToHolder(object, false, true);
  Run(0.5);
  Board()->RemoveObjectOnHolder(8);
  Run(4);
  ExpectAllInside();
}
