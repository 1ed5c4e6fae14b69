/*
 * Fills one cell of a reward row from a data map. InitUI picks the icon by name and hands the rest
 * to SetUI, which formats the amount and marks timed rewards.
 */
#include "game/app/rewards_display/reward_item.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/rewards_display/floating_reward.h"
#include "game/app/rewards_display/panel_floating_reward.h"
#include "game/meta/daily_reward/daily_reward_sprite_manager.h"

namespace MetaLayer::DynamicReward {

DESCRIBE(RewardItem, FIELDS(_imageIcon, _textQuantity, loopIcon) INTERFACE)

void RewardItem::InitUI(const ValueMap& data) {
  if (!data) return;
  const std::string name = data.Get("RewardName").Get<std::string>();
  Shared<DailyReward::DailyRewardSpriteManager> icons = DailyReward::DailyRewardSpriteManager::I;
  // Without the singleton the panel's own sprite manager serves; with neither, the icon gets no
  // sprite.
  if (!icons) icons = PanelFloatingReward::SpriteManager;
  _imageIcon->SetSprite(icons ? icons->GetSpriteByName(name) : nullptr);
  // The null sprite makes SetUI keep the icon that was just set.
  SetUI(nullptr, data.Get("RewardQuantity").Get<int>(), data.Get("RewardAbbreviationName").Get<std::string>(), name);
}

void RewardItem::SetUI(const Shared<Sprite>& sprite, int rewardQuantity, const std::string& rewardAbbreviationName, const std::string&) {
  if (sprite) _imageIcon->SetSprite(sprite);
  _rewardCoin = rewardAbbreviationName == "C";
  const bool isTimed = rewardAbbreviationName.find("Time") != std::string::npos;
  loopIcon->SetActive(isTimed);
  // A quantity of 5 reads "5" for "C" and "x5" for other rewards; a timed one is taken as minutes
  // and gets a plus.
  _textQuantity->SetText(isTimed ? "+" + GetFormatTime(rewardQuantity) : Format("{0}{1}", _rewardCoin ? "" : "x", rewardQuantity));
}

std::string RewardItem::GetFormatTime(int minutes) { return FloatingReward::GetFormatTime(minutes); }

}   // namespace MetaLayer::DynamicReward
