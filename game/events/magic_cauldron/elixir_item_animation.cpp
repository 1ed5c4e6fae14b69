/*
 * Flies won elixirs from the start position to this component's node. PlayItemAnimation waits half
 * a second, then spawns the items and shows the total rising. Each item runs its own
 * RoutineItemAnimation: it grows, waits for the multiplying tag if there is one, flies, bursts on
 * the cauldron's button and returns to the pool. The amounts come from the event's parameters,
 * which GetValue keeps in _param for the later steps.
 */
#include "game/events/magic_cauldron/elixir_item_animation.h"

#include "engine/ui/text.h"
#include "engine/ui/tweens.h"
#include "game/core/asset_caching.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/pools/object_pool_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/events/magic_cauldron/magic_cauldron_btn_sync_to_game.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"
#include "game/levels/difficulty/level_difficulty_tag_mini_ui.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(ElixirItemAnimation, FIELDS(_GEMagicCauldronButton))

static constexpr Colour kGreen{0.5176471f, 0.89411765f, 0.09411765f, 1};

// Has to run before GetMultiplyValue, which reads only what is kept here and answers 1 while there
// is nothing.
int ElixirItemAnimation::GetValue() {
  _param = MagicCauldronGameEvent::Instance()->CurrencyParam();
  return _param ? _param->CurrencyReceived : 0;
}
int ElixirItemAnimation::GetMultiplyValue() { return _param ? _param->MultiplyCount : 1; }

void ElixirItemAnimation::PlayTestFunction() {
  itemToAdd = 5;
  PlayItemAnimation();
}
void ElixirItemAnimation::PlaySoundHit() { AudioSystem::playEffect("QBX_BoosterReceive_1", 0.5f); }

void ElixirItemAnimation::PlayItemAnimation() {
  ItemAnimation::PlayItemAnimation();
  if (itemCount <= 0 || !_GEMagicCauldronButton || GetValue() <= 0) return;
  // The component may be gone by the time the delay ends, hence the check of `self`.
  tween::Call(0.5f, [self = Ref<ElixirItemAnimation>(this)] {
    if (!self) return;
    self->SpawnItems();
    self->ShowQuantity();
  });
}

void ElixirItemAnimation::ShowQuantity() {
  if (!textQuantity) return;
  const Ref<Node> label = textQuantity->GetNode();
  textQuantity->SetText(Format("+{0}", tempItemToAdd));
  textQuantity->SetAlpha(0);
  label->SetActive(true);
  label->SetPosition(startPosition->Position());
  label->SetAsLast();
  tween::Fade(textQuantity, 1, 0.3f);
  tween::MoveAnchored(label, label->AnchoredPosition() + Vec2{0, 100}, 1.4f);
  // The fades don't overlap: in from 0 to 0.3 s, out from 1 to 1.3 s. The label is switched off
  // then, just before its rise of 1.4 s would end.
  tween::Fade(textQuantity, 0, 0.3f).Delay(1).OnComplete([label] { label->SetActive(false); });
}

// ---------------------------------------------------------------- the flight

void ElixirItemAnimation::SpawnItems() {
  for (int i = 0; i < itemCount; i++) SpawnItem(GetNode(), i);
}

void ElixirItemAnimation::SpawnItem(Ref<Node> target, int index) {
  const Ref<Node> original = AssetCaching::Instance().Get<Node>(templatePath);
  const Ref<Node> item = original ? GPoolManager::I()->Spawn(original) : nullptr;
  if (!item) return;
  item->SetParent(GetNode());
  item->SetPosition(startPosition->Position());
  item->SetLocalScale(Vec3::All(0.3f));
  StartRoutine(RoutineItemAnimation(item, target, index));
}

Routine ElixirItemAnimation::RoutineItemAnimation(Ref<Node> item, Ref<Node> target, int index) {
  const int times = WillPlayAnimationIncreaseValue() ? GetMultiplyValue() : 1;
  const Ref<Text> label = item->TryGetBelow<Text>();
  if (label) {
    // The total has the multiplier in it already: 20 at times 2 reads "+10" here, and "+20" once
    // Multiply has run.
    label->SetText(Format("+{0}", tempItemToAdd / times));
    label->SetColour({});
  }
  co_await tween::Scale(item, 2.3f, 0.1f);
  if (times > 1) {
    ShowTag([this, label] { Multiply(label); });
    // The item goes on after this second whether or not the tag has arrived.
    co_await Seconds(1);
  }
  // The index spreads the items out: the first leaves after 0.2 s, the fourth after 0.5 s.
  co_await Seconds(0.2 + 0.1 * index);
  tween::Scale(item, 1.4f, 0.6f);
  co_await tween::Move(item, target->Position(), 0.5f).Ease(Ease::InBack, 2);
  SpawnParticle(_GEMagicCauldronButton->GetNode()->Position());
  PlaySoundHit();
  // The scaling of 0.6 s outlasts the flight of 0.5 s. Left alive, it would go on resizing an item
  // that is back in the pool.
  tween::OfAll(item).Kill();
  GPoolManager::I()->Despawn(item);
}

void ElixirItemAnimation::Multiply(const Ref<Text>& label) {
  if (!label) return;
  label->SetText(Format("+{0}", tempItemToAdd));
  // One loop down and one back, so the label ends at the size it had.
  tween::Scale(label, 0.8f, 0.1f).Ease(Ease::InOutQuad).Loops(2, LoopKind::Yoyo).OnLoop([label] { label->SetColour(kGreen); });
  SpawnParticle(label->GetNode()->Position());
}

void ElixirItemAnimation::ShowTag(const Action<>& arrived) {
  const Ref<Node> original = miniTagPath.empty() ? nullptr : AssetCaching::Instance().Get<Node>(miniTagPath);
  if (!original) return;
  const Ref<LevelDifficultyTagMiniUI> tag = ObjectPoolManager::I()->Spawn(original->Get<LevelDifficultyTagMiniUI>());
  const Ref<Node> node = tag->GetNode();
  node->SetParent(GetNode());
  node->SetLocalScale(Vec3::All(2));
  node->SetPosition(startPosition->Position());
  node->SetLocalPosition(node->LocalPosition() + Vec3{100, 50, 0});
  tag->Init(-1);
  const Vec2 place = startPosition->AnchoredPosition();
  tag->PlayAnimationMoveToTarget({place.x, place.y, 0}, [tag, arrived] {
    ObjectPoolManager::I()->Despawn(tag);
    arrived();
  });
}

}   // namespace KVTGameEvent::MagicCauldron
