/*
 * Fills a reward card with picture and amount, and counts the amount up for a bonus. UpdateUI has
 * to run first: it stores the code and quantity that PlayAnimationBonus and ClaimChestAnimation
 * read later.
 */
#include "game/meta/chests/reward_card.h"

#include "engine/time/time.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/app/rewards_display/floating_reward.h"
#include "game/app/state_manager.h"

namespace OpenChest {

DESCRIBE(RewardCard, FIELDS(imageRewardIcon, textQuantity, infinityIcon) INTERFACE)

static constexpr float kDefaultSize = 150;

void RewardCard::UpdateUI(const Shared<Sprite>& picture, int quantity, const std::string& nameOfReward) {
  _quantity = quantity;
  rewardName = nameOfReward;
  imageRewardIcon->SetSprite(picture);
  // Needs the new sprite in place, since the size is worked out from it.
  UpdateIconSize(nameOfReward);
  const bool isTimed = Contains(nameOfReward, "Time");
  if (infinityIcon) infinityIcon->SetActive(isTimed);
  textQuantity->SetText(isTimed ? "+" + GetFormatTimeReward(quantity) : TextFormat(quantity));
  textQuantity->SetColour({});
}

// Scales the longer side to 150 for "C" and to 120 for other codes, keeping the proportions: a
// 300x200 picture becomes 150x100 or 120x80.
void RewardCard::UpdateIconSize(const std::string& name) {
  if (!imageRewardIcon->Sprite()) return;
  const Vec2 size = imageRewardIcon->Sprite()->Size();
  const float longest = name == "C" ? kDefaultSize : kDefaultSize * 0.8f;
  imageRewardIcon->GetNode()->SetSizeDelta(size * (longest / std::max(size.x, size.y)));
}

std::string RewardCard::GetFormatTimeReward(int minutes) { return FloatingReward::GetFormatTime(minutes); }

void RewardCard::PlayAnimationBonus(int bonus) {
  tween::Scale(imageRewardIcon, 1.2f, 0.15f).Loops(2, LoopKind::Yoyo);
  // With a quantity of 80 and a bonus of 2 the text runs from +80 to +160; _quantity itself stays
  // 80.
  DoAnimIncreaseText(textQuantity, _quantity, bonus * _quantity);
}

void RewardCard::DoAnimIncreaseText(Ref<Text> field, int start, int end) { StartRoutine(CountUp(field, start, end)); }

Routine RewardCard::CountUp(Ref<Text> field, int start, int end) {
  constexpr float kSeconds = 0.3f;
  StateManager::I()->EnableShield();
  tween::Colour(field, {0.5176471f, 0.89411765f, 0.09411765f, 1}, kSeconds);
  // Unscaled time keeps the count running when game time is slowed or paused. Halfway from 80 to
  // 160 it shows +120.
  for (float time = Time::UnscaledDelta(); time < kSeconds; time += Time::UnscaledDelta()) {
    field->SetText(TextFormat(start + static_cast<int>(static_cast<float>(end - start) * time / kSeconds)));
    co_await NextFrame();
  }
  // The loop ends before the full time is reached, so the exact end value is written here.
  field->SetText(TextFormat(end));
  StateManager::I()->DisableShield();
}

}   // namespace OpenChest
