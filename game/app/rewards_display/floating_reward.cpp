/*
 * Turns a reward into the values the shared rising animation takes, among them an icon found by
 * name and the quantity. Init has to come before the item is switched on, since enabling starts
 * the routine that plays the sound and waits for the rise.
 */
#include "game/app/rewards_display/floating_reward.h"

#include "engine/ui/graphics/text.h"
#include "game/app/rewards_display/panel_floating_reward.h"
#include "game/core/sound/audio_system.h"
#include "game/meta/daily_reward/daily_reward_sprite_manager.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(FloatingReward, FIELDS(_imageIcon, _textQuantity, loopIcon) FIELD_NAMED("doubleCollectIcon", tagIcon) INTERFACE)

// The weekly challenge's own object stands for collecting twice as many of it.
static bool IsDoubleCollect(const Shared<Sprite>& icon) {
  // Sprites are compared by name; without a running challenge or an icon the answer is no.
  const Ref<WeeklyChallengeManager> challenge = WeeklyChallengeManager::I();
  const Shared<Sprite> object = challenge ? challenge->GetGameplayObjectIcon() : nullptr;
  return object && icon && object->Name() == icon->Name();
}

void FloatingReward::Init(const DailyReward::RewardData& reward, Vec3 showPosition, Vec3 scale, int bonus, bool useLocalPosition) {
  const Shared<DailyReward::DailyRewardSpriteManager> icons = PanelFloatingReward::SpriteManager;
  // RewardType must not be null here, while a missing sprite manager merely leaves the icon empty.
  const Shared<Sprite> icon = icons ? icons->GetSpriteByName(reward.RewardType->RewardName) : nullptr;
  Prepare(this, {icon, Contains(reward.RewardType->AbbreviationName, "Time"), IsDoubleCollect(icon), reward.Quantity, bonus, showPosition,
                 useLocalPosition, scale});
}

void FloatingReward::OnEnable() { StartRoutine(PlayAnimation()); }
Routine FloatingReward::PlayAnimation() {
  co_await NextFrame();
  AudioSystem::playEffect("Collect Item 2", 0.35f);
  co_await Rise(this);
}
