/*
 * Keeps the loading cover across scene changes, then fades it out and destroys its node.
 */
#include "game/app/canvas_loading.h"

#include "engine/scene/scene.h"
#include "engine/ui/tweens.h"

DESCRIBE(CanvasLoading)

void CanvasLoading::OnCreate() {
  instance = Ref<CanvasLoading>(this);
  Scene::Keep(GetNode());
}

// Searches the scene when no living instance is noted, such as before OnCreate.
Ref<CanvasLoading> CanvasLoading::Instance() { return *instance ? *instance : Scene::FindFirst<CanvasLoading>(); }

void CanvasLoading::Hide() {
  const Ref<CanvasLoading> canvas = Instance();
  if (canvas) tween::FadeOut(canvas->GetNode(), 0.3f).OnComplete([canvas] { Destroy(canvas->GetNode()); });
}
