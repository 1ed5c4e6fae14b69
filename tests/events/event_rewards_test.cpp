/*
 * Checks that the reward codes of events are known both to the event list, which gives their
 * pictures and prefixes, and to the manager of daily rewards.
 */
#include "game/events/rewards/game_event_reward_type_list.h"
#include "game/player/rewards/reward_type_manager.h"
#include "tests/rig/rig.h"

using KVTGameEvent::DynamicReward::GameEventRewardTypeList;
using KVTGameEvent::DynamicReward::RewardData;

class EventRewardsTest : public Rig {};

TEST_F(EventRewardsTest, RewardCodesHaveTheirPictures) {
  const auto list = GameEventRewardTypeList::OfGame();
  ASSERT_TRUE(list);
  for (const char* code : {"C", "H", "F", "M", "E", "U", "S", "B", "ETime", "BTime", "MTime"}) {
    EXPECT_TRUE(list->GetSpriteByName(code)) << code;
    EXPECT_TRUE(DailyReward::RewardTypeManager::OfGame()->GetRewardType(code)) << code;
  }
  // The list tells upper from lower case, so "c" finds no sprite although "C" does. An unknown
  // code gets an empty prefix.
  EXPECT_FALSE(list->GetSpriteByName("c"));
  EXPECT_FALSE(list->IsValidReward("Jetpack"));
  EXPECT_EQ(list->GetRewardPrefixByName("H"), "x");
  EXPECT_EQ(list->GetRewardPrefixByName("Jetpack"), "");
  EXPECT_EQ(list->GetSpriteBySpriteName(list->GetSpriteByName("F")->Name()), list->GetSpriteByName("F"));
  EXPECT_EQ(list->GetRewardTypes().Count(), list->DynamicRewards.Count());
  // Only the flag has a space after its comma.
  EXPECT_EQ((RewardData{"H", 3, true}).ToString(), "H,3, True");
}
