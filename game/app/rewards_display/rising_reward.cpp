/*
 * Plays the animation that floating reward items share. Prepare stores what to show and makes the
 * item invisible; Rise then places it, pops it in, lifts it, fades it out and switches it off.
 * Rise reads the stored record, so Prepare has to run first.
 */
#include "game/app/rewards_display/rising_reward.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"

std::string RisingReward::GetFormatTime(int minutes) {
  std::string text;
  // For 1530 minutes: 1530 / 1440 = 1 day, 25 % 24 = 1 hour and 1530 % 60 = 30, giving "1d1h30m".
  // Zero parts are left out.
  for (const auto& [value, unit] : {std::pair(minutes / 1440, "d"), std::pair(minutes / 60 % 24, "h"), std::pair(minutes % 60, "m")})
    if (value >= 1) text += Format("{0}{1}", value, unit);
  return text;
}

void RisingReward::Prepare(const Ref<Component>& item, Shown shown) {
  _shown = std::move(shown);
  item->GetNode()->SetLocalScale({});
  _imageIcon->SetSprite(_shown.icon);
  _imageIcon->SetAlpha(0);
  _textQuantity->SetAlpha(0);
  loopIcon->SetActive(_shown.isTimed && !_shown.isDoubleCollect);
  tagIcon->SetActive(_shown.isDoubleCollect);
  ShowQuantity(_shown.quantity);
}

void RisingReward::ShowQuantity(int quantity) {
  _textQuantity->SetText("+" + (_shown.isTimed || _shown.isDoubleCollect ? GetFormatTime(quantity) : ToText(quantity)));
}

Routine RisingReward::Rise(Ref<Component> item, std::vector<Ref<Graphic>> visible) {
  visible.insert(visible.end(), {_imageIcon, loopIcon, tagIcon, _textQuantity});
  const Ref<Node> node = item->GetNode();
  const int bonus = _shown.bonus;
  _shown.isLocal ? node->SetLocalPosition(_shown.position) : node->SetPosition(_shown.position);
  for (const Ref<Graphic>& graphic : visible) graphic->SetAlpha(1);
  co_await tween::Scale(item, _shown.scale * 0.9f, 0.3f).Ease(Ease::OutBack);
  co_await UnscaledSeconds(0.3);
  // Not awaited, so the rise runs alongside the bonus pulse and the fade.
  tween::MoveLocalAlong(item, tween::Axis::Y, node->LocalPosition().y + 200, 1.2f).Ease(Ease::InQuad).Delay(bonus == 1 ? 0 : 0.2f);
  if (bonus != 1)
    co_await tween::Scale(item, _shown.scale * 1.2f, 0.12f).Ease(Ease::Linear).Loops(2, LoopKind::Yoyo).OnLoop([this, bonus] {
      // Computed from the stored quantity, so a repeated call shows the same number instead of
      // multiplying again.
      ShowQuantity(MultiplySaturated(_shown.quantity, bonus));
    });
  Tween fade;
  for (const Ref<Graphic>& graphic : visible) fade = tween::Fade(graphic, 0, 1.2f).Ease(Ease::InQuad);
  // All fades start together and last equally long, so waiting for the last one is enough.
  co_await fade;
  // Emptied before the call, so a handler may set a new one without losing it.
  if (const Action<> complete = std::exchange(OnAnimationComplete, nullptr)) complete();
  item->SetActive(false);
}
