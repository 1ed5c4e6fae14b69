/*
 * Turns reward texts such as "C,100" into rewards through a registry of types, and checks that a
 * malformed registry throws DataError. The fixture writes a registry of two types before each
 * test, because texts name their type by its abbreviation.
 */
#include "game/player/rewards/reward_list.h"
#include "game/player/rewards/reward_type_manager.h"
#include "tests/rig/rig.h"

namespace {

constexpr const char* kKinds =
    R"({"RewardTypes":[{"RewardName":"Coins","AbbreviationName":"C"},{"RewardName":"Shuffle30","AbbreviationName":"STime"}]})";

class RewardsTest : public Rig {
 protected:
  void SetUp() override {
    Rig::SetUp();
    WriteAsset("tables/reward_types.json", kKinds);
  }
};

}   // namespace

TEST_F(RewardsTest, TextsBecomeRewards) {
  using DailyReward::RewardList;
  // Just the first and last texts survive: a wrong case, a negative amount, a space, a missing or
  // extra comma, a missing type and a number too large for an int each drop their own entry and
  // leave the others alone.
  const auto rewards = RewardList::GetListRewardData({"C,100", "c,100", "C,-5", "C, 5", "C5", "C,5,6", ",5", "C,99999999999", "STime,30"});
  ASSERT_EQ(rewards.Count(), 2);
  EXPECT_EQ(rewards[0].ToString(), "C,100");
  EXPECT_EQ(rewards[0].RewardType->RewardName, "Coins");
  EXPECT_EQ(rewards[1].ToString(), "STime,30");
  EXPECT_FALSE(RewardList::GetListRewardData({"X,1"})) << "no list rather than an empty one";
}

TEST_F(RewardsTest, ABrokenRegistryIsNone) {
  EXPECT_THROW(DailyReward::RewardTypeManager("{"), DataError);
  EXPECT_THROW(DailyReward::RewardTypeManager(R"({"RewardTypes":[{"AbbreviationName":"C"},{"AbbreviationName":"C"}]})"), DataError);
}
