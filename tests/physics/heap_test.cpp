/*
 * Pours heaps of bodies and checks that a seed decides how they end and that a heap can be emptied
 * piece by piece. Pour alternates between adding a thing and running frames, so the pile builds up
 * while physics runs.
 */
#include "bench/heap.h"

#include "tests/rig/rig.h"

class HeapOfBodiesTest : public Rig {
 public:
  void Pour(Heap& heap) {
    while (!heap.Poured()) {
      heap.PourOne();
      Frames();
    }
  }
  double SecondsUntilSleep() {
    double seconds = 0;
    // Gives up after 20 seconds, and a heap that stays restless then fails the limit of 8.
    for (; !Physics::IsSleeping() && seconds < 20; seconds += 0.1) Run(0.1);
    return seconds;
  }
};

TEST_F(HeapOfBodiesTest, OneSeedEndsInOneHeap) {
  std::vector<uint64_t> ends;
  for (const uint64_t seed : {7, 8, 7}) {
    Heap heap(12, seed);
    Pour(heap);
    Run(3);
    ends.push_back(heap.Hash());
  }
  EXPECT_EQ(ends[0], ends[2]);
  EXPECT_NE(ends[0], ends[1]);
}

TEST_F(HeapOfBodiesTest, ItRestsIsPickedFromAboveAndSinksTogether) {
  Heap heap(12);
  Pour(heap);
  EXPECT_LT(SecondsUntilSleep(), 8);
  while (!heap.things.empty()) {
    for (const Ref<Node>& thing : heap.things) {
      const Vec3 p = thing->Position();
      ASSERT_TRUE(p.x > Heap::kLow.x && p.x < Heap::kHigh.x && p.y > 0 && p.z > Heap::kLow.z && p.z < Heap::kHigh.z) << thing->Name();
    }
    const Vec3 above = heap.things.front()->Position() + Vec3(0, 10, 0);
    const auto hit = Physics::Raycast(above, {0, -1, 0}, 20);
    ASSERT_TRUE(hit);
    // The ray may meet another thing lying higher than the first, so the one it hit is removed.
    const auto picked = std::find(heap.things.begin(), heap.things.end(), hit->collider->GetNode());
    ASSERT_NE(picked, heap.things.end());
    heap.Remove(static_cast<size_t>(picked - heap.things.begin()));
    Run(0.3);
  }
  EXPECT_TRUE(Physics::IsSleeping());
}
