/*
 * Takes a particle effect from a pool, places it and plays it with the wanted number of coins. The
 * pooled object is shared, so its usual settings are noted first and put back once it has played.
 */
#include "game/app/effects/coin_burst.h"

#include "engine/render/particles.h"
#include "engine/time/tween.h"
#include "game/core/asset_caching.h"
#include "game/core/pools/object_pool_manager.h"

void SprayCoins(const Ref<Node>& below, Vec3 position, int count) {
  const Ref<Node> original = AssetCaching::Instance().Get<Node>("HomeButtons/Items/particle_explosion");
  const Ref<Particles> burst = original ? ObjectPoolManager::I()->Spawn(original->Get<Particles>()) : nullptr;
  if (!burst) return;
  burst->GetNode()->SetParent(below);
  burst->GetNode()->SetPosition(position);
  burst->GetNode()->SetLocalScale({1, 1, 1});

  const float size = burst->LargestSize();
  const int usual = burst->FirstBurst();
  burst->SetLargestSize(40);
  burst->SetFirstBurst(count);
  // Stopped and cleared first, so that a reused effect starts anew without particles of its last
  // run.
  burst->Stop();
  burst->Clear();
  burst->Play();
  tween::Call(burst->Duration() + 0.01f,
              [burst, size, usual] {   // others take it from the same pool
                // The effect may have been destroyed before the delay ran out.
                if (!burst) return;
                burst->SetFirstBurst(usual);
                burst->SetLargestSize(size);
              })
      .Scaled();
}
