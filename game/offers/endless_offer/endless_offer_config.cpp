/*
 * Describes the data types of the endless offer, looks up reward sprites by name and decides
 * whether a configuration can be used. IsCorrectConfigFormat goes from cheap checks of the lists
 * to the rewards in each slot and last to the pack order, and rejects the whole configuration at
 * the first mistake. Wrong rewards are also logged with the kind of slot they were found in.
 */
#include "game/offers/endless_offer/endless_offer_config.h"

DESCRIBE(EndlessReward, FIELDS(isSpecialObject, name, amount, notInfinite, eventName, replaceReward, replaceAmount))
DESCRIBE(EndlessSlotDto, FIELDS(rewardList))
DESCRIBE(EndlessPackDto, FIELDS(buySlot, freeSlotList))
DESCRIBE(PackOrderDto, FIELDS(fixedPack, packLoop))
DESCRIBE(EndlessOfferEventConfig, FIELDS(levelToShow, uiStyle, packOrder, endlessList))
DESCRIBE(PackPriceDisplayDto, FIELDS(packId, price))
DESCRIBE(PackStatusInfoDto, FIELDS(isDoneFixedLoop, packIdOrderInLoop, packId, slotId, bgId))
DESCRIBE(EventValidation, FIELDS(eventName, objectName, eventPhaseId, isValid))
DESCRIBE(EndlessDynamicReward, FIELDS(RewardName, Sprite))
DESCRIBE(DynamicRewardAsset, FIELDS(dynamicRewards))

Shared<Sprite> DynamicRewardAsset::GetSpriteByRewardName(const std::string& code) const {
  // The name has to match exactly, and of two entries with the same name the first wins. No match
  // gives null, which the method below turns into an empty name.
  for (const auto& reward : dynamicRewards)
    if (reward.RewardName == code) return reward.Sprite;
  return nullptr;
}
std::string DynamicRewardAsset::GetSpriteNameByRewardName(const std::string& code) const {
  const auto sprite = GetSpriteByRewardName(code);
  return sprite ? sprite->Name() : "";
}
bool DynamicRewardAsset::CheckHasNameInRewardList(const std::string& code) const {
  // A part of a listed name is enough here, unlike in GetSpriteByRewardName, so a code can pass
  // this test and still have no sprite.
  return std::any_of(dynamicRewards.begin(), dynamicRewards.end(), [&](const auto& reward) { return Contains(reward.RewardName, code); });
}

bool EndlessConfigCheck::IsCorrectConfigFormat(const EndlessOfferEventConfig& config, const List<PackPriceDisplayDto>& prices,
                                               const List<EventValidation>& events, const DynamicRewardAsset& rewards) {
  const auto& [fixed, loop] = config.packOrder;
  // A list can be absent as well as empty, and absence is tested first, before the counts are
  // read.
  if (!config.endlessList || !fixed || !loop || (config.uiStyle != 0 && config.uiStyle != 1)) return false;
  // Both lists need at least one pack, even when the other alone would reach kLeastPacks.
  if (fixed.Count() + loop.Count() < kLeastPacks || fixed.Empty() || loop.Empty()) return false;
  const int labels = prices ? prices.Count() : 0;
  if (std::any_of(fixed.begin(), fixed.end(), [&](int pack) { return pack < 0 || pack > labels; })) return false;

  const auto isKnownEvent = [&](const std::string& name) {
    // An empty name means that the reward belongs to no event, which is allowed. Any other has to
    // equal a listed event name.
    return name.empty() || events.FindIndex([&](const EventValidation& event) { return event.eventName == name; }) >= 0;
  };
  // Checks one slot: between 1 and kMostRewards rewards, each with a known name, a known or empty
  // event and an amount of at least 1.
  const auto isCorrect = [&](const EndlessSlotDto& slot, const char* kind) {
    if (slot.rewardList.Count() > kMostRewards) return false;
    if (slot.rewardList.Empty()) {   // nobody could claim it, and the row would never move on
      Log::Info(Format("Endless Offer: Wrong Format {0}: no rewards", kind));
      return false;
    }
    for (const EndlessReward& reward : slot.rewardList) {
      if (rewards.CheckHasNameInRewardList(reward.name) && isKnownEvent(reward.eventName) && reward.amount >= 1) continue;
      Log::Info(
          Format("Endless Offer: Wrong Format {0}: rewardName {1}, eventName {2}, amount {3}", kind, reward.name, reward.eventName, reward.amount));
      return false;
    }
    return true;
  };
  // This covers packs that the order never uses as well, so a mistake in a spare pack also rejects
  // the configuration.
  for (const EndlessPackDto& pack : config.endlessList) {
    // A pack may do without a buy slot, but a free slot that is listed has to bring rewards.
    if (pack.HasBuySlot() && !isCorrect(pack.buySlot, "buySlot")) return false;
    for (const EndlessSlotDto& slot : pack.freeSlotList)
      if (!slot.rewardList || !isCorrect(slot, "freeSlot")) return false;
  }

  // The row walks over these without looking.
  const auto canBePassed = [&](int id) {
    // The ids are positions in endlessList: with 12 packs, 0 to 11 pass and 12 does not. The test
    // has to come before the list is indexed.
    if (id < 0 || id >= config.endlessList.Count()) return false;
    const EndlessPackDto& pack = config.endlessList[id];
    // A pack with neither a buy slot nor a free one would give the player nothing to claim, and
    // the row could not get past it.
    return pack.HasBuySlot() || !pack.freeSlotList.empty();
  };
  return std::all_of(fixed.begin(), fixed.end(), canBePassed) && std::all_of(loop.begin(), loop.end(), canBePassed);
}
