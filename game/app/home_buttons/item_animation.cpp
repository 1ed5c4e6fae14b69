/*
 * Keeps the count of earned items between play and their flight on the home screen, and cleans up
 * flights when the component is disabled. Values gather in itemToAdd until PlayItemAnimation moves
 * them to tempItemToAdd; the flight itself is left to derived classes.
 */
#include "game/app/home_buttons/item_animation.h"

#include "engine/render/particles.h"
#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "engine/ui/graphics/text.h"
#include "game/core/asset_caching.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/pools/object_pool_manager.h"
#include "game/devtools/button_test_function.h"

namespace CoreLogic {

DESCRIBE(ItemAnimation,
         FIELDS(textQuantity, startPosition, templatePath, particlePath, miniTagPath, itemCount) OPERATIONS(PlayTestFunction) INTERFACE)

void ItemAnimation::OnCreate() {
  if (textQuantity) textQuantity->SetActive(false);
  testFunction = New<ButtonTestFunction>(Action<>(this, &ItemAnimation::PlayTestFunction), "PlayTestFunction");
}

// Whoever leaves home ends the flights.
void ItemAnimation::OnDisable() {
  for (const Ref<Node>& child : GetNode()->Children()) {
    if (!GPoolManager::I()->IsSpawned(child)) continue;
    // Tweens end before the node returns to the pool, or they could go on moving it after its next
    // spawn.
    tween::OfAll(child).Kill();
    GPoolManager::I()->Despawn(child);
  }
}

void ItemAnimation::PlayItemAnimation() {
  // With 3 pending, 3 fly and 0 stay pending; what is added from now on waits for the next call. A
  // second call with nothing new sets the flying count to 0.
  tempItemToAdd = std::exchange(itemToAdd, 0);
  PlaySoundAppear();
}

void ItemAnimation::SpawnItems() {
  for (int i = 0; i < itemCount; i++) SpawnItem(nullptr, i);
}

void ItemAnimation::SpawnItem(Ref<Node>, int) {
  Log::Info("SpawnItem");
  if (templatePath.empty()) return;
  Log::Info("SpawnItem1");
  // The path is copied into the callback, which may run after this object is gone.
  AssetLoader::Loader().LoadAsync<Node>(
      templatePath, [path = templatePath](const Ref<Node>& loaded) { loaded ? Log::Info(loaded->Name()) : Log::Error("wrong path: " + path); });
}

void ItemAnimation::SpawnParticle(Vec3 position) {
  if (particlePath.empty()) return;
  const Ref<Node> effect = AssetCaching::Instance().Get<Node>(particlePath);
  const Ref<Particles> burst = effect ? ObjectPoolManager::I()->Spawn(effect->Get<Particles>()) : nullptr;
  if (!burst) return;
  burst->GetNode()->SetParent(GetNode());
  burst->GetNode()->SetPosition(position);
  // A pooled effect may still hold particles of its last use, so it is emptied before it starts
  // again.
  burst->Stop();
  burst->Clear();
  burst->Play();
}

void ItemAnimation::ReadySound() {
  // kMin stands for no sound yet. Dating it 10 seconds back lets the first sound pass a minimum
  // gap of up to that length; later calls change nothing.
  if (LastTimePlayAudio == DateTime::kMin) LastTimePlayAudio = Time::Now() - TimeSpan::FromSeconds(10);
}

Routine ItemAnimation::RoutineItemAnimation(Ref<Node>, Ref<Node>, int) { co_return; }

}   // namespace CoreLogic
