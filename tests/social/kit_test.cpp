/*
 * Checks the small helpers of the social kit: cooldowns kept as text in Store, the wording of
 * ages, image folders, a dictionary of limited size and a node pool. The cooldown test sets the
 * clock itself, while the pool test lets time pass with Run. Each test builds the state it needs.
 */
#include "engine/device/store.h"
#include "engine/time/time.h"
#include "game/social/kit/duration_timer.h"
#include "game/social/kit/image_saver.h"
#include "game/social/kit/limitation_dictionary.h"
#include "game/social/kit/ss_pool_manager.h"
#include "tests/rig/rig.h"

class KitTest : public Rig {};

TEST_F(KitTest, ACooldownFollowsItsHours) {
  Time::SetNow(DateTime(2025, 1, 1, 0, 0, 0, DateKind::Universal));
  EXPECT_TRUE(DurationTimer::DoneTimer("ask"));
  DurationTimer::SetNextTimeDuration("ask", 4);
  EXPECT_EQ(Store::GetText("ask").substr(0, 8), "-8584659");
  EXPECT_FALSE(DurationTimer::DoneTimer("ask"));
  const auto Left = [] { return std::round((DurationTimer::GetNextTimeDuration("ask") - DurationTimer::Now()).TotalHours() * 10) / 10; };
  // A stored end 4.5 hours away survives a check against 4, whereas 5.1 is cut back to 4, so the
  // accepted surplus ends somewhere between 0.5 and 1.1 hours.
  Store::SetText("ask", DurationTimer::Now().AddHours(4.5).WithKind(DateKind::Local).ToBinaryText());
  DurationTimer::CheckTimer("ask", 4);
  EXPECT_EQ(Left(), 4.5);
  Store::SetText("ask", DurationTimer::Now().AddHours(5.1).WithKind(DateKind::Local).ToBinaryText());
  DurationTimer::CheckTimer("ask", 4);
  EXPECT_EQ(Left(), 4);
  DurationTimer::ResetTimer("ask");
  EXPECT_TRUE(DurationTimer::DoneTimer("ask"));
}

TEST_F(KitTest, AgesAreToldInTwoUnits) {
  // 10260 minutes are 7 days and 3 hours and still read as days; 11520 are 8 days and read as 1w
  // 1d.
  const std::pair<double, const char*> ages[] = {{0.5, "a few seconds ago"}, {-9, "a few seconds ago"}, {59.2, "59m ago"},     {125.1, "2h 5m ago"},
                                                 {10260.1, "7d 3h ago"},     {11520.1, "1w 1d ago"},    {20160.1, "2w 0d ago"}};
  for (const auto& [minutes, text] : ages) EXPECT_EQ(GetTimer::ConvertTimerFromNow(Time::Now().AddMinutes(-minutes)), text);
}

TEST_F(KitTest, PicturesStayInTheirFolder) {
  Store::SetInt("coin", 5);
  ImageSaver::ClearAllImages("");
  ImageSaver::ClearAllImages("..");
  EXPECT_EQ(Store::GetInt("coin"), 5);
  EXPECT_FALSE(ImageSaver::LoadImage("faces", "../player"));
  LimitationDictionary<int, int> two(2);
  // Adding 1 again does not renew it: with room for two, 3 pushes out 1 and not 2.
  for (int i : {1, 2, 1, 3}) two.Add(i, i);
  EXPECT_TRUE(!two.ContainsKey(1) && two.ContainsKey(2) && two.ContainsKey(3));
}

TEST_F(KitTest, WhatNobodyWantsForTwoMinutesGoes) {
  const auto pool = SSPoolManager::I();
  const Ref<Node> original = Node::Make("frame"), parent = Node::Make("Parent");
  const Ref<Node> first = pool->Spawn(original, parent);
  EXPECT_EQ(first->Name(), "frame");
  pool->DeSpawn(first);
  EXPECT_EQ(pool->Spawn(original, parent), first);
  pool->DeSpawn(first);
  // 100 seconds lie within the two minutes, 140 in total lie beyond them.
  Run(100);
  EXPECT_TRUE(first);
  Run(40);
  EXPECT_FALSE(first);
}
