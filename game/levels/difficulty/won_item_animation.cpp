/*
 * Flies won items from startPosition into a target and, when a multiplier applies, raises their
 * number on the way. PlayItemAnimation waits, then spawns itemCount pooled items and lets a
 * quantity label rise. Each item runs its own RoutineItemAnimation, which ends with Landed, the
 * sound and the return to the pool.
 */
#include "game/levels/difficulty/won_item_animation.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/core/asset_caching.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/pools/object_pool_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/levels/difficulty/level_difficulty_tag_mini_ui.h"

DESCRIBE(WonItemAnimation)

static constexpr Colour kGreen{0.5176471f, 0.89411765f, 0.09411765f, 1};

void WonItemAnimation::PlaySoundHit() { AudioSystem::playEffect("QBX_BoosterReceive_1", 0.5f); }

void WonItemAnimation::PlayItemAnimation() {
  ItemAnimation::PlayItemAnimation();
  if (itemCount <= 0 || !Target()) return;
  // The delayed call holds a Ref instead of a bare this, so it can tell whether the object still
  // exists.
  tween::Call(startDelay, [self = Ref<WonItemAnimation>(this)] {
    if (!self || !self->IsActive()) return;   // the player has left home already
    self->SpawnItems();
    self->PlayAnimationText();
  });
}

void WonItemAnimation::SpawnItems() {
  for (int i = 0; i < itemCount; i++) SpawnItem(Target(), i);
}

void WonItemAnimation::PlayAnimationText() {
  if (!textQuantity) return;
  const Ref<Node> label = textQuantity->GetNode();
  textQuantity->SetText(Format("+{0}", tempItemToAdd));
  textQuantity->SetAlpha(0);
  label->SetActive(true);
  label->SetPosition(startPosition->Position());
  label->SetAsLast();
  tween::Fade(textQuantity, 1, 0.3f);
  // The end point is read after the label was placed, so the rise of 100 counts from
  // startPosition. The label is switched off at 1 + 0.3 = 1.3 seconds, just before the move would
  // end.
  tween::MoveAnchored(label, label->AnchoredPosition() + Vec2{0, 100}, 1.4f);
  tween::Fade(textQuantity, 0, 0.3f).Delay(1).OnComplete([label] { label->SetActive(false); });
}

void WonItemAnimation::SpawnItem(Ref<Node> target, int index) {
  const Ref<Node> original = AssetCaching::Instance().Get<Node>(templatePath);
  const Ref<Node> item = original ? GPoolManager::I()->Spawn(original) : nullptr;
  // Runs for each item that can't be spawned: with an itemCount of 3 and no template, NothingToFly
  // is called three times.
  if (!item) return NothingToFly();
  item->SetParent(GetNode());
  item->SetPosition(startPosition->Position());
  item->SetLocalScale(Vec3::All(0.3f));
  StartRoutine(RoutineItemAnimation(item, target, index));
}

Routine WonItemAnimation::RoutineItemAnimation(Ref<Node> item, Ref<Node> target, int index) {
  const bool isMultiplied = WillPlayAnimationIncreaseValue();
  const Ref<Text> text = item->TryGetBelow<Text>();
  if (text) {
    // With 6 to add and a multiplier of 2 the item shows "+3" first and "+6" once the badge has
    // come.
    text->SetText(Format("+{0}", tempItemToAdd / (isMultiplied ? GetMultiplyValue() : 1)));
    // A pooled item may still be green from an earlier flight.
    text->SetColour({});
  }
  co_await tween::Scale(item, 2.3f, 0.1f);
  if (isMultiplied) {
    const Vec2 place = startPosition->AnchoredPosition();
    SpawnTagMiniUI({place.x, place.y, 0}, [=, this] {
      if (!text) return;
      text->SetText(Format("+{0}", tempItemToAdd));
      tween::Scale(text, 0.8f, 0.1f).Ease(Ease::InOutQuad).Loops(2, LoopKind::Yoyo).OnLoop([=] { text->SetColour(kGreen); });
      SpawnParticle(text->GetNode()->Position());
    });
    // A fixed wait, not one for the badge: without a badge template the callback does not run and
    // the item flies on with its first number.
    co_await Seconds(1);
  }
  // Items 0, 1 and 2 leave after 0.2, 0.3 and 0.4 seconds, so they land one after another.
  co_await Seconds(0.2 + 0.1 * index);
  tween::Scale(item, 1.4f, 0.6f);
  co_await tween::Move(item, target->Position(), 0.5f).Ease(Ease::InBack, 2);
  Landed(index);
  PlaySoundHit();
  // The scaling takes 0.6 seconds and the move 0.5, so a tween is still running here and must not
  // follow the item into the pool.
  tween::OfAll(item).Kill();
  GPoolManager::I()->Despawn(item);
}

void WonItemAnimation::SpawnTagMiniUI(Vec3 position, Action<> callback) const {
  Log::Info("SpawnTagMiniUI at path : " + miniTagPath);
  const Ref<Node> original = miniTagPath.empty() ? nullptr : AssetCaching::Instance().Get<Node>(miniTagPath);
  if (!original) return;
  const Ref<LevelDifficultyTagMiniUI> tag = ObjectPoolManager::I()->Spawn(original->Get<LevelDifficultyTagMiniUI>());
  const Ref<Node> node = tag->GetNode();
  node->SetParent(GetNode());
  node->SetLocalScale(Vec3::All(2));
  node->SetPosition(startPosition->Position());
  // A badgeSide of -1 puts the badge 100 to the left and 50 up; Init gets the opposite sign.
  node->SetLocalPosition(node->LocalPosition() + Vec3{100 * static_cast<float>(badgeSide), 50, 0});
  tag->Init(-badgeSide);
  tag->PlayAnimationMoveToTarget(position, [=] {
    ObjectPoolManager::I()->Despawn(tag);
    callback();
  });
}
