#include "game/app/rewards_display/floating_reward.h"

#include "engine/ui/text.h"
#include "engine/ui/tweens.h"
#include "game/app/rewards_display/panel_floating_reward.h"
#include "game/core/sound/audio_system.h"
#include "game/meta/daily_reward/daily_reward_sprite_manager.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(FloatingReward, FIELDS(_imageIcon, _textQuantity, loopIcon, doubleCollectIcon) INTERFACE)

namespace {

// The weekly challenge's own object stands for collecting twice as many of it.
bool IsDoubleCollect(const Shared<Sprite>& icon) {
  const Ref<WeeklyChallengeManager> challenge = WeeklyChallengeManager::I();
  const Shared<Sprite> object = challenge ? challenge->GetGameplayObjectIcon() : nullptr;
  return object && icon && object->Name() == icon->Name();
}

}   // namespace

std::string FloatingReward::GetFormatTime(int minutes) {
  std::string text;
  for (const auto& [value, unit] : {std::pair(minutes / 1440, "d"), std::pair(minutes / 60 % 24, "h"), std::pair(minutes % 60, "m")})
    if (value >= 1) text += Format("{0}{1}", value, unit);
  return text;
}

void FloatingReward::Init(const DailyReward::RewardData& reward, Vec3 showPosition, Vec3 scale, int bonus, bool useLocalPosition) {
  _showPosition = showPosition;
  _useLocalPosition = useLocalPosition;
  _maximumScaleValue = scale;
  _quantity = reward.Quantity;
  _bonus = bonus;
  GetNode()->SetLocalScale({});
  _imageIcon->SetAlpha(0);
  _textQuantity->SetAlpha(0);

  const Shared<DailyReward::DailyRewardSpriteManager> icons = PanelFloatingReward::SpriteManager;
  _imageIcon->SetSprite(icons ? icons->GetSpriteByName(reward.RewardType->RewardName) : nullptr);
  const bool isTimed = reward.RewardType->AbbreviationName.find("Time") != std::string::npos;
  const bool isDoubleCollect = IsDoubleCollect(_imageIcon->Sprite());
  loopIcon->SetActive(isTimed && !isDoubleCollect);
  doubleCollectIcon->SetActive(isDoubleCollect);
  showsTime = isTimed || isDoubleCollect;
  ShowQuantity(_quantity);
}

void FloatingReward::ShowQuantity(int quantity) { _textQuantity->SetText("+" + (showsTime ? GetFormatTime(quantity) : ToText(quantity))); }

void FloatingReward::OnEnable() { StartRoutine(PlayAnimation()); }

Routine FloatingReward::PlayAnimation() {
  co_await NextFrame();
  _useLocalPosition ? GetNode()->SetLocalPosition(_showPosition) : GetNode()->SetPosition(_showPosition);
  AudioSystem::playEffect("Collect Item 2", 0.35f);
  co_await RiseAndFade(this, {_imageIcon, loopIcon, doubleCollectIcon, _textQuantity}, _maximumScaleValue, _bonus,
                       [this] { ShowQuantity(_quantity * _bonus); });
  if (const Action<> complete = std::exchange(OnAnimationComplete, nullptr)) complete();
  SetActive(false);
}

Routine RiseAndFade(Ref<Component> item, std::vector<Ref<Graphic>> visible, Vec3 scale, int bonus, Action<> showBonus) {
  for (const Ref<Graphic>& graphic : visible) graphic->SetAlpha(1);
  co_await tween::Scale(item, scale * 0.9f, 0.3f).Ease(Ease::OutBack);
  co_await UnscaledSeconds(0.3);
  tween::MoveLocalAlong(item, tween::Axis::Y, item->GetNode()->LocalPosition().y + 200, 1.2f).Ease(Ease::InQuad).Delay(bonus == 1 ? 0 : 0.2f);
  if (bonus != 1)
    co_await tween::Scale(item, scale * 1.2f, 0.12f).Ease(Ease::Linear).Loops(2, LoopKind::Yoyo).OnLoop([showBonus] { showBonus(); });
  Tween fade;
  for (const Ref<Graphic>& graphic : visible) fade = tween::Fade(graphic, 0, 1.2f).Ease(Ease::InQuad);
  co_await fade;
}
