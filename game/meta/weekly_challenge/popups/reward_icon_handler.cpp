/*
 * Shows a reward as an icon, an amount and the badges that fit its kind. Both handlers set the
 * icon, choose an amount text and hand Show the pieces that should be visible. Show switches the
 * others off, so a view that is used again keeps no badge of its last reward.
 */
#include "game/meta/weekly_challenge/popups/reward_icon_handler.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/meta/weekly_challenge/booster_data.h"

DESCRIBE(RewardIconHandler,
         FIELDS(normalAmount, timeAmount, timeInfiniteAmount, ribbon, ribbonBack, infiniteIcon, clockIcon, rewardIcon, doubleTag) INTERFACE)

void RewardIconHandler::Show(std::initializer_list<Ref<Component>> pieces) {
  // These are all the pieces that Show governs. The reward icon isn't among them, so HideQuantity
  // leaves the icon alone on view.
  for (const Ref<Component>& piece :
       std::initializer_list<Ref<Component>>{ribbon, ribbonBack, timeAmount, normalAmount, doubleTag, infiniteIcon, clockIcon, timeInfiniteAmount})
    if (piece) piece->SetActive(std::find(pieces.begin(), pieces.end(), piece) != pieces.end());
}
void RewardIconHandler::HideQuantity() { Show({}); }

void RewardIconHandler::RememberPlaces() {
  // Each place is stored once only. Reading it again after a row was lowered would take the
  // shifted place for the original.
  if (!_orgIconAnchoredY) _orgIconAnchoredY = rewardIcon->GetNode()->AnchoredPosition().y;
  if (!_orgRibbonAnchoredY && ribbon) _orgRibbonAnchoredY = ribbon->GetNode()->AnchoredPosition().y;
}

void RewardIconHandler::Handle(const WeeklyReward& reward) {
  RememberPlaces();
  rewardIcon->SetSprite(reward.GetIcon(IconType::Normal));
  SetActive(true);
  const bool isTimed = reward.QuantityType() == RewardQuantityType::Minute;
  // With nothing to count only the icon is shown, and CurrentAmount still returns the text of an
  // earlier reward, or null.
  if (reward.Quantity() <= 0 || reward.QuantityType() == RewardQuantityType::None) return HideQuantity();
  _currentAmount = isTimed ? timeAmount : normalAmount;
  _currentAmount->SetText(reward.GetQuantityStringFormat());
  if (!isTimed)
    Show({normalAmount, ribbon, ribbonBack});
  else if (reward.RewardType() == BoosterName::RewardTypeDoubleCollect)
    Show({timeAmount, ribbon, ribbonBack, doubleTag});
  else
    Show({timeAmount, ribbon, ribbonBack, infiniteIcon});
}

void RewardIconHandler::HandleForCheckPoint(const WeeklyReward& reward) {
  RememberPlaces();
  const Shared<Sprite> icon = reward.GetIcon(IconType::DropShadow);
  rewardIcon->SetSprite(icon);
  SetActive(true);
  // The node turns and scales about its pivot, so it takes over the one set in the sprite.
  if (icon) rewardIcon->GetNode()->SetPivot(icon->Pivot());
  if (!clockIcon || !infiniteIcon || !timeInfiniteAmount) return Log::Error("WC reward checkpoint handle error " + Name());

  const bool isTimed = reward.QuantityType() == RewardQuantityType::Minute;
  if (reward.Quantity() <= 0 || reward.QuantityType() == RewardQuantityType::None) return HideQuantity();
  const bool isDouble = reward.RewardType() == BoosterName::RewardTypeDoubleCollect;
  const Ref<Text> amount = !isTimed ? normalAmount : isDouble ? timeAmount : timeInfiniteAmount;
  amount->SetText(reward.GetQuantityStringFormat());
  if (!isTimed)
    Show({amount, ribbon, ribbonBack});
  else if (isDouble)
    Show({amount, ribbon, ribbonBack, doubleTag});
  else
    Show({amount, ribbon, ribbonBack, infiniteIcon, clockIcon});

  // Counts from the remembered y and not from the present one: an icon that began at 40 goes to
  // 25, and stays at 25 however often the row is filled.
  const auto lower = [](const Ref<Node>& piece, float y) { piece->SetAnchoredPosition({piece->AnchoredPosition().x, y - 15}); };
  lower(rewardIcon->GetNode(), *_orgIconAnchoredY);
  if (ribbon) lower(ribbon->GetNode(), *_orgRibbonAnchoredY);
}
