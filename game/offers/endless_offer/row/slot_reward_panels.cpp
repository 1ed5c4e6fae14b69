/*
 * Fills a slot's reward panels and looks up the pictures they need. Two or three rewards go into
 * cells, four or more become one chest picture, and the single panel shows the first of its list.
 * An empty list, or a count that the cells or the chest cannot show, is logged and nothing is
 * filled.
 */
#include "game/offers/endless_offer/row/slot_reward_panels.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/offers/endless_offer/date_time_manager.h"
#include "game/offers/endless_offer/endless_offer_manager.h"
#include "game/offers/endless_offer/endless_resource_manager.h"
#include "game/offers/endless_offer/hooks/endless_offer_sound.h"

DESCRIBE(ItemInChest, FIELDS(infiniteIcon, image, itemAmountTMP))
DESCRIBE(SingleItemPnl, FIELDS(item))
DESCRIBE(MultiItemPnl, FIELDS(item))
DESCRIBE(ChestItemPnl, FIELDS(chestImage))
DESCRIBE(EndlessResourceManager, FIELDS(slotBgSixForm, slotBgThreeForm, chests))
DESCRIBE(EndlessOfferPlugin::SoundManager, FIELDS(comeOutSound, claimedBtnSound, unlockKey, slideSound, backgroundMusic))

// ---------------------------------------------------------------- pictures

Shared<Sprite> EndlessResourceManager::GetBackground(PackFormat format, int index) const {
  return (format == PackFormat::SixSlot ? slotBgSixForm : slotBgThreeForm).at(static_cast<size_t>(index));
}

Shared<Sprite> EndlessResourceManager::GetChest(int rewards) const {
  if (rewards < 4) return nullptr;
  // Four rewards take the first chest, five the second. With three pictures, nine rewards would
  // ask for index 5 and get 2, the last.
  return chests.at(std::min(static_cast<size_t>(rewards - 4), chests.size() - 1));
}

Shared<Sprite> EndlessResourceManager::GetItemSprite(const RewardItemInSlot& reward) {
  const auto offer = EndlessOfferManager::I();
  const auto& pictures = *offer->DynamicReward();
  Shared<Sprite> picture;
  // A special reward is first looked up under its name followed by the phase number, so with a 2
  // at the end in phase 2. If several events match, the last decides.
  if (reward.isSpecialObj)
    for (const EventValidation& event : offer->GetEventValidationList())
      if (event.objectName == reward.rewardName && event.eventPhaseId >= 1)
        picture = pictures.GetSpriteByRewardName(reward.rewardName + ToText(event.eventPhaseId));
  // Also the way out when the phase has no picture of its own. The result can still be null, which
  // is logged and passed on.
  if (!picture) picture = pictures.GetSpriteByRewardName(reward.rewardName);
  if (!picture) Log::Error("The endless offer has no picture of " + reward.rewardName);
  return picture;
}

// ---------------------------------------------------------------- panels

void ItemInChest::SetData(const RewardItemInSlot& reward) {
  image->SetOverrideSprite(EndlessResourceManager::GetItemSprite(reward));
  infiniteIcon->SetActive(reward.isShowInfinite);
  // An amount of 3 reads x3, or plain 3 for the name C; minutes are turned into a time with a plus
  // before it.
  if (reward.isMinuteComponent)
    itemAmountTMP->SetText("+" + EndlessOfferPlugin::DateTimeManager::ConvertMinToHourMin(reward.amount));
  else
    itemAmountTMP->SetText(Format("{0}{1}", reward.rewardName == "C" ? "" : "x", reward.amount));
}

void SingleItemPnl::SetData(const List<RewardItemInSlot>& rewards) {
  if (rewards.Empty()) return Log::Error("Failed to load single slot data due to null rewardList!");
  item->SetData(rewards.First());
}

void MultiItemPnl::ResetUI() {
  for (const auto& cell : item) cell->SetActive(false);
}

void MultiItemPnl::SetData(const List<RewardItemInSlot>& rewards) {
  // Cells are hidden before the count is checked, so a wrong list leaves no former reward on show,
  // and going from three to two leaves no third.
  ResetUI();
  const int count = rewards.Count();
  if (count == 0) return Log::Error("Failed to load multi slot data due to null rewardList!");
  if (count < 2 || count > 3) return Log::Error("Failed to load multi slot data due to wrong count: " + ToText(count));
  for (int i = 0; i < count; i++) {
    item.at(static_cast<size_t>(i))->SetData(rewards[i]);
    item[static_cast<size_t>(i)]->SetActive(true);
  }
}

void ChestItemPnl::SetData(int rewards) {
  const auto picture = EndlessResourceManager::I()->GetChest(rewards);
  // The picture set before stays.
  if (!picture) return Log::Error("Cannot get sprite for chestSlot. Invalid itemAmount: " + ToText(rewards));
  chestImage->SetOverrideSprite(picture);
}
