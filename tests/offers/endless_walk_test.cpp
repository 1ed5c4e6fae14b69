/*
 * Checks the order in which the packs of the endless offer follow each other and which
 * configurations are accepted, without starting a game. Slot and Pack build the parts, Example
 * puts them into a correct configuration, and the tests walk through it or spoil one thing in it.
 * The walk keeps no place of its own: each step takes the last place and returns the next.
 */
#include "engine/device/store.h"
#include "game/offers/endless_offer/endless_offer_data.h"
#include "game/offers/endless_offer/row/pack_walk.h"
#include "tests/rig/rig.h"

namespace {

EndlessSlotDto Slot(int rewards = 1) {
  EndlessSlotDto slot;
  slot.rewardList = List<EndlessReward>();
  for (int i = 0; i < rewards; i++) slot.rewardList.Add({.name = "C", .amount = 100});
  return slot;
}
// Slot 0 of a pack is the paid one and stays unset if isSold is false; the free ones count from 1.
EndlessPackDto Pack(bool isSold, int free) {
  EndlessPackDto pack;
  if (isSold) pack.buySlot = Slot();
  for (int i = 0; i < free; i++) pack.freeSlotList.push_back(Slot());
  return pack;
}

// The ids in packOrder are indexes into endlessList, so the first entry, id 0, never comes up and
// 6 is the last id there is.
Shared<EndlessOfferEventConfig> Example() {
  const auto config = New<EndlessOfferEventConfig>();
  config->uiStyle = 1;
  config->packOrder = {List<int>{1, 2, 3}, List<int>{4, 5, 6}};
  config->endlessList =
      List<EndlessPackDto>{Pack(false, 1), Pack(true, 2), Pack(true, 0), Pack(false, 1), Pack(true, 1), Pack(true, 0), Pack(true, 0)};
  return config;
}

class EndlessWalkTest : public Rig {
 public:
  static bool IsCorrect(const Shared<EndlessOfferEventConfig>& config, int labels = 6) {
    // Price labels are made for the packs from 1 up to labels. Three are enough, because only the
    // fixed packs 1 to 3 need one; pack 3 needs it though it has nothing to sell.
    List<PackPriceDisplayDto> prices;
    for (int i = 1; i <= labels; i++) prices.Add({i, "$1"});
    DynamicRewardAsset rewards;
    rewards.dynamicRewards = {{"C", nullptr}, {"OTime", nullptr}};
    return EndlessConfigCheck::IsCorrectConfigFormat(*config, prices, {{.eventName = "weeklychallenge"}}, rewards);
  }
};

}   // namespace

TEST_F(EndlessWalkTest, FixedPacksComeOnceAndThenTheLoopForEver) {
  const PackWalk walk(Example(), 18);
  PackStatusInfoDto at = walk.First();
  std::string way;
  // The fixed packs give five stops, with 3.1 alone for pack 3 as it has no paid slot. The loop of
  // four stops, 4.0 4.1 5.0 6.0, then runs twice and begins a third time.
  for (int i = 0; i < 14; i++, at = walk.Next(at)) way += Format("{0}.{1} ", at.packId, at.slotId);
  EXPECT_EQ(way, "1.0 1.1 1.2 2.0 3.1 4.0 4.1 5.0 6.0 4.0 4.1 5.0 6.0 4.0 ");

  at = walk.Next(walk.First());
  EndlessOfferPlugin::DataManager::SavePackStatusInfo(at);
  EXPECT_EQ(Store::GetText("EO_firstPackStatusInfo"), R"({"isDoneFixedLoop":false,"packIdOrderInLoop":0,"packId":1,"slotId":1,"bgId":1})");
  EXPECT_EQ(EndlessOfferPlugin::DataManager::LoadPackStatusInfo(), at);
  EXPECT_TRUE(walk.Fits(at));
  Store::SetText("EO_firstPackStatusInfo", "no cursor");
  EXPECT_FALSE(walk.Fits(EndlessOfferPlugin::DataManager::LoadPackStatusInfo())) << "it counts as fresh";
}

TEST_F(EndlessWalkTest, OnlyAWalkWithoutHolesIsAccepted) {
  EXPECT_TRUE(IsCorrect(Example()));
  EXPECT_TRUE(IsCorrect(Example(), 3));
  EXPECT_FALSE(IsCorrect(Example(), 2)) << "a fixed pack without a price label";
  const std::pair<const char*, void (*)(EndlessOfferEventConfig&)> faults[] = {
      {"too few packs",
       [](auto& c) {
         c.packOrder.packLoop = {4, 5};
       }},
      {"no fixed pack",
       [](auto& c) {
         c.packOrder = {List<int>(), List<int>{1, 2, 3, 4, 5, 6}};
       }},
      {"no order", [](auto& c) { c.packOrder = {}; }},
      {"an unknown look", [](auto& c) { c.uiStyle = 2; }},
      {"a pack that isn't there",
       [](auto& c) {
         // Seven packs have the ids 0 to 6, so 7 points behind the end.
         c.packOrder.packLoop = {4, 5, 7};
       }},
      {"an empty pack", [](auto& c) { c.endlessList[5] = EndlessPackDto(); }},
      {"a free slot without rewards", [](auto& c) { c.endlessList[1].freeSlotList[0] = Slot(0); }},
      {"nothing for money", [](auto& c) { c.endlessList[1].buySlot = Slot(0); }},
      {"too many rewards", [](auto& c) { c.endlessList[1].buySlot = Slot(13); }},
      {"an unknown reward", [](auto& c) { c.endlessList[1].buySlot.rewardList[0].name = "X"; }},
      {"an unknown event", [](auto& c) { c.endlessList[1].buySlot.rewardList[0].eventName = "race"; }},
      {"nothing of it", [](auto& c) { c.endlessList[1].freeSlotList[0].rewardList[0].amount = 0; }}};
  // Each fault gets a fresh example, so that only one thing is wrong at a time.
  for (const auto& [fault, make] : faults) {
    const auto config = Example();
    make(*config);
    EXPECT_FALSE(IsCorrect(config)) << fault;
  }
}
