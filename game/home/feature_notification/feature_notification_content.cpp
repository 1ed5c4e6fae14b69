/*
 * Fills the body of the feature popup, with one kind of content for boosters and one for each of
 * the two chests. UpdateUI takes the config from the map and leaves the texts untouched if there
 * is none. Only the booster content reacts to the popup's button, by playing the reward cards.
 */
#include "game/home/feature_notification/feature_notification_content.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/rewards_display/panel_floating_reward.h"
#include "game/core/constant.h"
#include "game/meta/chests/chest_utilities.h"
#include "game/meta/chests/claim_chest_animation.h"

DESCRIBE(FeatureNotificationConfig, FIELDS(FeatureNotificationName, FeatureNotificationDescription, ColorPopupFrame, TemplateContent))
DESCRIBE(FeatureNotificationContent, FIELDS(description) INTERFACE)
DESCRIBE(BoosterContent, FIELDS(textQuantity, boosterName, boosterType))
DESCRIBE(LevelChestContent)
DESCRIBE(StarChestContent, FIELDS(progressBar))

Shared<FeatureNotificationConfig> FeatureNotificationContent::ConfigIn(const ValueMap& data) {
  return data ? data.Get("config").Get<Shared<FeatureNotificationConfig>>() : nullptr;
}

void BoosterContent::UpdateUI(const ValueMap& data) {
  const auto config = ConfigIn(data);
  if (!config) return;
  description->SetText(config->FeatureNotificationDescription);
  textQuantity->SetText(Format("x{0}", BoosterTypeExtensions::DefaultValue(boosterType)));
  boosterName->SetText(BoosterTypeExtensions::Name(boosterType));
}

void BoosterContent::OnClick() {
  const auto cards = ClaimChestAnimation::I();
  const auto kind = PanelFloatingReward::RewardTypeManager()->GetRewardType(BoosterTypeExtensions::GetCurrencyString(boosterType));
  // Without the animation or a known reward type the cards are skipped. Nothing is credited here
  // either way.
  if (!cards || !kind) return;
  cards->InitRewards(List<DailyReward::RewardData>{{kind, BoosterTypeExtensions::DefaultValue(boosterType)}});
  cards->Show();
}

void LevelChestContent::UpdateUI(const ValueMap& data) {
  const auto config = ConfigIn(data);
  if (!config) return;
  // If the next reward is number 3 and one comes every 10 levels, the {0} in the description
  // becomes 30.
  const int level = ChestUtilities::GetLevelChestRewardNext() * Constant::LEVEL_CHEST_REWARD_TIME;
  description->SetText(Format(config->FeatureNotificationDescription, level));
}

void StarChestContent::UpdateUI(const ValueMap& data) {
  const auto config = ConfigIn(data);
  if (!config) return;
  const int stars = ChestUtilities::GetStarChestProgress(), all = Constant::STAR_CHEST_REWARD_TIME;
  progressBar->SetActive(true);
  // The casts matter, as whole numbers would give 0 until the chest is full. 5 of 20 stars fill
  // 0.25, and max keeps a goal of 0 from dividing by zero.
  progressBar->Find("Fill")->Get<Image>()->SetFillAmount(static_cast<float>(stars) / static_cast<float>(std::max(all, 1)));
  progressBar->Find("Text")->Get<Text>()->SetText(Format("{0}/{1}", stars, all));
  description->SetText(config->FeatureNotificationDescription);
}
