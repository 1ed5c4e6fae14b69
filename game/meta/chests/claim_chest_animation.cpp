/*
 * Shows won rewards as pooled cards and sends them off over the home screen. InitRewards spawns
 * the cards at zero scale, and Show then animates whatever InitRewards left in rewardCards, so it
 * has to be called second. A card with code "C" shrinks while coins burst from it; the others fly
 * to the Play button. A card goes back to the pool when its own tween completes, and a delayed
 * call hides the canvas after 4 seconds.
 */
#include "game/meta/chests/claim_chest_animation.h"

#include "engine/render/particles.h"
#include "engine/time/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "game/app/effects/coin_part.h"
#include "game/core/asset_caching.h"
#include "game/core/pools/object_pool_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/flow/level_start/button_play.h"
#include "game/home/state_home.h"
#include "game/meta/chests/reward_card.h"
#include "game/meta/chests/reward_config.h"

DESCRIBE(ClaimChestAnimation, FIELDS(canvas, particleImage, particlePath, rewardConfig))

using OpenChest::RewardCard;
using OpenChest::RewardConfig;

static constexpr float kItemAnimationDistance = 0.08f;
static const std::string kHideId = "DelayCallHideUIClaimChestAnimation";

void ClaimChestAnimation::OnCreate() { Hide(); }
void ClaimChestAnimation::Hide() {
  if (canvas) canvas->SetEnabled(false);
}
Shared<Sprite> ClaimChestAnimation::GetSpriteByKey(const std::string& key) const { return rewardConfig->GetSpriteByKey(key); }

void ClaimChestAnimation::InitRewards(const List<DailyReward::RewardData>& rewards) {
  Map<std::string, int> byCode;
  for (const DailyReward::RewardData& reward : rewards) byCode.Set(reward.RewardType->AbbreviationName, reward.Quantity);
  InitRewards(byCode);
}

void ClaimChestAnimation::InitRewards(const Map<std::string, int>& rewards) {
  _rewardData = rewards;
  rewardConfig->Initialize();
  rewardCards.clear();
  int index = 0;
  for (const auto& [code, quantity] : rewards) {
    // The index advances even when no card can be spawned, so the other cards keep their places.
    // With three rewards and a distance of 200, x runs -200, 0, 200.
    const Vec3 place = rewardConfig->PlaceOf(index++, rewards.Count());
    const Ref<RewardCard> card = rewardConfig->GetRewardCard();
    if (!card) continue;
    card->GetNode()->SetParent(GetNode());
    card->GetNode()->SetLocalScale({});
    card->UpdateUI(GetSpriteByKey(code), quantity, code);
    card->GetNode()->SetLocalPosition(place);
    rewardCards.push_back(card);
  }
}

void ClaimChestAnimation::Show() {
  // A hide still pending from an earlier Show would otherwise switch the canvas off in the middle
  // of this one.
  tween::WithId(kHideId).Kill();
  const Ref<ButtonPlay> play = ButtonPlay::I();
  const Vec3 target = (play ? play->Button()->GetNode() : GetNode())->Position();
  // A lone coin card sends nothing to the target, so there is nothing to sparkle for.
  const bool coinOnly = rewardCards.size() == 1 && rewardCards[0]->RewardName() == "C";
  for (size_t i = 0; i < rewardCards.size(); i++) {
    // StateOpenChest brings its own cards to the same 1.3, so these take over at equal size.
    rewardCards[i]->GetNode()->SetLocalScale(Vec3::All(1.3f));
    rewardCards[i]->RewardName() == "C" ? BurstIntoCoins(rewardCards[i]) : FlyToPlay(rewardCards[i], static_cast<int>(i), target);
  }
  if (!rewardCards.empty() && !coinOnly) Sparkle(target);
  canvas->SetEnabled(true);
  tween::Call(4, [self = Ref<ClaimChestAnimation>(this)] {
    if (self) self->Hide();
  }).Id(kHideId);
}

void ClaimChestAnimation::BurstIntoCoins(const Ref<RewardCard>& card) const {
  const Ref<StateHome> home = StateHome::Find();
  const Ref<CoinPart> counter = home ? home->CoinPart() : nullptr;
  tween::Call(1.5f, [] { AudioSystem::playEffect("QBX_CollectCoin_Fly"); });
  if (particleImage) {
    particleImage->GetNode()->SetPosition(card->GetNode()->Position());
    if (counter) particleImage->SetTarget(counter->Coin);
    particleImage->SetActive(true);
    // The emitter is reused, so leftovers of an earlier burst are cleared before it plays again.
    particleImage->Stop();
    particleImage->Clear();
    particleImage->Play();
  }
  tween::Scale(card, 0.0f, 0.3f).Ease(Ease::InBack).OnComplete([card] { RewardConfig::ReturnRewardCard(card); });
  if (counter) counter->DoAnimIncreaseGem(card->Quantity());   // it waits for the coins to arrive
}

void ClaimChestAnimation::FlyToPlay(const Ref<RewardCard>& card, int index, Vec3 target) const {
  // Cards leave 0.08 seconds apart: index 0 starts at 0.2 and lands at 0.9, index 2 starts at 0.36
  // and lands at 1.06.
  tween::Move(card, target, 0.7f).Ease(Ease::InBack).Delay(0.2f + kItemAnimationDistance * static_cast<float>(index)).OnComplete([card] {
    AudioSystem::playEffect("QBX_BoosterReceive_1", 0.8f);
    RewardConfig::ReturnRewardCard(card);
  });
}

void ClaimChestAnimation::Sparkle(Vec3 target) const {
  // Fires just after index 0 would land at 0.9. Target, node and path are captured by value
  // because the call runs after Sparkle has returned.
  tween::Call(0.95f, [target, node = GetNode(), path = particlePath] {
    const Ref<Node> original = AssetCaching::Instance().Get<Node>(path);
    if (!original || !node) return;
    const Ref<Particles> sparkle = ObjectPoolManager::I()->Spawn(original->Get<Particles>());
    sparkle->GetNode()->SetParent(node);
    sparkle->GetNode()->SetPosition(target);
    sparkle->GetNode()->SetLocalScale(Vec3::All(3));
    sparkle->Stop();
    sparkle->Clear();
    sparkle->Play();
    tween::Call(0.6f, [sparkle] {
      if (sparkle) sparkle->GetNode()->SetLocalScale(Vec3::All(1.5f));
    });
  });
}
