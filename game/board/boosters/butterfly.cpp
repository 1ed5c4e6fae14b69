/*
 * Sends a butterfly along a path from the scene while its model flaps, then tidies it up and gives
 * it back to the pool. FlyAway prepares the node and starts the flight; its `end` step runs after
 * the flight, or at once when there is no path, and waits a little before the cleanup.
 */
#include "game/board/boosters/butterfly.h"

#include "engine/render/model_renderer.h"
#include "engine/scene/assets.h"
#include "engine/time/tween.h"
#include "game/board/board_view.h"
#include "game/board/boosters/path_manager.h"
#include "game/core/pools/g_pool_manager.h"

DESCRIBE(Butterfly, FIELDS(JustMove, pointCount))

void Butterfly::FlyAway(const Action<>& callback) {
  const Ref<Node>& node = GetNode();
  const auto model = node->TryGetBelow<ModelRenderer>();
  Tween flapping;   // both wings are one model: seen from above they fold and unfold
  if (!JustMove && model) flapping = tween::Scale(model, {0.35f, 1, 1}, 0.14f).Ease(Ease::InOutSine).Loops(-1, LoopKind::Yoyo);
  if (const auto view = BoardView::I(); view && view->IsInTray(node)) view->TakeToBoard(node);   // its way lies over the board
  node->SetLocalScale(node->LocalScale() * 1.2f);
  // Cloned on the first flight only; the copy hangs on the node and is switched on and off for
  // later flights.
  if (!particleEffect)
    if (const Ref<Node> original = Assets::Load<Node>("Effects/Play/butterfly_effect")) particleEffect = Clone(original, node);
  if (particleEffect) particleEffect->SetActive(true);

  const auto end = [this, callback, flapping, model] {
    tween::Call(3, [self = Ref<Butterfly>(this), callback, flapping, model]() mutable {
      // The butterfly may be gone after the delay, and then the callback isn't called either.
      if (!self) return;
      flapping.Kill();
      if (model) model->GetNode()->SetLocalScale(Vec3::All(1));
      if (self->particleEffect) self->particleEffect->SetActive(false);
      if (callback) callback();
      // Comes last, so the callback runs while the butterfly is still out of the pool.
      GPoolManager::I()->Despawn(self->GetNode());
    });
  };
  const auto path = PathManager::I()->GetRandomPath(PathManager::I()->pathTopsLeft);
  if (!path) return end();
  tween::Along(node, Path::Through(path->Sample(node->Position(), pointCount), pointCount).LookAhead(0.025f), 7).OnComplete(end);
}
